/*
 * Tests what stands in the fortress against the placement rules and words each breach as a
 * sentence about the item. Broken sends rooms through BrokenBy, which lifts each one for the test
 * and puts it back, while hatches and spells go through IsValid, which only ignores the item
 * itself. It also compares the points with the owner's level. Missing starts from the stored
 * layout instead, since a room that was never placed is in no register.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Rules = ZarnCore.FortressMap.RoomPlacementRulesValidatorStrategy;

namespace Workbench.Holds;

/// <summary>Checks everything in the fortress against the rules of building, as if it had just been put there.</summary>
static class HoldRules
{
    /// <summary>
    /// The list is complete when the call returns, so no room is still lifted while the caller
    /// reads it. Rooms are taken from a copy of the register because BrokenBy sends placing events
    /// during the loop. A rest of -30 points is reported as 30 too many.
    /// </summary>
    public static IEnumerable<string> Broken() =>
    [
        .. from room in RoomPlacementRegister.Instance.ToArray()
           where !StairPlacementOperations.IsStairs(room.TypeId)
           from rule in BrokenBy(room)
           select $"{Describe(room)} {rule}",
        .. from hatch in HatchPlacementRegister.Instance
           where !IsValid(hatch)
           select $"{Describe(hatch)} needs stairs that are there without it, and no other hatch on them",
        .. from spell in SpellPlacementRegister.Instance
           where !IsValid(spell)
           select $"{Describe(spell)} needs a floor and a cell of its own",
        .. from budget in ((CardType type, string name)[])[(CardType.Room, "fortress"), (CardType.Spell, "might")]
           let left = PlayerGamePointsCounter.PointsLeft(budget.type)
           where left < 0
           select $"{-left} {budget.name} points more than the owner's level allows",
    ];

    /// <summary>Rooms of the layout that couldn't be placed.</summary>
    public static IEnumerable<string> Missing(byte[] layout) =>
        from stored in FortressLayout.Parse(layout).Rooms
        where Grid.Instance.Cell(stored.X, stored.Y).Room is null
        select $"{Tables.Rooms[stored.TypeHashId].Name} at {stored.X}, {stored.Y} stands where the owner's level has opened nothing";

    /// <summary>Removes the room from its cells during the check, because it would block itself.</summary>
    static List<string> BrokenBy(IRoom room)
    {
        // The flag and the Begin event go together, as when a player picks the room up. Both must
        // be undone below, or the cells stay marked for a drag.
        room.IsPlacing = true;
        EventManager.Instance.SendEvent(new RoomPlacingEvent { Placing = RoomPlacingEvent.State.Begin, BuildItem = room });
        var place = new RoomPlacementPreviewParams();
        place.Set(room);
        // The test is for the cell where the room already stands.
        place.GridPos = room.GridPos;
        (bool isKept, string otherwise)[] rules =
        [
            (Rules.MakePlacementCellCheck(place), "has its floor in the top row"),
            (Rules.MakePlacementRegionCheck(place), "is not made for this ground"),
            (Rules.MakePlacementOverhangCheck(place), "has a room above it, but carries none"),
            (Rules.HasPlatform(place, false), "hangs in the air"),
            (Rules.IsAdjacentToStairwell(place), "has no stairwell beside it"),
        ];
        // The array above already holds the results of the rules, so the room can go back before
        // the broken ones are picked out.
        room.IsPlacing = false;
        EventManager.Instance.SendEvent(new RoomPlacingEvent { Placing = RoomPlacingEvent.State.End, BuildItem = room });
        return [.. rules.Where(rule => !rule.isKept).Select(rule => rule.otherwise)];
    }

    static bool IsValid(IBuildItem item)
    {
        // Without this exception, the item would find its own cell taken.
        var place = new RoomPlacementPreviewParams { BuildItemToIgnore = item };
        return item.HasValidLocationAtNewPosition(ref place, out _, item.GridPos);
    }

    static string Describe(IBuildItem item) => $"{HoldDrawing.NameOf(item)} at {item.GridPos.x}, {item.GridPos.y}";
}
