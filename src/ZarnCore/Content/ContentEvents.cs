using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>All that the start needs of this category is there: first "manifests", then "preload".</summary>
public sealed class AssetBundleCategoryLoadCompleted(string category) : GameEvent
{
    public string Category => category;
}

public sealed class AssetBundlePreLoadCompleted(string category) : GameEvent
{
    public string Category => category;
}

/// <summary>Drops a bundle that nobody needs any more, if it is loaded. The name is without variant.</summary>
public sealed class UnloadAssetBundle(string bundleName, Action? onUnload = null) : GameEvent
{
    public string BundleName => bundleName;
    public Action? OnUnload => onUnload;
}
