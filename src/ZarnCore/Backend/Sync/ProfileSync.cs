using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>
/// When the service has changed the player's profile, it sends a copy. A new profile is made of that copy and of the parts that it doesn't
/// include, and replaces the old one.
/// </summary>
public static class ProfileSync
{
    /// <summary>Returns null and changes nothing if the data contains no profile.</summary>
    public static PlayerProfile? ExtractPlayerProfile(JsonElement? source)
    {
        if (source?.Member("playerProfile") is not { ValueKind: JsonValueKind.Object } sent) return null;
        if (sent.TryGetProperty("serverTime", out var serverTime) && BackendManager.Instance?.Communicator is { } communicator)
        {
            communicator.ServerTimeDiff = serverTime.ValueKind == JsonValueKind.Number && serverTime.TryGetInt64(out var time)
                ? time - BackendManager.ToServerTimestamp(Clock.UtcNow)
                : 0;
        }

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
        if (previous is not null) Survival.CarryOver(current, previous);
        var syncedElements = SyncElements.Apply(current, source?.Member("syncData"));
        if (ZarnRulesDataKeysRegistry.Instance.LoadsCompleted) current.FixupRaidPartyCards();
        if (LocalPlayer.Instance is { } player) player.Profile = current;
        if (EventManager.Instance.IsActive)
            EventManager.Instance.SendEvent<PlayerProfileUpdated>(new(previous, current) { SyncedElements = syncedElements });
        return current;
    }

    /// <summary>The vaults that the answer has added to the profile.</summary>
    public static List<Vault> GetVaultsFromSyncData(JsonElement data) =>
    [
        .. from element in data.Member("syncData")?.Member("add")?.EnumerateArray() ?? default
           where element.Member("type")?.GetInt32() == (int)SyncElementType.vaults
           select ModelJson.Read<Vault>(element.GetProperty("data")),
    ];
}

/// <summary>The player's profile was replaced by a newer copy.</summary>
public sealed class PlayerProfileUpdated(PlayerProfile? previous, PlayerProfile current) : GameEvent
{
    public PlayerProfile? Previous => previous;
    public PlayerProfile Current => current;

    /// <summary>Which parts were changed one by one, and not by the copy alone.</summary>
    [Offered] public IReadOnlySet<SyncElementType> SyncedElements { get; init; } = new HashSet<SyncElementType>();
}

/// <summary>A vault was added to the profile.</summary>
public sealed class VaultCollected(Vault? vault) : GameEvent
{
    public Vault? Vault => vault;
}
