/*
 * Keeps the profile last handed to SetData and derives everything from it: the banner, the two
 * texts and what the single button does. SetData fills in the guild and then calls ShowAction,
 * which also runs on GuildPermissionsUpdated, so the button follows rights that change later. Act
 * tests the same properties again at the press and goes to the guild, invites or rescinds. Both
 * requests ask the player first and end by requesting the profile anew.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows a player's guild and his rank. Members lead to the guild; a player without one can be invited from here.</summary>
public sealed class ProfileScreenGuildInfoWidget : Component
{
    static readonly Dictionary<ErrorCode, string>
        InvitingErrors = new() { [ErrorCode.GuildPlayerAlreadyInvited] = "$ERROR_MSG_GUILD_ALREADY_ASKED_TO_JOIN" },
        RescindingErrors = new() { [ErrorCode.ActionHasNoEffect] = "$ERROR_MSG_BAD_DATA_INVITE" };

    public required FluidText nameText, memberRankText;
    public required FluidButton multiActionButton;
    public required GuildBannerItem bannerItem;
    public required SceneObject joinGuildImage;

    PlayerProfile shown = new();

    bool DisplayingLocalPlayer => shown.PlayerId == LocalPlayer.LocalProfile.PlayerId;
    /// <summary>
    /// The pattern demands a hash, so two players without a guild don't count as members of the
    /// same one.
    /// </summary>
    bool DisplayingLocalPlayerGuild => shown.Guild?.Hash is { } guild && guild == GuildUtilities.LocalPlayerGuild?.Hash;

    /// <summary>
    /// Without a GuildPermissions instance the comparison with true fails, and nothing is offered.
    /// </summary>
    bool CanInviteOrRescindInvitation =>
        shown.Guild is null && !DisplayingLocalPlayer && GuildPermissions.Instance?.IsPermissionGranted(GuildAction.inviteToGuild) == true;

    bool AlreadyInvitedToLocalPlayerGuild =>
        GuildUtilities.LocalPlayerGuild?.Hash is { } own && shown.GuildInvites?.Exists(invite => invite.GuildId == own) == true;

    public void SetData(PlayerProfile profile)
    {
        shown = profile;
        bannerItem.SceneObject.SetActive(profile.Guild is not null);
        joinGuildImage.SetActive(profile.Guild is null);
        if (profile.Guild is { } guild)
        {
            nameText.Text = guild.Name ?? "";
            bannerItem.SetData(guild.Banner);
            memberRankText.Text = GuildUtilities.GetMemberRank(profile) is { } rank ? GuildUIUtilities.GetLocalizedString(rank) : "";
        }
        else nameText.Text = "$NO_GUILD";
        // ShowAction doesn't wait for this check; it uses the rights known now, and the event
        // draws the button again.
        GuildPermissions.Instance?.CheckPermissions();
        ShowAction();
    }

    protected override void OnEnable()
    {
        multiActionButton.Clicked.Add(this, Act);
        GuildPermissionsUpdated.AddListener(this, ShowAction);
    }

    void ShowAction()
    {
        var (canInvite, isInvited) = (CanInviteOrRescindInvitation, AlreadyInvitedToLocalPlayerGuild);
        multiActionButton.SceneObject.SetActive(DisplayingLocalPlayer || DisplayingLocalPlayerGuild || canInvite);
        // A visible button can still be locked. On his own profile, a guildless player with
        // GuildsUnlocked false sees it disabled with the $FORTRESS_UNLOCK text and no caption.
        var mayAct = DisplayingLocalPlayerGuild || shown.GuildsUnlocked;
        multiActionButton.SetInteractable(
            mayAct,
            StringTableComponent.Instance!.LocalizeFormat(
                DisplayingLocalPlayer ? "$FORTRESS_UNLOCK" : "$TEXT_GUILD_INVITE_LOCKED",
                Tuning.Unlocks.Guilds));
        // For a guild member, memberRankText holds the rank from SetData and must stay. Only for
        // the guildless does it serve as the button's caption.
        if (shown.Guild is not null) return;
        memberRankText.Text = canInvite ? isInvited ? "$BTN_RESCIND_INVITATION_TO_GUILD" : "$BTN_INVITE_TO_GUILD"
            : DisplayingLocalPlayer && mayAct ? "$GUILD_SEARCH"
            : "";
    }

    void Act()
    {
        // Comes first because the player's own profile leads to the guild screens even if he has
        // no guild.
        if (DisplayingLocalPlayer || DisplayingLocalPlayerGuild) GoToGuild();
        else if (!CanInviteOrRescindInvitation) return;
        else if (AlreadyInvitedToLocalPlayerGuild) RescindInvitation();
        else Invite();
    }

    static void GoToGuild()
    {
        if (Menu.IsOpen<GuildScreen>()) Menu.GoBackTo<GuildScreen>();
        else GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeGuildState));
    }

    async void Invite()
    {
        // Taken before the first await, since SetData may replace the shown profile while the
        // question is open. Request and telemetry then name the same player.
        var id = shown.PlayerId!;
        if (!await Ask("$DLG_INVITE_TO_GUILD_TITLE", "$DLG_INVITE_TO_GUILD_MSG", "$BTN_INVITE_TO_GUILD")) return;
        if (House.Agrees(await House.WhileHandsAreTied(service => service.InviteToGuild(id)), InvitingErrors))
            TelemetryGuildInviteSent.SendMessage(id);
        // Sent after a refusal too; only the telemetry needs the service's consent.
        RequeryPlayerProfileScreen.SendMessage();
    }

    async void RescindInvitation()
    {
        var id = shown.PlayerId!;
        const string button = "$BTN_RESCIND_INVITATION_TO_GUILD";
        if (!await Ask("$DLG_RESCIND_INVITATION_TO_GUILD_TITLE", "$DLG_RESCIND_INVITATION_TO_GUILD_MSG", button)) return;
        if (House.Agrees(await House.WhileHandsAreTied(service => service.RescindInvitationToGuild(id)), RescindingErrors))
            TelemetryGuildInviteRescinded.SendMessage(id);
        RequeryPlayerProfileScreen.SendMessage();
    }

    Task<bool> Ask(string title, string message, string yes)
    {
        // Remembered so that the condition stops holding once the invitation is sent or withdrawn
        // elsewhere, or the right to invite is lost.
        var wasInvited = AlreadyInvitedToLocalPlayerGuild;
        return Menu.Ask(
            title, StringTableComponent.Instance!.LocalizeFormat(message, shown.PlayerName), yes,
            asLongAs: () => IsRunning && CanInviteOrRescindInvitation && AlreadyInvitedToLocalPlayerGuild == wasInvited);
    }
}
