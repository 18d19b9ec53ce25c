using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A product that is sold either always or for some days at regular intervals.</summary>
public sealed class Ware
{
    public const long Day = 86_400_000;
    const long Always = 253_402_300_799_000;

    public Product Product { get; set; } = new();

    /// <summary>How many days a sale lasts; 0 for always.</summary>
    public int Days { get; set; }

    public int Every { get; set; } = 1;
    public int From { get; set; }

    /// <summary>An offer with an occasion is made to each player at his own time, and may come again after so many days.</summary>
    public Occasion? When { get; set; }

    /// <summary>When the current or last sale began and when it ends, in milliseconds.</summary>
    public (long Begin, long End) SaleAt(long now)
    {
        if (Days == 0) return (0, Always);
        var round = Every * Day;
        var begin = (now - From * Day) / round * round + From * Day;
        return (begin, begin + Days * Day);
    }
}

/// <summary>The categories and products of the store as designers describe them.</summary>
public sealed class Shop
{
    public const string FileName = "shop";

    static readonly Lazy<Shop> Packed = new(() => ModelJson.Read<Shop>(PackedContent.ReadText(FileName)));

    public static Shop Instance => Packed.Value;

    public List<ProductCategory> Shelves { get; set; } = [];
    public List<Ware> Wares { get; set; } = [];
}
