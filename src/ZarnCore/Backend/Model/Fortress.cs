using System.Text.Json.Serialization;
using XnaGeometry;

namespace ZarnCore.Backend.Model;

/// <summary>One of the player's fortress layouts.</summary>
public sealed partial class Fortress : BaseModel
{
    public string? FortressName { get; set; }
    public string? Description { get; set; }
    public string? Grid { get; set; }

    /// <summary>Names the layout among those of the player.</summary>
    public string? LayoutKey { get; set; }

    public bool MetaDataOnly { get; set; }

    /// <summary>The layout as JSON text, which the fortress model reads.</summary>
    [JsonPropertyName("data"), JsonConverter(typeof(RawJson))]
    public string? RawData
    {
        get;
        set
        {
            field = value;
            ForgetCards();
        }
    }

    [JsonIgnore]
    public string DisplayName
    {
        get => string.IsNullOrEmpty(FortressName) ? "hidden" : FortressName;
        set => FortressName = value;
    }
}

/// <summary>The player's fortress on the kingdom map.</summary>
public sealed class FortressInfo
{
    public int MapId { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int FortressHealth { get; set; }
    public int FortressLevel { get; set; }
    public long ShieldedUntilTs { get; set; }
    public long PlacementDate { get; set; }
    public List<KingdomCardsPlaced> KingdomCardsPlaced { get; set; } = [];

    public Int2 Position => new(X, Y);

    /// <summary>The building that the player has placed on a hex of the map.</summary>
    public KingdomCardsPlaced? CardAt(Int2 hex) =>
        KingdomCardsPlaced.Find(placed => placed.Hex is { } offset && Position + new Int2(offset.X, offset.Y) == hex);
}
