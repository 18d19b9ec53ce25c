using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>An event that tells of a load category, such as "preload".</summary>
public abstract class CategoryEvent(string category) : GameEvent
{
    public string Category => category;
}

public sealed class AssetBundleCategoryLoadStarted(string category) : CategoryEvent(category);

/// <summary>Everything that was asked for in this category is loaded. The start needs first "manifests", then "preload".</summary>
public sealed class AssetBundleCategoryLoadCompleted(string category) : CategoryEvent(category);

public sealed class AssetBundlePreLoadCompleted(string category) : CategoryEvent(category);

/// <summary>A step of loading at the start begins, or is through.</summary>
public sealed class AssetBundlePreLoadEvent(AssetBundlePreLoadEvent.EventType type, bool completed) : GameEvent
{
    public enum EventType { PreLoad, PreLoadLoadVersionsManifest, PreLoadBundleLoads, PreLoadBundleLoadsAssets, PreLoadBundleProcessAssets }

    public EventType Type => type;
    public bool Completed => completed;
}

/// <summary>The files of a bundle can be used. The name is the full one.</summary>
[Offered]
public sealed class AssetBundleLoaded(string bundleName) : GameEvent
{
    public string BundleName => bundleName;
}

/// <summary>Downloads have stood still for too long, or go on.</summary>
public sealed class AssetBundleDownloadProgressHalted(bool isError, string categoryContext) : GameEvent
{
    public bool IsError => isError;

    /// <summary>What is loaded, as reports tell it.</summary>
    [Offered] public string CategoryContext => categoryContext;
}

/// <summary>The form of the content is chosen, first of all at each start.</summary>
[Offered]
public sealed class AssetBundleVariantSelected(string variantName, string definition) : GameEvent
{
    public string VariantName => variantName;
    public string Definition => definition;
}

/// <summary>Which build of a bundle is used.</summary>
public sealed class RegisterAssetBundleVersionLoad(string name, int version) : GameEvent
{
    public string Name => name;
    public int Version => version;
}

public sealed class RegisterAssetBundlesDependenciesManifestVersion(int version) : GameEvent
{
    public int Version => version;
}

/// <summary>A bundle or a list of bundles couldn't be fetched. It will be tried again.</summary>
public sealed class OnLoadedAssetBundleError(string assetBundleName, string error, bool isNetworkError, bool isHttpError) : GameEvent
{
    public string AssetBundleName => assetBundleName;
    public string Error => error;
    public bool IsNetworkError => isNetworkError;
    public bool IsHttpError => isHttpError;
}

public sealed class AssetBundleFinishDownloadFromWebOperationEvent(string assetBundleName, string errorMessage, long downloadedBytes)
    : GameEvent
{
    [Offered] public string AssetBundleName => assetBundleName;
    public string ErrorMessage => errorMessage;
    public long DownloadedBytes => downloadedBytes;
}

/// <summary>A load has to download something, so it may take long.</summary>
public sealed class OnDemandAssetOpStarted : GameEvent;

public sealed class OnDemandAssetOpCompleted : GameEvent;

/// <summary>Unloads a bundle that isn't needed any more. The name has no variant.</summary>
public sealed class UnloadAssetBundle(string bundleName, Action? onUnload = null) : GameEvent
{
    public string BundleName => bundleName;
    public Action? OnUnload => onUnload;
}
