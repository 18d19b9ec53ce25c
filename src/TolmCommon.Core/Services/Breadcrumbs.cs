/*
 * Keeps the latest steps in memory as lines with their time. The static class passes each step to
 * the single store, which guards its list with a lock because steps can come from several threads.
 */
using System.Globalization;

namespace TolmCommon.Core;

/// <summary>The last steps of the program, for crash reports.</summary>
public static class Breadcrumbs
{
    public static void Add(string breadcrumb, bool alwaysLog = false) =>
        BreadcrumbStore.Instance.Add(breadcrumb, alwaysLog);

    /// <summary>Records a step that is repeated every frame only once, until a different one follows.</summary>
    public static void AddNoRepeat(string breadcrumb, bool alwaysLog = false)
    {
        // A stored line begins with its time, so only its end is compared.
        if (!BreadcrumbStore.Instance.TakeLast().EndsWith(breadcrumb, StringComparison.Ordinal)) Add(breadcrumb, alwaysLog);
    }
}

public sealed class BreadcrumbStore : Singleton<BreadcrumbStore>
{
    public const int MaxSize = 128;

    readonly List<string> breadcrumbs = new(MaxSize);

    public void Add(string breadcrumb, bool alwaysLog)
    {
        var line = string.Create(CultureInfo.InvariantCulture, $"{Clock.Now:HH:mm:ss.fff}: {breadcrumb}");
        lock (breadcrumbs)
        {
            breadcrumbs.Add(line);
            // On reaching 128 lines the oldest 16 go at once, which leaves 112, so the list isn't
            // shifted for each new step.
            if (breadcrumbs.Count >= MaxSize) breadcrumbs.RemoveRange(0, MaxSize / 8);
        }
        if (alwaysLog) Log.Message(line);
    }

    public string TakeLast(int n)
    {
        lock (breadcrumbs) return string.Join('\n', breadcrumbs.TakeLast(n));
    }

    public string TakeLast() => TakeLast(1);
}
