using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>Bundles that are loaded and unloaded together: all of one category, or those that are named.</summary>
public sealed class AssetBundleLoadCategory(string category, string[] bundles)
{
    [Offered] public string BundleLoadCategory => category;
    public IReadOnlyList<string> BundleNamesLoadCategory => bundles;

    /// <summary>False if whoever asked for it doesn't need it any more.</summary>
    public bool OnCompleteCallbackEnabled { get; set; } = true;

    public bool LoadCompleted { get; set; }

    /// <summary>Set if it is to be unloaded as soon as it is loaded.</summary>
    public bool IsUnwanted { get; set; }
}
