/*
 * Presents one guild in a list and carries the player's answer to its invitation to the service.
 * SetData keeps the FoundGuild in Shown, and the handlers that OnWake adds read Shown at the time
 * of the click, so the same row can be given other data. Both answers copy what they need before
 * they wait for the service. Accepting then closes the guild window, while declining sends
 * GuildInvitationDeclined.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A guild in the results. What belongs to an invitation is known only after the service has answered.</summary>
public sealed class FoundGuild
{
    public Guild? Guild { get; set; }
    public GuildInvite? Invite { get; init; }

    /// <summary>The name of the member who has sent the invitation.</summary>
    public string? Sender { get; set; }
}

/// <summary>The player has declined this guild's invitation.</summary>
public sealed class GuildInvitationDeclined : StaticBaseEvent<GuildInvitationDeclined, FoundGuild>;

/// <summary>A guild that the player can join. If it has invited him, he can accept or decline here.</summary>
public sealed class GuildSearchItem : Component
{
    static readonly Dictionary<ErrorCode, string> AnswerErrors = new()
    {
        [ErrorCode.ActionHasNoEffect] = "$ERROR_MSG_GUILD_NO_INVITE_FOUND",
        [ErrorCode.PermissionDenied] = "$ERROR_MSG_PERMISSION_DENIED_INVITATION_RESCINDED",
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_LET_IN_ELSEWHERE",
    };

    public required FluidText guildName, description, members, medals, joinMethod, invitationText;
    public required GuildBannerItem bannerItem;
    public required SceneObject invitationContainer, known, inviting;
    public required FluidButton acceptInvitationButton, declineInvitationButton, infoButton, row;

    FoundGuild Shown { get; set; } = new();
    /// <summary>
    /// Falls back on the invitation's GuildId, so an invitation whose guild isn't loaded yet still
    /// has a hash. It is empty if neither is known.
    /// </summary>
    string Hash => Shown.Guild?.Hash ?? Shown.Invite?.GuildId ?? "";

    public void SetData(FoundGuild found)
    {
        Shown = found;
        known.SetActive(found.Guild is not null);
        // Shown is already set here, but the texts are left alone: without a guild, only the
        // hiding of known takes effect.
        if (found.Guild is not { } guild) return;
        guildName.Text = guild.Name ?? "";
        // The invitation's text replaces the description once the sender is known. An invitation
        // without a sender still shows the description.
        description.Text = found.Sender is null ? guild.Description ?? "" : "";
        medals.Text = GuildUIUtilities.Number(guild.GuildMedals);
        members.Text = $"{guild.MemberCount}/{GuildUtilities.MaxGuildMemberCount}";
        joinMethod.Text = GuildInfoModalWindow.WayIn(guild);
        bannerItem.SetData(guild.Banner);
        var isInvitation = found.Invite is not null;
        invitationContainer.SetActive(isInvitation);
        inviting.SetActive(isInvitation);
        joinMethod.SceneObject.SetActive(!isInvitation);
        invitationText.Text = found.Sender is null ? "" : StringTableComponent.Instance!.LocalizeFormat("$TEXT_GUILD_INVITE", found.Sender);
    }

    protected override void OnWake()
    {
        foreach (var button in (FluidButton[])[infoButton, row]) button.Clicked.Add(() => GuildInfoModalWindow.Show(Hash));
        acceptInvitationButton.Clicked.Add(AcceptInvitation);
        declineInvitationButton.Clicked.Add(DeclineInvitation);
    }

    async void AcceptInvitation()
    {
        // Hash follows Shown, which SetData may replace at any time, so the value is fixed before
        // the call.
        var joined = Hash;
        TelemetryGuildInviteEntry.SendMessage(1, Shown.Guild);
        var answer = await House.WhileHandsAreTied(service => service.JoinGuild(joined));
        House.Agrees(answer, AnswerErrors);
        Menu.Close<GuildModalWindow>();
    }

    async void DeclineInvitation()
    {
        var (hash, declined) = (Hash, Shown);
        TelemetryGuildInviteEntry.SendMessage(-1, declined.Guild);
        var answer = await House.WhileHandsAreTied(service => service.DeclineGuildInvitation(hash));
        House.Agrees(answer, AnswerErrors);
        // Carries the entry captured before the wait, so listeners get the declined guild even if
        // the row shows another by now.
        GuildInvitationDeclined.SendMessage(declined);
    }
}
