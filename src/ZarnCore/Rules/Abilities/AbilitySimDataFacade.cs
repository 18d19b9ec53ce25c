using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// What abilities do in battles. Most values are packed into words of bytes, halves or 10-bit fields, which the getters unpack. The growth
/// by level is applied elsewhere. Times are in ticks, ranges in navigation nodes.
/// </summary>
public sealed class AbilitySimDataFacade : RulesDataFacade<AbilitySimDataFacade, AbilitySimDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.abilityid);

    public override bool Sim => true;

    public int GetIndexOfAbilityID(int abilityId) => Find(byId, abilityId);
    public int GetAbilityID(int index) => Rows[index].abilityid;
    public int GetAbilityIDVerified(int index) => index >= 0 && index < Count ? Rows[index].abilityid : -1;

    /// <summary>False for basic attacks and for abilities that follow from others.</summary>
    public bool GetCharacterAssignment(int index) => Rows[index].characterassignment != 0;

    public uint GetBehaviors(int index) => Rows[index].behaviors;
    public uint GetCost(int index) => Rows[index].cost;
    public uint GetEnemyPower(int index) => Rows[index].enemyPower;
    public uint GetAllyPower(int index) => Rows[index].allyPower;
    public uint GetSpecialPower(int index) => Rows[index].specialPower;
    public uint GetRanges(int index) => Rows[index].ranges;
    public uint GetTiming(int index) => Rows[index].timing;
    public uint GetSpawning(int index) => Rows[index].spawning;
    public uint PowerProgression(int index) => Rows[index].powerProgression;
    public uint SpawningProgression(int index) => Rows[index].spawnProgression;
    public uint TargetingProgression(int index) => Rows[index].targetProgression;

    public TargetValidations GetDamageValidation(int index) => Rows[index].damageValidation;
    public int GetAbilitySpawnId(int index) => Rows[index].spawnID;
    public TargetValidations GetStatusValidation(int index) => Rows[index].statusValidation;
    public int GetProjectileID(int index) => Rows[index].projectileID;
    public AbilityOptions GetOptions(int index) => Rows[index].options;

    public AbilityBehaviorID GetAbilityBehaviorID(int index) => (AbilityBehaviorID)Bits(Rows[index].behaviors, 0, 8);
    public int GetBehaviorDirection(int index) => Bits(Rows[index].behaviors, 8, 8);
    public int ProjectileTiming(int index) => Bits(Rows[index].behaviors, 16, 8);
    public int TargetLimit(int index) => Bits(Rows[index].behaviors, 24, 8);
    public int GetAbilityActionPointCost(int index) => Bits(Rows[index].cost, 0, 16);
    public int SpawnTuning3(int index) => Bits(Rows[index].cost, 16, 16);
    public int AoEHeight(int index) => Bits(Rows[index].ranges, 0, 8);
    public int AoERange(int index) => Bits(Rows[index].ranges, 8, 8);
    public int GetAbilityRange(int index) => Bits(Rows[index].ranges, 16, 8);
    public int MinRange(int index) => Bits(Rows[index].ranges, 24, 8);
    public int GetAbilityTriggerTime(int index) => Bits(Rows[index].timing, 0, 10);
    public int Cooldown(int index) => Bits(Rows[index].timing, 10, 10);
    public int GetAbilityDuration(int index) => Bits(Rows[index].timing, 20, 10);
    public AbilitySpawnType GetSpawnType(int index) => (AbilitySpawnType)Bits(Rows[index].spawning, 30, 2);
    public DamageType DamageType(int index) => (DamageType)Bits(Rows[index].types, 0, 8);
    public int GetAoERangeProgression(int index) => Bits(Rows[index].targetProgression, 8, 8);
    public int GetAoEHeightProgression(int index) => Bits(Rows[index].targetProgression, 16, 8);

    static int Bits(uint word, int from, int count) => (int)(word >> from & (1u << count) - 1);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int abilityid;
        [Slot(1)] public int characterassignment;
        [Slot(2)] public uint behaviors;
        [Slot(3)] public uint cost;
        [Slot(4)] public TargetValidations damageValidation;
        [Slot(5)] public uint enemyPower;
        [Slot(6)] public uint allyPower;
        [Slot(7)] public uint specialPower;
        [Slot(8)] public uint ranges;
        [Slot(9)] public uint timing;
        [Slot(10)] public uint spawning;
        [Slot(11)] public int spawnID;
        [Slot(12)] public TargetValidations statusValidation;

        /// <summary>For an ability that answers deaths: who is summoned when somebody great falls.</summary>
        [Slot(13)] public int projectileID;

        [Slot(14)] public AbilityOptions options;
        [Slot(15)] public uint types;
        [Slot(16)] public uint powerProgression;
        [Slot(17)] public uint spawnProgression;
        [Slot(18)] public uint targetProgression;
    }
}
