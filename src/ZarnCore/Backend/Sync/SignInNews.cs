/*
 * Takes the script data of a sign-in answer and spreads it over the client: enabled features,
 * season data, and news of attacks and changes. TakeIn does this in one pass; Change parses the
 * events and ConcernsThePlayer drops outdated ones. The seasons are stored first, because that
 * filter asks the season component for the running tour. The last rank and its tour are kept in
 * Preferences between sign-ins.
 */
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnCore.Backend;

/// <summary>Handles the rest of a sign-in's data: what happened while the player was away, and the current seasons.</summary>
static class SignInNews
{
    const string LastRank = "lastRank", LastTour = "lastTour";

    /// <summary>Whoever comes back sooner knows what waits for him.</summary>
    static readonly TimeSpan ShortBreak = TimeSpan.FromHours(3);

    public static void TakeIn(ServiceAnswer answer)
    {
        var data = answer.ScriptData;
        GameFeatures.Instance?.EnabledFeatures = [.. Each("enabledGameFeatures").Select(name => name.GetString()!)];

        var seasons = SeasonDataComponent.Instance;
        seasons?.SetSeasonLightData([.. Each("seasonLightData").Select(ModelJson.Read<SeasonLightData>)]);
        seasons?.LoadSeasonDataFromCache();

        var attacks = Each("offlineAttacks").Select(ModelJson.Read<BattleSummary>).ToList();
        // ToList runs the filter at once and gives a list to which the rank change below can be
        // added.
        var changes = Each("wywa").Select(Change).OfType<WYWASummary>().Where(ConcernsThePlayer).ToList();
        if (data?.Member("currentTourData")?.Member("entry")?.Member("rank")?.GetInt32() is { } rank)
        {
            var tour = LocalPlayer.LocalProfile.SeasonTourBracket.SeasonId;
            // A rank saved in another tour counts as 0. With tour 7 and rank 12 saved, rank 9 is
            // reported as 12 to 9 in tour 7, but as 0 to 9 in tour 8.
            var before = Preferences.GetInt(LastTour) == tour ? Preferences.GetInt(LastRank) : 0;
            if (rank != before) changes.Add(new() { Name = WYWAEventType.bracketRankChange, NewValue = rank, OldValue = before });
            Preferences.SetInt(LastTour, tour);
            Preferences.SetInt(LastRank, rank);
        }

        // Without lastSeenTs the player doesn't count as away.
        var wasAway = data?.Member("lastSeenTs")?.GetInt64() is { } lastSeen
            && BackendManager.UtcNowServerAdjusted - BackendManager.ServerTimestampToDateTime(lastSeen) > ShortBreak;
        RecentActivityComponent.Existing().Add(attacks, changes, wasAway);

        // A missing member gives the default enumerator, which yields nothing, so absent lists
        // become empty ones.
        IEnumerable<JsonElement> Each(string name) => data?.Member(name)?.EnumerateArray() ?? default;
    }

    /// <summary>Returns null for kinds of events that this client doesn't know.</summary>
    static WYWASummary? Change(JsonElement json)
    {
        try
        {
            return json.ValueKind == JsonValueKind.Null ? null : ModelJson.Read<WYWASummary>(json);
        }
        catch (JsonException failure)
        {
            Log.Warning($"Skipped an event of the player's absence: {failure.Message}");
            return null;
        }
    }

    /// <summary>A change of rank doesn't matter any more once another tour has begun.</summary>
    static bool ConcernsThePlayer(WYWASummary change) =>
        change.Name is not null
        && (change.Name != WYWAEventType.bracketRankChange
            || SeasonDataComponent.Instance?.GetSeasonForDateTime(SeasonDataComponent.PSTDateTime, EventType.Tour) is not { } tour
            || change.SupplementalValue == tour.SeasonId);
}
