using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>What abilities do in battles.</summary>
public sealed class AbilitySimDataFacade() : RulesDataFacade<AbilitySimDataFacade, int, AbilityRow>(new(ability => ability.Id))
{
    public override bool Sim => true;
}

/// <summary>
/// Most values are packed into words of bytes, halves or 10-bit fields. The growth by level is applied elsewhere. Times are in ticks,
/// ranges in navigation nodes.
/// </summary>
public sealed record AbilityRow : RulesRow
{
    [Slot(0), Key("abilityid"), RowKey] public int Id { get; init; }
    [Slot(1), Key("characterassignment")] public int Assignment { get; init; }
    [Slot(2)] public uint Behaviors { get; init; }
    [Slot(3)] public uint Cost { get; init; }
    [Slot(4)] public TargetValidations DamageValidation { get; init; }
    [Slot(5)] public uint EnemyPower { get; init; }
    [Slot(6)] public uint AllyPower { get; init; }
    [Slot(7)] public uint SpecialPower { get; init; }
    [Slot(8)] public uint Ranges { get; init; }
    [Slot(9)] public uint Timing { get; init; }
    [Slot(10)] public uint Spawning { get; init; }

    /// <summary>The character, object, status effect or following ability, depending on type and behaviour.</summary>
    [Slot(11), Key("spawnID")] public int SpawnId { get; init; }

    [Slot(12)] public TargetValidations StatusValidation { get; init; }

    /// <summary>For an ability that answers deaths: who is summoned when somebody great falls.</summary>
    [Slot(13), Key("projectileID")] public int ProjectileId { get; init; }

    [Slot(14)] public AbilityOptions Options { get; init; }
    [Slot(15)] public uint Types { get; init; }
    [Slot(16)] public uint PowerProgression { get; init; }
    [Slot(17)] public uint SpawnProgression { get; init; }
    [Slot(18)] public uint TargetProgression { get; init; }

    public AbilityLookRow Look => Tables.AbilityLooks.Rows[Index];

    /// <summary>The abilities that belong to it, if there are any.</summary>
    public int[]? Group => Tables.AbilityGroups.Find(Id)?.AbilityIds;

    /// <summary>Basic attacks and abilities that follow from others aren't cast by themselves.</summary>
    public bool IsCast => Assignment != 0;

    public AbilityBehaviorID BehaviorType => (AbilityBehaviorID)Bits(Behaviors, 0, 8);
    public int BehaviorDirection => Bits(Behaviors, 8, 8);

    /// <summary>The flight time of projectiles; other behaviours use it for other times.</summary>
    public int ProjectileTiming => Bits(Behaviors, 16, 8);

    public int TargetLimit => Bits(Behaviors, 24, 8);
    public int ActionPoints => Bits(Cost, 0, 16);
    public int AoEHeight => Bits(Ranges, 0, 8);
    public int AoERange => Bits(Ranges, 8, 8);
    public int Range => Bits(Ranges, 16, 8);
    public int MinRange => Bits(Ranges, 24, 8);
    public int TriggerTime => Bits(Timing, 0, 10);
    public int Cooldown => Bits(Timing, 10, 10);
    public int Duration => Bits(Timing, 20, 10);
    public int SpawnTimeLimit => Bits(Spawning, 0, 10);
    public int SpawnTuning1 => Bits(Spawning, 20, 10);
    public int SpawnTuning2 => Bits(Spawning, 10, 10);
    public int SpawnTuning3 => High(Cost);
    public AbilitySpawnType SpawningType => (AbilitySpawnType)Bits(Spawning, 30, 2);
    public DamageType DamageType => (DamageType)Bits(Types, 0, 8);
    public int EnemyCharacterPower => High(EnemyPower);
    public int EnemyObjectPower => Low(EnemyPower);
    public int AllyCharacterPower => High(AllyPower);
    public int AllyObjectPower => Low(AllyPower);
    public int CreatorPower => High(SpecialPower);
    public int SelfPower => Low(SpecialPower);
    public int AoERangeGrowth => Bits(TargetProgression, 8, 8);
    public int AoEHeightGrowth => Bits(TargetProgression, 16, 8);

    public ICombatantRow? Summon => SummonOf(SpawnId);

    /// <summary>The character or object with this id, depending on which of the two it summons.</summary>
    public ICombatantRow? SummonOf(int id) => SpawningType switch
    {
        AbilitySpawnType.Character => Tables.Characters.Find(id),
        AbilitySpawnType.Stationary => Tables.Objects.Find(id),
        _ => null,
    };

    public bool Has(AbilityOptions any) => (Options & any) != 0;

    /// <summary>Part of a word; also for the words of growth.</summary>
    public static int Bits(uint word, int from, int count) => (int)(word >> from & (1u << count) - 1);

    static int High(uint word) => (short)(word >> 16);
    static int Low(uint word) => (short)word;
}
