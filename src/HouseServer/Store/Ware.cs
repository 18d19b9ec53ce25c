using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A product that is sold at its times.</summary>
public sealed class Ware : Recurring
{
    public Product Product { get; set; } = new();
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
