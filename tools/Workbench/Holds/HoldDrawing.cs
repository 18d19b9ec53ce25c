/*
 * Turns the fortress that stands in the shared grid and registers into text, so one has to be
 * built there before Draw is called. Draw prints the map, the list of things, the portals, the
 * points and a checksum. The sign of a cell falls back on the sign of the item in it, which the
 * list uses too, so the list explains the map. Each cell takes exactly three characters; a sign of
 * another width would push the columns out of line.
 */
using System.Text;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace Workbench.Holds;

/// <summary>
/// Prints a fortress as text: one line for each floor, two letters for each room, and below it a list of its things with their costs.
/// </summary>
static class HoldDrawing
{
    public static string Draw()
    {
        var text = new StringBuilder();
        text.Append($"{Grid.Instance.Title} on {Grid.Instance.GridName}, owner's level {LocalPlayer.LocalProfile.Level}\n\n");
        // Goes from the highest floor down, so that floor 0 is printed at the bottom.
        for (var y = Grid.Instance.Height - 1; y >= 0; y--)
        {
            var row = string.Join(' ', Enumerable.Range(0, Grid.Instance.Width).Select(x => SignOf(Grid.Instance.Cell(x, y))));
            text.Append($"{y,3}  {row}".TrimEnd()).Append('\n');
        }
        // The five spaces match the floor's number, three wide, and the two spaces behind it. Each
        // column's number is as wide as a cell's sign.
        text.Append($"     {string.Join(' ', Enumerable.Range(0, Grid.Instance.Width).Select(x => $"{x,-3}"))}\n\n");

        foreach (var kind in Items().GroupBy(NameOf).OrderBy(kind => kind.Key))
            text.Append($"{SignOf(kind.First()),-3}  {kind.Key}{(kind.Count() > 1 ? $" x{kind.Count()}" : "")}\n");
        var portals =
            from portal in PortalPlacementRegister.Instance
            select $"{portal.GridPos.x}, {portal.GridPos.y}{(portal.Enabled ? "" : " (closed)")}";
        text.Append($"""

            Portals at {string.Join("; ", portals)}
            Fortress points {Budget(CardType.Room, PlayerGamePointsCounter.FortressPoints)}
            Might points {Budget(CardType.Spell, PlayerGamePointsCounter.MightPoints)}
            Checksum {FortressChecksum.Generate()}

            """);
        return text.ToString();
    }

    /// <summary>
    /// Hatches are looked up among the rooms too; only spells carry their own rules.
    /// </summary>
    public static string NameOf(IBuildItem item) => item is ISpell spell ? spell.Rules.Name : Tables.Rooms[item.TypeId].Name;

    static IEnumerable<IBuildItem> Items() =>
        RoomPlacementRegister.Instance.Concat<IBuildItem>(HatchPlacementRegister.Instance).Concat(SpellPlacementRegister.Instance);

    /// <summary>
    /// The total is worked out: 30 used and 10 left print "30 of 40".
    /// </summary>
    static string Budget(CardType type, int used) => $"{used} of {used + PlayerGamePointsCounter.PointsLeft(type)}";

    /// <summary>
    /// The first match wins: hatch, room, portal, crust, then open ground. A trap's star takes the
    /// third place beside a room or on open ground; under a hatch, a portal or crust it isn't
    /// shown.
    /// </summary>
    static string SignOf(GridCell cell)
    {
        if (HatchPlacementRegister.Instance.FindWithGridPos(cell.Pos) is { } hatch) return SignOf(hatch);
        var trap = SpellPlacementRegister.Instance.Exists(spell => spell.GridPos == cell.Pos) ? "*" : " ";
        if (cell.Room is { } room) return SignOf(room) + trap;
        // Makes the portals' arrows point inwards: at width 20, x up to 10 gives "P>", and from 11
        // on "<P".
        var isLeft = cell.Pos.x <= Grid.Instance.Width / 2;
        if (PortalPlacementRegister.Instance.Exists(portal => portal.GridPos == cell.Pos)) return isLeft ? "P> " : "<P ";
        if (cell.HasProperty(Masks.Crust)) return "== ";
        // A dot is a cell that is valid at the owner's present progression; others stay blank.
        return Grid.Instance.IsValidCellIndexAtCurrentProgression(cell.Pos.x, cell.Pos.y) ? $" .{trap}" : "   ";
    }

    /// <summary>
    /// The initials, or the first letters of a single word. Hatches have three letters, since they lie over stairs, which aren't printed.
    /// </summary>
    static string SignOf(IBuildItem item) => item switch
    {
        ISpell => "*",
        IHatch => NameOf(item)[..2] + "#",
        IRoom room when StairPlacementOperations.IsStairs(room.TypeId) => "/|",
        _ => NameOf(item).Split(' ') is [var first, var second, ..] ? $"{first[0]}{second[0]}" : NameOf(item)[..2],
    };
}
