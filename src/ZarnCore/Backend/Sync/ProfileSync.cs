using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>
/// Whenever the service has changed the player's profile, it sends a copy; a new profile is made of it and of what the copy left
/// out, and takes the place of the old one.
/// </summary>
public static class ProfileSync
{
    /// <summary>None, and nothing changed, without a profile in the data.</summary>
    public static PlayerProfile? ExtractPlayerProfile(JsonElement? source)
    {
        if (source?.Member("playerProfile") is not { ValueKind: JsonValueKind.Object } sent) return null;
        if (sent.TryGetProperty("serverTime", out var serverTime) && BackendManager.Instance?.Communicator is { } communicator)
            communicator.ServerTimeDiff = (serverTime.ValueKind == JsonValueKind.Number ? serverTime.GetInt64() : 0) - BackendManager.ToServerTimestamp(Clock.UtcNow);

        PlayerProfile current;
        try
        {
            current = ModelJson.Read<PlayerProfile>(sent);
        }
        catch (JsonException failure)
        {
            Log.Error($"4e74965241d94a09b94becd57c120f25: Failed parse profile: {failure.Message}: {sent.GetRawText()}");
            return null;
        }

        var previous = LocalPlayer.Instance?.Profile;
        if (previous is not null) Reconcile(current, previous);
        var syncedElements = SyncElements.Apply(current, source?.Member("syncData"));
        if (ZarnRulesDataKeysRegistry.Instance.LoadsCompleted) current.FixupRaidPartyCards();
        if (LocalPlayer.Instance is { } player) player.Profile = current;
        if (EventManager.Instance.IsActive) EventManager.Instance.SendEvent<PlayerProfileUpdated>(new(previous, current, syncedElements, false));
        return current;
    }

    /// <summary>The vaults that an answer adds to the profile.</summary>
    public static List<Vault> GetVaultsFromSyncData(JsonElement data) =>
    [
        .. from element in data.Member("syncData")?.Member("add")?.EnumerateArray() ?? default
           where element.Member("type")?.GetInt32() == (int)SyncElementType.vaults
           select ModelJson.Read<Vault>(element.GetProperty("data")),
    ];

    /// <summary>An empty list never takes anything away: lists shrink by sync elements only.</summary>
    static void Reconcile(PlayerProfile current, PlayerProfile previous)
    {
        current.CreatedTs = previous.CreatedTs;
        current.PlayerCards = Select(current.PlayerCards, previous.PlayerCards);
        current.Harvesters = Select(current.Harvesters, previous.Harvesters);
        current.Missions = Select(current.Missions, previous.Missions);
        current.AdData = Select(current.AdData, previous.AdData);
        current.MissionsPlus = Select(current.MissionsPlus, previous.MissionsPlus);
        current.Vaults = Select(current.Vaults, previous.Vaults);
        current.RaidParties = Select(current.RaidParties, previous.RaidParties);
        current.CompletedTutorials = Select(current.CompletedTutorials, previous.CompletedTutorials);
        current.KingdomRaidParty = Select(current.KingdomRaidParty, previous.KingdomRaidParty);
        current.CampaignInfo.Results = Select(current.CampaignInfo.Results, previous.CampaignInfo.Results);
        current.CampaignInfo.AwardedRewards = Select(current.CampaignInfo.AwardedRewards, previous.CampaignInfo.AwardedRewards);

        // Known from sign-in; later copies don't count.
        current.PlayerSubscriptions = new(previous.PlayerSubscriptions);
        current.ABTests = new(previous.ABTests);

        current.Stats ??= previous.Stats;
        if (previous.Stats is not null) current.Stats?.Reconcile(previous.Stats);
        current.Fortress ??= previous.Fortress is { } fortress
            ? new() { Id = fortress.Id, Description = fortress.Description, RawData = fortress.RawData, LayoutKey = fortress.LayoutKey, FortressName = fortress.FortressName }
            : null;
        current.DailyAccumulators ??= previous.DailyAccumulators is { } daily
            ? new() { ExpirationTs = daily.ExpirationTs, RaidGold = daily.RaidGold, RaidCrystals = daily.RaidCrystals, RaidStone = daily.RaidStone, RaidPEP = daily.RaidPEP }
            : new();
        current.BonusVault ??= previous.BonusVault;
        current.Guild ??= previous.Guild;
        current.KingdomMap ??= previous.KingdomMap;
        if (current.KingdomMap is { } kingdom)
        {
            kingdom.RaidParties = Select(kingdom.RaidParties ?? [], previous.KingdomMap?.RaidParties ?? []);
            kingdom.CardHealth = Select(kingdom.CardHealth ?? [], previous.KingdomMap?.CardHealth ?? []);
        }
    }

    static List<T> Select<T>(List<T> current, List<T> previous) => current.Count > 0 ? current : [.. previous];
}

/// <summary>The player's profile has been replaced by a newer copy.</summary>
public sealed class PlayerProfileUpdated(PlayerProfile? previous, PlayerProfile current, IReadOnlySet<SyncElementType> syncedElements, bool swap) : GameEvent
{
    public PlayerProfile? Previous => previous;
    public PlayerProfile Current => current;

    /// <summary>What changed apart from the copy itself.</summary>
    public IReadOnlySet<SyncElementType> SyncedElements => syncedElements;

    /// <summary>Another player has taken over: nothing carries on.</summary>
    public bool Swap => swap;
}

/// <summary>A vault has just come into the profile.</summary>
public sealed class VaultCollected(Vault? vault) : GameEvent
{
    public Vault? Vault => vault;
}
