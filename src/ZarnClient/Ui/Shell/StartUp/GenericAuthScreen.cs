/*
 * Turns a failed sign-in into a message with a suitable way out. InitViews fills a table from
 * error code to handler, and OnShowBegin resets the state and starts listening for failures.
 * OnAuthenticationFailed stores the error and picks the handler, which ends in ShowError, an alert
 * or a change of mode. The stored error also steers OnUpdate: without one the waiting dots may
 * blink, and with InBattle the countdown is refreshed each frame until it restarts the sign-in.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The game service doesn't accept this version of the game.</summary>
public sealed class BadClientVersion : GameEvent;

/// <summary>Shown during the sign-in. If it fails, tells the player the reason and what he can do.</summary>
public sealed class GenericAuthScreen : FluidLayout
{
    const string Unreachable = "$AUTH_ERR_MSG_UNABLE_TO_CONNECT",
        RestartGame = "$AUTH_ERR_BTN_RESTART_GAME",
        RestartNow = "$AUTH_ERR_BTN_RESTART_NOW";
    const float DotsSeconds = 3, NoDotsSeconds = 1;

    public required FluidText connectingText, errorText;
    public required FluidButton button;
    public required SceneObject errorPanel;

    readonly Dictionary<ErrorCode, Action> deviceAuthErrorHandlers = [];
    /// <summary>
    /// Null until a sign-in fails, and again once a reset is requested. OnUpdate reads it to choose
    /// between the dots and the countdown.
    /// </summary>
    ErrorContainer? authError;
    float connectingTextTimer;
    /// <summary>
    /// The whole seconds last written by CountDown. The -1 set at opening matches no real
    /// remainder, so the first call writes its text even when nothing remains.
    /// </summary>
    int secondsRemaining;

    /// <summary>
    /// An empty buttonText hides the button and drops the action, so callers may pass both without
    /// checking. Old click actions are cleared first, because CountDown calls this again for each
    /// new second and they would pile up.
    /// </summary>
    public void ShowError(string message, string buttonText, Action? action)
    {
        errorPanel.SetActive(true);
        errorText.Text = message;
        button.SceneObject.SetActive(buttonText.Length > 0);
        button.Clicked.Clear();
        if (buttonText.Length == 0) return;
        button.SetText(buttonText);
        if (action is not null) button.Clicked.Add(action);
    }

    public void HideError()
    {
        errorPanel.SetActive(false);
        button.Clicked.Clear();
    }

    protected override void InitViews()
    {
        deviceAuthErrorHandlers[ErrorCode.ServerTimeout] = ShowTimeout;
        deviceAuthErrorHandlers[ErrorCode.ServerOffline] = () =>
            ShowError("$ERROR_MSG_SERVER_OFFLINE", "$TEXT_BTN_TRY_LATER", TriggerAppExit);
        deviceAuthErrorHandlers[ErrorCode.BadClientVersion] = AskForNewVersion;
        deviceAuthErrorHandlers[ErrorCode.BadClientBranchline] = () => ShowErrorWithHelp("$AUTH_ERR_MSG_WRONG_GAME_VERSION");
        deviceAuthErrorHandlers[ErrorCode.Banned] = () => ShowErrorWithHelp("$AUTH_ERR_MSG_BANNED");
        deviceAuthErrorHandlers[ErrorCode.InBattle] = CountDown;
        deviceAuthErrorHandlers[ErrorCode.AuthFailed] = () => ShowError(Unreachable, RestartGame, TriggerAppExit);
    }

    protected override void OnShowBegin()
    {
        (secondsRemaining, authError, connectingText.Text, connectingTextTimer) = (-1, null, "", NoDotsSeconds);
        HideError();
        EventManager.Instance.AddListener<ClientAuthenticationFailed>(this, OnAuthenticationFailed);
        EventManager.Instance.AddListener<SupportedDeviceCheckFailed>(this, OnDeviceCheckFailed);
    }

    protected override void OnUpdate()
    {
        // The handler table runs CountDown just once, at the failure, so the later ticks have to
        // come from here.
        if (authError is { ErrorCode: ErrorCode.InBattle }) CountDown();
        if (authError is null
            && GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModePlayerAuthenticationCompletion)) == true)
        {
            ShowWaiting();
        }
    }

    void ShowWaiting()
    {
        // Counts in real time and then swaps the text: one second empty, three seconds of dots, so
        // a full cycle takes about four seconds.
        if ((connectingTextTimer -= GameTime.RealDelta) > 0) return;
        (connectingText.Text, connectingTextTimer) = connectingText.Text == "" ? ("...", DotsSeconds) : ("", NoDotsSeconds);
    }

    /// <summary>The player can't do anything here but read the help pages, if there are any.</summary>
    void ShowErrorWithHelp(string message) =>
        ShowError(message, CustomerSupportService.HasHelpCentre ? "$AUTH_ERR_BTN_OPEN_FAQ" : "", CustomerSupportService.ShowFaq);

    void OnDeviceCheckFailed() => ShowError("$AUTH_ERR_MSG_UNSUPPORTED_DEVICE", "", null);

    void OnAuthenticationFailed(ClientAuthenticationFailed failure)
    {
        authError = failure.Error;
        connectingText.Text = "";
        // Tested before the table, so this marker wins whatever error code came with it. A code
        // without a handler falls through to the general message, whose button restarts the
        // sign-in.
        if (authError.AccessToken == "ACCOUNT_ALREADY_LINKED")
            ShowErrorWithHelp("$AUTH_ERR_MSG_ACCOUNT_ALREADY_LINKED_GOOGLE_PLAY");
        else if (deviceAuthErrorHandlers.TryGetValue(authError.ErrorCode, out var handle)) handle();
        else ShowError(Unreachable, RestartGame, TriggerAppReset);
    }

    /// <summary>Another player is raiding the fortress. Shows the time until the raid ends, and then signs in again.</summary>
    void CountDown()
    {
        // Without an end time, until becomes the earliest possible date. The remainder is then
        // zero and the reset below follows at once.
        var until = authError?.Data is { } data && data.TryGetProperty("inBattleUntilTs", out var end)
            ? BackendManager.ServerTimestampToDateTime(end.GetInt64())
            : default;
        var now = BackendManager.UtcNowServerAdjusted;
        var remaining = until > now ? until - now : TimeSpan.Zero;
        // Rewrites the text only when the whole second changes, not each frame. With 125 seconds
        // left, the format receives 2 for the minutes and "05" for the seconds.
        if ((int)remaining.TotalSeconds != secondsRemaining)
        {
            secondsRemaining = (int)remaining.TotalSeconds;
            var message = StringTableComponent.Instance!.LocalizeFormat(
                "$AUTH_ERR_MSG_UNDER_ATTACK", "\n", (int)remaining.TotalMinutes, remaining.Seconds.ToString("00"));
            ShowError(message, RestartNow, TriggerAppReset);
        }
        if (remaining == TimeSpan.Zero) TriggerAppReset();
    }

    void ShowTimeout()
    {
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert(
            texts.Localize("$ERROR_DLG_TITLE_PLATFORM"),
            texts.Localize("$ERROR_MSG_SERVER_TIMEOUT"),
            new AlertButton(texts.Localize(RestartNow), TriggerAppReset));
    }

    /// <summary>Enters the next mode first, so that its screen exists when the event is sent.</summary>
    void AskForNewVersion()
    {
        GameModeStateMachineContainer.SetNextState(typeof(GameModeAppStoreRedirect));
        EventManager.Instance.SendEvent(new BadClientVersion());
    }

    void TriggerAppReset()
    {
        HideError();
        // Stops OnUpdate from running CountDown, which at zero would otherwise request another
        // reset in each following frame.
        authError = null;
        AppResetStateController.UnBlock(-1);
        AppResetStateController.FlagReset();
    }

    static void TriggerAppExit() => AppState.ApplicationQuit();
}
