using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum StationaryCombatantOptions
{
    None = 0,
    NotTargetable = 1,
    IgnoreHealthProgression = 2,
    RoomHeart = 4,
    CountsTowardsStars = 8,
    Objective = 16,
    Flying = 32,

    /// <summary>Affects every combatant that is created later.</summary>
    PersistentEffect = 64,
    NoHealing = 128,
    AffectsPathPreview = 256,
    CreatesStairs = 512,
    IsBoss = 1024,
    UseSpellShielding = 2048,
    UseHeroHealthProgression = 4096,
    CanTriggerTrap = 8192,
    CanBeSeenFromAdjacentStairs = 16384,
}

/// <summary>The values of turrets, room hearts, gates and other objects for battles.</summary>
public sealed class StationaryCombatantSimDataFacade
    : RulesDataFacade<StationaryCombatantSimDataFacade, StationaryCombatantSimDataFacade.MappedRows>, ICombatantSimDataProvider
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.combatantid);

    public override bool Sim => true;

    /// <summary>The footprint depends on whether the object flies.</summary>
    public bool SetProperties(int index, Combatant combatant)
    {
        if (index < 0) return false;
        var stationary = (StationaryCombatant)combatant;
        stationary.IsObjective = IsObjective(index);
        stationary.NoHealing = HasOptions(index, StationaryCombatantOptions.NoHealing);
        stationary.IsFlying = HasOptions(index, StationaryCombatantOptions.Flying);
        stationary.SpellShielded = HasOptions(index, StationaryCombatantOptions.UseSpellShielding);
        stationary.SetFootprint(GetFootprint(index));
        stationary.SetObstacleType(GetObstacleType(index));
        stationary.NotTargetable = HasOptions(index, StationaryCombatantOptions.NotTargetable);
        stationary.IsRoomHeart = HasOptions(index, StationaryCombatantOptions.RoomHeart);
        stationary.CountsTowardsStars = HasOptions(index, StationaryCombatantOptions.CountsTowardsStars);
        stationary.CreatesStairs = HasOptions(index, StationaryCombatantOptions.CreatesStairs);
        stationary.IsBoss = HasOptions(index, StationaryCombatantOptions.IsBoss);
        return true;
    }

    public bool SetCombatStats(int index, int level, CombatStats stats)
    {
        var isKnown = index >= 0;
        stats.MaxHealth = isKnown ? GetMaxHealth(index, level) : 100;
        stats.Awareness = isKnown ? Rows[index].awareness : 0;
        return isKnown;
    }

    public int GetMaxHealth(int index, int level) =>
        HealthProgression.At(level, Rows[index].maxhealth, GetIngoreHealthOnLevel(index),
            HasOptions(index, StationaryCombatantOptions.UseHeroHealthProgression));

    public int GetBasicAbilityID(int index, bool primaryAbility) =>
        primaryAbility ? Rows[index].basicability : Rows[index].secondarybasicability;
    public int GetDeathAbilityID(int index) => Rows[index].deathability;
    public TargetingBehaviors GetTargetingBehaviors(int index, bool primaryAbility) =>
        primaryAbility ? Rows[index].targeting : Rows[index].secondarytargeting;
    public int IndexFromID(int definitionID) => Count == 0 ? -1 : Find(byId, definitionID);
    public int IDFromIndex(int index) => Rows[index].combatantid;

    public ObstacleType GetObstacleType(int index) => Rows[index].obstacleType;

    /// <summary>Width and depth in navigation nodes.</summary>
    public int[] GetFootprint(int index) => Rows[index].footprint switch { [] => [0, 0], [var width] => [width, 0], var whole => whole };
    public int GetObjectHeight(int index) => Rows[index].height;
    public int GetObjectEyeHeight(int index) => Rows[index].eyeHeight;
    public StationaryCombatantOptions Options(int index) => Rows[index].options;
    public bool HasOptions(int index, StationaryCombatantOptions options) => Rows[index].options.HasFlag(options);
    public bool GetIngoreHealthOnLevel(int index) => HasOptions(index, StationaryCombatantOptions.IgnoreHealthProgression);
    public bool IsObjective(int index) => HasOptions(index, StationaryCombatantOptions.Objective);
    public bool AffectsPathPreview(int index) => HasOptions(index, StationaryCombatantOptions.AffectsPathPreview);

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int combatantid;
        [Slot(1)] public int maxhealth;
        [Slot(2)] public int awareness;
        [Slot(3), Refers<AbilitySimDataFacade>] public int basicability;
        [Slot(4), Refers<AbilitySimDataFacade>] public int secondarybasicability;
        [Slot(5), Refers<AbilitySimDataFacade>] public int deathability;
        [Slot(6)] public int height;
        [Slot(7)] public ObstacleType obstacleType;
        [Slot(8)] public int[] footprint = [];
        [Slot(9)] public int eyeHeight;
        [Slot(10)] public TargetingBehaviors targeting;
        [Slot(11)] public TargetingBehaviors secondarytargeting;
        [Slot(12)] public StationaryCombatantOptions options;
    }
}
