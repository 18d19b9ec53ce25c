/*
 * Turns the JSON of a fortress into a record and back, and checks it against a grid. Parse refuses
 * text that is too long or malformed. WithoutFaults then returns a copy without the rooms and
 * items that don't fit, and reports a reason for each, while RequireSound runs the same check but
 * throws at the first fault.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.FlatBuffersAutoGen;
using Int2 = XnaGeometry.Int2;

namespace ZarnCore.FortressMap;

/// <summary>A layout is invalid. The message contains the reason.</summary>
public sealed class LayoutRefusedException(string reason, Exception? cause = null) : Exception(reason, cause);

/// <summary>
/// Without the attribute the serializer would use the struct's implicit parameterless constructor,
/// and a missing coordinate would pass as 0 instead of being refused.
/// </summary>
[method: JsonConstructor]
public readonly record struct StoredRoom(int TypeHashId, int X, int Y);

/// <summary>Older layouts have a <paramref name="Z"/>; then X and Y are world units instead of cells.</summary>
[method: JsonConstructor]
public readonly record struct StoredItem(
    int TypeHashId, BuildItemType BuildItemType, int X, int Y,
    [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] int? Z = null);

/// <summary>A fortress as it is stored and sent. Stairs aren't included, because they are always computed.</summary>
public sealed record FortressLayout
{
    const int LongestText = 1 << 20;

    /// <summary>
    /// The two Respect options turn a null array or a missing coordinate into a JsonException,
    /// which Parse passes on as a refusal. Z has a default value and may be missing.
    /// </summary>
    static readonly JsonSerializerOptions Form = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    public string? Title { get; init; }
    public string? BgPath { get; init; }
    public string? BgBundle { get; init; }
    public string? Grid { get; init; }
    public string? LayoutKey { get; init; }
    public string? FortressName { get; init; }

    [JsonPropertyName("Rooms")]
    public required StoredRoom[] Rooms { get; init; }

    [JsonPropertyName("Items")]
    public required StoredItem[] Items { get; init; }

    /// <summary>Rooms that may replace the stored room in their cell.</summary>
    [JsonPropertyName("AlternateRooms"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public StoredRoom[]? AlternateRooms { get; init; }

    public static FortressLayout Parse(ReadOnlySpan<byte> text)
    {
        if (text.Length > LongestText) throw new LayoutRefusedException($"{text.Length} bytes are too much for a layout");
        try
        {
            // The JSON literal null is read without an exception, so it needs its own refusal.
            return JsonSerializer.Deserialize<FortressLayout>(text, Form) ?? throw new LayoutRefusedException("the layout is null");
        }
        catch (JsonException mistake)
        {
            throw new LayoutRefusedException(mistake.Message, mistake);
        }
    }

    /// <summary>Refuses a layout with anything that no fortress can hold.</summary>
    public void RequireSound(FortressGridData? grid) => WithoutFaults(grid, static fault => throw new LayoutRefusedException(fault));

    /// <summary>Leaves out unknown types, positions outside the grid, and second things of a kind in one cell.</summary>
    public FortressLayout WithoutFaults(FortressGridData? grid, Action<string> onFault)
    {
        if (grid is not { Columns: [var column, ..] }) throw new LayoutRefusedException($"there is no grid {Grid}");
        var (width, height) = (grid.Columns.Length, column.CellFlags.Length);
        if (grid.Columns.Any(other => other.CellFlags.Length != height)) throw new LayoutRefusedException($"the grid {Grid} is damaged");
        // A cell holds at most one hatch and one spell, each of them 1 by 1, so a grid of 10 by 8
        // cells allows 160 items.
        if (Items.Length > 2 * width * height) throw new LayoutRefusedException($"{Items.Length} items are too many for the grid");

        // The kind is part of the key, so a room, a hatch and a spell may share a cell. Entries
        // are checked in stored order, and the first of two that overlap stays.
        var taken = new HashSet<(BuildItemType, int, int)>();
        return this with
        {
            Rooms = [.. Rooms.Where(room => IsSound(BuildItemType.Room, room.TypeHashId, room.X, room.Y))],
            Items = [.. Items.Where(item => IsSound(item.BuildItemType, item.TypeHashId, item.X, item.Y, inCells: item.Z is null))],
        };

        bool IsSound(BuildItemType kind, int type, int x, int y, bool inCells = true)
        {
            // Stored stairs pass unchecked and take no cells, so they can't push out a room.
            if (kind == BuildItemType.Room && StairPlacementOperations.IsStairs(type)) return true;
            if (FaultOf(kind, type, x, y, inCells) is not { } fault) return true;
            onFault(fault);
            return false;
        }

        string? FaultOf(BuildItemType kind, int type, int x, int y, bool inCells)
        {
            if (SizeOf(kind, type) is not { } size) return $"the rules have no {kind} {type}";
            // World units can't be compared with cells, so for these items only the type is
            // checked.
            if (!inCells) return null;
            // Subtracting the size avoids an overflow of x + size.x when the stored x is huge. In
            // a grid 10 wide, a room 2 wide may begin at 8 but not at 9.
            if (x < 0 || y < 0 || x > width - size.x || y > height - size.y)
                return $"{kind} {type} at {new Int2(x, y)} lies outside the grid";
            var cells = from cellX in Enumerable.Range(x, size.x) from cellY in Enumerable.Range(y, size.y) select (kind, cellX, cellY);
            // Cells are marked only after all of them proved free, so a refused thing doesn't
            // block later ones.
            if (cells.Any(taken.Contains)) return $"{kind} {type} at {new Int2(x, y)} overlaps with another one";
            taken.UnionWith(cells);
            return null;
        }
    }

    /// <summary>
    /// Hatches are looked up among the rooms, and count only if a stairwell can take them and they
    /// have object ids. Null means that the rules know no such thing.
    /// </summary>
    static Int2? SizeOf(BuildItemType kind, int type) => kind switch
    {
        BuildItemType.Room => Tables.Rooms.Find(type)?.Size,
        BuildItemType.Hatch when Tables.Rooms.Find(type) is { IsStairwellPlaceable: true, ObjectIds.Length: > 0 } => new(1, 1),
        BuildItemType.Spell when Tables.Spells.Find(type) is not null => new(1, 1),
        _ => null,
    };

    public override string ToString() => JsonSerializer.Serialize(this, Form);
}
