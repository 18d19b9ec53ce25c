/*
 * Turns events about cards, decks, the fortress, the kingdom, missions, rewards and lessons into
 * analytics events. The Ears rows bind each game event to a lambda or a method here;
 * DeltaDNAManager joins the rows once the player is known and leaves them when it is destroyed. A
 * handler returns the event that Ear is to record, or null when nothing is left to tell. Where one
 * happening needs several analytics events, the handler records the earlier ones itself through
 * DeltaDNAManager.RecordEvent. Player figures and table rows are read when the event arrives, so
 * they show the state at that moment.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.HelpMission;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Cards, levels, decks, the fortress, missions and lessons.</summary>
static class ProgressCatalogue
{
    /// <summary>
    /// The type arguments after the event type must match the values that the event carries, in the
    /// same order, because the handler receives them by position. DeltaDNAManager copies these rows
    /// into its own static list once, so a row has to stand here from the start to be heard.
    /// </summary>
    public static Ear[] Ears { get; } =
    [
        Ear.On<CardUpgraded, Card, int, int, int>(Upgraded),
        Ear.On<CardUnlocked, Card>(Unlocked),
        Ear.On<HeroUnlocked, string>(hero => Event("championUnlocked").With("champion", hero)),
        Ear.OnBus<PlayerProfileUpdated>(Risen),
        Ear.On<DeckEdited, int, Card?, Card?>(DeckChanged),
        Ear.On<FortressEdited, Card, bool, string>((card, wasRemoved, _) => FortressChanged(card, wasRemoved)),
        Ear.On<TelemetryFortressLayoutSwapped, string>(_ => Event("fortLayoutSwapped")
            .With(("fortLayoutKey", Player.ActiveLayout), ("fortLayoutID", Player.ActiveLayoutIndex))),
        Ear.On<KingdomCardsEdited, int, bool>(KingdomChanged),
        Ear.On<TelemetryCompletePlusMission, PlusMission>(MissionDone),
        Ear.On<TelemetryRefreshDailyMission, Card, string, int, string>((card, type, crowns, name) => Event("dailyMissionRefreshed").With(
            ("cardLevel", card.DisplayLevel), ("cardName", CommonFigures.NameOf(card.CardId)), ("cardRarity", card.Rarity),
            ("cardType", card.CardType), ("crownsSpent", crowns), ("dailyMissionType", type), ("dailyMissionName", name))),
        Ear.On<TelemetryDailyMissionProgress, ProgressionToast>(toast => Event("dailyMissionProgress")
            .WithKnown("gameType", GameTypeOf(toast))
            .With(
                ("progressAvailable", toast.Progression.Required), ("progressUsed", toast.Progression.Progress),
                ("dailyMissionName", toast.Progression.Title),
                ("dailyMissionType", toast.MissionPlus is null ? "dailyMission" : "missionPlus"))),
        Ear.On<TelemetryProgressionToast, ProgressionToast, ToastAction>((toast, action) =>
            Event(action == ToastAction.Shown ? "toastShown" : "toastTapped")
                .With(
                    ("toastName", toast.Progression.Title), ("toastType", toast.Type), ("progressAvailable", toast.Progression.Required),
                    ("progressUsed", toast.Progression.Progress))
                .WithKnown("gameType", GameTypeOf(toast))),
        Ear.On<TelemetryDailyBonus, int, Reward>(DailyBonus),
        Ear.On<TelemetrySendTutorialStageFinished, string, bool, bool>(LessonDone),
        Ear.On<TelemetryHelpMissionCompleted, string>(mission => Event("helpMissionCompleted").With("helpMissionName", mission)),
    ];

    /// <summary>
    /// Read anew at each use, so a handler sees the profile as it is when the event arrives, not as
    /// it was when the rows were built.
    /// </summary>
    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>
    /// Without a player, CreateBaseEvent takes the figures of the local one. Risen passes a profile
    /// of its own, so that the figures belong to the update it tells of.
    /// </summary>
    static AnalyticsEvent Event(string name, PlayerProfile? player = null) => DeltaDNAManager.CreateBaseEvent(name, player);

    /// <summary>
    /// Serves upgrades and unlocks alike: Unlocked calls it with zeros for gold, spirits and
    /// experience, so an unlock looks like an upgrade that cost nothing.
    /// </summary>
    static AnalyticsEvent Upgraded(Card card, int gold, int spirits, int experience)
    {
        var told = Event("cardUpgraded").With(
            ("cardLevel", card.DisplayLevel), ("cardName", CommonFigures.NameOf(card.CardId)), ("cardType", card.CardType));
        // An ability is told with the hero it belongs to, found by way of the card's target. If no
        // hero card is found, championName is left out and the rest is still told.
        if (card.CardType == CardType.Ability
            && Tables.Cards.Find(CardUtilities.GetHeroIDFromTriggeredAbility(card.TargetId), CardType.Hero) is { } hero)
        {
            told.With("championName", hero.Look.Name);
        }
        told.With(("cardRarity", card.Rarity), ("pepSpent", spirits), ("xpGained", experience), ("goldSpent", gold));
        // Storages yields nothing for a card that has no storage row, so such a card simply adds
        // no parameters.
        foreach (var (parameter, capacity) in Storages(card)) told.With(parameter, capacity);
        return told;
    }

    /// <summary>What a storage can hold at its new level. The seat is told with all that the fortress can hold.</summary>
    static IEnumerable<(string Parameter, int Capacity)> Storages(Card card)
    {
        // The throne reports totals of the whole fortress for gold, PEP and crystals, and never
        // reaches the lookup by currency below.
        if (card.Look.Category == CardCategoryType.Throne)
            return
            [
                ("goldStorage", CoreUtilities.CalculateFortressCapacity(Player, CurrencyType.Gold)),
                ("pepStorage", CoreUtilities.CalculateFortressCapacity(Player, CurrencyType.PEP)),
                ("crystalStorage", CoreUtilities.CalculateFortressCapacity(Player, CurrencyType.Crystals)),
            ];
        (string Parameter, CurrencyType Currency)[] kinds =
        [
            ("stoneStorage", CurrencyType.Stone), ("pepStorage", CurrencyType.PEP), ("goldStorage", CurrencyType.Gold),
            ("crystalStorage", CurrencyType.Crystals),
        ];
        // At most one storage is told, and the order of kinds decides which: a card with rows for
        // both stone and gold at its level tells only stoneStorage. The query is lazy, so the
        // search ends at the first row found.
        return kinds
            .Select(kind => (kind.Parameter, Row: Tables.Storages.Find(card.TargetId, card.Level, kind.Currency)))
            .Where(kind => kind.Row is not null).Select(kind => (kind.Parameter, kind.Row!.Capacity)).Take(1);
    }

    /// <summary>A new hero comes with his abilities.</summary>
    static AnalyticsEvent? Unlocked(Card card)
    {
        // Recorded here and not returned, since a hero can bring several events. The methods that
        // end with null have told everything themselves; returning this event as well would record
        // it twice.
        DeltaDNAManager.RecordEvent(Upgraded(card, 0, 0, 0));
        if (card.CardType != CardType.Hero) return null;
        var hero = Tables.Characters.Find(card.TargetId);
        // A hero without a row in Characters ends the loop before its first turn, so only the
        // hero's own card is told.
        for (var i = 0; hero is not null && i < hero.AbilityIds.Length; i++)
        {
            // An id without an ability card is skipped, and the next line tells only abilities
            // that the player holds, at the level of the player's own card.
            if (Tables.Cards.Find(hero.AbilityIds[i], CardType.Ability) is not { } ability) continue;
            if (Player.GetPlayerCard(ability.Id) is { } known) DeltaDNAManager.RecordEvent(Upgraded(known, 0, 0, 0));
        }
        return null;
    }

    /// <summary>
    /// One update can give two events, so the level is recorded here and the league is returned.
    /// Going from level 4 to 5 and from league 3 to 2 gives "level", then "league" with outcome -1.
    /// A rise in level is told but not a fall, while the league is told both ways. Without a
    /// previous profile there is nothing to compare and nothing is told.
    /// </summary>
    static AnalyticsEvent? Risen(PlayerProfileUpdated update)
    {
        if (update.Previous is not { } before) return null;
        var now = update.Current;
        if (now.Level > before.Level) DeltaDNAManager.RecordEvent(Event("level", now));
        return now.LeagueLevel == before.LeagueLevel
            ? null
            : Event("league", now).With("outcome", now.LeagueLevel > before.LeagueLevel ? 1 : -1);
    }

    /// <summary>
    /// One edit gives a pair of events: deckSwapOut is recorded here first, and deckSwapIn is
    /// returned for Ear to record. Both take their source from the card that was there before, so
    /// the two halves agree. Decks are counted from zero here and from one in what is told: deck 0
    /// becomes raidDeckID 1.
    /// </summary>
    static AnalyticsEvent DeckChanged(int deck, Card? before, Card? now)
    {
        var removed = Event("deckSwapOut").WithSource(before);
        if (before is null)
            removed.With(("cardName", "EmptySlot"), ("cardLevel", 0), ("cardRarity", "EmptySlot"), ("cardType", CardType.Invalid));
        else removed.WithCard(before);
        DeltaDNAManager.RecordEvent(removed.With(("raidDeckID", deck + 1), ("flagDailyMission", IsMissionCard(before))));
        return Event("deckSwapIn").WithSource(before).With(
            ("cardName", CommonFigures.NameOf(now!.CardId)), ("cardLevel", now.DisplayLevel), ("cardType", now.CardType),
            ("raidDeckID", deck + 1), ("flagDailyMission", IsMissionCard(now)), ("cardRarity", now.Rarity));
    }

    /// <summary>Where the deck was edited.</summary>
    static AnalyticsEvent WithSource(this AnalyticsEvent told, Card? before)
    {
        // The order of the checks decides the source. The modes come first, so filling an empty
        // slot during battle setup is "BattleEdit" and not "CardUnlock". When a card was replaced
        // outside both modes while there is an opponent, no source is added.
        var opponent = DefendingPlayer.Instance;
        if (IsIn<ZarnCore.GameModes.GameModeBattleSetupState>()) return told.With("source", "BattleEdit");
        if (IsIn<ZarnCore.GameModes.GameModeAttackPlanningState>())
            return told.With(("source", "PreAttack"), ("battleID", opponent?.BattleId));
        if (before is null) return told.With("source", "CardUnlock");
        return opponent is null ? told.With("source", "RevengeEdit") : told;
    }

    /// <summary>
    /// The comparison with true turns a missing state machine container into false, so WithSource
    /// goes on to its later checks.
    /// </summary>
    static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(TMode)) == true;

    /// <summary>An errand of the day asks for this card, or for heroes like this one.</summary>
    static bool IsMissionCard(Card? card) => card is not null && Player.MissionsPlus.Exists(mission =>
        !mission.Completed && Tables.Missions.Find(mission.MissionId) is { } errand && (errand.Requirement switch
        {
            MissionPlusRequirementType.UseHeroWithRange => card.CardType == CardType.Hero && (int)card.Look.Range == errand.Context,
            MissionPlusRequirementType.UseHeroWithCategory => card.CardType == CardType.Hero && (int)card.Look.Category == errand.Context,
            _ => card.CardId == errand.TargetId,
        }));

    /// <summary>
    /// No card means no event. The points used come from PlayerGamePointsCounter, while the points
    /// available come from the table row for the player's level.
    /// </summary>
    static AnalyticsEvent? FortressChanged(Card? card, bool wasRemoved)
    {
        if (card is null) return null;
        var level = Tables.PlayerLevels[Player.Level];
        return Event(wasRemoved ? "fortressSwapOut" : "fortressSwapIn").WithCard(card)
            .With(("fpUsed", PlayerGamePointsCounter.FortressPoints), ("spUsed", PlayerGamePointsCounter.MightPoints))
            .With(("fortLayoutID", Player.ActiveLayoutIndex), ("fortLayoutKey", Player.ActiveLayout))
            .With(("spAvailable", level.MaxMightPoints), ("fpAvailable", level.MaxFortressPoints));
    }

    /// <summary>
    /// The building's id is looked up twice: in Tables for the name and rarity, and among the
    /// player's own cards for the level. If the table has no such card, name, type and rarity are
    /// left out but the points are still told. The rarity goes out as its number in text, unlike in
    /// the other events here, which pass the enum value.
    /// </summary>
    static AnalyticsEvent KingdomChanged(int building, bool wasRemoved)
    {
        var told = Event(wasRemoved ? "kingdomSwapOut" : "kingdomSwapIn");
        if (Tables.Cards.Find(building, CardType.Kingdom) is { } card)
            told.With(("cardName", card.Look.Name), ("cardType", CardType.Kingdom), ("cardRarity", $"{(int)card.Rarity}"));
        return told
            .WithKnown("cardLevel", Player.GetPlayerCard(building)?.DisplayLevel)
            .With(
                ("kpAvailable", Tables.PlayerLevels[Player.Level].MaxKingdomCardPoints),
                ("kpUsed", PlayerGamePointsCounter.KingdomPoints));
    }

    /// <summary>
    /// A mission has one reward type, yet a column is sent for each of six. Amount fills the column
    /// that matches and gives 0 for the others: a mission that pays gold has its amount in
    /// goldCollected and 0 in the other five.
    /// </summary>
    static AnalyticsEvent MissionDone(PlusMission mission)
    {
        var row = Tables.Missions[mission.MissionId];
        return Event("dailyMissionPlus").With(
            ("dailyMissionType",
                row.Activity == MissionActivityType.DailyActivity ? "Daily Activity" : "plusMission"),
            ("dailyMissionName", StringTableComponent.Instance!.Localize(row.Title)),
            ("bonusPointsGained", Tuning.Game.BonusPointsPerMission),
            ("gameType", GameTypeOf(row.Category)), ("goldCollected", Amount(RewardType.Gold)),
            ("crownsCollected", Amount(RewardType.Crowns)), ("crystalsCollected", Amount(RewardType.Crystals)),
            ("stoneCollected", Amount(RewardType.Stone)), ("xpGained", Amount(RewardType.Xp)), ("pepCollected", Amount(RewardType.PEP)));

        // Uses the mission and row of the enclosing call. The amount depends on the player's level
        // at the time of telling.
        int Amount(RewardType type)
        {
            if (type != mission.RewardType) return 0;
            var amount = row.RewardAt(Player.Level, type);
            // Only experience is adjusted, and only above the limit: with NextLevelXp at 100, an
            // amount of 120 is told as 119, while 100 stays 100.
            return type == RewardType.Xp && amount > Player.NextLevelXp ? amount - 1 : amount;
        }
    }

    /// <summary>
    /// Only a toast that carries a MissionPlus has a category to look up; for the others the result
    /// is null, which is why the callers pass it through WithKnown.
    /// </summary>
    static string? GameTypeOf(ProgressionToast toast) => toast.MissionPlus is { } mission
        ? GameTypeOf(Tables.Missions[mission.MissionId].Category)
        : null;

    /// <summary>
    /// Every category but Pvp is told by its enum name, so renaming a member of MissionCategory
    /// changes the recorded values.
    /// </summary>
    static string GameTypeOf(MissionCategory category) => category == MissionCategory.Pvp ? "PvP" : $"{category}";

    /// <summary>
    /// The reward type decides which parameters follow the sequence number: card figures, vault
    /// figures, or a count under the name that CommonFigures gives for the type. A type without
    /// such a name is told with the sequence number alone.
    /// </summary>
    static AnalyticsEvent DailyBonus(int sequence, Reward reward)
    {
        var told = Event("dailyLoginCollected").With("sequenceID", sequence);
        switch (reward.Type)
        {
            case RewardType.Card or RewardType.RandomCard:
                // The reward brings only an id, so a card is built from it to read its rarity and
                // type.
                var card = new Card { CardId = reward.TypeId };
                return told.With(
                    ("cardName", CommonFigures.NameOf(reward.TypeId)), ("cardRarity", card.Rarity), ("cardType", card.CardType),
                    ("cardsCollected", reward.Count));
            case RewardType.UnlockedVault:
                return told.WithKnown("vaultTier", Tables.Vaults.Find(reward.TypeId)?.Name).With("vaultType", "DailyBonus");
            case var type:
                return CommonFigures.CollectedName(type) is { } name ? told.With(name, reward.Count) : told;
        }
    }

    /// <summary>
    /// The event is recorded here and not returned, because it must be in the book before the
    /// upload is asked for. Ear records a returned event only after this method has ended, which
    /// would be after the request.
    /// </summary>
    static AnalyticsEvent? LessonDone(string lesson, bool wasSkipped, bool wasSkippedByGame)
    {
        DeltaDNAManager.RecordEvent(Event("tutorial")
            .With(("tutorialStage", lesson), ("flagSkip", wasSkipped), ("flagAutoSkip", wasSkippedByGame)));
        // DeltaDNAManager listens for this event and answers it by uploading the book.
        EventManager.Instance.SendEvent(new DNAImmediateUpload());
        return null;
    }
}
