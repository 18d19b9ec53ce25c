/*
 * Runs the guild's front page, whose wall is loaded from the service in pages, with page 0 the
 * newest. Show, a drag past either end and some events lead to GetMessages, which compares
 * currentPageIndex with previousPageIndex to decide where the wall is scrolled. DisplayPage then
 * rebuilds the rows through Add. A message that arrives while page 0 is current is appended
 * without a request. Scrolling is carried out by OnUpdate over several frames. Init adds the
 * listeners and Deinit ends the listening.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the player's guild with its banner and description, and its message wall.</summary>
public sealed class GuildMyGuildContentScreen : Component
{
    /// <summary>
    /// ResetPage lies below every real page, so that a load after a reset never counts as a repeat
    /// of the same page.
    /// </summary>
    const int WallPageSize = 50, ResetPage = -1, FramesToSettle = 4;
    const float AtEnd = 0.02f;

    static readonly Dictionary<ErrorCode, string> PostingErrors = new()
    {
        [ErrorCode.Profane] = "$ERROR_MSG_PROFANE_GUILD_MESSAGE",
        [ErrorCode.GuildWallMessageValidationFailed] = "$ERROR_MSG_PROFANE_GUILD_MESSAGE",
    };

    /// <summary>
    /// Permission for one of these is enough to show the edit button.
    /// </summary>
    static readonly GuildAction[] EditActions =
    [
        GuildAction.updateDescription, GuildAction.updateBanner, GuildAction.updateName, GuildAction.changeJoinMethod,
        GuildAction.changeMedalRequirement, GuildAction.changeRegion,
    ];

    // the guild's details
    public FluidText
        guildName = null!,
        guildDescription = null!,
        guildHash = null!,
        memberCount = null!,
        medalsCount = null!,
        playerRank = null!;
    public GuildBannerItem banner = null!;
    public GuildVaultWidget guildVaultWidget = null!;
    public FluidButton editButton = null!, leaveGuildButton = null!, descriptionButton = null!;

    // the message wall
    public FluidScrollRect messageWallScrollRect = null!;
    public FluidInputField messageInputField = null!;
    public FluidButton postButton = null!;
    /// <summary>
    /// The first message on a cleared wall gets a header, so NumAllocated above 0 also tells
    /// GetMessages that the wall has content.
    /// </summary>
    public FluidViewPool<GuildWallItemDateHeader> dateHeaders = null!;
    public FluidViewPool<GuildWallItemChat> ownMessages = null!, otherMessages = null!;
    public FluidViewPool<GuildWallItemNews> news = null!;
    public FluidViewPool<GuildWallItemRequestInvite> requests = null!;
    public FluidViewPool<GuildWallItemShareReplay> replays = null!;
    public FluidViewPool<GuildWallItemBossReplay> bossReplays = null!;

    /// <summary>
    /// previousPageIndex is the page that was current before the latest change. Equal indexes mean
    /// that the same page is loaded again.
    /// </summary>
    int currentPageIndex, previousPageIndex = ResetPage;
    /// <summary>
    /// Applied by OnUpdate while framesToSettle is above 0.
    /// </summary>
    float wantedPosition;
    int framesToSettle;
    /// <summary>
    /// Local date of the message added last. Add puts in a header when it changes.
    /// </summary>
    DateTime lastDate;

    /// <summary>
    /// Read afresh at each use, so it can be null or another guild after an await.
    /// </summary>
    static Guild? Guild => GuildUtilities.LocalPlayerGuild;

    public void Init()
    {
        editButton.Clicked.Add(GuildScreen.ShowEditGuildModal);
        leaveGuildButton.Clicked.Add(LeaveGuild);
        descriptionButton.Clicked.Add(() => GuildInfoModalWindow.ShowDescriptionPopup(Guild));
        messageInputField.Submitted.Add(PostMessage);
        postButton.Clicked.Add(() => PostMessage(messageInputField.Text));
        messageWallScrollRect.OnDragEndEvent.AddListener(this, OnDragEnd);
        EventManager.Instance.AddListener<GuildChatMessageReceived>(this, OnMessageReceived);
        EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);
        InviteApprovalComplete.AddListener(this, GetMessages);
        GuildPermissionsUpdated.AddListener(this, OnPermissionsUpdated);
    }

    public void Deinit() => Listening.End(this);

    /// <param name="reset">Whether to return to the newest messages.</param>
    public void Show(bool reset)
    {
        SceneObject.SetActive(true);
        // Hidden until the permissions are known. If CheckPermissions returns false below,
        // OnPermissionsUpdated decides about the button when the answer arrives.
        editButton.SceneObject.SetActive(false);
        // A reset leads to the bottom of page 0. Otherwise the indexes are made equal, which lets
        // GetMessages keep the place of somebody reading older messages.
        if (reset) ResetPages();
        else previousPageIndex = currentPageIndex;
        GetMessages();
        SetInfo();
        if (GuildPermissions.Instance?.CheckPermissions() == true) OnPermissionsUpdated();
    }

    public void Hide() => SceneObject.SetActive(false);

    public void SetInfo()
    {
        // Without a guild the old details stay.
        if (Guild is not { } guild) return;
        (guildName.Text, guildDescription.Text, guildHash.Text) = (guild.Name ?? "", guild.Description ?? "", $"#{guild.Hash}");
        memberCount.Text = $"{guild.MemberRanks.Count}/{GuildUtilities.MaxGuildMemberCount}";
        medalsCount.Text = GuildUIUtilities.Number(guild.GuildMedals);
        playerRank.Text = GuildUtilities.LocalPlayerGuildRank is { } rank ? GuildUIUtilities.GetLocalizedString(rank) : "";
        banner.SetData(guild.Banner);
        guildVaultWidget.SetData(GuildUtilities.LocalPlayerGuildVault);
    }

    /// <summary>The list starts with the newest message, which is shown at the bottom.</summary>
    /// <param name="position">The scroll position afterwards, 0 for the bottom. Null keeps the current one.</param>
    public void DisplayPage(IReadOnlyList<GuildWallMessage> messages, float? position)
    {
        ClearWall();
        // Goes from oldest to newest, so that the newest is added last and Add sees the dates in
        // order.
        for (var i = messages.Count - 1; i >= 0; i--) Add(messages[i]);
        if (messages.Count > 0) CTAHelperGuild.MarkMostRecentGuildWallMessage(messages[0].CreatedTs);
        if (position is { } there) ScrollTo(there);
    }

    /// <summary>The member who would replace the leader: the one with the highest rank after him.</summary>
    public static PlayerProfile? NextLeader(Guild guild, IReadOnlyList<PlayerProfile> members) =>
        (from rank in new[] { MemberRank.coLeader, MemberRank.officer, MemberRank.veteran, MemberRank.member }
         from member in guild.MemberRanks
         where member.Value == rank
         select members.FirstOrDefault(profile => profile.PlayerId == member.Key)).FirstOrDefault(profile => profile is not null);

    protected override void OnUpdate()
    {
        // Sets the position again on four updates after ScrollTo, overriding any scrolling in that
        // time.
        if (framesToSettle == 0) return;
        framesToSettle--;
        messageWallScrollRect.VerticalNormalizedPosition = wantedPosition;
    }

    void ResetPages() => (currentPageIndex, previousPageIndex) = (0, ResetPage);

    async void GetMessages()
    {
        if (Guild is not { Hash: { } guild }) return;
        // Copied because a drag or a new message can change the fields during the request, and the
        // position chosen below must fit the page that was asked for.
        var (page, before) = (currentPageIndex, previousPageIndex);
        // whoever sees this page already can go on meanwhile
        var answer = await (page == before && dateHeaders.NumAllocated > 0
            ? House.Service.GetGuildWallMessages(guild, WallPageSize, page)
            : House.WhileHandsAreTied(service => service.GetGuildWallMessages(guild, WallPageSize, page)));
        if (answer.BaseResponse.HasErrors || !IsRunning) return;
        // An empty page leaves the wall as it is and takes the index one step back: from 3 to 2,
        // while 0 stays 0.
        if (answer.Messages is not { Count: > 0 } messages)
        {
            // there are no older messages
            currentPageIndex = Math.Max(0, currentPageIndex - 1);
            return;
        }
        // somebody who reads older messages goes on reading
        var readsOn = page == before && dateHeaders.NumAllocated > 0 && framesToSettle == 0
            && messageWallScrollRect.VerticalNormalizedPosition > AtEnd;
        // An older page opens at its bottom and a newer one at its top, so reading continues where
        // it broke off. From page 0 to 1, 1 >= 0 gives 0, the bottom. From 1 to 0, 0 >= 1 fails
        // and gives 1, the top. After a reset, 0 >= -1 gives the bottom.
        DisplayPage(messages, readsOn ? null : page >= before ? 0 : 1);
    }

    void OnMessageReceived(GuildChatMessageReceived received)
    {
        if (received.Message is not { } message || !IsRunning) return;
        AudioManager.Instance?.PlayUIAudio(IsOwn(message) ? UIAudioClipID.GuildChatSend : UIAudioClipID.GuildChatReceive);
        // A new message belongs at the end of page 0. From an older page the wall therefore
        // returns there and loads it instead of appending the row.
        if (currentPageIndex != 0)
        {
            ResetPages();
            GetMessages();
            return;
        }
        Add(message);
        CTAHelperGuild.MarkMostRecentGuildWallMessage(message.CreatedTs);
        ScrollTo(0);
    }

    void Add(GuildWallMessage message)
    {
        var (time, wall) = (BackendManager.ServerTimestampToDateTime(message.CreatedTs), messageWallScrollRect.Content!);
        if (time.ToLocalTime().Date != lastDate)
        {
            lastDate = time.ToLocalTime().Date;
            dateHeaders.Acquire(wall, header => header.SetData(time));
        }
        // The order of the tests matters: join requests and boss replays get a row only if
        // GuildWallNews.Of returns something for them, and what remains goes to news. If it
        // returns null, there is no row.
        if (message.Type == WallMessageType.Message)
            (IsOwn(message) ? ownMessages : otherMessages).Acquire(wall, item => item.SetData(message));
        else if (message is { Type: WallMessageType.ShareReplay, CustomData: GuildWallMessageShareReplay })
            replays.Acquire(wall, item => item.SetData(message));
        else if (GuildWallNews.Of(message) is null) return;
        else if (message.Type == WallMessageType.JoinRequest) requests.Acquire(wall, item => item.SetData(message));
        else if (message.Type == WallMessageType.BossShareReplay) bossReplays.Acquire(wall, item => item.SetData(message));
        else news.Acquire(wall, item => item.SetData(message));
    }

    /// <summary>
    /// A message without an author is never the player's own, even if his own id is null.
    /// </summary>
    static bool IsOwn(GuildWallMessage message) => message.AuthorId is { } author && author == LocalPlayer.LocalProfile.PlayerId;

    void ClearWall()
    {
        // Makes the next message start with a date header.
        lastDate = DateTime.MinValue;
        dateHeaders.ReleaseAll();
        ownMessages.ReleaseAll();
        otherMessages.ReleaseAll();
        news.ReleaseAll();
        requests.ReleaseAll();
        replays.ReleaseAll();
        bossReplays.ReleaseAll();
    }

    /// <summary>The rows need a few frames to get their heights.</summary>
    void ScrollTo(float position) => (wantedPosition, framesToSettle) = (position, FramesToSettle);

    /// <summary>Dragging the wall beyond its end loads the next page.</summary>
    void OnDragEnd(FluidScrollRect wall)
    {
        // 0 is the bottom and 1 the top, so a value above 1 asks for older messages, and 0 or
        // below for newer ones. From page 2, 1.1 leads to 3 and -0.1 to 1. On page 0 a drag below
        // the bottom loads page 0 again.
        var position = wall.VerticalNormalizedPosition;
        if (position is > 0 and <= 1) return;
        previousPageIndex = currentPageIndex;
        currentPageIndex = Math.Max(0, currentPageIndex + (position > 1 ? 1 : -1));
        GetMessages();
    }

    async void PostMessage(string text)
    {
        if (Guild is not { Hash: { } guild } || string.IsNullOrWhiteSpace(text)) return;
        messageInputField.Text = "";
        // the player may want to write another message
        messageInputField.Focus();
        // The field was emptied before sending, so a refused message is given back. Success adds
        // no row here, because OnMessageReceived adds the rows for new messages.
        if (!House.Agrees(await House.Service.PostGuildWallMessage(guild, text, false), PostingErrors)) messageInputField.GiveBack(text);
    }

    /// <summary>A leader hands the guild to somebody else before he goes.</summary>
    async void LeaveGuild()
    {
        if (Guild is not { Hash: { } hash }) return;
        // The rank is kept so that IsStillSo can tell whether it has changed while the question is
        // open.
        var (rank, heir) = (GuildUtilities.LocalPlayerGuildRank, (PlayerProfile?)null);
        if (rank == MemberRank.leader)
        {
            var answer = await House.WhileHandsAreTied(service => service.GetGuildMemberList(hash));
            // The guild may have changed during the request, so it is read again.
            if (answer.BaseResponse.HasErrors || Guild is not { } guild) return;
            // Null when nobody below the leader has a profile in the answer. The plain question is
            // asked then, and an empty id goes to the service.
            heir = NextLeader(guild, answer.MemberList);
        }
        var message = heir is null
            ? "$TEXT_GUILD_LEAVE_BODY"
            : StringTableComponent.Instance!.LocalizeFormat("$GUILD_LEAVE_BODY_LEADER", heir.PlayerName);
        if (!await Menu.Ask("$BTN_LEAVE_GUILD", message, "$BTN_LEAVE_GUILD", asLongAs: IsStillSo)) return;
        TelemetryGuildLeave.SendMessage();
        await House.WhileHandsAreTied(service => service.LeaveGuild(heir?.PlayerId ?? ""));

        // A question that names an heir also depends on him still being in the guild.
        bool IsStillSo() => GuildUtilities.LocalPlayerGuildRank == rank
            && (heir is null || Guild?.MemberRanks.ContainsKey(heir.PlayerId!) == true);
    }

    /// <summary>
    /// Also hides the button again when none of the actions is granted or there is no
    /// GuildPermissions instance.
    /// </summary>
    void OnPermissionsUpdated() =>
        editButton.SceneObject.SetActive(Array.Exists(EditActions, action =>
            GuildPermissions.Instance?.IsPermissionGranted(action) == true));

    /// <summary>
    /// Nothing to do here while there is a guild, because GuildScreen handles the same event in
    /// Refresh.
    /// </summary>
    void OnGuildUpdated()
    {
        if (Guild is null) ClearWall();
    }
}
