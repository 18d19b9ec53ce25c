using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Checks whether the edited fortress is valid.</summary>
public sealed partial class BuildModeSerialization
{
    public enum InvalidRoomReasons { MultipleUniqueRooms, MissingRequiredRoom }

    /// <summary>Whether no two rooms are in the same cell.</summary>
    public static bool IsFortressValid()
    {
        var taken = new HashSet<(int, int)>();
        return RoomPlacementRegister.Instance.All(room =>
            Grid.CellRectIterator(room.GridPos.x, room.GridPos.y, room.GridSize.x, room.GridSize.y, (x, y) => taken.Add((x, y))));
    }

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

    static void Tell(Dictionary<int, InvalidRoomReasons> mistakes, Action? onFinish)
    {
        var texts = StringTableComponent.Instance!;
        var lines = mistakes.Select(mistake => texts.LocalizeFormat(
            mistake.Value == InvalidRoomReasons.MissingRequiredRoom
                ? "$TEXT_FORTRESS_VALIDATION_MISSING_ROOM"
                : "$TEXT_FORTRESS_VALIDATION_EXTRA_ROOM",
            NameOf(mistake.Key)));
        var dialogs = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);
        var dialog = GameMenu.Instance.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        dialog.SetData(
            "$TEXT_FORTRESS_VALIDATION_ERROR_HEADER",
            texts.LocalizeFormat("$TEXT_FORTRESS_VALIDATION_ERROR_MESSAGE", string.Join('\n', lines)),
            "$BTN_OK",
            Close, Close);
        dialogs.PushLayout(dialog);

        void Close()
        {
            dialogs.PopLayout();
            onFinish?.Invoke();
        }
    }

    static string NameOf(int roomTypeId) =>
        Tables.Cards.Find(roomTypeId, CardType.Room) is { } card ? StringTableComponent.Instance!.SafeLocalize(card.Look.Name) : "";
}
