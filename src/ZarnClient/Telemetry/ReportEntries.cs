/*
 * Yields the pairs of key and value that describe the player, the build and the device in reports.
 * Both methods are iterators: nothing is read until the caller enumerates them, and a second pass
 * reads everything again, so the values are those of that moment.
 */
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>What crash reports and state reports say alike.</summary>
static class ReportEntries
{
    public static IEnumerable<(string Key, string Value)> OfPlayerAndBuild(int breadcrumbs)
    {
        var build = Versioning.Instance.BuildManifest;
        yield return ("breadcrumbs", BreadcrumbStore.Instance.TakeLast(breadcrumbs));
        // Name and id come from the stored preferences, so no loaded profile is needed; "unset"
        // means that none was stored.
        yield return ("playerName", Preferences.GetString(PreferenceKeys.LastPlayerName, "unset"));
        yield return ("playerId", Preferences.GetString(PreferenceKeys.LastPlayerId, "unset"));
        yield return ("cloudBuildProject", build.cloudBuildTargetName);
        yield return ("appVersion", Versioning.Instance.AppVersion);
        yield return ("buildVersion", build.buildNumber);
        yield return ("appBundleId", build.bundleId);
        yield return ("assetVariant", AssetBundleHelper.Variant);
        yield return ("assetsDepManifest", Versioning.Instance["dependenciesManifest"]);
        yield return ("scmCommitId", build.scmCommitId);
    }

    public static IEnumerable<(string Key, string Value)> OfDevice()
    {
        var device = Machine.Current.Device;
        yield return ("deviceName", device.Name);
        yield return ("deviceModel", device.Model);
        yield return ("os", device.OperatingSystem);
    }
}
