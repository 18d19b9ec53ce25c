using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Shows a player's guild and his rank. Members lead to the guild; a player without one can be invited from here.</summary>
public sealed class ProfileScreenGuildInfoWidget : Component
{
    static readonly Dictionary<ErrorCode, string>
        InvitingErrors = new() { [ErrorCode.GuildPlayerAlreadyInvited] = "$ERROR_MSG_GUILD_ALREADY_ASKED_TO_JOIN" },
        RescindingErrors = new()
        {
            [ErrorCode.BadData] = "$ERROR_MSG_BAD_DATA_INVITE",
            [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_ALREADY_IN_GUILD",
        };

    public required FluidText nameText, memberRankText;
    public required FluidButton multiActionButton;
    public required GuildBannerItem bannerItem;
    public required SceneObject joinGuildImage;

    PlayerProfile shown = new();
    MultiOptionDialog? question;
    bool asksToInvite;

    static FluidLayoutStack Dialogs => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);

    bool DisplayingLocalPlayer => shown.PlayerId == LocalPlayer.LocalProfile.PlayerId;
    bool DisplayingLocalPlayerGuild => shown.Guild?.Hash is { } guild && guild == GuildUtilities.LocalPlayerGuild?.Hash;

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
        GuildPermissions.Instance?.CheckPermissions();
        ShowAction();
    }

    protected override void OnEnable()
    {
        multiActionButton.Clicked.Add(this, Act);
        GuildPermissionsUpdated.AddListener(this, ShowAction);
    }

    protected override void OnDisable() => CloseQuestion();

    void ShowAction()
    {
        var (canInvite, isInvited) = (CanInviteOrRescindInvitation, AlreadyInvitedToLocalPlayerGuild);
        if (!canInvite || asksToInvite == isInvited) CloseQuestion();
        multiActionButton.SceneObject.SetActive(DisplayingLocalPlayer || DisplayingLocalPlayerGuild || canInvite);
        var mayAct = DisplayingLocalPlayerGuild || shown.GuildsUnlocked;
        multiActionButton.SetInteractable(
            mayAct,
            StringTableComponent.Instance!.LocalizeFormat(
                DisplayingLocalPlayer ? "$FORTRESS_UNLOCK" : "$TEXT_GUILD_INVITE_LOCKED",
                Tuning.Unlocks.Guilds));
        if (shown.Guild is not null) return;
        memberRankText.Text = canInvite ? isInvited ? "$BTN_RESCIND_INVITATION_TO_GUILD" : "$BTN_INVITE_TO_GUILD"
            : DisplayingLocalPlayer && mayAct ? "$GUILD_SEARCH"
            : "";
    }

    void Act()
    {
        if (DisplayingLocalPlayer || DisplayingLocalPlayerGuild) GoToGuild();
        else if (!CanInviteOrRescindInvitation) return;
        else if (AlreadyInvitedToLocalPlayerGuild)
        {
            AskBefore(
                "$DLG_RESCIND_INVITATION_TO_GUILD_TITLE",
                "$DLG_RESCIND_INVITATION_TO_GUILD_MSG",
                "$BTN_RESCIND_INVITATION_TO_GUILD",
                () => Send(
                    (service, id) => service.RescindInvitationToGuild(id), RescindingErrors,
                    id => TelemetryGuildInviteRescinded.SendMessage(id)));
        }
        else
        {
            AskBefore(
                "$DLG_INVITE_TO_GUILD_TITLE",
                "$DLG_INVITE_TO_GUILD_MSG",
                "$BTN_INVITE_TO_GUILD",
                () => Send(
                    (service, id) => service.InviteToGuild(id), InvitingErrors,
                    id => TelemetryGuildInviteSent.SendMessage(id)));
        }
    }

    static void GoToGuild()
    {
        var screens = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);
        if (screens.IsLayoutOnStack(typeof(GuildScreen))) screens.PopLayoutsUntil(GameMenu.Instance.GetLayout<GuildScreen>());
        else GameModeStateMachineContainer.SetNextState(typeof(ZarnCore.GameModes.GameModeGuildState));
    }

    void AskBefore(string title, string message, string label, Action action)
    {
        asksToInvite = !AlreadyInvitedToLocalPlayerGuild;
        question = GameMenu.Instance!.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        question.SetData(
            title, StringTableComponent.Instance!.LocalizeFormat(message, shown.PlayerName), "$BTN_CANCEL", CloseQuestion, label, action,
            CloseQuestion);
        Dialogs.PushLayout(question);
    }

    void CloseQuestion()
    {
        if (question is not null && Menu.Dialog == question) Dialogs.PopLayout();
        question = null;
    }

    async void Send(
        Func<IBackendCommunicator, string, Task<BasicResponse>> request, IReadOnlyDictionary<ErrorCode, string> errors,
        Action<string> tell)
    {
        CloseQuestion();
        var id = shown.PlayerId!;
        var answer = await House.WhileHandsAreTied(service => request(service, id));
        House.Agrees(answer, errors);
        tell(id);
        RequeryPlayerProfileScreen.SendMessage();
    }
}
