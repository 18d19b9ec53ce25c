namespace TolmCommon.Core;

/// <summary>
/// Writes the log to a file in the data folder, and warnings and errors also to the console. The log of the previous run is kept.
/// </summary>
public static class LogFile
{
    public static string Path => UserData.PathOf("log.txt");

    public static void Start()
    {
        Log.Written += ToConsole;
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            if (File.Exists(Path)) File.Move(Path, UserData.PathOf("log.previous.txt"), overwrite: true);
            var file = TextWriter.Synchronized(new StreamWriter(Path) { AutoFlush = true });
            Log.Written += (severity, text, stack) => file.WriteLine(Line(severity, text, stack));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Exception(failure, "Opening the log file");
        }
    }

    static void ToConsole(LogSeverity severity, string text, string stack)
    {
        if (severity != LogSeverity.Information) Console.Error.WriteLine(Line(severity, text, stack));
    }

    static string Line(LogSeverity severity, string text, string stack) =>
        $"{Clock.Now:HH:mm:ss.fff} {severity}: {text}{(stack == "" ? "" : Environment.NewLine + stack)}";
}
