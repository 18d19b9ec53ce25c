/*
 * Builds a fresh CombatConfig on every read: Base fills it from the battle's seed and the tuning
 * table, then lets a tutorial change it, and the named variants make one more change on top
 * through Changed. Since callers get their own object, changing one config leaves later ones
 * alone. The tutorial hook is kept per world and must be set before a config is read.
 */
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
            var config = new CombatConfig
            {
                RandomSeed = CombatStateContainer.RandomSeed,
                VictoryConditions = true,
                ShuffleRaidDeck = true,
                TurnLimit = Tuning.Game.CombatTurnLimit,
                OutpostTurnLimit = Tuning.Game.OutpostCombatTurnLimit,
                CrystalCavesTurnLimit = Tuning.Game.CrystalCavesCombatTurnLimit,
                GateKeeperTurnLimit = Tuning.Game.GateKeeperCombatTurnLimit,
                DeckHandSize = Tuning.Game.HandSize,
                ActionPointLimit = Tuning.Game.ActionPointLimit,
                ActionPointInitialCount = Tuning.Game.ActionPointInitialCount,
                ActionPointCollectionRateBase = Tuning.Game.ActionPointCollectionRateBase,
                ActionPointCollectionRateBonus = Tuning.Game.ActionPointCollectionRateBonus,
                ActionPointBonusTurnCount = Tuning.Game.ActionPointBonusTurnCount,
                OutpostActionPointBonusTurnCount = Tuning.Game.OutpostActionPointBonusTurnCount,
                RaidCurrencyRecoveryPctStorage = Tuning.Game.LootPercentOfStorages,
                AttackerStarDestructionPct1 = Tuning.Game.PercentForFirstStar,
                AttackerStarDestructionPct2 = Tuning.Game.PercentForSecondStar,
            };
            // Runs once the tuning values are in, so a tutorial can replace them, but before the
            // variant's own change, which therefore wins: a tutorial that sets RunReplay to false
            // has no effect on Replay.
            TutorialChanges?.Invoke(config);
            return config;
        }
    }

    /// <summary>The player's own fortress between battles.</summary>
    public static CombatConfig FortressView => Changed(config => config.VictoryConditions = false);

    public static CombatConfig Replay => Changed(config => config.RunReplay = true);

    /// <summary>For makers: a battle that nobody wins, and that goes on turn by turn.</summary>
    [Offered] public static CombatConfig Sandbox => Changed(config => (config.Pause, config.VictoryConditions) = (true, false));

    /// <summary>
    /// Needs a CombatMetadataComponent with a Challenge and throws without them. The challenge's
    /// limit replaces TurnLimit, even one set by a tutorial; the limits for outposts, caves and
    /// gatekeepers stay as Base left them.
    /// </summary>
    public static CombatConfig Defense => Changed(config =>
    {
        config.Defensive = true;
        config.TurnLimit = CombatMetadataComponent.Instance!.Challenge!.TurnLimit;
    });

    static CombatConfig Changed(Action<CombatConfig> change)
    {
        var config = Base;
        change(config);
        return config;
    }
}
