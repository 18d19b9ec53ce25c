using TolmCommon.Core;

namespace TolmCommon.Client.AssetBundles;

/// <summary>Drops a bundle that nobody needs any more, if it is loaded. The name is without variant.</summary>
public sealed class UnloadAssetBundle(string bundleName, Action? onUnload = null) : GameEvent
{
    public string BundleName => bundleName;
    public Action? OnUnload => onUnload;
}
