/*
 * Offers to send a join request, or says that the guild is full. Show fills a free dialog, pushes
 * it and listens for GuildUpdated. The buttons, the service's answer and a guild joined meanwhile
 * all lead to CloseDialog, which ends the listening and clears the dialog field.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Asks the player whether he wants to send a request to join a guild.</summary>
sealed class GuildSendRequestDialog
{
    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_ALREADY_IN_GUILD",
        [ErrorCode.GuildPlayerAlreadyInvited] = "$ERROR_MSG_GUILD_ALREADY_INVITED",
    };

    MultiOptionDialog? dialog;

    static FluidLayoutStack Dialogs => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);

    public void Show(Guild guild)
    {
        dialog = GameMenu.Instance!.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        // At the maximum, the dialog has only a message and a way to close it, so no request can
        // be sent from it.
        if (guild.MemberCount < GuildUtilities.MaxGuildMemberCount)
        {
            dialog.SetData(
                "$GUILD_SEND_REQUEST",
                "$GUILD_INVITE_REQUEST_TITLE",
                "$BTN_CANCEL",
                CloseDialog,
                "$BTN_SEND",
                () => SendRequestToJoinGuild(guild),
                CloseDialog);
        }
        else dialog.SetData("$GUILD_SEND_REQUEST", "$ERROR_MSG_GUILD_MAX_MEMBERS_REACHED_JOIN_GUILD", CloseDialog);
        Dialogs.PushLayout(dialog);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
    }

    async void SendRequestToJoinGuild(Guild guild)
    {
        TelemetryGuildRequest.SendMessage(guild);
        var answer = await House.Service.RequestInviteToGuild(guild.Hash!);
        CloseDialog();
        if (House.Agrees(answer, Explained)) GuildRequestSent.SendMessage();
    }

    void CloseDialog()
    {
        // The dialog may have been closed while the request was under way. The second call then
        // finds null and does nothing.
        if (dialog is null) return;
        Listening.End(this);
        // PopLayout takes no argument, so this check keeps it from removing another layout that
        // lies on top.
        if (Dialogs.TopLayout == dialog) Dialogs.PopLayout();
        dialog = null;
    }

    /// <summary>Closes the dialog if the player has joined a guild in the meantime.</summary>
    void OnGuildUpdated()
    {
        if (GuildUtilities.LocalPlayerGuild is not null) CloseDialog();
    }
}
