using ZarnCore;

namespace Workbench.Packing.Rules;

static class CardStats
{
    enum Value
    {
        DamagePerSecond = 1,
        Health = 2,
        Power = 3,
        PowerOnObjects = 4,
        Rest = 9,
        Range = 10,
        Area = 11,
        Lasts = 17,
        Targets = 18,
        TargetType = 19,
        Speed = 20,
        PlayedBy = 22,
        Guards = 23,
        GuardLevel = 25,
        GoldStored = 26,
        CrystalsStored = 27,
        PerHour = 28,
        Capacity = 29,
        SeatShield = 30,
        StoneStored = 33,
    }

    const int OfGuards = 2;
    const int InBattle = 64;
    const int Nested = 256;

    public static readonly StatDescription[] OfHero =
    [
        Line(Value.Health, "health", InBattle),
        Line(Value.DamagePerSecond, "attack", InBattle),
        Line(Value.Power, "physical", Nested),
        Line(Value.PowerOnObjects, "tower", Nested),
        Line(Value.Rest, "time", Nested),
        Line(Value.Speed, "speed"),
        Line(Value.Range, "range"),
        Line(Value.TargetType, "hero"),
    ];

    public static StatDescription[] OfAbility(AbilitySimDataFacade.MappedRows ability)
    {
        var area = ability.ranges >> 8 & 255;
        return
        [
            .. Line(Value.Power, ability.types == (int)DamageType.Magical ? "magical" : "physical", InBattle)
                .If(ability.enemyPower >> 16 != 0),
            .. Line(Value.PowerOnObjects, "tower", Nested).If((ability.enemyPower & 0xFFFF) != 0),
            .. Line(Value.Health, "health", InBattle)
                .If(ability.spawnID > 1000 && ability.spawning >> 30 == (int)AbilitySpawnType.Character),
            .. Line(Value.Lasts, "time", InBattle).If(ability.spawning >> 30 != 0 && (ability.spawning & 1023) != 0),
            .. Line(Value.Range, "range").If((ability.ranges >> 16 & 255) != 0),
            .. Line(Value.Area, "raid").If(area is > 0 and < 60),
            .. Line(Value.Targets, "hero").If(ability.behaviors >> 24 != 0),
            .. Line(Value.TargetType, "attack").If(ability.damageValidation != 0 || ability.statusValidation != 0),
            Line(Value.PlayedBy, "cards"),
        ];
    }

    public static StatDescription[] OfRoom(Entry room, bool hasGuards)
    {
        var isThrone = room.Has("Throne");
        var shoots = isThrone || room.Has("Turret");
        var stored = room.Words("stores") ?? "";
        var yields = room.Has("yields");
        return
        [
            Line(Value.Health, "health", InBattle),
            .. Line(Value.SeatShield, "protection").If(isThrone),
            .. Line(Value.DamagePerSecond, "attack", InBattle).If(shoots),
            .. Line(Value.Range, "range").If(shoots),
            .. Line(Value.GoldStored, "gold").If(stored.Contains("Gold")),
            .. Line(Value.CrystalsStored, "crystals").If(stored.Contains("Crystals")),
            .. Line(Value.PerHour, "time").If(yields),
            .. Line(Value.Capacity, "vault").If(yields),
            .. Line(Value.Guards, "hero").If(hasGuards),
            .. Line(Value.Health, "health", OfGuards | Nested).If(hasGuards),
            .. Line(Value.DamagePerSecond, "attack", OfGuards | Nested).If(hasGuards),
            .. Line(Value.GuardLevel, "upgrade", OfGuards | Nested).If(hasGuards),
        ];
    }

    public static StatDescription[] OfBuilding(Entry building) =>
    [
        .. Line(Value.PerHour, "time").If(building.Has("yields")),
        .. Line(Value.Capacity, "vault").If(building.Has("yields")),
        .. Line(Value.StoneStored, "stone").If(building.Has("stores")),
        .. Line(Value.DamagePerSecond, "attack").If(building.Has("stings")),
        .. Line(Value.Health, "health").If(building.Has("heals")),
    ];

    static StatDescription Line(Value value, string icon, int options = 0)
    {
        var name = string.Concat(
            value.ToString().Select((letter, at) => at > 0 && char.IsUpper(letter) ? $"_{letter}" : $"{char.ToUpperInvariant(letter)}"));
        return new()
        {
            icon = icon,
            valueID = (int)value,
            description = $"$STAT_{name}{((options & OfGuards) != 0 ? "_GUARDS" : "")}",
            options = options,
        };
    }

    static StatDescription[] If(this StatDescription line, bool holds) => holds ? [line] : [];
}
