/*
 * Builds a room row from an entry, keeps it in Rows and returns the same object, so that the
 * caller can make a card from it. Objects and guards are written by name and become ids through
 * the inhabitants dictionary, which must therefore be filled before the first Add. A name that is
 * not found is a mistake of the room's entry.
 */
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Packing.Rules;

/// <summary>Turns rooms, hatches and stairs into rows of the room table.</summary>
sealed class RoomRows(Dictionary<string, (AbilitySpawnType type, int id)> inhabitants)
{
    public static readonly string[] Kinds = ["room", "hatch", "hall", "stairs"];

    public List<RoomRow> Rows { get; } = [];

    public RoomRow Add(Entry entry)
    {
        // A missing sign gives null, which is not 2 either, so it is refused like one of the wrong
        // length. The sign is only checked here and does not go into the row.
        if (entry.Words("sign")?.Length != 2) throw entry.Mistake("a room has a sign of two letters");
        var (width, height) = (entry.Number("wide", 1), entry.Number("high", 1));
        var points = entry.Numbers("points");
        var patrol = entry.Numbers("patrol");
        // One "holds" line can list several things, parted by ", ". The array keeps Place from
        // running twice, as ids and positions are both taken from it and must stay in the same
        // order.
        var objects = entry.Children.Where(child => child.Kind == "holds")
            .SelectMany(child => child.Name.Split(", "))
            .Select(thing => Place(entry, thing)).ToArray();
        // The flags written in the entry are joined with those of its kind. Rooms and halls both
        // take the last case.
        var options = entry.Flags<RoomOptions>() | entry.Kind switch
        {
            "hatch" => RoomOptions.StairwellPlaceable | RoomOptions.Selectable | RoomOptions.Removable,
            "stairs" => RoomOptions.StairwellPlaceable,
            _ => RoomOptions.SupportsRooms | RoomOptions.Selectable | RoomOptions.Removable,
        };
        if (entry.Has("yields")) options |= RoomOptions.Harvester;
        // This has to follow the defaults of the kind, because it takes away a flag that they set.
        if (entry.Has("fixed") || entry.Kind == "hall") options &= ~RoomOptions.Removable;
        // Only the kind "room" loses SupportsRooms under an open roof; a hall keeps it.
        if (options.HasFlag(RoomOptions.OpenRoof) && entry.Kind == "room") options &= ~RoomOptions.SupportsRooms;

        // Doors names one door for each column: a width of 3 gives "D00D10D20". Points and patrol
        // are read by position, and a number left out at the end becomes 0.
        var row = new RoomRow
        {
            Name = entry.Name,
            Doors = string.Concat(Enumerable.Range(0, width).Select(column => $"D{column}0")),
            Template = entry.Has("unseen") ? "" : entry.Kind == "hatch" ? entry.Slug : "room-" + entry.Slug,
            ObjectIds = [.. objects.Select(thing => thing.id)],
            ObjectPositions = [.. objects.Select(thing => thing.offset)],
            GuardIds = [.. entry.Children.Where(child => child.Kind == "guards")
                .SelectMany(child => child.Name.Split(", "))
                .Select(guard => IdOf(entry, guard))],
            Id = entry.NeededId,
            Width = width,
            Height = height,
            Placement = entry.OneOf<RoomRulesDataFacade.Placement>()?.member ?? RoomRulesDataFacade.Placement.Any,
            FortressPoints = points.ElementAtOrDefault(0),
            AdditionalCostPerDuplicate = points.ElementAtOrDefault(1),
            PatrolRadius = patrol.ElementAtOrDefault(0),
            GuardAwareness = patrol.ElementAtOrDefault(1),
            GuardLevels = entry.Number("guardlevels"),
            Options = options,
        };
        Rows.Add(row);
        return row;
    }

    /// <summary>Reads an object with its place, such as "Trapdoor Wheel at 8 up 5".</summary>
    (int id, int[] offset) Place(Entry room, string thing)
    {
        // "Trapdoor Wheel at 8 up 5" gives the offset [8, 5, 0], and "at 8" alone gives [8, 0, 0].
        // Without " at " the last word is the whole text, so the split below still works and the
        // check on the length refuses it.
        var words = thing.Split(" at ");
        var steps = words[^1].Split(" up ");
        if (words.Length != 2 || !int.TryParse(steps[0], out var x) || !int.TryParse(steps.ElementAtOrDefault(1) ?? "0", out var y))
            throw room.Mistake($"\"{thing}\" says not where it stands");
        return (IdOf(room, words[0]), [x, y, 0]);
    }

    int IdOf(Entry room, string name) =>
        inhabitants.TryGetValue(name, out var found) ? found.id : throw room.Mistake($"nothing is called {name}");
}
