/*
 * Builds the CombatConfig for a battle, a view of the fortress, a replay or a defense. Base fills
 * a new one from the tuning at each access, and the other three take such a fresh copy and change
 * a few fields, so their changes never reach another caller. Keep Base a computed property for
 * that reason.
 */
using ZarnCore;

namespace ZarnClient;

/// <summary>The settings of each kind of simulation, read from the tuning anew each time.</summary>
public static class CombatConfigOptions
{
    /// <summary>
    /// The seed is the one CombatStateContainer holds at the moment of access, so it has to be set
    /// there beforehand.
    /// </summary>
    public static CombatConfig Base => new()
    {
        RandomSeed = CombatStateContainer.RandomSeed,
        VictoryConditions = true,
        ShuffleRaidDeck = true,
        TurnLimit = Tuned("combatTurnLimit"),
        OutpostTurnLimit = Tuned("outpostCombatTurnLimit"),
        CrystalCavesTurnLimit = Tuned("crystalCavesCombatTurnLimit"),
        GateKeeperTurnLimit = Tuned("gateKeeperCombatTurnLimit"),
        DeckHandSize = Tuned("combatDeckHandSize"),
        ActionPointLimit = Tuned("actionPointLimit"),
        ActionPointInitialCount = Tuned("actionPointInitialCount"),
        ActionPointCollectionRateBase = Tuned("actionPointCollectionRateBase"),
        ActionPointCollectionRateBonus = Tuned("actionPointCollectionRateBonus"),
        ActionPointBonusTurnCount = Tuned("actionPointBonusTurnCount"),
        OutpostActionPointBonusTurnCount = Tuned("outpostActionPointBonusTurnCountKey"),
        RaidCurrencyRecoveryPctHarvester = Tuned("raidCurrencyRecoveryPctHarvester"),
        RaidCurrencyRecoveryPctStorage = Tuned("raidCurrencyRecoveryPctStorage"),
        AttackerStarDestructionPct1 = Tuned("attackerStarDestructionPercentage1"),
        AttackerStarDestructionPct2 = Tuned("attackerStarDestructionPercentage2"),
    };

    public static CombatConfig FortressView
    {
        get
        {
            var config = Base;
            config.VictoryConditions = false;
            return config;
        }
    }

    public static CombatConfig Replay
    {
        get
        {
            var config = Base;
            config.RunReplay = true;
            return config;
        }
    }

    public static CombatConfig Defense
    {
        // The limit of the current challenge replaces the tuned TurnLimit; the limits for the
        // other places stay as tuned. CombatMetadataComponent must exist by now, since its
        // DefenseIndex picks the challenge.
        get
        {
            var config = Base;
            config.Defensive = true;
            config.TurnLimit = ChallengeDataFacade.Instance.GetTurnLimit(CombatMetadataComponent.Instance!.DefenseIndex);
            return config;
        }
    }

    static int Tuned(string key) => GameTuningDataFacade.Instance.GetIntValue(key);
}
