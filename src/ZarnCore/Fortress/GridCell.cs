using TolmCommon.Core;
using XnaGeometry;
using static ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnCore.FortressMap;

public sealed class GridCell(Int2 pos)
{
    [Flags]
    public enum PropertiesMasks : uint
    {
        Underground = 1,
        NoRoomPlacement = 2,
        Stairwell = 4,

        /// <summary>A low row of earth, below the cellars and between them and the floors above.</summary>
        Crust = 8,

        Portal = 16,
        DisabledPortal = 32,

        /// <summary>The place of the stairs while no cellar room needs other ones.</summary>
        DefaultStairwell = 64,

        Room = 128,
        RoomPlacing = 256,
    }

    public Int2 Pos => pos;
    public PropertiesMasks PropertiesMask { get; private set; }

    /// <summary>The placed room that covers the cell.</summary>
    public IRoom? Room { get; private set; }

    /// <summary>The room that is being dragged over the cell.</summary>
    public IRoom? PlacingRoom { get; private set; }

    public bool HasPropertyRoom => (PropertiesMask & (PropertiesMasks.Room | PropertiesMasks.RoomPlacing)) != 0;

    /// <summary>The cell's size in navigation nodes.</summary>
    public Int2 ToNavNodeScaler => new(
        HasProperty(PropertiesMasks.Stairwell) ? StairwellCellToNavNodeScaler.x : RoomCellToNavNodeScaler.x,
        HasProperty(PropertiesMasks.Crust) ? CrustCellToNavNodeScaler.y : RoomCellToNavNodeScaler.y);

    public bool HasProperty(PropertiesMasks mask) => (PropertiesMask & mask) == mask;

    public void Deserialize(byte properties) => PropertiesMask = (PropertiesMasks)properties;

    public void SetRoomPropertyReference(IRoom? room)
    {
        Room = room;
        SetProperty(PropertiesMasks.Room, room is not null);
    }

    public void SetRoomPlacingPropertyReference(IRoom? room)
    {
        PlacingRoom = room;
        SetProperty(PropertiesMasks.RoomPlacing, room is not null);
    }

    /// <summary>Puts a new room of this type here, if the type exists.</summary>
    [Offered]
    public void ProcessRoomTypeId(int roomTypeId)
    {
        if (Tables.Rooms.Find(roomTypeId) is not null) FortressMap.Room.CreateRoom(roomTypeId).SetGridPosition(pos, false);
    }

    void SetProperty(PropertiesMasks mask, bool set) => PropertiesMask = set ? PropertiesMask | mask : PropertiesMask & ~mask;
}
