/*
 * Runs the window of a gatekeeper's siege. Open decides whether it is shown and calls Init, which
 * stores the event, clears old answers, draws what is known already and lets Ask send the
 * requests. The answers arrive later in entries and record, and redraw the board or the siege.
 * OnUpdate keeps the timer and the reason against a raid current, and asks again on a new day.
 * SendRaid leads on to the choice of the party.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>
/// The siege of a gatekeeper: how much of him is left, who has done what, what the player's own damage brings him, and the way to the next
/// raid.
/// </summary>
public sealed partial class BossQuery : KingdomWindow
{
    /// <summary>
    /// The share for a full bar, once no milestone is left.
    /// </summary>
    const int LastMilestoneShare = 1;

    public required FluidText title, healthText, timeText, damageText, raidsText, reasonText, prizeCount;
    public required FluidImage healthFill, damageFill;
    public required FluidButton infoButton;
    public required UpgradeButton sendRaidButton;

    /// <summary>Each gatekeeper's picture, and the sign that he has fallen.</summary>
    public required SceneObject first, second, defeated;

    /// <summary>The player's guild, and all guilds.</summary>
    public required FluidToggle[] tabs;

    public required LeaderboardController board;
    public required KingdomBossDamageReward[] milestones;
    public required DisplayCard prizeCard;

    /// <summary>
    /// Null until Init has run, although nearly all of the code here reads it. So Init must follow
    /// the opening at once, before the first update.
    /// </summary>
    GateKeeperEventInfo info = null!;
    Int2 bossPosition;
    /// <summary>
    /// The two leaderboards. Null until the server has answered, and ShowBoard draws nothing before
    /// that.
    /// </summary>
    BossLeaderBoard? entries;
    /// <summary>
    /// The player's damage, raids and price in this season. While it is null no raid can be sent.
    /// </summary>
    GateKeeperInfo? record;
    /// <summary>
    /// Comes with the last of Ask's answers, and is handed on to the party's screen.
    /// </summary>
    TimeSpan travelTime;
    /// <summary>
    /// Set by Init alone, so it tells how things stood when the window was opened.
    /// </summary>
    bool localPlayerAttacking;
    /// <summary>
    /// The start of the day, in the season's time zone, for which the raids were last asked. One
    /// day later there are new ones.
    /// </summary>
    DateTime raidsFrom;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static SeasonDataComponent Seasons => SeasonDataComponent.Instance!;

    /// <summary>
    /// Null between two seasons, which stops the raids but not the look at the last result.
    /// </summary>
    Season? Current => Seasons.GetSeasonFromPlacement(SeasonPlacement.Current, info.EventType);

    /// <summary>The season that takes place, or else the last one.</summary>
    Season? Shown => Current ?? Seasons.GetSeasonFromPlacement(SeasonPlacement.Previous, info.EventType);

    /// <summary>
    /// Decides between the two gatekeepers: the picture, the service that is asked and the icon for
    /// the party.
    /// </summary>
    bool IsFirst => info.EventType == EventType.GateKeeper1;
    /// <summary>
    /// Never more than his health, so that the health left doesn't fall below 0 and ShowReason can
    /// test for equality. With 1000 health and 1200 damage it is 1000. Until the record is there,
    /// the event's own number for the guild is used.
    /// </summary>
    int DamageOfGuild => Math.Min(info.Rules.Health, record?.GuildDamageDone ?? info.DamageOf(Player.Guild));

    /// <summary>Call it right after the window was opened.</summary>
    /// <param name="localPlayerAlreadyAttacking">One of the player's parties is there or on its way.</param>
    public void Init(Int2 hex, bool localPlayerAlreadyAttacking, EventType eventType)
    {
        (info, bossPosition, localPlayerAttacking) = (GateKeeperEventInfo.GetEventInfo(eventType), hex, localPlayerAlreadyAttacking);
        (entries, record) = (null, null);
        // The window starts with the player's guild.
        for (var i = 0; i < tabs.Length; i++) tabs[i].SetQuietly(i == 0);
        title.Text = info.NameKey;
        first.SetActive(IsFirst);
        second.SetActive(!IsFirst);
        board.Clear();
        // Shows a first state without the record: no count of raids, the price 0 and a button that
        // can't be pressed.
        ShowSiege();
        ShowPrize();
        Ask();
        // Between seasons there is nothing new to mark.
        if (Current is { } season) CTAHelperKingdoms.MarkGateKeeperEventAsSeen(eventType, season.SeasonId);
    }

    protected override void InitViews()
    {
        base.InitViews();
        infoButton.Clicked.Add(() => InfoDialogue.DisplayInfoDialogue(info.TitleKey, info.DescriptionKey));
        sendRaidButton.Title = "$BTN_RAID";
        sendRaidButton.SpriteNumber = SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone);
        sendRaidButton.Clicked.Add(SendRaid);
        // Shown is read at the click, so the rewards are those of the season at that time.
        prizeCard.OnClick.AddListener(this, () => Menu.Open<BossRewardInfoScreen>(rewards => rewards.Init(info, Shown)));
        foreach (var tab in tabs)
            tab.Changed.Add(on =>
            {
                // Each switch changes two tabs, and the board is drawn for the one that goes on.
                if (on) ShowBoard();
            });
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        KingdomMapHideUI.SendMessage(false);
        // The guild, its progress and the cards at home come from the profile, and all of them can
        // change the reason.
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, ShowSiege);
    }

    /// <summary>
    /// Undoes what OnShowBegin sent, or the map would stay in the state for this window.
    /// </summary>
    protected override void OnHideBegin() => KingdomMapHideUI.SendMessage(true);

    protected override void OnUpdate()
    {
        // The season is looked up in each frame, so its end is noticed while the window is open.
        // The rest of the work depends on it: a new day asks again, and a reason that contains a
        // countdown is written anew.
        timeText.Text = Current is { } season
            ? Utility.FormatTimerText(SeasonDataComponent.TimeToSeasonEnd(season), animating: true)
            : "$TEXT_TIMER_ENDED";
        // at midnight there are new raids
        if (record is not null && SeasonDataComponent.PSTDateTime.Date > raidsFrom) Ask();
        else if (Current is null || HasNoRaidsLeft()) ShowReason();
    }

    async void Ask()
    {
        // With neither a running nor a past season there is nothing to ask, and the record stays
        // null.
        if (Shown is not { SeasonId: var season }) return;
        // Set before the requests. OnUpdate would otherwise ask again in each frame until the
        // answer has come.
        raidsFrom = SeasonDataComponent.PSTDateTime.Date;
        var own = Player.KingdomMap!.FortressInfo!;
        // All three requests start before the first await, so they run side by side. The answers
        // are then taken in a fixed order: the board, the record, the journey.
        var board = IsFirst ? House.Service.GetGateKeeperLeaderboard(season) : House.Service.GetGateKeeper2Leaderboard(season);
        var raids = IsFirst ? House.Service.GetGateKeeperInfo(season) : House.Service.GetGateKeeper2Info(season);
        var journey = House.Service.KingdomLocationQuery(own.MapId, own.X, own.Y, bossPosition.x, bossPosition.y);
        OnBoard(await board);
        OnRecord(await raids);
        // An answer without a time leaves the old value.
        if ((await journey).TravelTime is { } seconds) travelTime = TimeSpan.FromSeconds(seconds);
    }

    void OnBoard(BossLeaderBoard answer)
    {
        // The window can be closed before the answer comes.
        if (!IsRunning) return;
        entries = answer;
        ShowBoard();
    }

    void OnRecord(GateKeeperInfo answer)
    {
        if (!IsRunning) return;
        record = answer;
        // The count of raids, the price and the milestones hang on the record, so the whole siege
        // is drawn again.
        ShowSiege();
    }

    /// <summary>The next raid's price, and the reason if there can't be one.</summary>
    void ShowSiege()
    {
        var done = DamageOfGuild;
        // The bar shows what is left: 250 damage of 1000 gives 0.75. The cast is needed, as whole
        // numbers would give 0 until he falls.
        healthFill.FillAmount = 1 - (float)done / info.Rules.Health;
        healthText.Text = $"{Number(info.Rules.Health - done)}/{Number(info.Rules.Health)}";
        defeated.SetActive(done >= info.Rules.Health);

        // From here on it is the player's own damage, not the guild's. It counts as 0 until the
        // record is there.
        var (steps, own) = (info.Rules.Milestones, record?.Damage ?? 0);
        damageText.Text = Number(own);
        damageFill.FillAmount = ShareOf(own, steps);
        // Places beyond the number of milestones are hidden.
        for (var i = 0; i < milestones.Length; i++)
        {
            milestones[i].SceneObject.SetActive(i < steps.Length);
            if (i < steps.Length) milestones[i].SetData(i, steps[i], own, info);
        }

        // Empty while the count is unknown or no season runs; otherwise like 2/3.
        raidsText.Text = record is null || Current is null ? "" : $"{record.RaidCount ?? 0}/{info.Rules.DailyRaidLimit}";
        sendRaidButton.SetPrice(record?.StoneMoveCost ?? 0, RewardType.Stone, BattleScreenGlobal.IsGateKeeperFree);
        // it only leads to the party, and whoever sends that pays
        sendRaidButton.SetUpgradeAvailable(true);
        // Must come last here for the button, since it decides whether it can be pressed.
        ShowReason();
    }

    /// <summary>
    /// Writes why no raid can be sent, and locks the button for as long as there is a reason.
    /// </summary>
    void ShowReason()
    {
        // The first reason that fits is shown, so the order is a ranking: a missing season comes
        // before all others, and a fallen gatekeeper before the player's own limits. An empty text
        // means that nothing stands in the way. The countdown runs to the midnight after
        // raidsFrom: at 21:00 of that day it shows 3 hours.
        var reason = Current is null ? WhenHeComesAgain()
            : !IsFirst && Player.Guild is { UnlockedBiome: <= 1 } ? "$TEXT_BOSS_GK2_PREREQ"
            : DamageOfGuild == info.Rules.Health ? "$TEXT_GATEKEEPER_DEFEATED"
            : localPlayerAttacking ? "$DISABLED_SENDTEAM_ATTACKING"
            : HasNoRaidsLeft() ? StringTableComponent.Instance!.LocalizeFormat(
                "$GATEKEEPER_RAIDS_AVAILABLE_IN", Utility.FormatTimerText(raidsFrom.AddDays(1) - SeasonDataComponent.PSTDateTime))
            : !Player.HaveEnoughCardsAtHome ? "$DISABLED_SENDTEAM_NO_PARTY"
            : "";
        reasonText.Text = reason.Length > 0 ? reason : "$TEXT_GATEKEEPER_RAIDS_TODAY";
        // Without the record the raids and the price are unknown, so the button waits for it even
        // if there is no reason.
        sendRaidButton.Interactable = reason.Length == 0 && record is not null;
    }

    /// <summary>
    /// Without a known start of the next season, which shows as a time of zero or less, the text
    /// names no time.
    /// </summary>
    string WhenHeComesAgain() => Seasons.TimeToNextSeason(info.EventType) is var left && left > TimeSpan.Zero
        ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_GATEKEEPER_WAKES_IN", Utility.FormatTimerText(left))
        : "$GATEKEEPER_RAIDS_WAITING_FOR_SEASON";

    /// <summary>
    /// False while the record or its count is missing, because a comparison with null is false.
    /// </summary>
    bool HasNoRaidsLeft() => record?.RaidCount >= info.Rules.DailyRaidLimit;

    /// <summary>All milestones are equally far apart on the bar.</summary>
    static float ShareOf(int damage, int[] steps)
    {
        // The first milestone that the damage hasn't reached. The steps must rise for this to be
        // right.
        var next = Array.FindIndex(steps, step => damage < step);
        // The last one is reached, or there are none at all.
        if (next < 0) return LastMilestoneShare;
        var before = next == 0 ? 0 : steps[next - 1];
        // Full parts for the milestones reached, plus the share of the way to the next one. With
        // steps 100, 300 and 600 and 200 damage, next is 1 and before is 100: (1 + 100 / 200) / 3
        // gives 0.5.
        return (next + (float)(damage - before) / (steps[next] - before)) / steps.Length;
    }

    /// <summary>
    /// Draws the list of the tab that is on. Both lists came in one answer, so a switch between the
    /// tabs needs no request.
    /// </summary>
    void ShowBoard()
    {
        if (entries is null) return;
        if (tabs[0].IsOn)
        {
            var members = entries.GateKeeperThisPlayerWithinGuildAll;
            // The rows are made for medals, so the damage goes into that field. Members are told
            // apart by their player id.
            board.Show(
                members, members.Find(entry => entry.PlayerId == Player.PlayerId), false, (one, other) => one.PlayerId == other.PlayerId,
                (row, entry, isOwn) => row.SetData(
                    new LeaderboardEntry
                    {
                        Rank = entry.Rank,
                        PlayerId = entry.PlayerId,
                        PlayerName = entry.PlayerName,
                        Avatar = entry.Avatar,
                        Medals = entry.DamageDone,
                    },
                    isOwn, null, 0));
            return;
        }
        var guilds = entries.GateKeeperThisPlayerGuildNeighbors;
        // Guilds are told apart by their hash. A player without a guild finds no row of his own.
        // Each row also gets the prize for its rank.
        board.Show(guilds, guilds.Find(entry => entry.Hash == Player.Guild?.Hash), true, (one, other) => one.Hash == other.Hash,
            (row, entry, isOwn) => row.SetData(
                new GuildLeaderboardEntry
                {
                    Rank = entry.Rank, Hash = entry.Hash, GuildName = entry.GuildName, Banner = entry.Banner, Medals = entry.DamageDone,
                },
                isOwn, PrizeOf(entry.Rank)));
    }

    /// <summary>The card that only this season brings. How many depends on the guild's rank, the best brings most.</summary>
    void ShowPrize()
    {
        // The prize for the first rank stands for all, and of its unique cards the first is shown.
        // If there is none, the card is hidden.
        var special = PrizeOf(1)?.UniqueCards.FirstOrDefault();
        prizeCard.SceneObject.SetActive(special is not null);
        prizeCount.Text = $"x{special?.Count}";
        if (special is not null) prizeCard.SetData(new() { CardId = special.CardId, Level = 1 });
        (prizeCard.ShowActionPoints, prizeCard.ShowLevel) = (false, false);
    }

    /// <summary>
    /// The prize for a rank in the season shown, for the league that the player is in now. Null if
    /// the season has no prizes for it.
    /// </summary>
    RankGroupRewardConfig? PrizeOf(int rank)
    {
        var prizes = Shown?.GuildPrizeData?.FindAll(prize => prize.League == Player.LeagueLevel) ?? [];
        // An index outside the list gives null instead of an error, also for an empty list.
        return prizes.ElementAtOrDefault(KingdomsGamesScreen.GetPrizeDataIndex(prizes, rank, isWithinGuild: false));
    }

    /// <summary>The window stays below, so that the player comes back to it if he changes his mind.</summary>
    void SendRaid()
    {
        // The target goes through this shared state, as the calls below hand over just the
        // journey, the name, the picture and the price.
        KingdomsStateContainer.KingdomBattleInfo.AttackCoord = bossPosition;
        Menu.Open<BattleScreenGlobal>(party =>
        {
            party.SetQueryData(travelTime, title.Text, Sprites.Find(IsFirst ? "icons/gatekeeper" : "icons/ninepin"));
            // The same price as on the button here, so that both windows agree.
            party.SetGatekeeperCost(record?.StoneMoveCost ?? 0);
        });
    }

    /// <summary>
    /// Groups the digits as the player's language does, without decimals.
    /// </summary>
    static string Number(int amount) => amount.ToString("N0", StringTableComponent.CultureInfo);
}
