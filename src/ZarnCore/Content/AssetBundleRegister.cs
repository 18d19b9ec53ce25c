using System.Globalization;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Notes which content is used, for reports and for the version that the player reads.</summary>
public sealed class AssetBundleRegister : IGameComponent
{
    const string List = "dependenciesManifest";

    readonly Dictionary<string, int> versions = [];

    /// <summary>The build of each bundle by its full name, and of the list of all.</summary>
    [Offered] public IReadOnlyDictionary<string, int> Versions => versions;

    public void Create()
    {
        EventManager.Instance.AddListener<RegisterAssetBundleVersionLoad>(this, bundle => versions[bundle.Name] = bundle.Version);
        EventManager.Instance.AddListener<RegisterAssetBundlesDependenciesManifestVersion>(this, list =>
        {
            var version = list.Version;
            versions[List] = version;
            Versioning.Instance[List] = version.ToString(CultureInfo.InvariantCulture);
        });
    }
}
