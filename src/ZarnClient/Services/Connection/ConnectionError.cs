/*
 * Combines three faults into one sign: the service is away, downloads have halted, or the network
 * is down. Event handlers record the faults, and OnUpdate compares them with what was last told. A
 * change goes to the breadcrumbs, to ConnectionActivity by event, and to the callback from Init.
 */
using Engine;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace TolmCommon.Client;

/// <summary>Shows a sign while the game service or the network can't be reached.</summary>
public sealed class ConnectionError : Component
{
    /// <summary>Shorter interruptions aren't shown.</summary>
    const float PatienceSeconds = 4;

    const int PingSeconds = 4;

    Action<bool>? onErrorActiveStateChanged;
    float awayFor;
    bool serviceIsAway, downloadsHalted, networkIsDown;
    /// <summary>
    /// Appears only in the breadcrumb; a new message with unchanged faults isn't reported.
    /// </summary>
    string contextMessage = "";
    (bool, bool, bool) told;
    InternetPingComponent ping = null!;

    public void Init(Action<bool> stateChanged)
    {
        onErrorActiveStateChanged = stateChanged;
        ping = SceneObject.Add<InternetPingComponent>();
        GameSparksAvailabilityChanged.AddListener(this, OnAvailability);
        EventManager.Instance.AddListener<AssetBundleDownloadProgressHalted>(this, OnDownloadsHalted);
        EventManager.Instance.AddListener<NetworkConnectivityError>(this, OnNetworkError);
        stateChanged(false);
    }

    protected override void OnUpdate()
    {
        // Starts again from zero when the service returns, so two absences of 3 seconds with a
        // frame between them show nothing.
        awayFor = serviceIsAway ? awayFor + GameTime.Delta : 0;
        // Only the service gets this patience; the other two faults count from the next update.
        var now = (Away: awayFor >= PatienceSeconds, Halted: downloadsHalted, Down: networkIsDown);
        if (told == now) return;
        told = now;
        Breadcrumbs.Add($"!CntnEr: GS: active:{now.Away}, AB: active:{now.Halted}, GNRL: active:{now.Down}, context:{contextMessage}");
        // the end is also reported, because otherwise the sign for long requests would never be shown again
        EventManager.Instance.SendEvent(new ConnectionErrorDisplayed(now.Away, now.Halted, now.Down));
        onErrorActiveStateChanged?.Invoke(now.Away || now.Halted || now.Down);
        // Also runs when one of several faults ends and another remains, but not if only the
        // network is down.
        if (now.Away || now.Halted) ping.Get(TellWhoIsAway, PingSeconds);
    }

    /// <summary>If the player has a connection, the fault isn't his.</summary>
    void TellWhoIsAway(bool isConnected)
    {
        // Reads the state at the time of the answer, so a fault that has ended meanwhile isn't
        // logged.
        if (isConnected && told.Item1) Log.Error("Dropped GS Connection.");
        if (isConnected && told.Item2) Log.Error("!ABDH -vozorizi");
    }

    void OnDownloadsHalted(AssetBundleDownloadProgressHalted halt) => downloadsHalted = halt.IsError;

    void OnNetworkError(NetworkConnectivityError error) => (networkIsDown, contextMessage) = (error.IsError, error.ContextMessage);

    void OnAvailability(bool available)
    {
        // While the game quits or resets, changes of availability are ignored and the last value
        // stays.
        if (!AppState.Instance.OnQuitting && !AppResetStateController.IsDeinit) serviceIsAway = !available;
    }
}
