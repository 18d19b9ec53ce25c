/*
 * Listens to the game's events and turns them into analytics events and breadcrumbs. Create hooks
 * up the handlers. Timings of steps run on the named watches of TimingManager and go out through
 * Tell and Send, while OnStarted gathers the watches of the start into one event. Requests are
 * timed apart from these: OnRequest pairs each answer with its sending by name and queues the
 * result until analytics is ready. Pausing and resuming both throw away what is pending there.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.GameModes;
using PreLoadStep = TolmCommon.Client.AssetBundles.AssetBundlePreLoadEvent.EventType;

namespace ZarnClient;

/// <summary>
/// Measures how long the start, its steps and the requests take, and leaves a trail of screens and modes for crash reports.
/// </summary>
public sealed class TelemetryEventReceiver : IGameComponent
{
    /// <summary>
    /// The watch that runs while the game is paused. OnStarted looks for it to tell whether the
    /// start was interrupted.
    /// </summary>
    const string Pause = "OnAppPaused";

    /// <summary>The modes of which the frame rate is told, and the names by which it is told.</summary>
    static readonly Dictionary<Type, string> FrameRateModes = new()
    {
        [typeof(GameModeYourFortressState)] = "YourFortress",
        [typeof(GameModeBuildState)] = "BuildMode",
        [typeof(GameModeAttackState)] = "AttackState",
        [typeof(GameModeKingdoms)] = "Kingdoms",
    };

    /// <summary>What takes time at the start, by the name of its watch, and the name by which it is told.</summary>
    static readonly (string Watch, string Name)[] StartSteps =
    [
        ($"{PreLoadStep.PreLoadLoadVersionsManifest}", "LoadVersionsManifest"), ($"{PreLoadStep.PreLoadBundleLoads}", "LoadBundles"),
        ("DeviceAuthentication", "DeviceAuthentication"), ("RulesDataLoad", "RulesDataLoad"),
    ];

    /// <summary>
    /// Requests under way, by name. There is one entry for each name, so sending the same name
    /// again before the answer replaces the earlier time and size.
    /// </summary>
    readonly Dictionary<string, (DateTime Sent, int Size)> requests = [];
    /// <summary>
    /// Finished timings, in the order of their answers, that wait until analytics can record them.
    /// </summary>
    readonly Queue<AnalyticsEvent> early = [];
    ContentTimes content = null!;

    public void Create()
    {
        content = new(this);
        var bus = EventManager.Instance;
        bus.AddListener<OnGameModeStateComponentCreated>(this, OnModeCreated);
        bus.AddListener<OnGameModeStateComponentDestroyed>(this, OnModeDestroyed);
        bus.AddListener<StartTimingEvent>(this, timing => TimingManager.Instance?.CreateEventAndStart(timing.EventName));
        bus.AddListener<EndTimingEvent>(this, OnTimingEnded);
        bus.AddListener<TimingEvent>(this, timing => Tell(timing.EventName, timing.Duration));
        bus.AddListener<AppStartUpComplete>(this, OnStarted);
        bus.AddListener<OnAppPaused>(this, OnPaused);
        bus.AddListener<OnAppResumed>(this, OnResumed);
        bus.AddListener<AuthenticationCompleted>(this, OnAuthenticated);
        bus.AddListener<ConnectionErrorDisplayed>(this, OnConnectionError);
        GSProxy.GameSparkEventTiming.AddListener(this, OnRequest);
        // The menu must exist before Create is called, as its screens are used here without a
        // check.
        GameMenu.Instance!.Screens.TopLayoutChanged.AddListener(this, (screens, _) =>
        {
            if (screens.TopLayout is { } top) Breadcrumbs.Add($"lo:{top.GetType().FullName}", alwaysLog: true);
        });
    }

    /// <summary>Builds without a commit id measure nothing that could be compared.</summary>
    static void Send(AnalyticsEvent told)
    {
        if (Versioning.Instance.IsVersionStamped) DeltaDNAManager.RecordEvent(told);
    }

    static AnalyticsEvent Timing(string what, double seconds) =>
        new AnalyticsEvent("timing").With(("paramName", what), ("timingDuration", seconds));

    static void Tell(string what, double seconds) => Send(Timing(what, seconds));

    static void OnTimingEnded(EndTimingEvent timing)
    {
        var name = timing.EventName;
        // Without a TimingManager the step is still told, with 0 seconds.
        Tell(name, TimingManager.Instance?.Stop(name).TotalSeconds ?? 0);
    }

    void OnStarted()
    {
        // isFirst is kept before the flag is cleared, because the name of the event depends on it.
        // Once the flag is cleared, a later pause no longer tells unfinished content.
        var (watches, isFirst) = (TimingManager.Instance, AppState.Instance.InstallLaunch);
        if (isFirst)
        {
            AppState.Instance.InstallLaunch = false;
            Preferences.SetInt(AppState.PlayerPrefNameInstalled, 1);
        }
        var told = Timing(isFirst ? "AppLoadTimingFirstLaunch" : "AppLoadTiming", watches.Stop("AppLoading").TotalSeconds)
            .With(
                ("optAppPaused", watches.ContainsEvent(Pause)),
                ("optBundleDownloadCount", content.Downloads), ("optBundleDownloadBytes", content.Bytes));
        // Steps that had no watch are left out instead of being told as 0. For example, the watch
        // PreLoadBundleLoads becomes optLoadBundles.
        foreach (var (watch, name) in StartSteps)
            if (watches.ContainsEvent(watch)) told.With($"opt{name}", watches.ElapsedTime(watch).TotalSeconds);
        Send(told);
        // Goes past Send, so that builds without a commit id tell it as well. A missing or empty
        // manifest version is told as "0".
        DeltaDNAManager.RecordEvent(new AnalyticsEvent("gameLoaded").With(
            ("clientVersion", Versioning.Instance.BuildManifest.scmCommitId),
            ("dataVersion", Versioning.Instance["dependenciesManifest"] is { Length: > 0 } version ? version : "0")));
    }

    void OnPaused()
    {
        TimingManager.Instance?.CreateEventAndStart(Pause);
        if (AppState.Instance.InstallLaunch) content.TellUnfinished();
        Forget();
    }

    void OnResumed()
    {
        TimingManager.Instance?.Stop(Pause);
        Forget();
    }

    /// <summary>What was asked before a pause tells nothing about the service.</summary>
    void Forget()
    {
        // An answer to a forgotten request finds no entry in OnRequest and is ignored. Clearing on
        // resume, too, drops what was sent during the pause.
        requests.Clear();
        // This also drops timings that were complete but not yet recorded.
        early.Clear();
    }

    static void OnAuthenticated(AuthenticationCompleted answer)
    {
        // An empty id leaves the name that was set before.
        if (answer.UserId is { Length: > 0 } user) CrashReports.UserName = user;
    }

    static void OnConnectionError(ConnectionErrorDisplayed shown)
    {
        if (!shown.ShowingError) return;
        // The order decides if both causes hold: the connection to GameSparks comes before a
        // halted download, and "general" remains if neither does.
        DeltaDNAManager.RecordEvent(new AnalyticsEvent("connectionErrorDisplayed").With(
            "paramName", shown.GameSparksConnection ? "gamesparks" : shown.AssetBundleDownloadProgressHalted ? "assetbundle" : "general"));
    }

    /// <summary>Answers that come before the player is known are told together with the first one after it.</summary>
    void OnRequest(string name, bool isSent, int serviceMilliseconds, DateTime answered, int size)
    {
        if (isSent)
        {
            // The upload size is known only now, so it is kept with the time until the answer
            // comes.
            requests[name] = (Clock.UtcNow, size);
            return;
        }
        if (!requests.Remove(name, out var request)) return;
        // The duration runs from sending to answer in whole milliseconds: sent at 10.000 s and
        // answered at 10.250 s gives 250. The service's own share is told beside it as
        // processDuration.
        early.Enqueue(new AnalyticsEvent("gameSparksEventTiming").With(
            ("paramName", name), ("timingDuration", (int)(answered - request.Sent).TotalMilliseconds),
            ("processDuration", serviceMilliseconds),
            ("connection", SystemInfoReporter.Reachability), ("uploadSize", request.Size), ("downloadSize", size)));
        while (DeltaDNAManager.ReadyToRecordEvent && early.TryDequeue(out var told)) DeltaDNAManager.RecordEvent(told);
    }

    static void OnModeCreated(OnGameModeStateComponentCreated created)
    {
        var mode = created.StateType;
        // The type must match exactly; a mode derived from a listed one is not measured. The
        // breadcrumb is left for every mode.
        if (FrameRateModes.TryGetValue(mode, out var name)) DeviceStats.Instance?.StartRecord(name);
        Breadcrumbs.Add(mode.FullName!, alwaysLog: true);
    }

    static void OnModeDestroyed(OnGameModeStateComponentDestroyed destroyed)
    {
        // The same table is asked as at creation, so that a mode without a record does not end
        // one.
        if (FrameRateModes.ContainsKey(destroyed.StateType)) DeviceStats.Instance?.EndRecord();
    }
}
