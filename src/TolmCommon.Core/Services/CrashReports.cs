/*
 * Turns log entries into report files. Start subscribes to the log and to the runtime's events for
 * unhandled failures, whose handlers only log an exception, so these too reach Report through
 * OnWritten. Report drops repeated or too frequent failures, and Write stores the rest and deletes
 * old files. Stop unsubscribes and forgets what was reported.
 */
using System.Globalization;

namespace TolmCommon.Core;

/// <summary>
/// Writes a file for each crash, each exception and each error marked for it: what happened, where, and what <see cref="Describe"/> says
/// about the game at that moment. The files stay on this machine.
/// </summary>
public static class CrashReports
{
    const int MostKept = 20;

    static readonly string[] Marks = ["-vozorizi", "-logDevice"];
    static readonly Lock Turn = new();
    static readonly HashSet<string> Reported = [];
    static HockeyAppRateLimiter limiter = new(5, 2);
    /// <summary>
    /// A thread may enter a Lock that it already holds, so the lock alone wouldn't stop a report
    /// caused by writing one.
    /// </summary>
    static bool isWriting;

    public static string Folder => UserData.PathOf("crashes");

    public static bool IsOn { get; set; } = true;
    public static string UserName { get; set; } = "";

    /// <summary>Gets the text of the report.</summary>
    public static Func<string, string>? Describe { get; set; }

    public static void Start()
    {
        Log.Written += OnWritten;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
        TaskScheduler.UnobservedTaskException += OnTaskFailed;
        if (LogFile.BrokenOff is not { } lastLines) return;
        Log.Message("The previous run broke off. Its last lines are in the folder of crash reports.");
        Report("The previous run broke off without an error", lastLines);
    }

    public static void Stop()
    {
        TaskScheduler.UnobservedTaskException -= OnTaskFailed;
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        Log.Written -= OnWritten;
        Forget();
    }

    static void OnCrash(object? sender, UnhandledExceptionEventArgs crash)
    {
        // Clears the known failures and the limiter first, so that neither can suppress the report
        // of the failure that ends the program.
        Forget();
        Log.Exception((Exception)crash.ExceptionObject, "The program ends");
    }

    static void OnTaskFailed(object? sender, UnobservedTaskExceptionEventArgs task) =>
        Log.Exception(task.Exception, "A task that nobody waited for");

    static void OnWritten(LogSeverity severity, string text, string stack)
    {
        if (severity == LogSeverity.Exception || (severity == LogSeverity.Error && Marks.Any(text.Contains))) Report(text, stack);
    }

    /// <summary>Writes a report, unless the same failure has one already or there were too many just now.</summary>
    static void Report(string text, string stack)
    {
        // The limiter is asked last, since Hit can start its pause of 15 seconds, and a failure
        // that is dropped anyway shouldn't cause that.
        lock (Turn)
        {
            // the description may log an exception itself
            if (!IsOn || isWriting || Reported.Contains(KeyOf(text, stack)) || limiter.Hit()) return;
            isWriting = true;
            try
            {
                Write(text, stack);
                // Reached only if the file was written; after a failed attempt the same failure
                // may be tried again and doesn't count towards the limit.
                limiter.Log();
                Reported.Add(KeyOf(text, stack));
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"There is no crash report: {failure.Message}");
            }
            finally
            {
                isWriting = false;
            }
        }
    }

    static void Write(string text, string stack)
    {
        Directory.CreateDirectory(Folder);
        var now = Clock.UtcNow;
        var name = string.Create(CultureInfo.InvariantCulture, $"{now:yyyy-MM-ddTHH-mm-ss.fff}.txt");
        File.AppendAllText(Path.Combine(Folder, name), $"{now:u} {UserName}\n{text}\n{stack}\n\n{Describe?.Invoke(text)}");
        // The names are UTC times of fixed width, so descending ordinal order puts the newest
        // first: of 21 files, the oldest one goes.
        foreach (var old in Directory.GetFiles(Folder).OrderDescending(StringComparer.Ordinal).Skip(MostKept)) File.Delete(old);
    }

    /// <summary>
    /// With a stack, the text is ignored: one failure whose message varies gets one report.
    /// </summary>
    static string KeyOf(string text, string stack) => stack == "" ? text : stack;

    static void Forget()
    {
        lock (Turn)
        {
            Reported.Clear();
            limiter = new(5, 2);
        }
    }
}
