namespace ZarnCore;

/// <summary>The settings of a simulation. They don't change once it has begun.</summary>
public sealed class CombatConfig
{
    public int RandomSeed { get; set; }
    public bool RunReplay { get; set; }

    /// <summary>Whether the player defends his fortress against waves instead of attacking.</summary>
    public bool Defensive { get; set; }

    /// <summary>Whether no turn runs until somebody lets the battle go on.</summary>
    public bool Pause { get; set; }

    public bool VictoryConditions { get; set; }
    public bool ShuffleRaidDeck { get; set; }

    /// <summary>The turn before the first one.</summary>
    public int InitialTurn { get; set; }

    public int TurnLimit { get; set; }
    public int OutpostTurnLimit { get; set; }
    public int CrystalCavesTurnLimit { get; set; }
    public int GateKeeperTurnLimit { get; set; }

    /// <summary>When the current battle ends at the latest.</summary>
    public int LastTurn => KingdomBattleInfo.Current?.AttackType switch
    {
        KingdomBattleInfo.KingdomAttackType.CrystalCave => CrystalCavesTurnLimit,
        KingdomBattleInfo.KingdomAttackType.Camp => OutpostTurnLimit,
        KingdomBattleInfo.KingdomAttackType.GateKeeper or KingdomBattleInfo.KingdomAttackType.GateKeeper2 => GateKeeperTurnLimit,
        _ => TurnLimit,
    };

    public int DeckHandSize { get; set; }
    public int ActionPointLimit { get; set; }
    public int ActionPointInitialCount { get; set; }
    public int ActionPointCollectionRateBase { get; set; }
    public int ActionPointCollectionRateBonus { get; set; }
    public int ActionPointBonusTurnCount { get; set; }
    public int OutpostActionPointBonusTurnCount { get; set; }
    public int RaidCurrencyRecoveryPctStorage { get; set; }
    public int AttackerStarDestructionPct1 { get; set; }
    public int AttackerStarDestructionPct2 { get; set; }
}
