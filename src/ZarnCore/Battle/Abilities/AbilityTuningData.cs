namespace ZarnCore;

/// <summary>One ability at one level: the packed words of its row, opened and grown once when the ability is made.</summary>
public sealed class AbilityTuningData
{
    public int DataSetIndex { get; }
    public int Level { get; }
    public AbilityBehaviorID BehaviorType { get; }
    public int BehaviorDirection { get; }

    /// <summary>Flight time of a projectile; other behaviours count other things with it.</summary>
    public int ProjectileTiming { get; }

    public int Range { get; }
    public int MinRange { get; }
    public int TriggerTime { get; }
    public int Duration { get; }
    public int Cooldown { get; }
    public AbilityOptions Options { get; }
    public DamageType DamageType { get; }
    public TargetValidations DamageValidation { get; }
    public TargetValidations StatusValidation { get; }
    public AbilitySpawnType SpawningType { get; }

    /// <summary>A character, an object, a status or the ability that follows, by type and behaviour.</summary>
    public int SpawnID { get; }

    /// <summary>Row of the spawn in its own table, -1 when there is none.</summary>
    public int SpawnIndex { get; }

    public int ProjectileIndex { get; }

    public int EnemyCharacterPower { get; set; }
    public int EnemyObjectPower { get; set; }
    public int AllyCharacterPower { get; set; }
    public int AllyObjectPower { get; set; }
    public int CreatorPower { get; set; }
    public int SelfPower { get; set; }
    public int TargetLimit { get; set; }
    public int AoERange { get; set; }
    public int AoEHeight { get; set; }
    public int SpawnTimeLimit { get; set; }
    public int SpawnTuning1 { get; set; }
    public int SpawnTuning2 { get; set; }
    public int SpawnTuning3 { get; set; }

    public bool HasOption(AbilityOptions any) => (Options & any) != 0;
    public bool CanDamage(TargetValidations any) => (DamageValidation & any) != 0;
    public bool CanApplyStatus(TargetValidations any) => (StatusValidation & any) != 0;

    /// <summary>What the ability does to this target: positive hurts, negative heals.</summary>
    public int GetPower(int casterTeam, Combatant target) => (target.Type, target.TeamId == casterTeam) switch
    {
        (CombatantType.Character, false) => EnemyCharacterPower,
        (CombatantType.Stationary, false) => EnemyObjectPower,
        (CombatantType.Character, true) => AllyCharacterPower,
        (CombatantType.Stationary, true) => AllyObjectPower,
        _ => 0,
    };
}
