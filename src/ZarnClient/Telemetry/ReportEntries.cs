using TolmCommon.Core;

namespace ZarnClient;

/// <summary>What crash reports and state reports say alike.</summary>
static class ReportEntries
{
    public static IEnumerable<(string Key, string Value)> OfPlayerAndBuild(int breadcrumbs)
    {
        var build = Versioning.Instance.BuildManifest;
        yield return ("breadcrumbs", BreadcrumbStore.Instance.TakeLast(breadcrumbs));
        yield return ("playerName", Preferences.GetString(KVPStore.KeyPlayerProfileLastPlayerName, "unset"));
        yield return ("playerId", Preferences.GetString(KVPStore.KeyPlayerProfileLastPlayerId, "unset"));
        yield return ("cloudBuildProject", build.cloudBuildTargetName);
        yield return ("appVersion", Versioning.Instance.AppVersion);
        yield return ("buildVersion", build.buildNumber);
        yield return ("appBundleId", build.bundleId);
        if (KVPStore.Instance[KVPStore.KeySelectedAssetBundleVariant] is { } variant) yield return ("assetVariant", $"{variant}");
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
