using System.Globalization;
using TolmCommon.Core;
using ZarnClient;

namespace TolmCommon.Client;

/// <summary>Notes a few milestones, and takes links that lead into the game. The notes stay in the book of events.</summary>
public sealed class FacebookComponent : IGameComponent
{
    public const string LinkScheme = "quellmark://";

    public static FacebookComponent? Instance { get; private set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;

    public void LogAppEvent(string name, float? sum = null, Dictionary<string, object?>? parameters = null)
    {
        Breadcrumbs.Add($"FB:App: {name}, Params: ");
        var all = parameters ?? [];
        if (sum is not null) all["valueToSum"] = sum;
        EventBook.Record("social", name, all);
    }

    /// <summary>A link such as quellmark://spring/42 names a campaign and its number.</summary>
    public static void OnDeferredDeepLinkRetrieved(string? link)
    {
        if (string.IsNullOrEmpty(link))
        {
            Log.Message("FB OnDeferredDeepLinkRetrieved TargetUrl null");
            return;
        }
        if (link.Replace(LinkScheme, "").Split('/') is [var campaign, var number]
            && int.TryParse(number, CultureInfo.InvariantCulture, out var id))
            TelemetrySetAcquisition.SendMessage($"Facebook:{campaign}", campaign, id);
        else TelemetrySetAcquisition.SendMessage("Facebook", "<Unknown>", -1);
    }
}
