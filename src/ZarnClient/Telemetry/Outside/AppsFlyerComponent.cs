/*
 * Records attribution events in the EventBook once Init has run; an event that comes earlier is
 * logged as an error and not recorded.
 */
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Notes what tells where players come from. The notes stay in the book of events.</summary>
public sealed class AppsFlyerComponent : IGameComponent
{
    bool inited;

    public static AppsFlyerComponent? Instance { get; private set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;

    public void Init()
    {
        if (inited)
        {
            Log.Error("AppsFlyer SDK already initialized");
            return;
        }
        // Must be set before the first event, which TrackRichEvent would otherwise refuse.
        inited = true;
        TrackRichEvent("af_game_started", []);
    }

    public void TrackRichEvent(string name, Dictionary<string, object?> values)
    {
        if (inited) EventBook.Record("attribution", name, values);
        else Log.Error($"AppsFlyer SDK not initialized: {name}");
    }
}
