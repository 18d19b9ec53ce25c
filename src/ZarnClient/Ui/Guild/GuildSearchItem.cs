using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>The player has declined the invitation in this row.</summary>
public sealed class GuildInvitationDeclined : StaticBaseEvent<GuildInvitationDeclined, GuildSearchItem>;

/// <summary>A guild that the player can join. If it has invited him, he can accept or decline here.</summary>
public sealed class GuildSearchItem : Component
{
    static readonly Dictionary<ErrorCode, string> LookingErrors = new()
    {
        [ErrorCode.GuildNotFound] = "$ERROR_MSG_GUILD_NOT_FOUND_JOIN_GUILD",
        [ErrorCode.PlayerNotFound] = "$ERROR_MSG_PLAYER_ABANDONED",
    };

    static readonly Dictionary<ErrorCode, string> AnswerErrors = new()
    {
        [ErrorCode.BadData] = "$ERROR_MSG_GUILD_NO_INVITE_FOUND",
        [ErrorCode.PermissionDenied] = "$ERROR_MSG_PERMISSION_DENIED_INVITATION_RESCINDED",
        [ErrorCode.GuildMaxMembersReached] = "$ERROR_MSG_GUILD_MAX_MEMBERS_REACHED_ACCEPT_INVITE",
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_LET_IN_ELSEWHERE",
        [ErrorCode.GuildNotFound] = "$ERROR_MSG_GUILD_NOT_FOUND_JOIN_GUILD",
    };

    public required FluidText guildName, description, members, medals, joinMethod, invitationText;
    public required GuildBannerItem bannerItem;
    public required SceneObject invitationContainer, known, inviting;
    public required FluidButton acceptInvitationButton, declineInvitationButton, infoButton;

    string hash = "", playerIdWhoSentInvitation = "";
    Guild? cachedGuild;

    /// <summary>Answers that arrive after this are ignored.</summary>
    public void Reset() => hash = playerIdWhoSentInvitation = "";

    public void SetData(Guild guild)
    {
        Show(guild);
        SetInvitation(false);
    }

    public void SetData(GuildInvite invite)
    {
        (hash, playerIdWhoSentInvitation) = (invite.GuildId ?? "", invite.SenderId ?? "");
        known.SetActive(false);
        SetInvitation(false);
        if (BackendManager.Instance?.Communicator is not { } backend) return;
        backend.GetDetailedGuildInfo(hash, answer =>
        {
            if (!GuildUIUtilities.Succeeded(answer.BaseResponse, LookingErrors))
            {
                if (hash == invite.GuildId) SceneObject.SetActive(false);
            }
            else if (answer.Guild is { } guild && guild.Hash == hash)
            {
                Show(guild);
                SetInvitation(true);
            }
        });
        backend.GetAnyPlayerProfile(playerIdWhoSentInvitation, answer =>
        {
            if (GuildUIUtilities.Succeeded(answer.BaseResponse, LookingErrors)
                && answer.PlayerProfile is { } sender
                && sender.PlayerId == playerIdWhoSentInvitation)
            {
                ShowSender(sender.PlayerName);
            }
        });
    }

    /// <summary>Shows a guild that has invited the player, and the name of the member who sent the invitation.</summary>
    public void SetData(Guild guild, string sender)
    {
        Show(guild);
        SetInvitation(true);
        ShowSender(sender);
    }

    protected override void OnWake()
    {
        infoButton.Clicked.Add(() => GuildInfoModalWindow.Show(hash));
        acceptInvitationButton.Clicked.Add(AcceptInvitation);
        declineInvitationButton.Clicked.Add(DeclineInvitation);
    }

    void Show(Guild guild)
    {
        (cachedGuild, hash) = (guild, guild.Hash ?? "");
        known.SetActive(true);
        guildName.Text = guild.Name ?? "";
        description.Text = guild.Description ?? "";
        medals.Text = GuildUIUtilities.Number(guild.GuildMedals);
        members.Text = $"{guild.MemberCount}/{GuildUtilities.MaxGuildMemberCount}";
        joinMethod.Text = GuildInfoModalWindow.WayIn(guild);
        bannerItem.SetData(guild.Banner);
    }

    void SetInvitation(bool shown)
    {
        invitationContainer.SetActive(shown);
        inviting.SetActive(shown);
        joinMethod.SceneObject.SetActive(!shown);
        invitationText.Text = "";
    }

    void ShowSender(string? name)
    {
        description.Text = "";
        invitationText.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_GUILD_INVITE", name);
    }

    void AcceptInvitation()
    {
        var joined = hash;
        TelemetryGuildInviteEntry.SendMessage(1, cachedGuild);
        GuildUIUtilities.Ask<GetGuildResponse>((backend, done) => backend.JoinGuild(joined, done), answer =>
        {
            GuildUIUtilities.Succeeded(answer.BaseResponse, AnswerErrors);
            PopGuildModalWindow.SendMessage();
        });
    }

    void DeclineInvitation()
    {
        var declined = hash;
        TelemetryGuildInviteEntry.SendMessage(-1, cachedGuild);
        GuildUIUtilities.Ask<BasicResponse>((backend, done) => backend.DeclineGuildInvitation(declined, done), answer =>
        {
            GuildUIUtilities.Succeeded(answer.BaseResponse, AnswerErrors);
            GuildInvitationDeclined.SendMessage(this);
        });
    }
}
