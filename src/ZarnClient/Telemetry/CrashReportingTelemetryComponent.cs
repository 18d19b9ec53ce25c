/*
 * Supplies crash reports with a user name and with a text of key and value lines about the player,
 * build and device. Create hooks GenerateDescriptionLogCallback into CrashReports, and Destroy
 * unhooks it. Each call writes the entries over those of earlier calls in one dictionary and
 * returns the whole of it as text.
 */
using System.Globalization;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Adds to each crash report who played, which build it was, and what happened before.</summary>
public sealed class CrashReportingTelemetryComponent : IGameComponent
{
    /// <summary>
    /// Never cleared, so entries live on from report to report. A key keeps the place it was first
    /// added at, even when its value changes.
    /// </summary>
    readonly OrderedDictionary<string, string> logMessageCaptureData = [];
    int previousLogMessageCount;

    public void Create()
    {
        CrashReports.UserName = Preferences.GetString(PreferenceKeys.LastPlayerId, "unset");
        CrashReports.Describe = GenerateDescriptionLogCallback;
    }

    public void Destroy() => CrashReports.Describe = null;

    /// <summary>An entry that this report lacks keeps the value of an earlier one.</summary>
    public string GenerateDescriptionLogCallback(string reported)
    {
        try
        {
            // Entries is lazy, so each value is stored before the next is read. If one throws,
            // those before it are fresh and those after it keep their earlier values or are
            // missing.
            foreach (var (key, value) in Entries(reported)) logMessageCaptureData[key] = value;
        }
        catch (Exception failure)
        {
            // The failure is noted and not passed on, so the report still goes out with what is
            // there.
            Breadcrumbs.Add($"HandleLogMessageReceived: Caught exception:: {failure.Message}", alwaysLog: true);
        }
        // Raised after the entries are read, so the first report says 0.
        previousLogMessageCount++;
        return string.Concat(logMessageCaptureData.Select(entry => $"{entry.Key}:{entry.Value}\n"));
    }

    IEnumerable<(string Key, string Value)> Entries(string reported)
    {
        foreach (var entry in ReportEntries.OfPlayerAndBuild(breadcrumbs: 30)) yield return entry;
        yield return ("buildTimeStamp", Versioning.BuildTimeStamp);
        foreach (var entry in ReportEntries.OfDevice()) yield return entry;
        // The paths are read only for a report that contains this mark, but once stored they
        // appear in later reports too.
        if (reported.Contains("-logDevice"))
        {
            yield return ("dataPath", AppContext.BaseDirectory);
            yield return ("temporaryCachePath", Path.GetTempPath());
            yield return ("streamingAssetsPath", PackedContent.Folder);
            yield return ("persistentDataPath", UserData.Folder);
        }
        yield return ("previousLogMessageCount", previousLogMessageCount.ToString(CultureInfo.InvariantCulture));
        yield return ("tolmBuildConfig", "Release");
        yield return ("TOLM_DEVELOPMENT", "FALSE");
        yield return ("resetCount", AppResetStateController.Count.ToString(CultureInfo.InvariantCulture));
        yield return ("inputBlockerRefCount", $"{Hands.Knots}");
    }
}
