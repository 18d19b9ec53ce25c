/*
 * Converts the rooms in the register to stored records and back. Deserialize picks a type for each
 * record, checks that it fits the grid, and only then creates, places and levels the room. New
 * rooms reach the register through their creation event, and those already there stay.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore.FortressMap;

public static class RoomsJSONSerialization
{
    /// <summary>All placed rooms except stairs, which are always computed.</summary>
    public static StoredRoom[] Serialize() =>
    [
        .. from room in RoomPlacementRegister.Instance
           where !room.IsPlacing && !room.InvalidPlacement && !StairPlacementOperations.IsStairs(room.TypeId)
           select new StoredRoom(room.TypeId, room.GridPos.x, room.GridPos.y),
    ];

    /// <summary>Leaves out rooms in columns that the owner's level doesn't unlock, and returns how many. Stairs are made later.</summary>
    public static int Deserialize(IEnumerable<StoredRoom> rooms, IEnumerable<StoredRoom>? alternateRooms, PlayerProfile owner)
    {
        // A number is drawn only for records with alternatives, so the order of the records
        // influences the later choices.
        var random = new CombatRandom(CombatStateContainer.RandomSeed);
        var candidates = (alternateRooms ?? []).Where(room => Tables.Rooms.Find(room.TypeHashId) is not null)
            .ToLookup(room => new Int2(room.X, room.Y), room => room.TypeHashId);
        var leftOut = 0;
        foreach (var stored in rooms)
        {
            if (StairPlacementOperations.IsStairs(stored.TypeHashId)) continue;
            // A cell without alternates yields an empty sequence, which leaves the stored type as
            // the only choice. Two alternates make three choices.
            int[] choices = [.. candidates[new(stored.X, stored.Y)], stored.TypeHashId];
            var id = choices.Length == 1 ? stored.TypeHashId : choices[random.Next(0, choices.Length)];

            var size = Tables.Rooms[id].Size;
            // Uses the size of the chosen type, which may differ from the stored one. The check
            // precedes CreateRoom because a created room is registered at once.
            if (!Grid.BoundsCheck(stored.X, stored.Y, size.x, size.y))
            {
                Log.Error($"Deserialized Room is out of bounds. Cell ({stored.X},{stored.Y}). Room Id {id}. "
                    + $"Player '{owner.PlayerName}' of type {owner.PlayerType} and player level {owner.Level}.");
                leftOut++;
                continue;
            }
            var room = Room.CreateRoom(id);
            room.SetGridPosition(stored.X, stored.Y, interpolate: false, skipRenderUpdate: FortressJSONSerialization.Deserializing);
            room.Level = owner.RoomLevel(id);
        }
        return leftOut;
    }
}
