using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using ZarnCore;

namespace HouseServer;

/// <summary>The house judges by the same design tables as the client, and a player signs in before the client has bound them.</summary>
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
