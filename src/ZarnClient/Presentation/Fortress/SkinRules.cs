using XnaGeometry;
using ZarnCore.FortressMap;
using Type = ZarnClient.FortressSkinRenderObject.Type;

namespace ZarnClient;

/// <summary>
/// Determines the outside pieces of a room by its neighbours. Each piece has an offset along the room's side, in halves, or its column.
/// </summary>
public static class SkinRules
{
    public static IEnumerable<(Type Type, int Offset)> PiecesOf(IRoom room)
    {
        if (room.InvalidPlacement) return [];
        if (IsStairCap(room)) return [(Type.Staircase, 1)];
        if (!room.SupportsRooms) return [.. Roof(room), .. Overhang(room)];
        return [.. Base(room), .. Towers(room), .. Roof(room), .. Overhang(room)];
    }

    /// <summary>Stairs at the end of a house are closed by a wall, with a gate at ground level.</summary>
    public static IEnumerable<Type> FlanksOf(IRoom room)
    {
        if (room.InvalidPlacement || room.TypeId != StairPlacementOperations.StairsRoomTypeHashId) yield break;
        var isOnGround = Near(room, 0, -1) is { } below && IsCrust(below);
        if (IsFree(room, right: false, 0)) yield return isOnGround ? Type.LeftBaseOpen : Type.LeftMid;
        if (IsFree(room, right: true, 0)) yield return isOnGround ? Type.RightBaseOpen : Type.RightMid;
    }

    /// <summary>Whether nothing is beside the room at that height.</summary>
    public static bool IsFree(IRoom room, bool right, int row) => ValidRoom(Near(room, right ? room.GridSize.x : -1, row)) is null;

    /// <summary>Whether the whole width of the room has a roof.</summary>
    public static bool IsUnderOneRoof(IRoom room) => Roof(room).Count() == room.GridSize.x;

    static IEnumerable<(Type, int)> Base(IRoom room)
    {
        var (right, middleDoors) = (room.GridSize.x, room.HasOptions(RoomOptions.HasMiddleNavs));
        if (Lowest(Near(room, -1, 0), Near(room, -1, -1), Type.LeftBaseOpen, Type.LeftMid) is { } left) yield return (left, 0);
        if (Lowest(Near(room, right, 0), Near(room, right, -1), Type.RightBaseOpen, Type.RightMid) is { } other) yield return (other, 0);
        if (room.GridSize.y < 2) yield break;
        var (leftBase, rightBase) = middleDoors ? (Type.LeftBaseOpen, Type.RightBaseOpen) : (Type.LeftBaseClosed, Type.RightBaseClosed);
        if (Second(Near(room, -1, 1), Near(room, -1, 0), leftBase, Type.LeftMid) is { } upper) yield return (upper, 1);
        if (Second(Near(room, right, 1), Near(room, right, 0), rightBase, Type.RightMid) is { } opposite) yield return (opposite, 1);
    }

    static Type? Lowest(GridCell? beside, GridCell? below, Type door, Type wall)
    {
        if (beside is null) return wall;
        if (below is null || !IsOpen(beside)) return null;
        return HasOpenDoor(beside, below) ? door : wall;
    }

    static Type? Second(GridCell? beside, GridCell? below, Type door, Type wall)
    {
        if (beside is null) return wall;
        if (below is null || IsOccupied(beside)) return null;
        return HasOpenDoor(beside, below) ? door : wall;
    }

    static IEnumerable<(Type, int)> Towers(IRoom room)
    {
        var (right, top) = (room.GridSize.x, room.GridSize.y);
        if (HasTower(Near(room, -1, top), Near(room, 0, top), Near(room, -1, top - 1))) yield return (Type.LeftTop, 2);
        if (HasTower(Near(room, right, top), Near(room, right - 1, top), Near(room, right, top - 1))) yield return (Type.RightTop, 2);
    }

    /// <summary>A tower would hide whoever walks in a room behind it.</summary>
    static bool HasTower(GridCell? besideAbove, GridCell? above, GridCell? beside) =>
        IsClear(above) && IsClear(besideAbove) && IsOpen(beside);

    static bool IsClear(GridCell? cell) => ValidRoom(cell) is not { } room || IsStairCap(room);

    static IEnumerable<(Type, int)> Roof(IRoom room)
    {
        for (var column = 0; column < room.GridSize.x; column++)
        {
            if (IsClosed(room))
            {
                // whoever stands on a deck in the open would be hidden under the roof below him
                if (room.SupportsRooms
                    && ValidRoom(Near(room, column, room.GridSize.y)) is not ({ SupportsRooms: true } or
                    {
                        OpenRoof: true,
                        GridSize.x: > 1
                    }))
                {
                    yield return (Type.Roof, column);
                }
            }
            else if (Near(room, column, -1) is { Room: null } below && !IsCrust(below)) yield return (Type.OverhangRoof, column);
        }
    }

    static IEnumerable<(Type, int)> Overhang(IRoom room) =>
        from column in Enumerable.Range(0, room.GridSize.x)
        let below = Near(room, column, -1)
        where below is not null && !IsCrust(below) && ValidRoom(below) is null
        select (Type.Overhang, column);

    /// <summary>
    /// Whether there is a way out on that side: over the ground, over a neighbour's roof, or into a room that begins there.
    /// </summary>
    static bool HasOpenDoor(GridCell beside, GridCell below)
    {
        if (IsCrust(below) || ValidRoom(below) is { } roofed && IsClosed(roofed)) return true;
        if (ValidRoom(beside) is not { } neighbour) return false;
        return neighbour.GridPos.y == beside.Pos.y || neighbour.HasOptions(RoomOptions.HasMiddleNavs);
    }

    static bool IsOpen(GridCell? cell) => ValidRoom(cell) is not { } room || !IsClosed(room);

    static bool IsOccupied(GridCell cell) => IsCrust(cell) || ValidRoom(cell) is { SupportsRooms: true } room && !IsStairCap(room);

    static bool IsClosed(IRoom room) => !room.OpenRoof || room.HasOptions(RoomOptions.SkinAsClosed);

    static bool IsCrust(GridCell cell) => cell.HasProperty(GridCell.PropertiesMasks.Crust);

    static bool IsStairCap(IRoom room) => room.TypeId == StairPlacementOperations.StairCapRoomTypeHashId;

    /// <summary>The room that stands or is being dragged there, unless its position is invalid.</summary>
    static IRoom? ValidRoom(GridCell? cell) => (cell?.Room ?? cell?.PlacingRoom) is { InvalidPlacement: false } room ? room : null;

    static GridCell? Near(IRoom room, int x, int y) => Grid.Instance.CellVerified(room.GridPos + new Int2(x, y));
}
