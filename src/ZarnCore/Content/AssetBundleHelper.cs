namespace TolmCommon.Client;

public static class AssetBundleHelper
{
    /// <summary>The form in which all bundles are made.</summary>
    public const string Variant = "hd";

    /// <summary>The full name of a bundle.</summary>
    public static string BundleVariantName(string name) => $"{name}.{Variant}";
}
