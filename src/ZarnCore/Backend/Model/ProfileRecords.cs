using System.Text.Json;
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

/// <summary>A room of the fortress that brings in a currency.</summary>
public sealed class Harvester : BaseModel
{
    public long StartTime { get; set; }

    /// <summary>The type of the room; all rooms of a type share one harvester.</summary>
    public int RoomId { get; set; }

    /// <summary>Produced before <see cref="StartTime"/> and not collected yet.</summary>
    public int LocalStorage { get; set; }
}

public sealed class LoginBonus : BaseModel
{
    public int SequenceId { get; set; }
    public int SequenceIndex { get; set; }
    public long LastCollection { get; set; }

    /// <summary>Whether the player can collect the gift of another day.</summary>
    public bool IsDue => BackendManager.UtcNowServerAdjustedTs - LastCollection >= Tuning.Game.DailyBonusIntervalMS;
}

/// <summary>What the player has won in raids today, for the daily limits.</summary>
public sealed class DailyAccumulators
{
    public int RaidGold { get; set; }
    public int RaidCrystals { get; set; }
    public int RaidStone { get; set; }
    public int RaidPEP { get; set; }
    public long ExpirationTs { get; set; }
}

/// <summary>What a play is good for: a vault is unlocked some hours sooner, or a hero has rested for some minutes more.</summary>
public enum AdActions { vaultSpeedUp, healthSpeedUp }

/// <summary>How often the player may still watch a play for a reward.</summary>
public sealed class AdData : BaseModel
{
    /// <summary>The name of one of the <see cref="AdActions"/>.</summary>
    public string? AdAction { get; set; }

    public bool Fresh { get; set; }
    public int Remaining { get; set; }
    public long ExpirationTs { get; set; }
    public int RewardValue { get; set; }
    public int Count { get; set; }

    /// <summary>The service gives new plays as soon as the time of the old ones is over.</summary>
    public bool IsLeft(long now) => Remaining > 0 || now >= ExpirationTs;
}

/// <summary>A feature that is switched on or off for this player only.</summary>
public sealed class Feature
{
    public string? Name { get; set; }
    public bool State { get; set; }
}

public enum SubscriptionType { None, VaultSpeedUp }

public sealed class Subscription : BaseModel
{
    public Subscription() { }

    /// <exception cref="ArgumentException">The name is no subscription, or a time is missing.</exception>
    public Subscription(JsonElement data, string name)
    {
        Type = SubscriptionJsonNameToType(name);
        ExpirationTs = Time("expirationTs");
        SubscribedTs = Time("subscribedTs");

        long Time(string key) =>
            data.TryGetProperty(key, out var value) ? value.GetInt64() : throw new ArgumentException($"The subscription has no {key}");
    }

    public long ExpirationTs { get; set; }
    public long SubscribedTs { get; set; }
    public SubscriptionType Type { get; set; }

    public DateTime UTCExpirationDate => BackendManager.ServerTimestampToDateTime(ExpirationTs);
    [Offered] public DateTime LocalExpirationDate => BackendManager.UtcTimeToLocal(ExpirationTs);
    public bool Active => BackendManager.UtcNowServerAdjustedTs < ExpirationTs;

    public static SubscriptionType SubscriptionJsonNameToType(string name)
    {
        var declared = char.ToUpperInvariant(name.FirstOrDefault()) + name[Math.Min(1, name.Length)..];
        if (Enum.GetNames<SubscriptionType>().Contains(declared)) return Enum.Parse<SubscriptionType>(declared);
        Log.Error($"Invalid SubscriptionType type {declared}.");
        throw new ArgumentException($"No subscription is named {name}");
    }
}

/// <summary>The player's group in a test that compares variants of the game.</summary>
public sealed class ABTest : BaseModel
{
    public ABTest() { }

    public ABTest(JsonElement data, string name)
    {
        DecisionPoint = name;
        Data = data.EnumerateObject().ToDictionary(member => member.Name, member => member.Value.Clone());
    }

    public string? DecisionPoint { get; set; }
    public Dictionary<string, JsonElement> Data { get; set; } = [];
}
