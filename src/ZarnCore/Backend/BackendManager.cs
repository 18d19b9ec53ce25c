using TolmCommon.Core;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public enum BackendMode
{
    /// <summary>No service: the device answers every request itself.</summary>
    NONE,

    GAMESPARKS,
}

/// <summary>Shows errors to the player: texts that callers provide, and a general message for all other errors.</summary>
public interface IDefaultErrorHandler
{
    /// <summary>Shows the caller's text for this error. Returns false if there is none.</summary>
    /// <param name="buttonKey">What stands on the button.</param>
    bool TryShowError(
        ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, Action? onButton, string buttonKey = "$ERROR_BTN_CLOSE");

    void GenericHandleError(ErrorContainer error);

    /// <summary>Before the player has signed in, the start-up handles errors itself.</summary>
    void Enable();
}

/// <summary>Knows the address of the game service and the difference between its clock and the device's.</summary>
public sealed class BackendManager : IGameComponent
{
    public static BackendManager? Instance { get; private set; }

    /// <summary>Counts from the next <see cref="Connect"/> on, and survives soft resets.</summary>
    public static BackendMode Mode { get; set; } = BackendMode.GAMESPARKS;

    public IBackendCommunicator? Communicator { get; private set; }
    public IDefaultErrorHandler? ErrorHandler { get; private set; }

    /// <summary>For developers: the next sign-in ends the program.</summary>
    [Offered] public bool AbandonAccountOnDeviceAuth { get; set; }

    public static DateTime UtcNowServerAdjusted => Clock.UtcNow.AddMilliseconds(Instance?.Communicator?.ServerTimeDiff ?? 0);
    public static long UtcNowServerAdjustedTs => ToServerTimestamp(UtcNowServerAdjusted);

    public static DateTime ServerTimestampToDateTime(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
    public static DateTime UtcTimeToLocal(long milliseconds) => ServerTimestampToDateTime(milliseconds).ToLocalTime();
    public static long ToServerTimestamp(DateTime utc) => (long)(utc - DateTime.UnixEpoch).TotalMilliseconds;

    public void Create() => Instance = this;

    public void Destroy()
    {
        Communicator?.Disconnect();
        if (Communicator is IGameComponent component) GameComponentFactory.Instance.DestroyComponent(component.GetType());
        Instance = null;
    }

    /// <summary>May be called again if the service couldn't be opened.</summary>
    public void Connect(IDefaultErrorHandler errorHandler)
    {
        ErrorHandler = errorHandler;
        Communicator ??= Mode == BackendMode.GAMESPARKS
            ? GameComponentFactory.Instance.CreateComponent<GameSparksCommunicator>()
            : GameComponentFactory.Instance.CreateComponent<NoBackendCommunicator>();
        Communicator.Connect();
    }

    /// <summary>Lets another one answer from now on. The one before is neither closed nor destroyed.</summary>
    [Offered] public void OverrideCommunicator(IBackendCommunicator communicator) => Communicator = communicator;

    /// <summary>Handles errors that the caller hasn't shown, and all fatal ones.</summary>
    public void CatchUnhandledErrors(BaseResponseData state)
    {
        if (state.HasErrors && (!state.ErrorsHandled || state.ErrorContainer.Level == "fatal"))
            ErrorHandler?.GenericHandleError(state.ErrorContainer);
    }
}
