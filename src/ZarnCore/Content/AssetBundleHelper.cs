namespace TolmCommon.Client;

public static class AssetBundleHelper
{
    /// <summary>The form of the content that this machine uses.</summary>
    public static string Variant => AssetBuildVariantSelector.Selected.Key;

    /// <summary>The full name of a bundle.</summary>
    public static string BundleVariantName(string name) => $"{name}.{Variant.ToLowerInvariant()}";
}
