using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>Everything in this category that the start needs is loaded: first "manifests", then "preload".</summary>
public sealed class AssetBundleCategoryLoadCompleted(string category) : GameEvent
{
    public string Category => category;
}

public sealed class AssetBundlePreLoadCompleted(string category) : GameEvent
{
    public string Category => category;
}

/// <summary>Unloads a bundle that isn't needed any more. The name has no variant.</summary>
public sealed class UnloadAssetBundle(string bundleName, Action? onUnload = null) : GameEvent
{
    public string BundleName => bundleName;
    public Action? OnUnload => onUnload;
}
