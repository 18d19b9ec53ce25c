using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using ZarnCore;

namespace HouseServer;

/// <summary>Loads the rules for the service, which needs them when a player signs in. The client loads its own later.</summary>
static class HouseRules
{
    public static void Bind()
    {
        var tables = ZarnRulesDataKeysRegistry.Instance;
        tables.RegisterKeys();
        foreach (var key in tables.KeysRegistry)
        {
            if (PackedContent.Has(key.Id + "_binary")) Loader.MapToFacade(key, File.ReadAllBytes(PackedContent.FileOf(key.Id + "_binary")));
            else if (PackedContent.Has(key.Id)) Loader.MapToFacade(key, File.ReadAllText(PackedContent.FileOf(key.Id)));
        }
    }
}
