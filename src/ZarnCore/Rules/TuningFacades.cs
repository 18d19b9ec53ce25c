using System.Text.Json;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class GameTuningDataFacade : TuningDataFacade<GameTuningDataFacade>;

public sealed class ClientGameTuningDataFacade : TuningDataFacade<ClientGameTuningDataFacade>;

/// <summary>The player levels at which features are unlocked.</summary>
public sealed class UnlocksTuningFacade : TuningDataFacade<UnlocksTuningFacade>;

public sealed class KingdomMapTuningDataFacade : TuningDataFacade<KingdomMapTuningDataFacade>
{
    /// <summary>Each entry has a key and either a value or a list under "arrayValue". Unknown keys are ignored.</summary>
    public void DataOverride(IEnumerable<JsonElement> entries)
    {
        foreach (var entry in entries)
        {
            var key = entry.GetProperty("key").GetString()!;
            if (entry.TryGetProperty("value", out var value) && value.ValueKind == JsonValueKind.Number)
                SetIntValue(key, GameTuningOverrideEvent.WholeNumber(value));
            else if (entry.TryGetProperty("arrayValue", out var list))
                SetIntArrayValue(key, GameTuningOverrideEvent.WholeNumbers(list));
        }
    }
}

public sealed class KingdomGateKeeperTuningDataFacade : TuningDataFacade<KingdomGateKeeperTuningDataFacade>;
