using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The types of rooms: size, position, price, and the guards and objects in them.</summary>
public sealed class RoomRulesDataFacade : JsonRulesDataFacade<RoomRulesDataFacade, RoomRulesDataFacade.MappedRows>
{
    public enum Placement { UNUSED, AboveGround, BelowGround, Any }

    public const string RoomTypeStairsKeyName = "Stairs";
    public const string RoomTypeStairCapKeyName = "StairCap";

    /// <summary>A door is stored as three characters: an unused one, and the column and row of its cell.</summary>
    public const string DoorCharMaskTemplate = "XYP";

    readonly RowIndex<MappedRows, int> byId = new(row => row.roomId);
    readonly RowIndex<MappedRows, string> byName = new(row => row.internalName);

    public override bool Sim => true;

    public int GetTableIndex(int roomId) => Find(byId, roomId);
    public bool ContainsKeyId(int roomId) => Find(byId, roomId) >= 0;

    public string GetInternalNameFromId(int roomId)
    {
        if (Find(byId, roomId) is >= 0 and var index) return Rows[index].internalName;
        Log.Error($"no match for room id: {roomId}");
        return "";
    }

    public int GetId(string internalName)
    {
        if (Find(byName, internalName) is >= 0 and var index) return Rows[index].roomId;
        Log.Error($"no match for room with internal name: {internalName}");
        return -1;
    }

    public int GetId(int index) => Rows[index].roomId;
    public string GetInternalNameFromIndex(int index) => Rows[index].internalName;
    public string GetRoomName(int index) => Rows[index].internalName;
    public string GetTemplateFileName(int index) => Rows[index].templateFileName;
    public int[] GetReferencedCharacterIds(int index) => Rows[index].referencedCharacterIds;
    public Int2 GetDimensions(int index) => new(Rows[index].width, Rows[index].height);
    public void GetDimensions(int index, out int width, out int height) => (width, height) = (Rows[index].width, Rows[index].height);
    public Placement GetPlacement(int index) => Rows[index].placement;
    public int GetFortressPoints(int index) => Rows[index].fortressPoints;
    public int GetAdditionalCostPerDuplicate(int index) => Rows[index].additionalCostPerDuplicate;
    public void GetPatrolData(int index, out int radius, out int awareness) =>
        (radius, awareness) = (Rows[index].guardPatrolRange, Rows[index].guardAwareness);

    public int GetTroopCount(int index) => Rows[index].troopIds.Length;
    public int GetTroopCombatant(int index, int troopIndex) => Rows[index].troopIds[troopIndex];
    public int GetTroopLevelAdjustement(int index) => Rows[index].troopLevelAdjustment;

    public int GetStationaryObjectCount(int index) => Rows[index].stationaryCombatantIds.Length;

    /// <summary>The offset is in navigation nodes from the room's root.</summary>
    public void GetStationaryCombatant(int index, int combatantIndex, out int id, out Int3 offset)
    {
        id = Rows[index].stationaryCombatantIds[combatantIndex];
        var at = Rows[index].stationaryCombatantPos[combatantIndex];
        offset = new(at[0], at[1], at[2]);
    }

    public int GetDoorCount(int index) => Rows[index].doorPosOffsetsBitMask.Length / DoorCharMaskTemplate.Length;

    public void GetDoorOffset(int index, int door, out int x, out int y)
    {
        var doors = Rows[index].doorPosOffsetsBitMask;
        var at = door * DoorCharMaskTemplate.Length;
        (x, y) = (doors[at + 1] - '0', doors[at + 2] - '0');
    }

    public RoomOptions Options(int index) => Rows[index].options;
    public bool IsRoomTypeUsableAsAPlatform(int index) => Rows[index].options.HasFlag(RoomOptions.SupportsRooms);
    public bool IsStairwellPlaceable(int index) => Rows[index].options.HasFlag(RoomOptions.StairwellPlaceable);
    public bool IsRoomTypeSelectable(int index) => Rows[index].options.HasFlag(RoomOptions.Selectable);
    public bool IsRoomTypeRaisable(int index) => IsRoomTypeSelectable(index);
    public bool IsOpenRoof(int index) => Rows[index].options.HasFlag(RoomOptions.OpenRoof);
    public bool IsRemovable(int index) => Rows[index].options.HasFlag(RoomOptions.Removable);
    public bool IsHarvester(int index) => Rows[index].options.HasFlag(RoomOptions.Harvester);

    /// <summary>Whether it contains an object that attackers have to destroy.</summary>
    public bool IsRoomTypeObjective(int index)
    {
        var things = StationaryCombatantSimDataFacade.Instance;
        return Rows[index].stationaryCombatantIds.Any(id => things.IndexFromID(id) is >= 0 and var thing && things.IsObjective(thing));
    }

    public sealed record MappedRows
    {
        public string internalName = "";
        public string doorPosOffsetsBitMask = "";
        public string templateFileName = "";
        [Refers<StationaryCombatantSimDataFacade>] public int[] stationaryCombatantIds = [];
        public int[][] stationaryCombatantPos = [];
        [Refers<CharacterSimDataFacade>] public int[] troopIds = [];
        [RowKey] public int roomId;
        public int width;
        public int height;
        public Placement placement;
        public int fortressPoints;
        public int additionalCostPerDuplicate;
        public int guardPatrolRange;
        public int guardAwareness;
        public int troopLevelAdjustment;
        public RoomOptions options;
        [Refers<CharacterSimDataFacade>] public int[] referencedCharacterIds = [];
    }
}
