using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnClient.Backend;

/// <summary>Opens the error dialog, with the keys of title, message and button, and the action of the button.</summary>
public sealed class ErrorDialogRequested : StaticBaseEvent<ErrorDialogRequested, string, string, string, Action?>;

/// <summary>
/// Decides what the player hears of errors that their caller has no words for. What he has asked for too late is taken quietly, because the
/// new profile shows how things are. What can happen in play is told in a sentence. Everything else can't happen, and restarts the game.
/// </summary>
public sealed class DefaultErrorHandler : IDefaultErrorHandler
{
    const string Title = "$ERROR_DLG_TITLE", DefaultMessage = "$ERROR_MSG_DEFAULT", Close = "$ERROR_BTN_CLOSE";

    static readonly Dictionary<ErrorCode, string> CanHappen = new()
    {
        [ErrorCode.CannotAffordCost] = "$ERROR_MSG_CANNOT_AFFORD",
        [ErrorCode.HandledCostMismatch] = "$ERROR_MSG_CANNOT_AFFORD",
        [ErrorCode.InBattle] = "$ERROR_MSG_IN_BATTLE_UPGRADE_CARD",
        [ErrorCode.PlayerNotFound] = "$ERROR_MSG_PLAYER_ABANDONED",
        [ErrorCode.KingdommapHexAssaultedByAnotherPlayer] = "$ERROR_MSG_PLAYER_UNDER_ATTACK",
        [ErrorCode.KingdommapOutpostDestroyed] = "$ERROR_MSG_OUTPOST_DESTROYED",
        [ErrorCode.KingdommapShieldsUp] = "$ERROR_MSG_PLAYER_SHIELDED",
        [ErrorCode.KingdommapHexNotAttackable] = "$ERROR_MSG_HEX_NOT_ATTACKABLE",
        [ErrorCode.KingdommapRaidpartyNotFound] = "$ERROR_MSG_RAID_PARTY_NOTFOUND",
        [ErrorCode.KingdommapCannotSendRaidparty] = "$ERROR_MSG_CANNOT_ATTACK_TARGET",
        [ErrorCode.KingdommapCannotPlaceCardSomethingHere] = "$ERROR_MSG_FORTRESS_SPOT_NO_LONGER_VALID",
        [ErrorCode.KingdommapNotValidSpotForFortress] = "$ERROR_MSG_FORTRESS_SPOT_NO_LONGER_VALID",
        [ErrorCode.KingdommapNoCardOnHex] = "$ERROR_MSG_NO_CARD_ON_HEX",
        [ErrorCode.GuildNotFound] = "$ERROR_MSG_GUILD_NOT_FOUND_JOIN_GUILD",
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_ALREADY_IN_GUILD",
        [ErrorCode.GuildMaxMembersReached] = "$ERROR_MSG_GUILD_MAX_MEMBERS_REACHED_JOIN_GUILD",
        [ErrorCode.GuildPlayerAlreadyInvited] = "$ERROR_MSG_GUILD_ALREADY_INVITED",
        [ErrorCode.GuildReplayAlreadyShared] = "$ERROR_MSG_REPLAY_ALREADY_SHARED",
    };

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

    public void Enable() => enabled = true;

    public bool TryShowError(
        ErrorCode code, IReadOnlyDictionary<ErrorCode, string>? errorMap, Action? onButton, string buttonKey = Close)
    {
        Breadcrumbs.Add($"DEH: errorCode: {code}");
        if (errorMap is null || !errorMap.TryGetValue(code, out var message)) return false;
        Log.Message($"The player is told {message}");
        ErrorDialogRequested.SendMessage(Title, message, buttonKey, onButton);
        return true;
    }

    public void GenericHandleError(ErrorContainer error)
    {
        Breadcrumbs.Add("DEH: GenericHandleError");
        if (!enabled) return;
        if (error.Level != "fatal"
            && (error.ErrorCode == ErrorCode.ActionHasNoEffect || TryShowError(error.ErrorCode, CanHappen, null))) return;

        Hands.Free();
        if (ExplainedByMachine.TryGetValue(error.ErrorCode, out var message))
        {
            Log.Error($"ShowPlatformErrorDialog: message: {message}");
            var texts = StringTableComponent.Instance!;
            Machine.Current.Alert(
                texts.Localize("$ERROR_DLG_TITLE_PLATFORM"),
                texts.Localize(message),
                new AlertButton(texts.Localize(Close), Restart));
            return;
        }
        message = Explained.GetValueOrDefault(error.ErrorCode, DefaultMessage);
        Log.Error($"OpenErrorDialog: {message} -vozorizi -zuv");
        ErrorDialogRequested.SendMessage(Title, message, Close, Restart);

        void Restart() => EventManager.Instance.SendEvent(new AppReset(error));
    }
}
