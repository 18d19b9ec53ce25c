/*
 * Holds the battle values of objects that don't move, one row for each id, and copies them onto a
 * combatant. The table finds an ObjectRow by id; the row then answers questions about its flags,
 * works out health for a level and fills in a StationaryCombatant through SetProperties and its
 * CombatStats through SetCombatStats. Looks are kept in a second table, which a row reaches by its
 * position and not by its id.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// Each value is a single bit, so that one number can hold several of them; a new option needs an
/// unused power of two.
/// </summary>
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
public sealed class StationaryCombatantSimDataFacade()
    : RulesDataFacade<StationaryCombatantSimDataFacade, int, ObjectRow>(new(thing => thing.Id))
{
    public override bool Sim => true;

    /// <summary>
    /// While the table has no rows, the answer is null and the base lookup isn't reached.
    /// </summary>
    public override ObjectRow? Find(int id) => Count == 0 ? null : base.Find(id);
}

public sealed record ObjectRow : RulesRow, ICombatantRow
{
    [Slot(0), Key("combatantid"), RowKey] public int Id { get; init; }
    [Slot(1), Key("maxhealth")] public int FirstHealth { get; init; }
    [Slot(2)] public int Awareness { get; init; }
    [Slot(3), Key("basicability"), Refers<AbilitySimDataFacade>] public int PrimaryAbilityId { get; init; }
    [Slot(4), Key("secondarybasicability"), Refers<AbilitySimDataFacade>] public int SecondaryAbilityId { get; init; }
    [Slot(5), Key("deathability"), Refers<AbilitySimDataFacade>] public int DeathAbilityId { get; init; }
    [Slot(6)] public int Height { get; init; }
    [Slot(7)] public ObstacleType ObstacleType { get; init; }

    /// <summary>Width and depth in navigation nodes, if they aren't 0.</summary>
    [Slot(8)] public int[] Footprint { get; init; } = [];

    [Slot(9)] public int EyeHeight { get; init; }
    [Slot(10), Key("targeting")] public TargetingBehaviors PrimaryTargeting { get; init; }
    [Slot(11), Key("secondarytargeting")] public TargetingBehaviors SecondaryTargeting { get; init; }
    [Slot(12)] public StationaryCombatantOptions Options { get; init; }

    public CombatantType Type => CombatantType.Stationary;
    /// <summary>
    /// Joined by position: a row added, removed or moved in only one of the two tables gives the
    /// objects after it the looks of others.
    /// </summary>
    public ObjectLookRow Look => Tables.ObjectLooks.Rows[Index];
    /// <summary>
    /// A short or empty footprint is allowed: [3] gives width 3 and depth 0, so TakesPlace is
    /// false.
    /// </summary>
    public int Width => Footprint is [var width, ..] ? width : 0;
    public int Depth => Footprint is [_, var depth, ..] ? depth : 0;
    public bool TakesPlace => Width != 0 && Depth != 0;
    public bool IsObjective => Has(StationaryCombatantOptions.Objective);
    public bool IsHeart => Has(StationaryCombatantOptions.RoomHeart);
    public bool CountsTowardsStars => Has(StationaryCombatantOptions.CountsTowardsStars);
    public bool IsPersistent => Has(StationaryCombatantOptions.PersistentEffect);
    public bool StandsInTheWay => Has(StationaryCombatantOptions.AffectsPathPreview);
    public bool IsSeenFromStairs => Has(StationaryCombatantOptions.CanBeSeenFromAdjacentStairs);
    public bool CanTriggerTraps => Has(StationaryCombatantOptions.CanTriggerTrap);

    /// <summary>
    /// True only if all the given bits are set. Options 18 (Objective and IgnoreHealthProgression)
    /// has 16, but not 20, as RoomHeart is missing.
    /// </summary>
    public bool Has(StationaryCombatantOptions options) => (Options & options) == options;

    public int MaxHealth(int level) => HealthProgression.At(
        level, FirstHealth,
        isFixed: Has(StationaryCombatantOptions.IgnoreHealthProgression),
        likeHeroes: Has(StationaryCombatantOptions.UseHeroHealthProgression));

    /// <summary>The footprint depends on whether the object flies.</summary>
    public void SetProperties(Combatant combatant)
    {
        // Throws for a combatant of another class.
        var thing = (StationaryCombatant)combatant;
        thing.IsObjective = IsObjective;
        thing.NoHealing = Has(StationaryCombatantOptions.NoHealing);
        // Has to come before SetFootprint, which would otherwise work with the previous value.
        thing.IsFlying = Has(StationaryCombatantOptions.Flying);
        thing.SpellShielded = Has(StationaryCombatantOptions.UseSpellShielding);
        thing.SetFootprint();
        thing.SetObstacleType(ObstacleType);
        thing.NotTargetable = Has(StationaryCombatantOptions.NotTargetable);
        thing.IsRoomHeart = IsHeart;
        thing.CountsTowardsStars = CountsTowardsStars;
        thing.CreatesStairs = Has(StationaryCombatantOptions.CreatesStairs);
        thing.IsBoss = Has(StationaryCombatantOptions.IsBoss);
    }

    /// <summary>
    /// Only health depends on the level; awareness is the same at each one.
    /// </summary>
    public void SetCombatStats(int level, CombatStats stats) => (stats.MaxHealth, stats.Awareness) = (MaxHealth(level), Awareness);
}
