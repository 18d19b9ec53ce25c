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
            if (PackedContent.Find(key.Id + "_binary") is { } binary) Loader.MapToFacade(key, binary.Read());
            else if (PackedContent.Find(key.Id) is { } text) Loader.MapToFacade(key, text.Text);
        }
    }
}
