/*
 * Fetches changed rules from the backend and writes them over the loaded tables. Both classes work
 * alike: Transmit clears Completed, waits for the response, applies it and sets Completed last.
 * The tables must be loaded before, since loading them again replaces the changes.
 */
using System.Text.Json;
using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend;

namespace ZarnCore;

/// <summary>Requests the tuning values that the service changes, and writes them into the tables until these are loaded again.</summary>
public sealed class GameTuningOverrideEvent : Singleton<GameTuningOverrideEvent>
{
    public bool Completed { get; set; }

    /// <summary>
    /// The caller gets control back while the request is still running and has no task to wait for;
    /// Completed tells when the values are in place.
    /// </summary>
    public async void Transmit()
    {
        Completed = false;
        var response = await BackendManager.Instance!.Communicator!.GetRulesOverride();
        // After an error the tables keep their values and Completed stays false.
        if (response.BaseResponse.HasErrors) return;
        SetTuningData(response.GameTuningData, GameTuningDataFacade.Instance);
        SetTuningData(response.KingdomTuningData, KingdomMapTuningDataFacade.Instance);
        SetTuningData(response.KingdomGateKeeperTuningData, KingdomGateKeeperTuningDataFacade.Instance);
        Completed = true;
    }

    public static void SetTuningData(JsonElement? data, IBasicTuningData facade)
    {
        // A missing section or one that isn't an object changes nothing.
        if (data is not { ValueKind: JsonValueKind.Object } values) return;
        var tuning = facade.BasicTuningData;
        foreach (var entry in values.EnumerateObject())
        {
            // The JSON kind picks the setter; entries that are true, false, null or objects are
            // skipped.
            if (entry.Value.ValueKind == JsonValueKind.Number) tuning.SetIntValue(entry.Name, WholeNumber(entry.Value));
            else if (entry.Value.ValueKind == JsonValueKind.String) tuning.SetStringValue(entry.Name, entry.Value.GetString()!);
            else if (entry.Value.ValueKind == JsonValueKind.Array) tuning.SetIntArrayValue(entry.Name, WholeNumbers(entry.Value));
        }
    }

    /// <summary>
    /// Reading a double also accepts 12.0 or 1e3. Halves go to the even neighbour, so 2.5 gives 2
    /// and 3.5 gives 4; a number beyond the int range throws.
    /// </summary>
    internal static int WholeNumber(JsonElement number) => Convert.ToInt32(number.GetDouble());
    internal static int[] WholeNumbers(JsonElement list) => [.. list.EnumerateArray().Select(WholeNumber)];
}

/// <summary>The same for the player's test groups.</summary>
public sealed class ABTestOverrideEvent : Singleton<ABTestOverrideEvent>
{
    [Offered] public bool Completed { get; private set; }

    public async void Transmit()
    {
        Completed = false;
        var response = await BackendManager.Instance!.Communicator!.GetRulesABTestOverride();
        if (response.BaseResponse.HasErrors) return;
        // An empty list counts as no override, so the table isn't touched.
        if (response.PlayBoostsTuningData is { Count: > 0 } boosts)
            Tables.Boosts.DataOverride(boosts.Select(boost => boost.GetRawText()));
        if (response.KingdomMapTuningData is { Count: > 0 } tuning) KingdomMapTuningDataFacade.Instance.DataOverride(tuning);
        Completed = true;
    }
}
