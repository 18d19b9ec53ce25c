using System.Globalization;
using System.Text;

namespace TolmCommon.Core;

/// <summary>
/// Writes log lines to a file, and warnings and errors also to the console. A failure that comes again and again, for example in every
/// frame, is counted instead: it is written the first, the 10th, the 100th time and so on, until it stays away for a second.
/// </summary>
public sealed class LogWriter(Stream? file)
{
    public const int LongestText = 4000, FullAt = 16 << 20;

    /// <summary>The last line of a run that came to its end.</summary>
    public const string LastWord = "ended";

    const int MostCounted = 1000;

    readonly Lock turn = new();
    readonly Dictionary<string, (DateTime At, int Times)> counted = [];
    bool isRefused;

    public void Write(LogSeverity severity, string text, string stack)
    {
        Exception? failure;
        lock (turn) failure = Take(severity, text, stack);
        if (failure is not null) Log.Exception(failure, "The log can't be written");
    }

    public void End()
    {
        lock (turn)
        {
            Append(Line(LogSeverity.Information, LastWord));
            file?.Dispose();
            file = null;
        }
    }

    Exception? Take(LogSeverity severity, string text, string stack)
    {
        var times = severity == LogSeverity.Information ? 1 : Count(stack == "" ? text : stack);
        if (!IsPowerOfTen(times)) return null;
        var line = Line(severity, Cut(text) + (times > 1 ? $" ({times} times)" : "") + (stack == "" ? "" : "\n" + Cut(stack)));
        if (severity != LogSeverity.Information) ToConsole(line);
        if (file is null || file.Position > FullAt) return null;
        return Append(line) ?? (file.Position > FullAt
            ? Append(Line(LogSeverity.Warning, "The log is full. The console still shows warnings and errors."))
            : null);
    }

    /// <summary>Returns why nothing can be written, once until it can be again.</summary>
    Exception? Append(string line)
    {
        try
        {
            file?.Write(Encoding.UTF8.GetBytes(line));
            isRefused = false;
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            if (isRefused) return null;
            isRefused = true;
            return failure;
        }
    }

    static void ToConsole(string line)
    {
        try
        {
            Console.Error.Write(line);
        }
        catch (IOException)
        {
            // the terminal was closed
        }
    }

    int Count(string failure)
    {
        if (counted.Count >= MostCounted) counted.Clear();
        var now = Clock.UtcNow;
        var times = counted.TryGetValue(failure, out var last) && now - last.At < TimeSpan.FromSeconds(1) ? last.Times + 1 : 1;
        counted[failure] = (now, times);
        return times;
    }

    static bool IsPowerOfTen(int number)
    {
        while (number % 10 == 0) number /= 10;
        return number == 1;
    }

    static string Line(LogSeverity severity, string text) => string.Create(
        CultureInfo.InvariantCulture, $"{Clock.UtcNow:yyyy-MM-ddTHH:mm:ss.fffZ} {severity}: {text.ReplaceLineEndings("\n    ")}\n");

    static string Cut(string text) =>
        text.Length <= LongestText ? text : $"{text.AsSpan(0, LongestText)} ... and {text.Length - LongestText} more characters";
}
