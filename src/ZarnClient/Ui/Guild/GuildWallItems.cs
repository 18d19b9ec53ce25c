/*
 * Draws the entries of the guild's wall: dates, chat, news, join requests and battles to watch.
 * Each message entry gets its GuildWallMessage through SetData, whose overrides first let the base
 * class write the time and then read the kind of CustomData they know. Entries with buttons keep
 * the message or the player's id in a field, because their click handlers are added in OnWake and
 * look it up only when pressed. Both kinds of battle entry rely on GuildReplays.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player has accepted or declined a request to join his guild, and the service has answered.</summary>
public sealed class InviteApprovalComplete : StaticBaseEvent<InviteApprovalComplete>;

/// <summary>An entry on the guild's message wall.</summary>
public abstract class GuildWallItemBase : Component
{
    /// <summary>
    /// May be missing in other entries, but a chat entry needs it, since FitBubble measures its
    /// width.
    /// </summary>
    public FluidText? timestampText;

    public virtual void SetData(GuildWallMessage message)
    {
        if (timestampText is not null) timestampText.Text = GetDisplayTime(message);
    }

    /// <summary>
    /// Gives the time without the day, which stands in the date header.
    /// </summary>
    public static string GetDisplayTime(GuildWallMessage message) =>
        StringTableComponent.LocalizeShortTime(BackendManager.ServerTimestampToDateTime(message.CreatedTs));
}

/// <summary>The date above the entries of a day.</summary>
public sealed class GuildWallItemDateHeader : Component
{
    public required FluidText dateText;

    public void SetData(DateTime day) => dateText.Text = StringTableComponent.Instance!.LocalizeShortDate(day);
}

/// <summary>A member's message. It shows his rank if he is still in the guild.</summary>
public sealed class GuildWallItemChat : GuildWallItemBase
{
    /// <summary>The space beside a bubble on a wide wall, and the margin inside a bubble.</summary>
    public const float Far = 220, Inset = 24;

    /// <summary>
    /// Gaps is the room added to the three texts of the head line. LeastShare is the part of the
    /// width that stays free beside a bubble on a narrow wall.
    /// </summary>
    const float Gaps = 60, LeastShare = 0.12f;

    public required FluidText authorText, rankText, messageText;
    public required FluidImage avatar;
    public required RectTransform bubble;
    public required VerticalLayoutGroup column;

    /// <summary>The player's own messages are on the right.</summary>
    public required bool isOwn;

    /// <summary>
    /// The width for which the bubble was last fitted, or 0 if it must be fitted again.
    /// </summary>
    float fittedTo;

    public override void SetData(GuildWallMessage message)
    {
        base.SetData(message);
        var guild = GuildUtilities.LocalPlayerGuild;
        var author = guild?.MemberInfo.Find(member => member.PlayerId == message.AuthorId);
        // The name comes from the message itself, so it remains when the author has left the
        // guild. The rank is looked up in the guild and becomes empty then.
        authorText.Text = (message.CustomData as GuildWallMessageText)?.AuthorName ?? "";
        rankText.Text = message.AuthorId is { } id && guild?.MemberRanks.TryGetValue(id, out var rank) == true
            ? GuildUIUtilities.GetLocalizedString(rank)
            : "";
        messageText.Text = message.Message ?? "";
        if (author?.Avatar is { } face) avatar.Sprite = CardLooks.Avatar(face);
        // New text can need another bubble at the same width, so this makes the next OnUpdate fit
        // it again.
        fittedTo = 0;
    }

    protected override void OnUpdate()
    {
        if (fittedTo != RectTransform.Size.X) FitBubble(fittedTo = RectTransform.Size.X);
    }

    /// <summary>Makes the bubble as wide as its text needs.</summary>
    void FitBubble(float width)
    {
        var head = authorText.PreferredWidth + rankText.PreferredWidth + timestampText!.PreferredWidth + Gaps;
        var near = isOwn ? column.Padding.Right : column.Padding.Left;
        // The wider of head and message decides, but a least space stays free. At width 1000 with
        // near 100, a need of 400 leaves 1000 - 100 - 24 - 400 = 476. A need of 900 would leave
        // -24, so the least space of 120 applies. From a width of about 1834 on, that least space
        // stays at 220.
        var far = Math.Max(Math.Min(Far, width * LeastShare), width - near - Inset - Math.Max(head, messageText.PreferredWidth + 2));
        // Only the far side is written, and near is read from the other one, so repeated fits
        // don't add up.
        column.Padding = isOwn ? column.Padding with { Left = far + Inset } : column.Padding with { Right = far + Inset };
        // The right edge moves inwards with a negative offset, the left edge with a positive one.
        if (isOwn) bubble.OffsetMin = bubble.OffsetMin with { X = far };
        else bubble.OffsetMax = bubble.OffsetMax with { X = -far };
    }
}

/// <summary>An entry about an event in the guild.</summary>
public class GuildWallItemNews : GuildWallItemBase
{
    public required FluidImage icon;
    public required FluidText text;

    public override void SetData(GuildWallMessage message)
    {
        base.SetData(message);
        // A message for which Of returns null ends here, with only its time written.
        if (GuildWallNews.Of(message) is not var (picture, words)) return;
        (icon.Sprite, text.Text) = (Sprites.Find("icons/" + picture), words);
    }
}

/// <summary>A player's request to join. Members who may invite others can accept or decline it.</summary>
public sealed class GuildWallItemRequestInvite : GuildWallItemNews
{
    static readonly Dictionary<ErrorCode, string> Explained = new() { [ErrorCode.ActionHasNoEffect] = "$ERROR_MSG_GUILD_NO_INVITE_FOUND" };

    public required FluidButton approveButton, denyButton, queryPlayerButton;

    string playerId = "";

    public override void SetData(GuildWallMessage message)
    {
        base.SetData(message);
        playerId = (message.CustomData as GuildWallMessageRequestInvite)?.PlayerId ?? "";
        ShowAnswers();
    }

    /// <summary>The player's rights may become known only after the wall.</summary>
    protected override void OnEnable() => GuildPermissionsUpdated.AddListener(this, ShowAnswers);

    void ShowAnswers()
    {
        var mayInvite = GuildPermissions.Instance?.IsPermissionGranted(GuildAction.inviteToGuild) == true;
        // Without a guild the comparison with null is false, so the button is hidden. In a full
        // guild a request can still be declined, but not accepted.
        approveButton.SceneObject.SetActive(mayInvite && GuildUtilities.LocalPlayerGuild?.MemberCount < GuildUtilities.MaxGuildMemberCount);
        denyButton.SceneObject.SetActive(mayInvite);
    }

    protected override void OnWake()
    {
        approveButton.Clicked.Add(() => Answer(true));
        denyButton.Clicked.Add(() => Answer(false));
        queryPlayerButton.Clicked.Add(() => PlayerProfileModalWindow.PushProfileScreen(playerId));
    }

    async void Answer(bool approved)
    {
        if (approved) TelemetryGuildAccepted.SendMessage(playerId);
        else TelemetryGuildRejected.SendMessage(playerId);
        var answer = await House.WhileHandsAreTied(service =>
            service.ApproveInvite(playerId, GuildUtilities.LocalPlayerGuild?.Hash ?? "", approved));
        House.Agrees(answer, Explained);
        // Sent after an error too, so listeners can't take it as a sign of success.
        InviteApprovalComplete.SendMessage();
    }
}

/// <summary>A battle that a member has shared. Its replay uses the rules of the time when it was fought.</summary>
public sealed class GuildWallItemShareReplay : GuildWallItemBase
{
    public required FluidButton watchButton;
    public required FluidText messageText;
    public required Side attacker, defender;

    GuildWallMessage? myMessage;

    public sealed record Side(FluidText Name, FluidText Guild, FluidText Level, FluidImage Avatar, FluidImage League, FluidImage[] Stars);

    /// <summary>
    /// Null before SetData and for a message with another kind of data.
    /// </summary>
    GuildWallMessageShareReplay? CustomData => myMessage?.CustomData as GuildWallMessageShareReplay;

    public override void SetData(GuildWallMessage message)
    {
        base.SetData(message);
        myMessage = message;
        if (CustomData is not { } replay) return;
        messageText.Text = replay.Message ?? "";
        Show(
            attacker, replay.PlayerNameAttacker, replay.GuildNameAttacker, replay.LevelAttacker, replay.AvatarAttacker,
            replay.LeagueLevelAttacker, replay.StarsAttacker);
        Show(
            defender, replay.PlayerNameDefender, replay.GuildNameDefender, replay.LevelDefender, replay.AvatarDefender,
            replay.LeagueLevelDefender, replay.StarsDefender);
        watchButton.SceneObject.SetActive(GuildReplays.CanWatch(replay));
    }

    /// <summary>
    /// The button relies on SetData having run before it can be pressed.
    /// </summary>
    protected override void OnWake() => watchButton.Clicked.Add(() => GuildReplays.Watch(myMessage!));

    static void Show(Side side, string? name, string? guild, int level, string? avatar, int league, int stars)
    {
        (side.Name.Text, side.Guild.Text, side.Level.Text) = (name ?? "", guild ?? "", $"{level}");
        (side.Avatar.Sprite, side.League.Sprite) = (CardLooks.Avatar(avatar ?? ""), LeaguesHelperComponent.GetLeagueBadge(league));
        // The number of pictures sets the limit: with 3 pictures and 2 stars, 0 and 1 are full and
        // 2 is empty.
        for (var i = 0; i < side.Stars.Length; i++) side.Stars[i].Sprite = Sprites.Find(i < stars ? "icons/star-full" : "icons/star-empty");
    }
}

/// <summary>A member's attack on a gatekeeper.</summary>
public sealed class GuildWallItemBossReplay : GuildWallItemNews
{
    public required FluidButton watchButton;

    GuildWallMessage? messageData;

    public override void SetData(GuildWallMessage message)
    {
        base.SetData(message);
        messageData = message;
        // News without a battle has other data, so the button is hidden for it.
        watchButton.SceneObject.SetActive(message.CustomData is GuildWallMessageShareReplay replay && GuildReplays.CanWatch(replay));
    }

    protected override void OnWake() => watchButton.Clicked.Add(() => GuildReplays.Watch(messageData!));
}

/// <summary>
/// CanWatch decides whether an entry shows its button, and Watch runs on the click without
/// comparing the rules again.
/// </summary>
static class GuildReplays
{
    /// <summary>
    /// Attacker, defender and the running game must all have the same hash of the rules. A battle
    /// fought under other rules therefore has no button.
    /// </summary>
    public static bool CanWatch(GuildWallMessageShareReplay replay) =>
        replay.RulesDataVersionsHashAttacker == replay.RulesDataVersionsHashDefender
        && replay.RulesDataVersionsHashAttacker == ZarnRulesDataKeysRegistry.Instance.VersionsHash;

    /// <summary>After the replay, the player returns to the message wall.</summary>
    public static void Watch(GuildWallMessage message)
    {
        // Without a BattleId nothing happens: neither the game mode changes nor is telemetry sent.
        if (message.CustomData is not GuildWallMessageShareReplay { BattleId: { } battle }) return;
        if (KingdomsStateContainer.IsInKingdoms) GameModeStateMachineContainer.SetNextState(typeof(GameModeKingdoms));
        TelemetryGuildReplay.SendMessage(message);
        ReplayManagerComponent.Existing.Watch(battle, () => GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState)));
    }
}
