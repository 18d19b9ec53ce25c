/*
 * Writes, copies, halves or deletes files in the data folder, and runs SQL on its house.db. Write
 * and Copy make missing folders and replace what is there, while the others go through Known,
 * which demands that the file exists.
 */
using Microsoft.Data.Sqlite;
using TolmCommon.Core;

namespace Halvane.Pilot;

/// <summary>Prepares the files of the data folder, or damages them on purpose.</summary>
static class DataFiles
{
    public static void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(UserData.PathOf(name))!);
        File.WriteAllText(UserData.PathOf(name), text);
    }

    public static void Copy(string from, string name)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(UserData.PathOf(name))!);
        File.Copy(from, UserData.PathOf(name), overwrite: true);
    }

    /// <summary>Removes the second half, as a power cut might.</summary>
    public static void Cut(string name)
    {
        using var file = File.OpenWrite(Known(name));
        file.SetLength(file.Length / 2);
    }

    public static void Delete(string name) => File.Delete(Known(name));

    public static void Change(string statement)
    {
        // A pooled connection would keep the file open after this method has ended.
        using var house = new SqliteConnection($"Data Source={Known("house.db")};Pooling=False");
        house.Open();
        using var command = house.CreateCommand();
        command.CommandText = statement;
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// Without this check File.Delete would pass over a missing file in silence, and OpenWrite
    /// would create an empty one.
    /// </summary>
    static string Known(string name) =>
        UserData.PathOf(name) is var path && File.Exists(path) ? path : throw new PilotException($"there is no {name} in the data folder");
}
