/*
 * Collects figures about the device, graphics, screen and build into one JSON object and sends it
 * to the game service. SubmitOnce is the guarded way in: a stored preference lets it pass a single
 * time, and it then hands over to SubmitReport. That method builds and sends the report and calls
 * back when it is through. It can also be called directly, and then neither reads nor sets the
 * preference.
 */
using System.Globalization;
using System.Net.NetworkInformation;
using System.Text.Json.Nodes;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Tells the game service once on what machine it is played.</summary>
public static class SystemInfoReporter
{
    const string SubmittedKey = "SystemInfoReportSubmitted";

    /// <summary>What kind of network there is.</summary>
    public static string Reachability => NetworkInterface.GetIsNetworkAvailable() ? "ReachableViaLocalAreaNetwork" : "NotReachable";

    public static void SubmitOnce()
    {
        if (Preferences.GetInt(SubmittedKey) != 0) return;
        // Set before the request goes out, so a second call returns at once even while the first
        // is still under way. The mark stands for the attempt, not for an answer.
        Preferences.SetInt(SubmittedKey, 1);
        Breadcrumbs.Add("SubmitSystemInfoReportSubmitted");
        SubmitReport(static () => { });
    }

    /// <summary>Builds that can't be told apart report nothing.</summary>
    public static async void SubmitReport(Action onComplete)
    {
        if (Versioning.Instance.IsVersionStamped)
        {
            await House.Service.SystemInfoReportRequest(BuildReport().ToJsonString());
            // Callers can't await this method, so the callback is their sign that the request has
            // ended. Builds without a stamp get it at once.
            onComplete();
        }
        else onComplete();
    }

    /// <summary>Desktops have no lists of formats and no numbers for graphics devices.</summary>
    static JsonObject BuildReport()
    {
        var device = Machine.Current.Device;
        var (graphics, screen) = (device.Graphics, device.Screen);
        return new()
        {
            ["deviceModel"] = device.Model,
            ["operatingSystem"] = device.OperatingSystem,
            ["systemMemorySize"] = device.MemoryMegabytes,
            ["processorType"] = device.ProcessorType,
            ["hardwareSpec"] = $"{HardwareSpec.Instance?.Spec}",
            ["graphicsDeviceName"] = graphics.Name,
            ["graphicsDeviceID"] = 0,
            ["graphicsDeviceVendor"] = graphics.Vendor,
            ["graphicsDeviceVendorID"] = 0,
            ["graphicsDeviceVersion"] = graphics.Version,
            ["graphicsMemorySize"] = graphics.MemoryMegabytes,
            ["supportedTexureFormats"] = new JsonArray(),
            ["supportedRenderTexureFormats"] = new JsonArray(),
            ["screenDPI"] = screen.Dpi.ToString(CultureInfo.InvariantCulture),
            ["currentResolution"] = $"{screen.Width} x {screen.Height} @ {screen.RefreshRate}Hz",
            ["ApplicationCloudProjectId"] = Versioning.Instance.BuildManifest.projectId,
            ["ApplicationInternetReachability"] = Reachability,
        };
    }
}
