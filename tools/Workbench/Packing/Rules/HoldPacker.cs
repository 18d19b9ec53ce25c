/*
 * Packs drawn grids, holds and outposts, and the card lists of parties. Pack reads all sources
 * into one catalogue, indexes rooms by sign and spells by name, and writes a file for each entry
 * along with lists of names and owners. Describe turns a grid's drawing into flags for each cell,
 * while Layout turns the drawing of a hold or outpost into placed rooms and items. Both get their
 * rows from RowsOf. Drawn makes the same layouts from a single file without writing anything.
 */
using System.Text.Json;
using TolmCommon.Core.Records;
using ZarnCore.FlatBuffersAutoGen;
using ZarnCore.FortressMap;
using Mask = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace Workbench.Packing.Rules;

/// <summary>Turns the sites and fortresses that designers have drawn into grids and layouts.</summary>
static class HoldPacker
{
    /// <summary>
    /// These signs are for grids only. In a hold the signs are those of the rooms, and just the dot
    /// means an empty cell in both. Describe casts each value to a byte, so the combined flags have
    /// to fit into eight bits.
    /// </summary>
    static readonly Dictionary<string, Mask> Cells = new()
    {
        ["."] = 0,
        ["|"] = Mask.Stairwell,
        ["!"] = Mask.Stairwell | Mask.DefaultStairwell,
        ["o"] = Mask.NoRoomPlacement,
        ["P"] = Mask.NoRoomPlacement | Mask.Portal,
        [":"] = Mask.Underground,
        [":|"] = Mask.Underground | Mask.Stairwell,
        [":!"] = Mask.Underground | Mask.Stairwell | Mask.DefaultStairwell,
        [":o"] = Mask.Underground | Mask.NoRoomPlacement,
        ["="] = Mask.Underground | Mask.NoRoomPlacement | Mask.Crust,
        ["=|"] = Mask.Underground | Mask.NoRoomPlacement | Mask.Crust | Mask.Stairwell,
    };

    [Packer("holds", Reads = ["src/Content/Holds", "src/Content/Rules"])]
    public static void Pack(PackingRun run)
    {
        var catalogue = new Catalogue(run.Sources);
        foreach (var grid in catalogue.Of("grid")) run.Write(grid.Name + ".bytes", FlatRecord.Write(Describe(grid)));

        // Every room needs a sign of its own: a missing or repeated one stops the packing, as
        // Layout could not tell which room is meant.
        var signs = Catalogue.By(room => room.Needed("sign"), catalogue.Of(RoomRows.Kinds), room => room);
        var spells = Catalogue.ByName(catalogue.Of("spell"), spell => spell.NeededId);
        foreach (var hold in catalogue.Of("hold")) run.Write(hold.Name + ".json", Layout(hold, signs, spells).ToString());
        foreach (var outpost in catalogue.Of("outpost"))
            run.Write($"outpost-{outpost.Name}.json", Layout(outpost, signs, spells).ToString());
        run.Write("outposts.json", JsonSerializer.Serialize(catalogue.Of("outpost").Select(outpost => outpost.Name)));
        run.Write("owners.json", JsonSerializer.Serialize(Catalogue.ByName(catalogue.Of("hold"), OwnerOf)));
        foreach (var party in catalogue.Of("party")) run.Write(party.Name + ".json", CardsOf(party, catalogue));
        run.Write("parties.json", JsonSerializer.Serialize(catalogue.Of("party").Select(party => party.Name)));
        // Has to come last, because a field counts as known only once something has read it. An
        // outpost with a level is refused, for example, since only holds go through OwnerOf. Rooms
        // and spells are left out, as just a few of their fields are read here.
        foreach (var entry in catalogue.Of("grid", "hold", "outpost", "party")) entry.RequireAllAsked();
    }

    /// <summary>The holds that a file draws, with the levels of their owners.</summary>
    public static List<(string Name, int Level, FortressLayout Plan)> Drawn(string file)
    {
        // The rules are read along with the file because the signs and spell names in its drawings
        // are defined there.
        var catalogue = new Catalogue([.. Directory.GetFiles(Repository.PathOf("src/Content/Rules"), "*.txt"), file]);
        var signs = Catalogue.By(room => room.Needed("sign"), catalogue.Of(RoomRows.Kinds), room => room);
        var spells = Catalogue.ByName(catalogue.Of("spell"), spell => spell.NeededId);
        return [.. catalogue.Of("hold").Select(hold => (hold.Name, hold.Number("level"), Layout(hold, signs, spells)))];
    }

    static FortressGridData Describe(Entry grid)
    {
        // Rows may be drawn in any order, as they are sorted by their number first. The grid is
        // stored by columns, so the drawing is turned: the rows ". |" and ": o" become the columns
        // ". :" and "| o". The first sorted row sets the width, so there must be at least one row,
        // and the others must be as wide.
        var rows = RowsOf(grid).OrderBy(row => row.y).Select(row => row.cells).ToArray();
        return new()
        {
            Columns =
            [
                .. Enumerable.Range(0, rows[0].Length).Select(x => new FortressGridRow
                {
                    CellFlags = [.. rows.Select(row =>
                        Cells.TryGetValue(row[x], out var cell) ? (byte)cell : throw grid.Mistake($"\"{row[x]}\" is no cell"))],
                }),
            ],
            UnlockLevels =
            [
                .. grid.Children.Where(child => child.Kind == "unlock").Select(unlock => new FortressGridUnlockData
                {
                    RequiredPlayerLevel = unlock.NeededId,
                    AboveGroundColumns = Pairs(unlock, "above")[0],
                    BelowGroundColumns = Pairs(unlock, "below")[0],
                    Portals = [.. Pairs(unlock, "ways")
                        .Select(cell => new ZarnCore.FlatBuffersAutoGen.Portal { Position = cell, Enabled = true })],
                }),
            ],
        };
    }

    /// <summary>
    /// "1 2 3 4" becomes (1, 2) and (3, 4), so the numbers must come in twos. A missing field gives
    /// an empty array, which is fine for "ways", but "above" and "below" need a first pair.
    /// </summary>
    static Int2[] Pairs(Entry entry, string field) =>
        [.. entry.Numbers(field).Chunk(2).Select(pair => new Int2 { X = pair[0], Y = pair[1] })];

    static FortressLayout Layout(Entry hold, Dictionary<string, Entry> signs, Dictionary<string, int> spells)
    {
        var rooms = new List<StoredRoom>();
        var items = new List<StoredItem>();
        // Cells that belong to a room already placed. Without it, a room two cells wide, with its
        // sign drawn in both, would be placed twice.
        var covered = new HashSet<(int, int)>();
        // Going up by row and then by column makes the first cell met the corner with the smallest
        // x and y, from which the room is measured.
        foreach (var (y, cells) in RowsOf(hold).OrderBy(row => row.y))
        {
            for (var x = 0; x < cells.Length; x++)
            {
                if (cells[x] == "." || covered.Contains((x, y))) continue;
                if (!signs.TryGetValue(cells[x], out var room)) throw hold.Mistake($"no room has the sign {cells[x]}");
                // Walks the room's rectangle row by row. A room 2 wide and 2 high at (3, 1) covers
                // (3, 1), (4, 1), (3, 2) and (4, 2). A missing width or height counts as 1.
                for (var i = 0; i < room.Number("wide", 1) * room.Number("high", 1); i++)
                    covered.Add((x + i % room.Number("wide", 1), y + i / room.Number("wide", 1)));
                // Hatches are stored as items instead of rooms. Stairs are stored as neither,
                // though they need a sign and cover their cells.
                if (room.Kind == "hatch") items.Add(new(room.NeededId, BuildItemType.Hatch, x, y));
                else if (room.Kind != "stairs") rooms.Add(new(room.NeededId, x, y));
            }
        }
        // A traps line keeps its whole list in the name of the entry, so it is split here and not
        // read as fields.
        foreach (var trap in hold.Children.Where(child => child.Kind == "traps").SelectMany(child => child.Name.Split(", ")))
        {
            // "Fire at 3 4" splits into the spell Fire and the cell 3, 4. The name has to be that
            // of a spell in the catalogue.
            if (trap.Split(" at ") is not [var name, var cell]
                || cell.Split(' ') is not [var x, var y]
                || !spells.TryGetValue(name, out var spell))
            {
                throw hold.Mistake($"\"{trap}\" is no trap at a cell");
            }
            items.Add(new(spell, BuildItemType.Spell, int.Parse(x), int.Parse(y)));
        }
        return new()
        {
            Title = hold.Words("owner"),
            Grid = hold.Words("site") ?? FortressJSONSerialization.DefaultGrid,
            BgBundle = hold.Words("place"),
            LayoutKey = "default_fort",
            Rooms = [.. rooms],
            Items = [.. items],
        };
    }

    /// <summary>
    /// The property names are lower-case because they are written to the JSON as they stand.
    /// </summary>
    static object OwnerOf(Entry hold) => new { name = hold.Words("owner"), level = hold.Number("level"), avatar = hold.Words("avatar") };

    /// <summary>The cards of a party's deck, heroes first, and those of its fortress.</summary>
    static string CardsOf(Entry party, Catalogue catalogue)
    {
        // Heroes, spells and rooms share one table, so a name may be used only once among all
        // three.
        var cards = Catalogue.ByName(catalogue.Of("hero", "spell", "room"), CardRows.IdOf);
        // Several lines of the same kind are joined in the order of the file, and a name that
        // stands twice gives its id twice.
        int[] Of(string kind) =>
        [
            .. from line in party.Children
               where line.Kind == kind
               from name in line.Name.Split(", ")
               select cards.TryGetValue(name, out var id) ? id : throw line.Mistake($"no card is called {name}"),
        ];
        return JsonSerializer.Serialize(new { deck = Of("heroes").Concat(Of("spells")), rooms = Of("rooms") });
    }

    /// <summary>The drawn floors: the row in the grid, and the cells from left to right.</summary>
    static IEnumerable<(int y, string[] cells)> RowsOf(Entry drawing) =>
        from line in drawing.Children
        where line.IsDrawn
        let words = line.Line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        select (int.Parse(words[0]), words[1..]);
}
