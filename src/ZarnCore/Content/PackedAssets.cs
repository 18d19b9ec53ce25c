using TolmCommon.Client;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Loads tables and fortresses directly from the packed folder, for tools and tests without a running game.</summary>
public static class PackedAssets
{
    static readonly string[] Folders = ["rules", "holds"];

    /// <summary>Registers the assets and loads the tables.</summary>
    public static void Load()
    {
        var assets = BundleAssetRegister.Instance ?? GameComponentFactory.Instance.CreateComponent<BundleAssetRegister>();
        foreach (var file in Folders.SelectMany(PackedContent.In))
        {
            var name = Path.GetFileNameWithoutExtension(file.Name);
            assets[name] = new TextAsset(name, file.Read);
        }
        ZarnRulesDataKeysRegistry.Instance.RegisterKeys();
        Loader.Instance.MapToFacades(ZarnRulesDataKeysRegistry.Instance.KeysRegistry);
    }
}
