using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// The bundles that were fetched from a server. When the game starts, those that weren't used for the longest time go, until the rest has
/// enough room.
/// </summary>
public sealed class DeviceCache : IGameComponent
{
    const long MostBytes = 125_829_120;
    const string Unfinished = ".part";

    static string Folder => UserData.PathOf("bundles");

    public static string PathOf(string bundle, BundleVersion version) => Path.Combine(Folder, $"{bundle}-{version.hash}");

    /// <summary>Notes that the file is used, if it is there as a whole.</summary>
    public static bool Has(string path, BundleVersion version)
    {
        if (new FileInfo(path) is not { Exists: true } file || file.Length != version.size) return false;
        File.SetLastWriteTimeUtc(path, Clock.UtcNow);
        return true;
    }

    /// <summary>The file is there either whole or not at all.</summary>
    public static void Store(string path, byte[] content)
    {
        Directory.CreateDirectory(Folder);
        File.WriteAllBytes(path + Unfinished, content);
        File.Move(path + Unfinished, path, overwrite: true);
    }

    public void Create()
    {
        if (!Directory.Exists(Folder)) return;
        var room = MostBytes;
        try
        {
            foreach (var file in new DirectoryInfo(Folder).GetFiles().OrderByDescending(file => file.LastWriteTimeUtc))
                if (file.Extension == Unfinished || (room -= file.Length) < 0) file.Delete();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old bundles stay: {failure.Message}");
        }
    }
}
