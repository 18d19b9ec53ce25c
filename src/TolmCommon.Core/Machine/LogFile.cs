using System.Reflection;
using System.Runtime.InteropServices;

namespace TolmCommon.Core;

/// <summary>The log in the data folder. That of the previous run is kept.</summary>
public static class LogFile
{
    static LogWriter? writer;

    public static string Path => UserData.PathOf("log.txt");

    public static void Start()
    {
        writer = new(Open());
        Log.Written += writer.Write;
        var build = Assembly.GetEntryAssembly()?.GetName().Version;
        Log.Message($"Halvane {build} on {RuntimeInformation.OSDescription}, data in {UserData.Folder}");
    }

    public static void End()
    {
        if (writer is null) return;
        Log.Written -= writer.Write;
        writer.End();
        writer = null;
    }

    static FileStream? Open()
    {
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            if (File.Exists(Path)) File.Move(Path, UserData.PathOf("log.previous.txt"), overwrite: true);
            // without a buffer, every line is in the file at once; a second game may rename the file while it is written
            return new(Path, FileMode.Create, FileAccess.Write, FileShare.Read | FileShare.Delete, bufferSize: 0);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There is no log file: {failure.Message}");
            return null;
        }
    }
}
