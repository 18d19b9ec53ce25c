using TolmCommon.Client;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>Binds all tables as they were packed, for tools and tests that have no bundles to load.</summary>
public static class PackedRules
{
    public static void Load()
    {
        var registry = ZarnRulesDataKeysRegistry.Instance;
        registry.RegisterKeys();
        Loader.Instance.MapToFacades(registry.KeysRegistry, FileNamed);
    }

    static TextAsset? FileNamed(string name) =>
        new[] { ".bytes", ".json" }.Select(ending => PackedContent.PathOf($"rules/{name}{ending}")).FirstOrDefault(File.Exists) is { } path
            ? new(name, File.ReadAllBytes(path))
            : null;
}
