using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>Checks whether the edited fortress is valid.</summary>
public sealed partial class BuildModeSerialization
{
    public enum InvalidRoomReasons { MultipleUniqueRooms, MissingRequiredRoom }

    /// <summary>
    /// Rooms that can't be removed must exist exactly once, storages at most once. Returns the types that break this rule, and how.
    /// </summary>
    public static Dictionary<int, InvalidRoomReasons> UniqueRoomValidity()
    {
        var reasons = new Dictionary<int, InvalidRoomReasons>();
        foreach (var card in Profile.PlayerCards.Where(card => card.CardType == CardType.Room))
        {
            var removable = Tables.Rooms[card.TargetId].IsRemovable;
            var placed = RoomPlacementRegister.Instance.Count(room => room.TypeId == card.TargetId);
            if (placed == 0 && !removable) reasons[card.TargetId] = InvalidRoomReasons.MissingRequiredRoom;
            if (placed > 1 && CardUtilities.StandsOnlyOnce(card)) reasons[card.TargetId] = InvalidRoomReasons.MultipleUniqueRooms;
        }
        return reasons;
    }

    /// <summary>If they aren't, the player reads what is wrong.</summary>
    static bool AreRoomsInOrder()
    {
        if (UniqueRoomValidity() is not { Count: > 0 } mistakes) return true;
        var texts = StringTableComponent.Instance!;
        var lines = mistakes.Select(mistake => texts.LocalizeFormat(
            mistake.Value == InvalidRoomReasons.MissingRequiredRoom
                ? "$TEXT_FORTRESS_VALIDATION_MISSING_ROOM"
                : "$TEXT_FORTRESS_VALIDATION_EXTRA_ROOM",
            NameOf(mistake.Key)));
        Menu.Tell(
            "$TEXT_FORTRESS_VALIDATION_ERROR_HEADER",
            texts.LocalizeFormat("$TEXT_FORTRESS_VALIDATION_ERROR_MESSAGE", string.Join('\n', lines)));
        return false;
    }

    static string NameOf(int roomTypeId) =>
        Tables.Cards.Find(roomTypeId, CardType.Room) is { } card ? StringTableComponent.Instance!.SafeLocalize(card.Look.Name) : "";
}
