/*
 * Simulates a player day by day against the game service and sums up each day for the pace report.
 * Play is a lazy iterator: it makes the visits of a day, moves the clock on between them, yields a
 * DayPace and clears the day's counters only when the next day is asked for. Visit holds the fixed
 * routine of gifts, campaign, raids, defence and guild, and spends gold after each step that may
 * bring some. The static helpers read the shared Profile, so they see the player as he is at that
 * moment.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Service;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Pace;

/// <param name="IsOften">Whether he comes four times a day or once in the evening, and then stays longer.</param>
/// <param name="Door">The way by which he enters every hold: the first, which is offered, or the second.</param>
/// <param name="Builds">Whether he rebuilds his hold when he may build more.</param>
sealed record Habits(bool IsOften, int Door, bool Builds)
{
    public int VisitsADay => IsOften ? 4 : 1;
    public int CampaignBattlesAVisit => IsOften ? 2 : 3;
    public int RaidsAVisit => IsOften ? 2 : 4;
}

/// <summary>What a day brought. The stars are the average of its raids.</summary>
sealed record DayPace(
    int Day, int Level, int Raids, int Won, double Stars, int RefusedForGold, int RefusedForCopies, bool CellarFull, int Visitors,
    int VisitorsHeld, int Nights, int NightsHeld, int NightsLost, double Rooms, double Heroes, double Raiders, string[] New);

/// <summary>A new player's first month: he builds, raids, upgrades what he uses, opens vaults, and spends no crowns.</summary>
sealed class FirstMonth(ServiceClient client, int seed, Habits habits) : SimulatedPlayer(client, seed)
{
    /// <summary>He upgrades cards that he doesn't use when he has more gold than this share of his cellar.</summary>
    const float Rich = 0.1f;

    /// <summary>
    /// Each level is read through a function, from the tuning that is loaded when WhatHeKnows runs,
    /// not when this class is initialised.
    /// </summary>
    static readonly (string Name, Func<UnlocksTuning, int> Opens)[] Features =
    [
        ("build mode", unlocks => unlocks.BuildMode),
        ("raids", unlocks => unlocks.Raids),
        ("daily missions", unlocks => unlocks.DailyMissions),
        ("guilds", unlocks => unlocks.Guilds),
        ("a guild of his own", unlocks => unlocks.GuildCreation),
        ("kingdom map", unlocks => unlocks.KingdomMap),
        ("challenges", unlocks => unlocks.Challenge),
        ("crystal caves", unlocks => unlocks.CrystalCaves),
        ("crystals", unlocks => unlocks.Crystals),
        ("weekly tour", unlocks => unlocks.WeeklyTour),
        ("world games", unlocks => unlocks.WorldGames),
        ("gatekeeper", unlocks => unlocks.GateKeeper),
        ("second gatekeeper", unlocks => unlocks.GateKeeper2),
    ];

    /// <summary>
    /// Grows over the whole month, while the lists below start anew each day.
    /// </summary>
    readonly HashSet<string> known = [];
    readonly List<FoughtBattle> raids = [];
    readonly List<bool> defences = [];
    readonly List<BattleSummary> nights = [];
    /// <summary>
    /// The completion time of the newest raid in the log at the last visit; later ones are new.
    /// </summary>
    long seen;
    int refusedForGold;
    int refusedForCopies;
    /// <summary>
    /// Starts at 1, so the hold is not rebuilt before the first level-up.
    /// </summary>
    int builtAtLevel = 1;
    bool cellarFull;

    public IEnumerable<DayPace> Play(int days)
    {
        Client.SignIn();
        // What he has at the start is not news on the first day.
        known.UnionWith(WhatHeKnows());
        for (var day = 1; day <= days; day++)
        {
            for (var visit = 0; visit < habits.VisitsADay; visit++)
            {
                var arrived = Clock.UtcNow;
                Visit();
                // Visits begin at even distances, whatever time they take themselves: with four a
                // day, one of 20 minutes is followed by 5 hours and 40 minutes. The division is
                // whole, so the number of visits has to divide 24.
                Clock.MoveOn(TimeSpan.FromHours(24 / habits.VisitsADay) - (Clock.UtcNow - arrived));
            }
            // Days without raids or nights need care, as Average throws on an empty list: stars
            // become 0 by the test, the raiders' level by DefaultIfEmpty. A night whose victor is
            // neither side counts in Nights alone. known.Add lets a thing through only the first
            // time, so New holds what this day added.
            yield return new(
                day, Profile.Level, raids.Count, raids.Count(raid => raid.IsWon),
                raids.Count == 0 ? 0 : Math.Round(raids.Average(raid => raid.AttackerStars), 2),
                refusedForGold, refusedForCopies, cellarFull, defences.Count, defences.Count(held => held),
                nights.Count, nights.Count(raid => raid.Victor == Profile.PlayerId),
                nights.Count(raid => raid.Victor == raid.Attacker!.PlayerId),
                Math.Round(Profile.FortressDeck!.Average(card => card.DisplayLevel), 1),
                Math.Round(Profile.CurrentCoreRaidParty.Cards.OfType<Card>().Average(card => card.DisplayLevel), 1),
                Math.Round(nights.Select(raid => raid.Attacker!.Level).DefaultIfEmpty().Average(), 1),
                [.. WhatHeKnows().Where(known.Add)]);
            // Safe to empty after the yield, because the record holds only numbers and an array of
            // its own.
            raids.Clear();
            defences.Clear();
            nights.Clear();
            (refusedForGold, refusedForCopies, cellarFull) = (0, 0, false);
        }
    }

    void Visit()
    {
        Client.SignIn();
        var log = Client.Ask("GetActivityLog", backend => backend.GetActivityLog()).DefenseLog;
        // Has to come before seen is updated, or no raid would be newer. An empty log leaves seen
        // as it is.
        nights.AddRange(log.Where(raid => raid.CompletedTs > seen));
        seen = log.Select(raid => raid.CompletedTs).DefaultIfEmpty(seen).Max();
        TakeDailyGifts();
        JoinTours();
        Harvest();
        OpenVaults();
        UpgradeCards();
        Build();
        // After each battle he spends at once, so that the next one is fought with better cards.
        // The loop ends early when there is no next level, when it is locked, or when the fight
        // gives no result.
        for (var battle = 0; battle < habits.CampaignBattlesAVisit && TriesNextCampaignLevel(); battle++)
        {
            OpenVaults();
            UpgradeCards();
            Build();
        }
        // The level is asked again for each raid, so raids that were unlocked by the campaign
        // battles above start in this same visit.
        for (var raid = 0; raid < habits.RaidsAVisit && Profile.Level >= Tuning.Unlocks.Raids; raid++)
        {
            // Checked before the fight. Once true, it stays so until the day has been reported.
            cellarFull |= IsCellarFull();
            if (Fight(backend => backend.FindOpponent(), habits.Door) is { } fought) raids.Add(fought);
            OpenVaults();
            UpgradeCards();
        }
        if (Defend() is { } held) defences.Add(held);
        CollectMissions();
        OpenVaults();
        if (Profile.Level >= Tuning.Unlocks.Guilds) TendTheGuild();
        if (Profile.Level >= Tuning.Unlocks.KingdomMap) TendTheMap();
        Build();
        // Only this last call counts refusals, after all gold of the visit has come in; the calls
        // above would count the same card several times.
        UpgradeCards(isLast: true);
    }

    /// <summary>
    /// The order of the conditions matters: the chapter and the level are checked before anything
    /// is fought, and an opponent is looked for only if DefendsInCampaign didn't already deal with
    /// the level.
    /// </summary>
    bool TriesNextCampaignLevel() =>
        NextCampaignLevel() is { } level
        && !CampaignUtilities.GetOverview(level.Chapter, Profile).IsLocked
        && !CampaignUtilities.GetOverview(level, Profile).IsLocked
        && (DefendsInCampaign(level)
            || Fight(backend => backend.FindCampaignOpponent(level.Chapter.Id, level.Id), habits.Door) is not null);

    static bool IsCellarFull() => !Profile.CheckIsUnderCapacity(CurrencyType.Gold);

    void Build()
    {
        // At most one attempt for each level. The level is noted before a plan is sought, so if
        // none suits him, he tries again only after the next level-up.
        if (!habits.Builds || builtAtLevel == Profile.Level || Profile.Level < Tuning.Unlocks.BuildMode) return;
        builtAtLevel = Profile.Level;
        if (CarefulBuilder.Plan(Profile) is { } plan) SaveFortress(plan);
    }

    /// <summary>He joins a guild, and gives the cards that he doesn't use to its vault when he needs their gold.</summary>
    void TendTheGuild()
    {
        if (Profile.Guild is null)
        {
            // The search must return at least one guild, since the first is joined without a
            // check.
            var guilds = Client.Ask("SearchGuilds", backend =>
                backend.SearchGuilds(new() { JoinMethod = "auto", MaxMembers = 25, RegionId = -1, Limit = 1 })).Guilds;
            Client.Ask("JoinGuild", backend => backend.JoinGuild(guilds[0].Hash!));
        }
        Client.Ask("GetMyGuildInfo", backend => backend.GetMyGuildInfo(Profile.Guild!.Hash!));
        // A copy of the list, because donating may change the cards while the loop runs.
        foreach (var card in Profile.PlayerCards.ExceptBy(CardsInUse(), card => card.CardId).ToArray())
        {
            // Whole cards only: with 50 points left and 20 a card, he gives at most 2.
            var count = Math.Min(card.Count, GuildUtilities.PointsRemainingToDonate / Tables.Donations[card.Rarity].Points);
            // The need for gold is checked anew for each card, so he stops giving once he can pay
            // for the upgrades that were waiting.
            if (count == 0 || card.CardType == CardType.Ability || card.Rarity > CardRarity.Rare || !IsShortOfGold()) continue;
            Client.Ask("DonateToGuildVault", backend =>
                backend.DonateToGuildVault(Profile.Guild!.Hash!, card.CardId, count));
        }
    }

    /// <summary>
    /// First the cards he fights with, then those of his hold, and his heroes' abilities. When he leaves, he notes what he would have
    /// liked to have.
    /// </summary>
    void UpgradeCards(bool isLast = false)
    {
        // Each card is raised as far as gold and copies allow before the next gets its turn, so
        // the order of CardsInUse decides who gets scarce gold. The card is looked up again by its
        // id after each upgrade.
        foreach (var id in CardsInUse().ToList())
        {
            while (CanUpgrade(Profile.GetPlayerCard(id)!)) Upgrade(Profile.GetPlayerCard(id)!);
            var card = Profile.GetPlayerCard(id)!;
            // Without a cost there is no further upgrade, so nothing is refused.
            if (!isLast || CardUtilities.GetUpgradeCost(card) is null) continue;
            // A card that lacks both gold and copies counts in neither number. As this happens at
            // each visit, a card can count four times a day for a player who comes often.
            if (WaitsForGold(card)) refusedForGold++;
            if (CardUtilities.CheckCanAfford(card) && !CardUtilities.CheckCanUpgrade(card)) refusedForCopies++;
        }
        foreach (var id in AbilitiesInUse())
            while (CanUpgrade(Profile.GetPlayerCard(id)!)) Upgrade(Profile.GetPlayerCard(id)!);
        // Each card gets at most one upgrade in this pass, and the share is computed again before
        // each, so he stops when his gold falls to a tenth of the cellar.
        foreach (var card in Profile.PlayerCards.ToArray())
        {
            var isRich = CoreUtilities.CalculateFortressFullness(Profile, CurrencyType.Gold) > Rich;
            if (isRich && card.CardType != CardType.Ability && CanUpgrade(card)) Upgrade(card);
        }
        if (isLast) cellarFull |= IsCellarFull();
    }

    /// <summary>He buys more cards as long as he could pay for their upgrades.</summary>
    protected override bool PaysForMore(int crystals) =>
        Profile.Level >= Tuning.Unlocks.Crystals
        && crystals <= Profile.Crystals
        && !IsShortOfGold();

    /// <summary>
    /// One card in use that has its copies but not its gold is enough. This holds back purchases
    /// and starts donations to the guild.
    /// </summary>
    static bool IsShortOfGold() => CardsInUse().Any(card => WaitsForGold(Profile.GetPlayerCard(card)!));

    /// <summary>
    /// Raiders come before the hold's cards, which gives them the first claim on gold. OfType skips
    /// empty places in the party, and Distinct keeps a card from being counted twice.
    /// </summary>
    static IEnumerable<int> CardsInUse() =>
        Profile.CurrentCoreRaidParty.Cards.OfType<Card>().Concat(Profile.FortressDeck!).Select(card => card.CardId).Distinct();

    /// <summary>
    /// Returns ids instead of cards, so that the caller gets the current state after each upgrade.
    /// </summary>
    static List<int> AbilitiesInUse()
    {
        var abilities = new List<Card>();
        foreach (var hero in Profile.CurrentCoreRaidParty.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero))
            CombatDependencyBuilder.AddAbilityCardsForHero(Profile, hero.TargetId, abilities, 1);
        return abilities.ConvertAll(ability => ability.CardId);
    }

    static bool CanUpgrade(Card card) => CardUtilities.CheckCanUpgrade(card) && CardUtilities.CheckCanAfford(card);
    /// <summary>
    /// Never true together with CanUpgrade: there the gold suffices, here it is all that is
    /// missing.
    /// </summary>
    static bool WaitsForGold(Card card) => CardUtilities.CheckCanUpgrade(card) && !CardUtilities.CheckCanAfford(card);

    /// <summary>What somebody remembers who has seen it once: features, cards, won levels, leagues, titles, faces and bottles.</summary>
    static IEnumerable<string> WhatHeKnows()
    {
        // The string table must have been created and filled before. Prefixes keep numbers apart,
        // so that "league 3" and "face 3" are two things; cards go by their localized name.
        var texts = StringTableComponent.Instance!;
        return
        [
            .. from feature in Features where Profile.Level >= feature.Opens(Tuning.Unlocks) select feature.Name,
            .. from card in Profile.PlayerCards where card.CardType != CardType.Ability select texts.Localize(card.Look.Name),
            .. from result in Profile.CampaignInfo.Results select $"campaign {result.ChapterId}-{result.LevelId}",
            $"league {Profile.LeagueLevel}",
            $"title {Profile.SeasonTourBracket.Title}",
            .. from face in Profile.UnlockedAvatars select $"face {face}",
            .. from bottle in Profile.PlayBoostInfo.Inventory.Keys select $"bottle {bottle}",
        ];
    }
}
