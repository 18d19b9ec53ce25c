/*
 * Decides which statistics a card shows for heroes, abilities, rooms and buildings, and in what
 * order. Each list is made of calls to Line, which joins a statistic to its icon, options and
 * title key from Titles. Where a statistic depends on the thing, If wraps the line in an array of
 * one or none, and the spread in the list then adds it or leaves no gap. The list for heroes is
 * fixed and made once, while the others are made anew from a packed ability or from the fields of
 * an entry.
 */
using ZarnCore;
using static ZarnCore.CardStatDisplayOptions;
using Value = ZarnCore.CardDisplayStatType;

namespace Workbench.Packing.Rules;

static class CardStats
{
    /// <summary>The names of the texts, without what they all begin with.</summary>
    static readonly Dictionary<Value, string> Titles = new()
    {
        [Value.DPSEnemyCharacter] = "DAMAGE_PER_SECOND",
        [Value.Health] = "HEALTH",
        [Value.EnemyCharacterPower] = "POWER",
        [Value.EnemyObjectPower] = "POWER_ON_OBJECTS",
        [Value.Cooldown] = "REST",
        [Value.Range] = "RANGE",
        [Value.AoERange] = "AREA",
        [Value.SpawnTime] = "LASTS",
        [Value.TargetLimits] = "TARGETS",
        [Value.TargetType] = "TARGET_TYPE",
        [Value.MovementSpeed] = "SPEED",
        [Value.CardPlay] = "PLAYED_BY",
        [Value.GuardCount] = "GUARDS",
        [Value.SpawnLevel] = "GUARD_LEVEL",
        [Value.GoldStorage] = "GOLD_STORED",
        [Value.CrystalStorage] = "CRYSTALS_STORED",
        [Value.HarvestRate] = "PER_HOUR",
        [Value.HarvestCapacity] = "CAPACITY",
        [Value.ThroneShield] = "SEAT_SHIELD",
        [Value.StoneStorage] = "STONE_STORED",
    };

    /// <summary>
    /// Has to stand below Titles: static fields are set from top to bottom, and Line already reads
    /// Titles while this list is made.
    /// </summary>
    public static readonly StatDescription[] OfHero =
    [
        Line(Value.Health, "health", ShowInCombat),
        Line(Value.DPSEnemyCharacter, "attack", ShowInCombat),
        Line(Value.EnemyCharacterPower, "physical", Nested),
        Line(Value.EnemyObjectPower, "tower", Nested),
        Line(Value.Cooldown, "time", Nested),
        Line(Value.MovementSpeed, "speed"),
        Line(Value.Range, "range"),
        Line(Value.TargetType, "hero"),
    ];

    /// <summary>
    /// Works on the finished row instead of the designer's entry, so a line appears only when its
    /// number made it into the row. An AoERange of 12 gives an area line, while 0 or 60 gives none.
    /// Damage of a type other than Magical gets the physical icon. The line for CardPlay has no
    /// condition, so the list is never empty.
    /// </summary>
    public static StatDescription[] OfAbility(AbilityRow ability) =>
    [
        .. Line(Value.EnemyCharacterPower, ability.DamageType == DamageType.Magical ? "magical" : "physical", ShowInCombat)
            .If(ability.EnemyCharacterPower != 0),
        .. Line(Value.EnemyObjectPower, "tower", Nested).If(ability.EnemyObjectPower != 0),
        .. Line(Value.Health, "health", ShowInCombat).If(ability is { SpawnId: > 1000, SpawningType: AbilitySpawnType.Character }),
        .. Line(Value.SpawnTime, "time", ShowInCombat).If(ability is { SpawningType: not AbilitySpawnType.None, SpawnTimeLimit: not 0 }),
        .. Line(Value.Range, "range").If(ability.Range != 0),
        .. Line(Value.AoERange, "raid").If(ability.AoERange is > 0 and < 60),
        .. Line(Value.TargetLimits, "hero").If(ability.TargetLimit != 0),
        .. Line(Value.TargetType, "attack").If(ability.DamageValidation != 0 || ability.StatusValidation != 0),
        Line(Value.CardPlay, "cards"),
    ];

    /// <summary>
    /// Health and DPSEnemyCharacter can come twice: once for the room itself, and once with
    /// LookAtGuards, which also gives the second line another title.
    /// </summary>
    public static StatDescription[] OfRoom(Entry room, bool hasGuards)
    {
        var isThrone = room.Has("Throne");
        // A throne shoots without being marked as a turret, so it gets the attack and range lines
        // too.
        var shoots = isThrone || room.Has("Turret");
        // A room may store both currencies, so each is looked for anywhere in the words. Without
        // the field the text is empty, and neither line appears.
        var stored = room.Words("stores") ?? "";
        var yields = room.Has("yields");
        return
        [
            Line(Value.Health, "health", ShowInCombat),
            .. Line(Value.ThroneShield, "protection").If(isThrone),
            .. Line(Value.DPSEnemyCharacter, "attack", ShowInCombat).If(shoots),
            .. Line(Value.Range, "range").If(shoots),
            .. Line(Value.GoldStorage, "gold").If(stored.Contains("Gold")),
            .. Line(Value.CrystalStorage, "crystals").If(stored.Contains("Crystals")),
            .. Line(Value.HarvestRate, "time").If(yields),
            .. Line(Value.HarvestCapacity, "vault").If(yields),
            .. Line(Value.GuardCount, "hero").If(hasGuards),
            .. Line(Value.Health, "health", LookAtGuards | Nested).If(hasGuards),
            .. Line(Value.DPSEnemyCharacter, "attack", LookAtGuards | Nested).If(hasGuards),
            .. Line(Value.SpawnLevel, "upgrade", LookAtGuards | Nested).If(hasGuards),
        ];
    }

    /// <summary>
    /// Borrows the combat statistics for what a building does to others: "stings" is shown as
    /// attack and "heals" as health. A building with none of these fields gets an empty list.
    /// </summary>
    public static StatDescription[] OfBuilding(Entry building) =>
    [
        .. Line(Value.HarvestRate, "time").If(building.Has("yields")),
        .. Line(Value.HarvestCapacity, "vault").If(building.Has("yields")),
        .. Line(Value.StoneStorage, "stone").If(building.Has("stores")),
        .. Line(Value.DPSEnemyCharacter, "attack").If(building.Has("stings")),
        .. Line(Value.Health, "health").If(building.Has("heals")),
    ];

    /// <summary>
    /// Health with LookAtGuards becomes $STAT_HEALTH_GUARDS, and without it $STAT_HEALTH. A
    /// statistic that Titles lacks throws here, so a new one needs its title there first, even if
    /// its condition rarely holds, because the line is made before If looks at the condition.
    /// </summary>
    static StatDescription Line(Value value, string icon, CardStatDisplayOptions options = None) => new()
    {
        Icon = icon,
        Value = value,
        Title = $"$STAT_{Titles[value]}{(options.HasFlag(LookAtGuards) ? "_GUARDS" : "")}",
        Options = options,
    };

    /// <summary>
    /// Returns an array and not null, because the lists spread the result and an empty array adds
    /// nothing.
    /// </summary>
    static StatDescription[] If(this StatDescription line, bool holds) => holds ? [line] : [];
}
