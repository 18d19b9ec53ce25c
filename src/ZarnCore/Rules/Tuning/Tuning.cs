using System.Text.Json;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// The values that designers tune. What the service changes while the game runs can be seen here at once, so nobody should keep one of the
/// records.
/// </summary>
public static class Tuning
{
    public static GameTuning Game => GameTuningDataFacade.Instance.Values;
    public static ClientTuning Client => ClientGameTuningDataFacade.Instance.Values;
    public static UnlocksTuning Unlocks => UnlocksTuningFacade.Instance.Values;
    public static KingdomTuning Kingdom => KingdomMapTuningDataFacade.Instance.Values;
    public static GateKeepersTuning GateKeepers => KingdomGateKeeperTuningDataFacade.Instance.Values;
}

public sealed class GameTuningDataFacade : TuningDataFacade<GameTuningDataFacade, GameTuning>;
public sealed class ClientGameTuningDataFacade : TuningDataFacade<ClientGameTuningDataFacade, ClientTuning>;
public sealed class UnlocksTuningFacade : TuningDataFacade<UnlocksTuningFacade, UnlocksTuning>;
public sealed class KingdomGateKeeperTuningDataFacade : TuningDataFacade<KingdomGateKeeperTuningDataFacade, GateKeepersTuning>;

public sealed class KingdomMapTuningDataFacade : TuningDataFacade<KingdomMapTuningDataFacade, KingdomTuning>
{
    /// <summary>Each entry has a key and either a value or a list under "arrayValue". Unknown keys are ignored.</summary>
    public void DataOverride(IEnumerable<JsonElement> entries)
    {
        foreach (var entry in entries)
        {
            var key = entry.GetProperty("key").GetString()!;
            if (entry.TryGetProperty("value", out var value) && value.ValueKind == JsonValueKind.Number)
                BasicTuningData.SetIntValue(key, GameTuningOverrideEvent.WholeNumber(value));
            else if (entry.TryGetProperty("arrayValue", out var list))
                BasicTuningData.SetIntArrayValue(key, GameTuningOverrideEvent.WholeNumbers(list));
        }
    }
}
