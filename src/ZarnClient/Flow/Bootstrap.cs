/*
 * Connects the engine's callbacks to the game: waking runs Main.Init, and each frame goes to
 * Main.Update and Main.LateUpdate. After each update AppResetStateController is handed the three
 * steps of a soft reset: ending the game, releasing memory and starting again. Pausing notes the
 * time and ends the session; on return the length of the absence decides between a reset, a
 * profile sync and simply going on.
 */
using System.Globalization;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>The component that the program puts into the scene. It starts the game and updates it every frame.</summary>
public sealed class Bootstrap : Component
{
    /// <summary>
    /// Kept in a field because converting the instance method to a delegate in OnUpdate would
    /// allocate a new one each frame.
    /// </summary>
    readonly Action<Action> release;
    DateTime softClosedStartTime = Clock.UtcNow;

    public Bootstrap() => release = UnloadUnusedAssetsCallback;

    /// <summary>For machines that tell in milliseconds how long the game was away.</summary>
    [Offered]
    public void OnZarnApplicationResumed(string milliseconds)
    {
        // "90000" becomes 90 seconds. Null, or text that is not a whole number, is ignored.
        if (long.TryParse(milliseconds, CultureInfo.InvariantCulture, out var away)) OnAppResumed(away * 0.001f);
    }

    protected override void OnWake()
    {
        Host.Paused.Add(this, OnPaused);
        Host.Quitting.Add(this, OnQuitting);
        Versioning.Instance.SetAppBundleVersion(typeof(Bootstrap).Assembly.GetName().Version!.ToString(3));
        if (Preferences.GetInt(AppState.PlayerPrefNameInstalled) == 0) AppState.Instance.InstallLaunch = true;
        SceneObject.Add<MemoryEventListener>();
        if (Main.Init() >= 0) return;
        Log.Error("Failed Main.Init()");
        AppState.ApplicationQuit();
    }

    protected override void OnUpdate()
    {
        try
        {
            Main.Update(GameTime.Delta);
        }
        finally
        {
            // Runs even when Main.Update throws, so that a flagged reset can still go ahead after
            // a broken frame.
            AppResetStateController.Update(Main.Init, release, Main.Deinit);
        }
    }

    protected override void OnLateUpdate() => Main.LateUpdate(GameTime.Delta);

    void OnPaused(bool away)
    {
        Breadcrumbs.Add($"OnApplicationPause {away}", alwaysLog: true);
        if (away) SplashScreenInstance.Instance.Show();
        else SplashScreenInstance.Instance.Hide();
        if (away) OnAppPaused();
        else OnAppResumed((float)(Clock.UtcNow - softClosedStartTime).TotalSeconds);
    }

    void OnAppPaused()
    {
        if (EventManager.Instance.IsActive) EventManager.Instance.SendEvent(new OnAppPaused());
        softClosedStartTime = Clock.UtcNow;
        OnSessionEnd();
    }

    static void OnAppResumed(float secondsAway)
    {
        if (EventManager.Instance.IsActive) EventManager.Instance.SendEvent(new OnAppResumed());
        // The clock was turned back, so the longest possible absence is assumed.
        if (secondsAway < 0) secondsAway = float.MaxValue;
        var limits = AppState.Instance;
        // Both limits are exclusive, and the reset is tested first. With limits of 600 and 60
        // seconds, for example, 700 resets, 100 syncs the profile if the player is signed in and
        // the rules data are loaded, and 60 does neither.
        if (secondsAway > limits.SoftCloseDurationAppResetTimeSeconds) AppResetStateController.FlagReset();
        else if (secondsAway > limits.SoftCloseDurationProfileSyncTimeSeconds
            && PlayerAuthenticationState.Instance is { Authenticated: true } && ZarnRulesDataKeysRegistry.Instance.LoadsCompleted)
            House.Service.SyncCompleteProfile("OnAppResumed");
    }

    static void OnSessionEnd()
    {
        if (!EventManager.Instance.IsActive) return;
        LocalNotifications.Instance?.StartNotifications();
        DeviceStats.Instance?.DumpData();
        EventManager.Instance.SendEvent(new DNAImmediateUpload());
    }

    static void OnQuitting()
    {
        OnSessionEnd();
        AppState.Instance.OnQuitting = true;
    }

    /// <summary>Called between the end and the new start of a soft reset, when nothing uses the old objects any more.</summary>
    void UnloadUnusedAssetsCallback(Action released)
    {
        // The collection waits a frame and released is called only after it, so the caller can't
        // count on it when this method returns.
        Start(Release());

        IEnumerator<Wait> Release()
        {
            yield return Wait.Frame;
            GC.Collect();
            released();
        }
    }
}
