using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A form in which all bundles are made, such as with small pictures for small machines.</summary>
public sealed record AssetBuildVariant(string Name, string Definition, string? CompressionType = null);

/// <summary>Chooses the form of the content for this start.</summary>
public static class AssetBuildVariantSelector
{
    const string HD = "HD", ETC2 = "ETC2";

    static readonly AssetBuildVariant[] Variants = [new("hd", HD)];

    public static void Select()
    {
        KVPStore.Instance[KVPStore.KeySelectedAssetBundleVariant] = Choose(Variants);
    }

    /// <summary>The first one in high definition, otherwise the first.</summary>
    public static string Choose(IReadOnlyList<AssetBuildVariant> variants) =>
        variants.FirstOrDefault(variant => variant is { Definition: HD, CompressionType: null or ETC2 })?.Name
        ?? variants.FirstOrDefault()?.Name
        ?? "";
}

public static class AssetBundleHelper
{
    public static string Variant => (string?)KVPStore.Instance[KVPStore.KeySelectedAssetBundleVariant] ?? "";

    /// <summary>The full name of a bundle.</summary>
    public static string BundleVariantName(string name) => $"{name}.{Variant.ToLowerInvariant()}";
}
