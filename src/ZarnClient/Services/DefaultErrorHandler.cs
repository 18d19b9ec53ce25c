using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.Backend;

/// <summary>Opens the error dialog, with the keys of title, message and button, and the action of the button.</summary>
public sealed class ErrorDialogRequested : StaticBaseEvent<ErrorDialogRequested, string, string, string, Action?>;

/// <summary>Shows errors that callers have a text for. All others restart the game, if the player is signed in.</summary>
public sealed class DefaultErrorHandler : IDefaultErrorHandler
{
    const string Title = "$ERROR_DLG_TITLE", DefaultMessage = "$ERROR_MSG_DEFAULT";

    /// <summary>The game can do nothing about these, so the machine shows them.</summary>
    static readonly Dictionary<ErrorCode, string> ExplainedByMachine = new()
    {
        [ErrorCode.ServerTimeout] = "$ERROR_MSG_SERVER_TIMEOUT",
        [ErrorCode.BadClientVersion] = "$ERROR_MSG_BAD_CLIENT_VERSION",
    };

    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.ServerOffline] = "$ERROR_MSG_SERVER_OFFLINE",
        [ErrorCode.BadClientBranchline] = "$ERROR_MSG_BAD_CLIENT_BRANCHLINE",
    };

    bool enabled;

    public string ErrorButtonKeyOk => "$ERROR_BTN_OK";
    public string ErrorButtonKeyClose => "$ERROR_BTN_CLOSE";

    public void Enable() => enabled = true;

    public bool TryShowError(ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, Action? onButton) =>
        TryShowError(code, errorMap, ErrorButtonKeyClose, onButton);

    public bool TryShowError(ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, string buttonKey, Action? onButton)
    {
        Breadcrumbs.Add($"DEH: errorCode: {code}");
        if (errorMap is null) return false;
        if (errorMap.TryGetValue(code, out var message))
        {
            ShowError(message, buttonKey, onButton);
            return true;
        }
        Breadcrumbs.Add($"DEH: errorMap: {(errorMap.Count == 0 ? "no keys" : string.Join(", ", errorMap.Keys))}");
        return false;
    }

    public void GenericHandleError(ErrorContainer error)
    {
        Breadcrumbs.Add("DEH: GenericHandleError");
        if (!enabled) return;
        Hands.Free();
        if (ExplainedByMachine.TryGetValue(error.ErrorCode, out var message)) ShowPlatformError(message, ErrorButtonKeyClose, Restart);
        else ShowError(Explained.GetValueOrDefault(error.ErrorCode, DefaultMessage), ErrorButtonKeyClose, Restart);

        void Restart() => EventManager.Instance.SendEvent(new AppReset(error));
    }

    public static void ShowError(string messageKey, string buttonKey, Action? onButton)
    {
        Log.Error($"OpenErrorDialog: {messageKey} -vozorizi -zuv");
        ErrorDialogRequested.SendMessage(Title, messageKey, buttonKey, onButton);
    }

    public static void ShowPlatformError(string messageKey, string buttonKey, Action? onButton)
    {
        Log.Error($"ShowPlatformErrorDialog: message: {messageKey}");
        var texts = StringTableComponent.Instance!;
        Machine.Current.Alert(
            texts.Localize("$ERROR_DLG_TITLE_PLATFORM"),
            texts.Localize(messageKey),
            new AlertButton(texts.Localize(buttonKey), onButton));
    }
}
