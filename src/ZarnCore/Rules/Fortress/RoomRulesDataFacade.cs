using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The types of rooms: size, position, price, and the guards and objects in them.</summary>
public sealed class RoomRulesDataFacade() : JsonRulesDataFacade<RoomRulesDataFacade, int, RoomRow>(new(room => room.Id))
{
    public enum Placement { UNUSED, AboveGround, BelowGround, Any }

    public const string RoomTypeStairsKeyName = "Stairs";
    public const string RoomTypeStairCapKeyName = "StairCap";

    readonly RowIndex<RoomRow, string> byName = new(room => room.Name);

    public override bool Sim => true;

    public int GetId(string name)
    {
        if (Table.Find(byName, name) is { } room) return room.Id;
        Log.Error($"no match for room with internal name: {name}");
        return -1;
    }
}

public sealed record RoomRow : RulesRow
{
    [Key("internalName")] public string Name { get; init; } = "";

    /// <summary>Three characters for each door: an unused one, and the column and row of its cell.</summary>
    [Key("doorPosOffsetsBitMask")] public string Doors { get; init; } = "";

    [Key("templateFileName")] public string Template { get; init; } = "";
    [Key("stationaryCombatantIds"), Refers<StationaryCombatantSimDataFacade>] public int[] ObjectIds { get; init; } = [];
    [Key("stationaryCombatantPos")] public int[][] ObjectPositions { get; init; } = [];
    [Key("troopIds"), Refers<CharacterSimDataFacade>] public int[] GuardIds { get; init; } = [];
    [Key("roomId"), RowKey] public int Id { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    public RoomRulesDataFacade.Placement Placement { get; init; }
    public int FortressPoints { get; init; }
    public int AdditionalCostPerDuplicate { get; init; }
    [Key("guardPatrolRange")] public int PatrolRadius { get; init; }
    public int GuardAwareness { get; init; }

    /// <summary>How much higher the level of the guards is than that of the room.</summary>
    [Key("troopLevelAdjustment")] public int GuardLevels { get; init; }

    public RoomOptions Options { get; init; }
    [Refers<CharacterSimDataFacade>] public int[] ReferencedCharacterIds { get; init; } = [];

    public Int2 Size => new(Width, Height);
    public bool SupportsRooms => Has(RoomOptions.SupportsRooms);
    public bool IsStairwellPlaceable => Has(RoomOptions.StairwellPlaceable);
    public bool IsSelectable => Has(RoomOptions.Selectable);
    public bool IsOpenRoof => Has(RoomOptions.OpenRoof);
    public bool IsRemovable => Has(RoomOptions.Removable);
    public bool IsHarvester => Has(RoomOptions.Harvester);
    public bool HasPatrol => PatrolRadius != 0 && GuardAwareness != 0;

    /// <summary>Whether it contains an object that attackers have to destroy.</summary>
    public bool IsObjective => Objects.Any(thing => thing.Rules.IsObjective);

    /// <summary>Its known objects, and where they stand in navigation nodes from the room's root.</summary>
    public IEnumerable<(ObjectRow Rules, Int3 Offset)> Objects =>
        from thing in ObjectIds.Zip(ObjectPositions)
        let rules = Tables.Objects.Find(thing.First)
        where rules is not null
        select (rules, new Int3(thing.Second[0], thing.Second[1], thing.Second[2]));

    public bool Has(RoomOptions options) => (Options & options) == options;
}
