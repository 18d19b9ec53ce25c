/*
 * Builds the missions that HelpMissionManager chooses from, each as a set of functions. Many of
 * them share captured variables: CheckCanTrigger notes what it found or a count, MoveToLocation
 * leads there, and the completion check compares the present state with that note. So a mission
 * has to be checked before the other two can be relied on. The helper methods make missions that
 * differ just in a card, a card type, a chapter or a place.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using static ZarnClient.HelpMission.HelpMissionType;

namespace ZarnClient.HelpMission;

/// <summary>All missions that the game can suggest.</summary>
static class HelpMissions
{
    /// <summary>
    /// Ids by which Upgrade finds the player's card, except LevelForAbilities, which is a player
    /// level.
    /// </summary>
    const int
        Throne = 741606294,
        GoldMine = 2069109605,
        CrystalMine = 1007721727,
        GoldStorage = 1214619520,
        CrystalStorage = 1214679013,
        LevelForAbilities = 5;

    /// <summary>
    /// The order in which LevelUpMission searches, so a suitable hero is suggested before a spell.
    /// Ability cards aren't considered there.
    /// </summary>
    static readonly CardType[] Growing = [CardType.Hero, CardType.Spell, CardType.Room, CardType.Kingdom];

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static int RaidVaults => Player.OccupiedVaultSlotCount;

    /// <summary>
    /// A type that is missing here can't be found by the manager, even if it has a hint. The order
    /// decides between missions of equal priority.
    /// </summary>
    public static HelpMission[] MakeAll() =>
    [
        LevelUpMission(),
        new(UpgradeAbility)
        {
            CheckCanTrigger = () =>
                Player.Level >= LevelForAbilities && Player.PlayerCards.Exists(card => card.CardType == CardType.Ability && CanGrow(card)),
            MoveToLocation = () => GoToCards(CardType.Hero),
            OnCardUpgraded = (card, _) => card.CardType == CardType.Ability,
        },
        Upgrade(UpgradeGoldStorage, GoldStorage, () => !Player.CheckIsUnderCapacity(CurrencyType.Gold)),
        Upgrade(UpgradeCrystalStorage, CrystalStorage, () => !Player.CheckIsUnderCapacity(CurrencyType.Crystals)),
        Upgrade(UpgradeGoldMine, GoldMine),
        Upgrade(UpgradeCrystalMine, CrystalMine),
        Upgrade(UpgradeThrone, Throne),
        EarnVaultMission(),
        Build(AddMoreRooms, CardType.Room),
        Build(AddMoreSpells, CardType.Spell),
        CampaignMissionOf(CampaignMission, FindCurrentChapter),
        new(GoddessChallenge)
        {
            UnlockLevel = unlocks => unlocks.Challenge,
            // which doors are left is known only at home
            CheckCanTrigger = () => Player.ActiveChallenge > 0
                && (!PortalPlacementRegister.Initialized || ChallengePortalSelectionScreen.OpenPortals.Any()),
            MoveToLocation = () =>
            {
                // Once the refresh time of the challenge has passed, a tap starts no battle.
                if (Player.ChallengeRefreshTs > BackendManager.UtcNowServerAdjustedTs)
                    CombatEntryEventStartDefensiveBattle.SendMessage(Tables.Challenges[Player.ActiveChallenge], -1);
            },
            OnBattleLeft = () =>
                CombatMetadataComponent.Instance is { IsGoddessChallenge: true }
                && Accessors.CombatGameMode?.CombatOutcome == CombatOutcome.Victory,
        },
        ReplayMission(),
        PlusMissionToFollow(),
        BoostMission(),
        OnMap(UpgradeFortressDefense, KingdomLocation.PlayerFortress, () => CTAHelperKingdoms.CanUpgradeFortress),
        OnMap(RepairFortress, KingdomLocation.PlayerFortress, () => CTAHelperKingdoms.CanRepairBrokenFortress),
        OnMap(AddKingdomBuildings, KingdomLocation.Inventory, () => CTAHelperBuildMode.CanAffordToPlace(CardType.Kingdom)),
    ];

    /// <summary>
    /// Both are required: the card may be upgraded, and the player can pay for it.
    /// </summary>
    static bool CanGrow(Card card) => CardUtilities.CheckCanUpgrade(card) && CardUtilities.CheckCanAfford(card);

    /// <summary>Upgrade a card whose experience is enough for the next level.</summary>
    static HelpMission LevelUpMission()
    {
        // The card found by the last check, which decides the tab to open. Completion doesn't
        // depend on it: any upgrade counts that carries the player over a level. If the progress
        // is 30 after an upgrade that brought 50, then 30 - 50 is below 0, so a new level has
        // begun.
        Card? found = null;
        return new(LevelUp)
        {
            CheckCanTrigger = () =>
                (found = Growing.SelectMany(type => OrganizedPlayerCards.Instance?.GetCards(type) ?? [])
                    .FirstOrDefault(card => CanGrow(card) && WouldLevelUp(card))) is not null,
            MoveToLocation = () => GoToCards(found?.CardType ?? CardType.Hero),
            OnCardUpgraded = (_, experience) => Player.NextLevelXp - experience < 0,
        };
    }

    /// <summary>
    /// With a progress of 80, a card that brings 30 is enough for a level that needs 100. A card
    /// without a next level makes the sum null, and the comparison is then false. The maximum level
    /// is ruled out first, before the table is read.
    /// </summary>
    static bool WouldLevelUp(Card card) =>
        !Player.IsAtMaxLevel
        && Player.NextLevelXp + card.NextLevel?.Experience >= Tables.PlayerLevels[Player.Level].XpToNextLevel;

    /// <summary>
    /// The card must be owned with a level above 0. Without isWanted the last condition yields
    /// null, which differs from false and so passes. The two storages pass a condition, and are
    /// suggested only when the player is no longer under capacity for that currency.
    /// </summary>
    static HelpMission Upgrade(HelpMissionType type, int cardId, Func<bool>? isWanted = null) => new(type)
    {
        CheckCanTrigger = () => Player.GetPlayerCard(cardId) is { Level: > 0 } card && CanGrow(card) && isWanted?.Invoke() != false,
        MoveToLocation = () =>
        {
            // Looked up again at the tap instead of being kept from the check. Without the card,
            // the tap leads nowhere.
            if (Player.GetPlayerCard(cardId) is not { } card) return;
            var collection = GameMenu.Instance!.GetLayout<CollectionsScreen>();
            collection.ForceSortingRefresh(card.CardType, CardSortingType.ByLeague);
            collection.ShowCardDetail(card);
            GoTo<GameModeCollectionsState>();
        },
        OnCardUpgraded = (card, _) => card.CardId == cardId,
    };

    static HelpMission EarnVaultMission()
    {
        // The number of occupied slots at the last check. With 1 of 3 occupied, the mission is
        // possible, and a profile update that shows 2 completes it.
        var before = 0;
        return new(EarnVault)
        {
            UnlockLevel = unlocks => unlocks.Raids, CheckCanTrigger = () => (before = RaidVaults) < Player.VaultSlotCount,
            MoveToLocation = LoadBattleHUBScreen.GoToRaids, OnProfileUpdated = () => RaidVaults > before,
        };
    }

    /// <summary>Build one thing more, as long as there are points for it.</summary>
    static HelpMission Build(HelpMissionType type, CardType cards)
    {
        // The points left at the last check. If there were 10 and a new room leaves 7, the mission
        // is done. It also ends when nothing more of this type can be afforded, since it couldn't
        // be followed any further.
        var pointsLeft = 0;
        return new(type)
        {
            UnlockLevel = unlocks => cards == CardType.Spell ? unlocks.Spells : unlocks.BuildMode,
            CheckCanTrigger = () =>
            {
                // Noted before the result is known, so the comparison value is renewed even if the
                // answer is no.
                pointsLeft = PlayerGamePointsCounter.PointsLeft(cards);
                return CTAHelperBuildMode.CanAffordToPlace(cards);
            },
            MoveToLocation = () =>
            {
                // Set before the transition, so that build mode opens with the right choice of
                // spells or rooms.
                GameMenu.Instance!.GetLayout<EditFortressScreen>().IsShowingSpells = cards == CardType.Spell;
                GameMenu.TransitionToBuildMode();
            },
            OnFortressChanged = () =>
                PlayerGamePointsCounter.PointsLeft(cards) < pointsLeft || !CTAHelperBuildMode.CanAffordToPlace(cards),
        };
    }

    /// <summary>
    /// Looks at the last unlocked chapter alone. If chapters 1 and 2 are open and 3 is locked, it
    /// is 2; if 2 is completed the result is null, even if 1 isn't.
    /// </summary>
    static CampaignUtilities.ChapterOverview? FindCurrentChapter() =>
        CampaignUtilities.GetAvailableChapterOverviews().LastOrDefault(chapter => !chapter.IsLocked) is { IsCompleted: false } chapter
            ? chapter
            : null;

    /// <summary>Win one more level of the player's current chapter.</summary>
    static HelpMission CampaignMissionOf(HelpMissionType type, Func<CampaignUtilities.ChapterOverview?> find)
    {
        // The overview from the last check, with the number of levels completed then. Completion
        // asks for a new overview of the same chapter: 4 levels against 3 before is enough.
        // MoveToLocation relies on a check that has found a chapter.
        CampaignUtilities.ChapterOverview? current = null;
        return new(type)
        {
            CheckCanTrigger = () => (current = find()) is not null,
            MoveToLocation = () => LoadBattleHUBScreen.GoToChapter(current!.Chapter),
            OnProfileUpdated = () =>
                current is not null
                && CampaignUtilities.GetOverview(current.Chapter).CompletedLevelCount > current.CompletedLevelCount,
        };
    }

    /// <summary>Play a level again that pays its reward once a day.</summary>
    static HelpMission ReplayMission()
    {
        // The level to lead to. Completion needs one to have been found, but accepts a payment
        // from another level too.
        CampaignUtilities.LevelOverview? target = null;
        // TimesPaidAgain at the last check. Awards paid 3 times and once give 2 + 0 = 2; one more
        // payment makes 3 and completes the mission. A first victory adds an award with count 1,
        // which contributes 0, so it doesn't count as a replay.
        var paid = 0;
        return new(ReplayCampaign)
        {
            CheckCanTrigger = () =>
            {
                paid = TimesPaidAgain;
                return (target = FindLevelThatPays()) is not null;
            },
            MoveToLocation = () =>
            {
                // The map screen must know its target before the chapter is opened.
                GameMenu.Instance!.GetLayout<CampaignMapScreen>().TargetLevel = target;
                LoadBattleHUBScreen.GoToChapter(target!.Level.Chapter);
            },
            OnProfileUpdated = () => target is not null && TimesPaidAgain > paid,
        };
    }

    /// <summary>How often levels have paid again after the first victory, whichever they were.</summary>
    static int TimesPaidAgain => Player.CampaignInfo.AwardedRewards.Sum(award => award.AwardedCount - 1);

    /// <summary>
    /// Goes through the chapters in order up to the first locked one and leaves out those for which
    /// GetCampaignVault returns something. The query is lazy, so it stops at the first completed
    /// level that still has a scripted reward; null if there is none.
    /// </summary>
    static CampaignUtilities.LevelOverview? FindLevelThatPays() => (
        from chapter in CampaignUtilities.GetAvailableChapterOverviews().TakeWhile(chapter => !chapter.IsLocked)
        where CampaignUtilities.GetCampaignVault(chapter.Chapter.Id) is null
        from level in chapter.Chapter.Levels
        let overview = CampaignUtilities.GetOverview(level)
        where overview is { IsLocked: false, IsCompleted: true } && CTAHelperBattle.GetScriptedReward(level) is not null
        select overview).FirstOrDefault();

    /// <summary>Complete a daily mission and collect its reward.</summary>
    static HelpMission PlusMissionToFollow()
    {
        // The daily mission being suggested. It is kept until its reward is collected, even when
        // it is already completed; only then, or when it has left the profile, is another
        // uncompleted one chosen.
        PlusMission? followed = null;
        // Finds the present state by id, because the object kept in followed may be older than the
        // profile. Null if nothing is followed or the mission is gone from the list.
        PlusMission? Now() => followed is null ? null : Player.MissionsPlus.Find(mission => mission.MissionId == followed.MissionId);
        return new(DailyMissionPlus)
        {
            UnlockLevel = unlocks => unlocks.DailyMissions,
            CheckCanTrigger = () =>
                Now() is { Collected: false } || (followed = Player.MissionsPlus.Find(mission => !mission.Completed)) is not null,
            OwnMessage = () => Tables.Missions.Find(followed?.MissionId ?? 0) is { } rules
                ? StringTableComponent.Instance!.LocalizeFormat(rules.Description, rules.Count)
                : "",
            MoveToLocation = () =>
            {
                // An open mission leads to the place where it can be done. If it is completed but
                // not collected, or gone, the list of daily missions opens instead.
                if (Now() is { Completed: false } mission)
                    DailyMissionPlusLoader.LoadLocation(Tables.Missions[mission.MissionId]);
                else Menu.Open<DailyMissionScreen>();
            },
            OnProfileUpdated = () => Now() is { Completed: true, Collected: true },
        };
    }

    /// <summary>
    /// Completion is the exact opposite of the check: the mission ends when no boost is left to
    /// pack or no slot is free. A negative EmptySlot means that there is none.
    /// </summary>
    static HelpMission BoostMission() => new(ChangePlayBoost)
    {
        CheckCanTrigger = () => PlayBoostScreen.HasBoostToPack && PlayBoostScreen.EmptySlot >= 0,
        MoveToLocation = () =>
        {
            // The slot is handed over before the mode changes, while the check has made sure that
            // it isn't negative.
            GameMenu.Instance!.GetLayout<LoadBattleHUBScreen>().LoadToPlayBoostScreen(PlayBoostScreen.EmptySlot);
            GoTo<GameModeBattleSetupState>();
        },
        OnProfileUpdated = () => !PlayBoostScreen.HasBoostToPack || PlayBoostScreen.EmptySlot < 0,
    };

    /// <summary>Care for the fortress on the kingdom map and for what stands around it.</summary>
    static HelpMission OnMap(HelpMissionType type, KingdomLocation place, Func<bool> isPossible) => new(type)
    {
        UnlockLevel = unlocks => unlocks.KingdomMap,
        CheckCanTrigger = isPossible,
        MoveToLocation = () => KingdomsHUDWidget.TransitionToKingdoms($"{nameof(HelpMission)}:{type}", place),
        OnMapChanged = deed => deed == type && (type != AddKingdomBuildings || !isPossible()),
    };

    /// <summary>
    /// Chooses the tab first, so that the collection is already on it when its mode begins.
    /// </summary>
    static void GoToCards(CardType tab)
    {
        GameMenu.Instance!.GetLayout<CollectionsScreen>().SetActiveTab(tab);
        GoTo<GameModeCollectionsState>();
    }

    /// <summary>
    /// TMode has no constraint, so the compiler accepts any type; callers have to pass the class of
    /// a game mode.
    /// </summary>
    static void GoTo<TMode>() => GameModeStateMachineContainer.SetNextState(typeof(TMode));
}
