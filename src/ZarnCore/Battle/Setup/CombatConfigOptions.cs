using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Makes the settings for each kind of simulation from the seed and the tuning table.</summary>
public static class CombatConfigOptions
{
    /// <summary>Set by tutorials to change the settings of every simulation.</summary>
    public static Action<CombatConfig>? TutorialChanges { get => tutorialChangesHere.Value; set => tutorialChangesHere.Value = value; }
    static readonly PerWorld<Action<CombatConfig>?> tutorialChangesHere = new();

    public static CombatConfig Base
    {
        get
        {
            var tuning = GameTuningDataFacade.Instance;
            var config = new CombatConfig
            {
                RandomSeed = CombatStateContainer.RandomSeed,
                VictoryConditions = true,
                ShuffleRaidDeck = true,
                TurnLimit = tuning.GetIntValue(Constants.CombatTurnLimitKey),
                OutpostTurnLimit = tuning.GetIntValue(Constants.OutpostCombatTurnLimitKey),
                CrystalCavesTurnLimit = tuning.GetIntValue(Constants.CrystalCavesCombatTurnLimitKey),
                GateKeeperTurnLimit = tuning.GetIntValue(Constants.GateKeeperCombatTurnLimitKey),
                DeckHandSize = tuning.GetIntValue(Constants.CombatDeckHandSizeKey),
                ActionPointLimit = tuning.GetIntValue(Constants.ActionPointLimitKey),
                ActionPointInitialCount = tuning.GetIntValue(Constants.ActionPointInitialCountKey),
                ActionPointCollectionRateBase = tuning.GetIntValue(Constants.ActionPointCollectionRateBaseKey),
                ActionPointCollectionRateBonus = tuning.GetIntValue(Constants.ActionPointCollectionRateBonusKey),
                ActionPointBonusTurnCount = tuning.GetIntValue(Constants.ActionPointBonusTurnCountKey),
                OutpostActionPointBonusTurnCount = tuning.GetIntValue(Constants.OutpostActionPointBonusTurnCountKey),
                RaidCurrencyRecoveryPctHarvester = tuning.GetIntValue(Constants.RaidCurrencyRecoveryPctHarvesterKey),
                RaidCurrencyRecoveryPctStorage = tuning.GetIntValue(Constants.RaidCurrencyRecoveryPctStorageKey),
                AttackerStarDestructionPct1 = tuning.GetIntValue(Constants.AttackerStarDestructionPct1Key),
                AttackerStarDestructionPct2 = tuning.GetIntValue(Constants.AttackerStarDestructionPct2Key),
            };
            TutorialChanges?.Invoke(config);
            return config;
        }
    }

    /// <summary>The player's own fortress between battles.</summary>
    public static CombatConfig FortressView => Changed(config => config.VictoryConditions = false);

    public static CombatConfig Replay => Changed(config => config.RunReplay = true);

    public static CombatConfig Defense => Changed(config =>
    {
        config.Defensive = true;
        config.TurnLimit = ChallengeDataFacade.Instance.GetTurnLimit(CombatMetadataComponent.Instance!.DefenseIndex);
    });

    static CombatConfig Changed(Action<CombatConfig> change)
    {
        var config = Base;
        change(config);
        return config;
    }
}
