using System.Data.Common;

namespace TolmCommon.Core;

public enum LogSeverity { Information, Warning, Error, Exception }

/// <summary>The program's log. The host writes the lines that it gets from <see cref="Written"/>.</summary>
public static class Log
{
    /// <summary>What a logged exception says, on every system, when there is no room left on the disk.</summary>
    public const string DiskFull = "IOException: Disk full.";

    public static event Action<LogSeverity, string, string>? Written;

    public static void Message(object? message) => Write(LogSeverity.Information, message);
    public static void Warning(object? message) => Write(LogSeverity.Warning, message);
    public static void Error(object? message) => Write(LogSeverity.Error, message);

    public static void Exception(Exception failure, string where)
    {
        var kind = IsDiskFull(failure) ? DiskFull : $"{failure.GetType().Name}:";
        var cause = failure.InnerException is { } inner ? $"\ncaused by {inner}" : "";
        Written?.Invoke(LogSeverity.Exception, $"{where}: {kind} {failure.Message}", failure.StackTrace + cause);
    }

    static void Write(LogSeverity severity, object? message) => Written?.Invoke(severity, message?.ToString() ?? "", "");

    public static bool IsDiskFull(Exception failure)
    {
        const int NoSpaceLeftOnUnix = 28, DiskFullOnWindows = unchecked((int)0x80070070);
        return failure.GetBaseException() switch
        {
            IOException full => full.HResult is NoSpaceLeftOnUnix or DiskFullOnWindows,
            DbException full => full.Message.Contains("database or disk is full"),
            _ => false,
        };
    }
}
