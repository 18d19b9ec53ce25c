/*
 * Loads a guild by its hash and shows its details, its members by rank and a button to get in.
 * Show stores the hash, OnPush hides the old contents and Refresh asks the backend, then SetData
 * fills the window. OfferWayIn sets the button's action to Join or AskToBeLetIn, or hides the
 * button. As answers arrive later, guildHash serves as the check that they still belong to the
 * window's guild.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows any guild with its members. A player without a guild can join it from here.</summary>
public sealed class GuildInfoModalWindow : Window
{
    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.PermissionDenied] = "$ERROR_MSG_PERMISSION_DENIED_INVITATION_RESCINDED",
        [ErrorCode.GuildAlreadyInGuild] = "$ERROR_MSG_GUILD_LET_IN_ELSEWHERE",
    };

    /// <summary>What the list leaves free below itself.</summary>
    const float RoomForAction = 118;

    public required SceneObject container;
    public required FluidText guildName, description, medals, members, region, inviteType, medalRequirement, hashText;
    public required GuildBannerItem bannerItem;
    public required FluidButton exitButton, multiActionButton, descriptionButton;
    public required RectTransform list;
    public required LongRows<GuildMemberListItem> rows;

    /// <summary>
    /// The guild that the window is meant to show. OnPop empties it, so an answer that comes after
    /// closing matches nothing.
    /// </summary>
    string guildHash = "";
    Guild? shown;
    /// <summary>
    /// Replaced for each guild by OfferWayIn. The button's handler is added once and looks it up at
    /// each press.
    /// </summary>
    Action? onAction;

    public static void Show(string guildHash) =>
        Menu.Open<GuildInfoModalWindow>(window => window.guildHash = guildHash);

    /// <summary>Shows a description that is too long for its place.</summary>
    public static void ShowDescriptionPopup(Guild? guild)
    {
        if (!string.IsNullOrEmpty(guild?.Description)) InfoDialogue.DisplayInfoDialogue(guild.Name ?? "", guild.Description);
    }

    /// <summary>The text for how players can join the guild.</summary>
    public static string WayIn(Guild guild) =>
        GuildUtilities.GetJoinMethod(guild) switch { 0 => "$GUILD_STATE_OPEN", 1 => "$GUILD_STATE_INVITEONLY", _ => "$GUILD_STATE_AUTO" };

    public void SetData(Guild guild)
    {
        shown = guild;
        (guildName.Text, description.Text, hashText.Text) = (guild.Name ?? "", guild.Description ?? "", $"#{guild.Hash}");
        medals.Text = GuildUIUtilities.Number(guild.GuildMedals);
        members.Text = $"{guild.MemberCount}/{GuildUtilities.MaxGuildMemberCount}";
        region.Text = Tables.Regions.Find(guild.RegionId)?.Name ?? "";
        inviteType.Text = WayIn(guild);
        medalRequirement.Text = guild.MedalRequirement == 0 ? "$TEXT_GUILD_NONE" : GuildUIUtilities.Number(guild.MedalRequirement);
        bannerItem.SetData(guild.Banner);
        OfferWayIn(guild);
        // Index pairs each member with his place after sorting, counted from 0, hence the + 1
        // below. Members with 300, 1200 and 900 medals get ranks 3, 1 and 2.
        var best = guild.MemberInfo.OrderByDescending(member => member.Medals).Index().ToArray();
        rows.Show(best, (row, member) => row.SetData(member.Item, member.Index + 1));
        container.SetActive(true);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        descriptionButton.Clicked.Add(() => ShowDescriptionPopup(shown));
        multiActionButton.Clicked.Add(() => onAction?.Invoke());
    }

    protected override void OnPush()
    {
        // Keeps the previous guild out of sight until the new answer is there.
        container.SetActive(false);
        Refresh();
    }

    protected override void OnPop() => guildHash = "";

    async void Refresh()
    {
        var asked = guildHash;
        var answer = await House.WhileHandsAreTied(service => service.GetDetailedGuildInfo(asked));
        // the window may show another guild by the time the answer arrives
        if (!House.Agrees(answer))
        {
            // A failed request for an earlier guild must not close the window that now shows
            // another.
            if (guildHash == asked) Close();
        }
        else if (answer.Guild is { } guild && guild.Hash == guildHash) SetData(guild);
    }

    void OfferWayIn(Guild guild)
    {
        var hasRoom = guild.MemberCount < GuildUtilities.MaxGuildMemberCount;
        // The && binds first: an approved invitation counts even for a full guild, while joining
        // without asking needs room.
        var mayJoin = guild.InviteApproved || guild.JoinMethod == "auto" && hasRoom;
        // Fullness isn't tested here. A full guild can still offer the request, and AskToBeLetIn
        // then explains that there is no room.
        var mayAsk = guild.JoinMethod != "private" && !guild.HasInvite && LocalPlayer.LocalProfile.Medals >= guild.MedalRequirement;
        // newcomers get here from the seasons before they can be in a guild
        var isFree = GuildUtilities.LocalPlayerGuild is null && LocalPlayer.LocalProfile.GuildsUnlocked;
        var canAct = isFree && (mayJoin || mayAsk);
        multiActionButton.SceneObject.SetActive(canAct);
        // Raises the lower edge of the list by 118 to make room for the button, or lets it reach
        // down to 0.
        list.OffsetMin = list.OffsetMin with { Y = canAct ? RoomForAction : 0 };
        multiActionButton.SetText(mayJoin ? "$BTN_JOIN_GUILD" : "$BTN_REQUEST_INVITE_GUILD");
        onAction = mayJoin ? Join : () => AskToBeLetIn(guild);
    }

    async void Join()
    {
        // A copy, as guildHash can change while the answer is awaited.
        var joined = guildHash;
        var answer = await House.WhileHandsAreTied(service => service.JoinGuild(joined));
        var isIn = House.Agrees(answer, Explained);
        // The window closes after a refusal too, but the GuildModalWindow only once the player is
        // in.
        Close();
        if (isIn) Menu.Close<GuildModalWindow>();
    }

    async void AskToBeLetIn(Guild guild)
    {
        const string title = "$GUILD_SEND_REQUEST";
        if (guild.MemberCount >= GuildUtilities.MaxGuildMemberCount)
            await Menu.Tell(title, "$ERROR_MSG_GUILD_MAX_MEMBERS_REACHED_JOIN_GUILD");
        else if (await Menu.Ask(title, "$GUILD_INVITE_REQUEST_TITLE", "$BTN_SEND", asLongAs: () => GuildUtilities.LocalPlayerGuild is null))
        {
            TelemetryGuildRequest.SendMessage(guild);
            House.Agrees(await House.WhileHandsAreTied(service => service.RequestInviteToGuild(guild.Hash!)), Explained);
            // Loads the guild again whatever the answer was. Once it has HasInvite set, asking is
            // no longer offered.
            Refresh();
        }
    }
}
