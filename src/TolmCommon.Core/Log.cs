namespace TolmCommon.Core;

public enum LogSeverity { Information, Warning, Error, Exception }

/// <summary>The program's log. The host writes the lines that it gets from <see cref="Written"/>.</summary>
public static class Log
{
    public static event Action<LogSeverity, string, string>? Written;

    public static void Message(object? message) => Write(LogSeverity.Information, message);
    public static void Warning(object? message) => Write(LogSeverity.Warning, message);
    public static void Error(object? message) => Write(LogSeverity.Error, message);

    public static void Exception(Exception failure, string where) =>
        Written?.Invoke(LogSeverity.Exception, $"{where}: {failure.GetType().Name}: {failure.Message}", failure.StackTrace ?? "");

    static void Write(LogSeverity severity, object? message) => Written?.Invoke(severity, message?.ToString() ?? "", "");
}
