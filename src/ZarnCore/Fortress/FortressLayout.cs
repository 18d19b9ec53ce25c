using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace ZarnCore.FortressMap;

/// <summary>A layout that no fortress can be built from. The message tells the reason.</summary>
public sealed class LayoutRefusedException(string reason, Exception? cause = null) : Exception(reason, cause);

public readonly record struct StoredRoom(int TypeHashId, int X, int Y);

/// <summary>Older layouts have a <paramref name="Z"/>, and then X and Y are world units instead of cells.</summary>
public readonly record struct StoredItem(
    int TypeHashId, BuildItemType BuildItemType, int X, int Y,
    [property: JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] int? Z = null);

/// <summary>A fortress as it is stored and sent: rooms without the stairs, which every reader builds anew, and what stands in them.</summary>
public sealed record FortressLayout
{
    const int LongestText = 1 << 20;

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

    /// <summary>Rooms that may take the place of the stored room in their cell.</summary>
    [JsonPropertyName("AlternateRooms"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public StoredRoom[]? AlternateRooms { get; init; }

    public static FortressLayout Parse(ReadOnlySpan<byte> text)
    {
        if (text.Length > LongestText) throw new LayoutRefusedException($"{text.Length} bytes are too many for a fortress");
        try
        {
            return JsonSerializer.Deserialize<FortressLayout>(text, Form) ?? throw new LayoutRefusedException("null is no fortress");
        }
        catch (JsonException mistake)
        {
            throw new LayoutRefusedException(mistake.Message, mistake);
        }
    }

    public override string ToString() => JsonSerializer.Serialize(this, Form);
}
