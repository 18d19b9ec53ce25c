/*
 * Decides whether a player could have built the layout he sends, and throws a Refusal at the first
 * broken rule. Require lets the layout check itself against the site's grid, then turns each
 * placed item and room into the card its owner has. That list feeds the checks of counts and
 * points, while RequirePlaces works from the rooms' coordinates and the lazily loaded grid.
 */
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.FortressMap;
using Cell = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace HouseServer;

/// <summary>Checks whether the player may have built a fortress. What build mode can't produce is refused, with the reason.</summary>
static class HoldCheck
{
    static readonly Lazy<FortressGridData> Site = new(() =>
        FlatRecord.Read<FortressGridData>(PackedContent.Read(FortressJSONSerialization.DefaultGrid)));

    /// <param name="standing">What he has now. A new layout may cost as much, even if prices have risen since.</param>
    public static void Require(FortressLayout layout, PlayerProfile owner, Fortress? standing = null)
    {
        try
        {
            layout.RequireSound(Site.Value);
        }
        catch (LayoutRefusedException refusal)
        {
            throw Refusal.BadData(refusal.Message);
        }
        // One entry for each placed piece, not for each kind, because both the counts and the
        // rising prices depend on the number of copies. Items other than spells are looked up as
        // rooms.
        var things = layout.Items.Select(item =>
                (item.TypeHashId, type: item.BuildItemType == BuildItemType.Spell ? CardType.Spell : CardType.Room))
            .Concat(layout.Rooms.Select(room => (room.TypeHashId, CardType.Room)))
            .Select(thing => OwnedCard(owner, thing.Item1, thing.Item2)).ToList();
        RequireCounts(things, owner);
        RequirePoints(things, owner, standing);
        RequirePlaces(layout.Rooms, owner.Level);
    }

    /// <summary>
    /// The type has to exist in the card table and the player has to own that card; if either is
    /// missing, the layout is refused.
    /// </summary>
    static Card OwnedCard(PlayerProfile owner, int typeId, CardType type) =>
        Tables.Cards.Find(typeId, type) is { } row && owner.GetPlayerCard(row.Id) is { } owned
            ? owned
            : throw Refusal.BadData($"he has no {type} {typeId}");

    /// <summary>Rooms that can't be removed stand exactly once, storages at most once.</summary>
    static void RequireCounts(List<Card> things, PlayerProfile owner)
    {
        // Goes through the rooms he owns rather than those he placed, since a missing room
        // wouldn't show up among the latter.
        foreach (var card in owner.PlayerCards.Where(card => card.CardType == CardType.Room))
        {
            var standing = things.Count(thing => thing == card);
            var removable = Tables.Rooms[card.TargetId].IsRemovable;
            if (standing == 0 && !removable) throw Refusal.BadData($"room {card.TargetId} is missing");
            if (standing > 1 && CardUtilities.StandsOnlyOnce(card)) throw Refusal.BadData($"room {card.TargetId} stands {standing} times");
        }
    }

    static void RequirePoints(List<Card> things, PlayerProfile owner, Fortress? standing)
    {
        // Without a standing fortress the list is empty and costs 0, so the level's limit alone
        // counts.
        var (row, before) = (Tables.PlayerLevels[owner.Level], standing?.FortressCards(owner.PlayerCards) ?? []);
        // The larger of the two limits applies: if the level allows 100 points and the standing
        // layout costs 110 today, 110 pass and 111 are refused. Each further copy has its own
        // price, so three copies cost the prices for 0, 1 and 2 earlier ones together.
        if (PointsOf(things, CardType.Room) > Math.Max(row.MaxFortressPoints, PointsOf(before, CardType.Room)))
            throw Refusal.BadData("more fortress points than his level allows");
        if (PointsOf(things, CardType.Spell) > Math.Max(row.MaxMightPoints, PointsOf(before, CardType.Spell)))
            throw Refusal.BadData("more might points than his level allows");
    }

    /// <summary>The points that things of one type use up.</summary>
    public static int PointsOf(List<Card> things, CardType type) => things.Where(thing => thing.CardType == type)
        .GroupBy(thing => thing.CardId)
        .Sum(copies => Enumerable.Range(0, copies.Count()).Sum(earlier => CardUtilities.GetDynamicBuildModeCost(copies.First(), earlier)));

    /// <summary>Rooms need ground that the owner's level has unlocked, and something below that carries them.</summary>
    static void RequirePlaces(StoredRoom[] rooms, int level)
    {
        // Relies on the entries being sorted by level. With entries for levels 1, 5 and 10, a
        // player of level 7 gets the one for 5.
        var open = Site.Value.UnlockLevels.Last(unlock => unlock.RequiredPlayerLevel <= level);
        // The cells right above rooms that can carry others, gathered from all rooms first so that
        // their order in the layout doesn't matter. A room at 4, 2 that is three wide and two high
        // adds (4, 4), (5, 4) and (6, 4).
        var tops = new HashSet<(int, int)>();
        foreach (var room in rooms)
        {
            var rules = Tables.Rooms[room.TypeHashId];
            if (rules.SupportsRooms)
                for (var x = room.X; x < room.X + rules.Width; x++) tops.Add((x, room.Y + rules.Height));
        }
        foreach (var room in rooms)
        {
            var rules = Tables.Rooms[room.TypeHashId];
            var carried = false;
            for (var x = room.X; x < room.X + rules.Width; x++)
            {
                // One carried column is enough for the whole room. It rests on a supporting room
                // or on a cell closed to rooms; row 0 has no cell below it, hence the test before
                // the lookup.
                carried |= tops.Contains((x, room.Y)) || room.Y > 0 && At(x, room.Y - 1).HasFlag(Cell.NoRoomPlacement);
                for (var y = room.Y; y < room.Y + rules.Height; y++)
                {
                    // Decided for each cell, so a room that crosses the ground line has to fit the
                    // unlocked columns both above and below.
                    var below = At(x, y).HasFlag(Cell.Underground);
                    var columns = below ? open.BelowGroundColumns : open.AboveGroundColumns;
                    // X and Y of the range are its first and last column, both included. Only the
                    // opposite placement is refused, so a room bound to neither side may stand on
                    // both.
                    var fits = !At(x, y).HasFlag(Cell.NoRoomPlacement)
                        && x >= columns.X
                        && x <= columns.Y
                        && rules.Placement
                            != (below ? RoomRulesDataFacade.Placement.AboveGround : RoomRulesDataFacade.Placement.BelowGround);
                    if (!fits) throw Refusal.BadData($"room {room.TypeHashId} may not stand at {x}, {y}");
                }
            }
            if (!carried) throw Refusal.BadData($"room {room.TypeHashId} at {room.X}, {room.Y} hangs in the air");
        }

        // Columns come first, then the cells within one, with y growing upwards.
        Cell At(int x, int y) => (Cell)Site.Value.Columns[x].CellFlags[y];
    }
}
