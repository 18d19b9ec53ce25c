/*
 * Gathers a report on the build, device, content and tutorials, and sends it off when the player
 * enters a registered sequence of taps. Create registers the sequence and Destroy takes it back
 * under the same name. ReportStateInfo joins what Entries yields into one text, sends it as a
 * message, sets a preference and logs the text as an error. It is public and static, so it can
 * also be called without the taps.
 */
using System.Globalization;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Lets players who have a problem write down the state of their game, by a sequence of taps.</summary>
public sealed class CheatActivationRegistration : IGameComponent
{
    const string StateInfo = "StateInfo";

    static readonly int[] Taps = [2, 4, 1, 1, 2];

    /// <summary>
    /// Without the tap component nothing is registered, and ReportStateInfo can then be reached
    /// only by a direct call.
    /// </summary>
    public void Create() => CheatActivationTapRegisterComponent.Instance?.Register(StateInfo, Taps, ReportStateInfo);
    public void Destroy() => CheatActivationTapRegisterComponent.Instance?.Unregister(StateInfo);

    public static void ReportStateInfo()
    {
        // Entries is lazy, so the values are read here, one after another, and each becomes a line
        // of its own.
        var report = string.Concat(Entries().Select(entry => $"{entry.Key}:{entry.Value}{Environment.NewLine}"));
        SlackMessageReporter.Send("#debugstate", StateInfo, report);
        Preferences.SetInt("debugstate", 1);
        Log.Error(report);
    }

    static IEnumerable<(string Key, string Value)> Entries()
    {
        foreach (var entry in ReportEntries.OfPlayerAndBuild(breadcrumbs: 70)) yield return entry;
        yield return ("isDebugBuild", BuildConfigurator.OverridesEnabled.ToString());
        yield return ("buildTimeStamp", Versioning.BuildTimeStamp);
        yield return ("timeStamp", Clock.Now.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture));
        foreach (var entry in ReportEntries.OfDevice()) yield return entry;
        yield return ("systemMemory", Machine.Current.Device.MemoryMegabytes.ToString(CultureInfo.InvariantCulture));
        yield return ("GSAvailable", GameSparksHostObject.Instance.Available.ToString());
        yield return ("tolmBuildConfig", "Release");
        yield return ("TOLM_DEVELOPMENT", "FALSE");
        yield return ("platform", "Android");
        foreach (var entry in OfContent()) yield return entry;
        var (history, active) = FTUEComponent.History;
        yield return ("activeTutorial", active);
        yield return ("tutorialHistory", history);
        yield return ("resetCount", AppResetStateController.Count.ToString(CultureInfo.InvariantCulture));
    }

    static IEnumerable<(string Key, string Value)> OfContent()
    {
        // Without a loader this part adds no lines, and Entries goes on with the tutorial lines.
        if (AssetBundleLoader.Instance is not { } loader) yield break;
        yield return ("ABLoaderActiveOps", $"LOAD:{loader.ActiveOps}");
        yield return ("ABLoaderState", $"{loader.State}");
        yield return ("ABLoadedBundles", $"{loader.LoadedBundlesCount}");
        yield return ("downloadingBundles", $"{loader.Manager.Downloads.Count}");
        // At most three downloads are listed, each under its bundle's name. With five running,
        // downloadingBundles says 5 and three lines follow.
        foreach (var download in loader.Manager.Downloads.Take(3)) yield return (download.AssetBundleName, $"{download}");
    }
}
