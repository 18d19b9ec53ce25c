/*
 * Shows one battle as the local player sees it, whichever side he was on. SetData rewrites the
 * views of the row, so the same row can later take another battle. The private OffersOf decides
 * which actions a battle allows, and the public one joins the answers for a whole list, so that
 * SetData can keep the columns of all its rows aligned. The button handlers are attached once in
 * OnWake and read the battle that the row holds when they are pressed. Afterwards only the emoji's
 * timer and a lost guild change the row.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A past battle: its result, the opponent, and buttons to watch it, share it or take revenge.</summary>
public sealed class ActivityLogItem : Component
{
    const float EmojiDisplayTime = 5;

    /// <summary>
    /// A battle type without an entry here shows only its time, unless StampOf has a text for it.
    /// </summary>
    static readonly Dictionary<BattleType, string> Kinds = new()
    {
        [BattleType.Raid] = "$TEXT_BATTLE_PVP",
        [BattleType.Guild] = "$TEXT_BATTLE_GUILD",
        [BattleType.Fortress] = "$TEXT_BATTLE_KINGDOMS",
    };

    static readonly Dictionary<EmojiTypeEnum, string> Emojis = new()
    {
        [EmojiTypeEnum.Angry] = "angry",
        [EmojiTypeEnum.FacePalm] = "facepalm",
        [EmojiTypeEnum.Happy] = "happy",
        [EmojiTypeEnum.Sad] = "sad",
        [EmojiTypeEnum.Shock] = "shock",
        [EmojiTypeEnum.ThumbsUp] = "thumbs-up",
    };

    /// <summary>What can be done about a battle. Each has a column of its own.</summary>
    [Flags]
    public enum Offers
    {
        /// <summary>
        /// The values are separate bits, so they can be joined: Watch and Revenge together make 5.
        /// </summary>
        None = 0,
        Watch = 1,
        Share = 2,
        Revenge = 4,
    }

    public sealed record RewardView(RewardType Type, SceneObject Place, FluidText AmountText);

    /// <summary>
    /// Slash marks a hero who was killed in the battle.
    /// </summary>
    public sealed record HeroView(SceneObject Place, FluidImage Portrait, SceneObject Slash);

    public required FluidText victor, time, opponentName, opponentLevel;
    public required FluidImage opponentAvatar, emoji;
    public required RoundedBox edge, tint;

    /// <summary>The colours for a victory, a defeat and a draw.</summary>
    public required Color[] bgColors;

    public required FluidImage[] attackerStars, defenderStars;
    public required HeroView[] heroes;
    public required RewardView[] rewardViews;
    public required FluidButton profileButton, replayButton, shareButton, revengeButton;
    public required SceneObject watching, sharing, avenging;

    BattleSummary battle = null!;
    Action afterReplay = BackToLog;
    string opponentPlayerId = "";
    /// <summary>
    /// Seconds until the emoji is next shown or hidden.
    /// </summary>
    float displayEmojiTimer;

    /// <summary>
    /// If one battle can be watched and another avenged, the list gets both columns. An empty list
    /// gets None.
    /// </summary>
    public static Offers OffersOf(IEnumerable<BattleSummary> battles) =>
        battles.Aggregate(Offers.None, static (offers, battle) => offers | OffersOf(battle));

    /// <param name="columns">What the list offers for any of its battles. For the rest it needs no room.</param>
    /// <param name="afterReplay">Opens again the list that shows this row, unless it is the player's own log.</param>
    public void SetData(BattleSummary summary, Offers columns, Action? afterReplay = null)
    {
        (battle, this.afterReplay) = (summary, afterReplay ?? BackToLog);
        // Both sides must be present in the summary. IsDefence and ShowHeroes depend on them too.
        var (attacker, defender) = (battle.Attacker!, battle.Defender!);
        var isDefence = IsDefence(battle);
        var opponent = isDefence ? attacker : defender;
        opponentPlayerId = opponent.PlayerId ?? "";
        // A battle against a gatekeeper names the place on the map instead of a player, so that
        // place must be in the table.
        opponentName.Text = battle.GateKeeper is { } keeper ? Tables.MapPlaces[$"{keeper}"].Name : opponent.PlayerName ?? "";
        opponentLevel.Text = $"{opponent.Level}";
        opponentAvatar.Sprite = CardLooks.Avatar(opponent.AvatarId ?? "");
        profileButton.Interactable = opponent.PlayerType == PlayerType.Player;

        ShowOutcome(isDefence);
        Light(attackerStars, battle.AttackerStars);
        Light(defenderStars, battle.DefenderStars);
        ShowHeroes(attacker);
        foreach (var view in rewardViews)
        {
            // A reward of zero is hidden. Gains and losses carry their sign, such as +1,250 or
            // -30, with the separators of the current culture.
            var amount = battle.GetRewardAmount(view.Type);
            view.Place.SetActive(amount != 0);
            view.AmountText.Text = amount.ToString("+#,0;-#,0;0", StringTableComponent.CultureInfo);
        }

        var offers = OffersOf(battle);
        replayButton.SceneObject.SetActive(offers.HasFlag(Offers.Watch));
        shareButton.SceneObject.SetActive(offers.HasFlag(Offers.Share));
        revengeButton.SceneObject.SetActive(offers.HasFlag(Offers.Revenge));
        // The places follow the whole list, while the buttons above follow this battle. A row
        // without a replay thus keeps an empty place where other rows have the button.
        watching.SetActive(columns.HasFlag(Offers.Watch));
        sharing.SetActive(columns.HasFlag(Offers.Share));
        avenging.SetActive(columns.HasFlag(Offers.Revenge));
        // The emoji appears unless the option has been stored as 0; a missing option counts as on.
        var shown = battle.Emoji is { } chosen && Preferences.GetInt(OptionsScreen.EmojiEnabled, 1) != 0
            ? Emojis.GetValueOrDefault(chosen)
            : null;
        emoji.Sprite = shown is null ? null : Sprites.Find("icons/emoji-" + shown);
        emoji.SceneObject.SetActive(shown is not null);
        displayEmojiTimer = EmojiDisplayTime;
    }

    protected override void OnWake()
    {
        profileButton.Clicked.Add(() => PlayerProfileModalWindow.PushProfileScreen(opponentPlayerId));
        replayButton.Clicked.Add(Watch);
        shareButton.Clicked.Add(Share);
        revengeButton.Clicked.Add(StartRevenge);
    }

    protected override void OnEnable() => EventManager.Instance.AddListener<GuildUpdated>(this, OnGuildUpdated);

    /// <summary>The opponent's emoji appears and disappears in turns.</summary>
    protected override void OnUpdate()
    {
        // A row without an emoji returns before the timer is touched. Otherwise the emoji is
        // toggled each time five seconds have run down.
        if (emoji.Sprite is null || (displayEmojiTimer -= GameTime.RealDelta) > 0) return;
        displayEmojiTimer = EmojiDisplayTime;
        emoji.SceneObject.SetActive(!emoji.SceneObject.ActiveSelf);
    }

    void ShowOutcome(bool isDefence)
    {
        // The number is also the index into bgColors. The tie is tested first; after that, any
        // victor but the local player means a defeat.
        var outcome = battle.Victor == BattleSummary.Tie ? 2 : battle.Victor == LocalPlayer.LocalProfile.PlayerId ? 0 : 1;
        victor.Text = outcome switch
        {
            0 => isDefence ? "$TEXT_LOG_HELD" : "$TEXT_VICTORY",
            1 => "$TEXT_DEFEAT",
            _ => "$TEXT_LOG_TIE",
        };
        edge.Color = tint.Color = bgColors[outcome];
        var passed = BackendManager.UtcNowServerAdjusted - BackendManager.ServerTimestampToDateTime(battle.CompletedTs);
        var (texts, when) = (StringTableComponent.Instance!, Ago(passed));
        // The stamp goes before the battle type. Keys joined into a longer text have to be
        // localized here, while a single one can be handed on as it is.
        time.Text = (StampOf(battle) ?? Kinds.GetValueOrDefault(battle.BattleType)) is { } kind
            ? $"{texts.Localize(kind)} · {texts.Localize(when)}"
            : when;
    }

    /// <summary>
    /// The cases are tried from top to bottom, so each can take a single component of the span: 59
    /// minutes give 59, 90 minutes give 1 hour, and 50 hours give 2 days. A slightly negative span,
    /// from clocks that differ, counts as just now.
    /// </summary>
    static string Ago(TimeSpan passed) => passed switch
    {
        { TotalMinutes: < 1 } => "$TEXT_LOG_JUST_NOW",
        { TotalHours: < 1 } => Format("$TIME_UTIL_MINUTES", passed.Minutes),
        { TotalDays: < 1 } => Format("$TIME_UTIL_HOURS", passed.Hours),
        _ => Format("$TIME_UTIL_DAYS", passed.Days),
    };

    static string Format(string text, int amount) => StringTableComponent.Instance!.LocalizeFormat(text, amount);

    static void Light(FluidImage[] stars, int won)
    {
        for (var i = 0; i < stars.Length; i++) stars[i].Sprite = Sprites.Find(i < won ? "icons/star-full" : "icons/star-empty");
    }

    void ShowHeroes(ProfileSummary attacker)
    {
        // These are the attacker's heroes, also when the player defended. Without a raid deck the
        // list is empty and all places are hidden.
        var party = attacker.RaidDeck?.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero).ToList() ?? [];
        for (var i = 0; i < heroes.Length; i++)
        {
            heroes[i].Place.SetActive(i < party.Count);
            if (i >= party.Count) continue;
            // The material and the slash are set for survivors too, because the row may have shown
            // a fallen hero in the same place before.
            var fell = battle.HeroesKilled.Contains(party[i].CardId);
            (heroes[i].Portrait.Sprite, heroes[i].Portrait.Material) = (CardLooks.PortraitOf(party[i].CardId), fell ? Ui.Greyed : null);
            heroes[i].Slash.SetActive(fell);
        }
    }

    static Offers OffersOf(BattleSummary battle)
    {
        // A replay needs a battle that did not end by automatic surrender, a stored recording and
        // a version that can still be played.
        var canReplay = battle.CompleteCondition != CombatCompleteCondition.AutoSurrender && battle.ReplayAvail
            && ReplayManagerComponent.VersionChecker(battle) == ReplayVersioningState.Valid;
        // Sharing needs a replay and a guild, but revenge needs neither. Once a lost defence is no
        // longer revengeable, the offer goes and StampOf marks the battle as avenged.
        return (canReplay ? Offers.Watch : 0)
            | (canReplay && LocalPlayer.LocalProfile.Guild is not null ? Offers.Share : 0)
            | (IsLostToRaiders(battle) && battle.Revengeable ? Offers.Revenge : 0);
    }

    /// <summary>Says that a battle was a revenge or has been avenged, in place of its kind.</summary>
    static string? StampOf(BattleSummary battle) =>
        battle.IsRevengeAttack ? "$TEXT_REVENGE"
        : IsLostToRaiders(battle) && !battle.Revengeable ? "$TEXT_LOG_AVENGED"
        : null;

    static bool IsDefence(BattleSummary battle) => battle.Defender!.PlayerId == LocalPlayer.LocalProfile.PlayerId;

    /// <summary>The player can take revenge once on an opponent who has defeated him.</summary>
    static bool IsLostToRaiders(BattleSummary battle) =>
        IsDefence(battle) && battle.BattleType != BattleType.Fortress && battle.AttackerStars > battle.DefenderStars;

    void Watch()
    {
        TelemetryLogReplay.SendMessage(battle, "BattleLog");
        // afterReplay brings the player back to the list from which he started the replay.
        ReplayManagerComponent.Existing.Watch(battle.Id, afterReplay, battle.CompleteCondition);
    }

    static void BackToLog()
    {
        GameMenu.ExitToFortOrKingdoms();
        PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Log);
    }

    void StartRevenge()
    {
        // The shield is checked against the server's time at the moment of the press, as it may
        // have begun or ended since the row was filled.
        if (BackendManager.ServerTimestampToDateTime(battle.AttackerShieldedUntilTs) > BackendManager.UtcNowServerAdjusted)
            Menu.Tell("$TEXT_REVENGE_SHIELDED_TITLE", "$TEXT_REVENGE_SHIELDED_MESSAGE", "$ERROR_BTN_CLOSE");
        else Menu.Open<RevengeBattleDialog>(revenge => revenge.SetData(battle));
    }

    async void Share()
    {
        // The battle is kept in a local, because the row may be given another one while the player
        // is answering.
        var shared = battle;
        if (!await Menu.Ask("$BTN_SHARE", "$TEXT_SHARE_DIALOG", "$BTN_OK", asLongAs: IsInGuild)) return;
        TelemetryGuildShareReplay.SendMessage(shared);
        _ = House.Service.ShareReplayToGuild(GuildUtilities.LocalPlayerGuild!.Hash!, shared.Id, "");

        static bool IsInGuild() => GuildUtilities.LocalPlayerGuild is not null;
    }

    void OnGuildUpdated()
    {
        // This only hides the button. After the player joins a guild, it returns with the next
        // SetData.
        if (LocalPlayer.LocalProfile.Guild is null) shareButton.SceneObject.SetActive(false);
    }
}
