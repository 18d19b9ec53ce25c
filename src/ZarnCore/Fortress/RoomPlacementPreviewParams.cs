using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>A position that is being checked for an item, with the properties of the item that matter for the rules.</summary>
public struct RoomPlacementPreviewParams
{
    /// <summary>The bottom-left cell.</summary>
    public Int2 GridPos { get; set; }

    public Int2 GridSize { get; set; }
    public RoomRulesDataFacade.Placement Placement { get; set; }

    /// <summary>Whether other rooms may stand on the item.</summary>
    public bool PlacementPlatform { get; set; }

    public bool StairwellPlaceable { get; set; }

    /// <summary>Whether rooms in the way are really raised, or only checked.</summary>
    public bool ApplyRaisedRooms { get; set; }

    public IBuildItem? BuildItemToIgnore { get; set; }

    public void Set(IBuildItem placingBuildItem)
    {
        GridSize = placingBuildItem.GridSize;
        ApplyRaisedRooms = true;
        if (placingBuildItem.BuildItemType != BuildItemType.Spell) SetType(Tables.Rooms[placingBuildItem.TypeId]);
    }

    public void PreviewOperationDropUnsupported(IRoom room)
    {
        GridSize = room.GridSize;
        GridPos = room.GridPos;
        SetType(room.Rules);
    }

    void SetType(RoomRow rules)
    {
        Placement = rules.Placement;
        PlacementPlatform = rules.SupportsRooms;
        StairwellPlaceable = rules.IsStairwellPlaceable;
    }
}
