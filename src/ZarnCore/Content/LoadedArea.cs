using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;

namespace ZarnCore;

/// <summary>
/// What one place in the game has loaded, such as the hold that is shown. When it loads something else, only the difference is loaded, and
/// what nobody needs any more goes.
/// </summary>
/// <param name="category">The load category of its bundles.</param>
/// <param name="context">Its name in reports.</param>
sealed class LoadedArea(string category, string context)
{
    AssetBundleLoadCategory? held;

    /// <param name="bundles">None means the whole category.</param>
    public void Load(IEnumerable<string>? bundles, Action done)
    {
        var before = held;
        held = AssetBundleLoader.Instance.CategoryLoader(category, bundles, context, done);
        if (before is not null) AssetBundleLoader.Instance.CategoryUnloadImmediate(before);
    }

    /// <summary>Whoever still waits for it isn't called back.</summary>
    public void Unload()
    {
        if (held is null) return;
        held.OnCompleteCallbackEnabled = false;
        AssetBundleLoader.Instance.CategoryUnloadImmediate(held);
        held = null;
    }
}
