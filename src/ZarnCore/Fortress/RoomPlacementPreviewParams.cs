using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>One place that is being tried for an item, with what the rules need to know of the item.</summary>
public struct RoomPlacementPreviewParams
{
    /// <summary>The bottom-left cell.</summary>
    public Int2 GridPos { get; set; }

    public Int2 GridSize { get; set; }
    public RoomRulesDataFacade.Placement Placement { get; set; }

    /// <summary>Other rooms may stand on the item.</summary>
    public bool PlacementPlatform { get; set; }

    public bool StairwellPlaceable { get; set; }

    /// <summary>Rooms in the way really move; otherwise it is only tested whether they could.</summary>
    public bool ApplyRaisedRooms { get; set; }

    public IBuildItem? BuildItemToIgnore { get; set; }

    public void Set(IBuildItem placingBuildItem)
    {
        GridSize = placingBuildItem.GridSize;
        ApplyRaisedRooms = true;
        if (placingBuildItem.BuildItemType != BuildItemType.Spell) SetType(placingBuildItem.DataSetTableIndex);
    }

    public void PreviewOperationDropUnsupported(IRoom room)
    {
        GridSize = room.GridSize;
        GridPos = room.GridPos;
        SetType(room.DataSetTableIndex);
    }

    void SetType(int roomIndex)
    {
        var rules = RoomRulesDataFacade.Instance;
        Placement = rules.GetPlacement(roomIndex);
        PlacementPlatform = rules.IsRoomTypeUsableAsAPlatform(roomIndex);
        StairwellPlaceable = rules.IsStairwellPlaceable(roomIndex);
    }
}
