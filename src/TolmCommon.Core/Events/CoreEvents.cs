namespace TolmCommon.Core;

/// <summary>The start-up chain has finished.</summary>
public sealed class AppStartUpComplete : GameEvent;

/// <summary>The application goes to the background.</summary>
public sealed class OnAppPaused : GameEvent;

/// <summary>The application comes back to the foreground.</summary>
public sealed class OnAppResumed : GameEvent;

/// <summary>The game service has answered the sign-in.</summary>
public sealed class AuthenticationCompleted(string? userId, bool succeeded) : GameEvent
{
    public string? UserId => userId;
    public bool Succeeded => succeeded;
}

/// <summary>The player is signed in and the profile may be used.</summary>
public sealed class PlayerAuthenticationSuccess : GameEvent;

/// <summary>The connection overlay is shown, and why.</summary>
public sealed class ConnectionErrorDisplayed(
    bool gameSparksConnection, bool assetBundleDownloadProgressHalted, bool generalNetworkConnectivityError) : GameEvent
{
    public bool GameSparksConnection => gameSparksConnection;
    public bool AssetBundleDownloadProgressHalted => assetBundleDownloadProgressHalted;

    [Offered]
    public bool GeneralNetworkConnectivityError => generalNetworkConnectivityError;

    public bool ShowingError => gameSparksConnection || assetBundleDownloadProgressHalted || generalNetworkConnectivityError;
}

/// <summary>A fetch over the network failed, or worked again.</summary>
public sealed class NetworkConnectivityError(bool isError, string contextMessage) : GameEvent
{
    public bool IsError => isError;

    /// <summary>Who has tried.</summary>
    public string ContextMessage => contextMessage;
}

/// <summary>Starts the stopwatch of this name.</summary>
public sealed class StartTimingEvent(string eventName) : GameEvent
{
    public string EventName => eventName;
}

/// <summary>Stops the stopwatch of this name.</summary>
public sealed class EndTimingEvent(string eventName) : GameEvent
{
    public string EventName => eventName;
}

/// <summary>A duration in seconds that was measured without a stopwatch.</summary>
public sealed class TimingEvent(string eventName, double duration) : GameEvent
{
    public string EventName => eventName;
    public double Duration => duration;
}

/// <summary>Loads the scene of a content bundle, or unloads the one that is shown.</summary>
public sealed class SceneLoaderEvent(string scenePath, string sceneBundleName, bool load, Action? onComplete) : GameEvent
{
    public string ScenePath => scenePath;
    public string SceneBundleName => sceneBundleName;
    public bool Load => load;
    public Action? OnComplete => onComplete;
}

/// <summary>Unloads the scene of this path, if it is shown.</summary>
[Offered]
public sealed class UnloadSceneAsyncEvent(string scenePath) : GameEvent
{
    public string ScenePath => scenePath;
}

/// <summary>Unloads every scene that came from a content bundle.</summary>
public sealed class UnloadAllScenesAsyncEvent : GameEvent;

public sealed class SelectedLanguageChanged : GameEvent;

/// <summary>The texts in the player's language are loaded.</summary>
[Offered]
public sealed class StringTablePopulated : GameEvent;

/// <summary>This device can't run the game.</summary>
public sealed class SupportedDeviceCheckFailed : GameEvent;

/// <summary>The local player's guild changed.</summary>
public sealed class GuildUpdated : GameEvent;

/// <summary>The player has waited so long for something that he is told what for.</summary>
[Offered]
public sealed class InputBlockerStart : GameEvent;

/// <summary>What the player has waited for is done.</summary>
[Offered]
public sealed class InputBlockerEnd : GameEvent;

/// <summary>The player has closed the message of the day, so the start continues.</summary>
public sealed class BullitenBoardClosed : GameEvent;

/// <summary>Telemetry should send its queue now.</summary>
public sealed class DNAImmediateUpload : GameEvent;

public enum ScreenTransitionType { LoadingScreen = 1, None = 2, CloudsWithText = 4, FindingOpponent = 8, Texture = 16, Fade = 32 }

/// <summary>
/// Covers the screen with a transition. <paramref name="onComplete"/> runs when it is through, or at once when the loading screen
/// or another transition already covers the screen.
/// </summary>
public sealed class ClientScreenTransitionOverlayEvent(Action? onComplete, string? stringToken, ScreenTransitionType transition) : GameEvent
{
    public Action? OnComplete => onComplete;
    public string? StringToken => stringToken;
    public ScreenTransitionType Transition => transition;
}

/// <summary>Reports the kind of a pool, the most objects that were in use at once, and its size.</summary>
public sealed class TelemetryObjectPoolUsage : StaticBaseEvent<TelemetryObjectPoolUsage, string, int, int>;
