using System.Text.Json;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the service stores about a player without sending it to the client.</summary>
sealed class Notes
{
    /// <summary>The number of random decisions so far; it is part of the seed of the next one.</summary>
    public long Rolls { get; set; }

    /// <summary>The number of record ids used so far.</summary>
    public long Records { get; set; }

    /// <summary>The time of the player's last request.</summary>
    public long LastSeen { get; set; }

    /// <summary>The numbers of the last opponents.</summary>
    public List<int> RivalsMet { get; set; } = [];

    public int LossesInARow { get; set; }

    /// <summary>The raids on the player's hold that have failed since it last fell.</summary>
    public int HeldInARow { get; set; }

    /// <summary>The number of vaults that the player has won in raids.</summary>
    public int RaidVaults { get; set; }

    /// <summary>Whether the player has got the boost that a lesson gives away.</summary>
    public bool HasHadFreeBoost { get; set; }

    /// <summary>Whether a lesson has opened a vault for the player before its time.</summary>
    public bool HasHadFreeUnlocking { get; set; }

    /// <summary>The contents of vaults that the player has begun to open.</summary>
    public Dictionary<string, List<Reward>> VaultContents { get; set; } = [];

    /// <summary>The number of purchases of limited products.</summary>
    public Dictionary<string, Purchase> Purchases { get; set; } = [];

    /// <summary>When the player was last made each offer that is only for him.</summary>
    public Dictionary<string, long> Offers { get; set; } = [];

    /// <summary>When the player last got each piece of news.</summary>
    public Dictionary<string, long> News { get; set; } = [];

    /// <summary>Null until the player takes part in the weekly tour.</summary>
    public TourStanding? Tour { get; set; }

    /// <summary>The guilds that the player has asked to join, and when they will answer.</summary>
    public Dictionary<string, long> GuildAsked { get; set; } = [];

    /// <summary>When the player joined his guild, and when he is to be told about it next; 0 for never.</summary>
    public long GuildJoined { get; set; }

    public long GuildNewsAt { get; set; }

    /// <summary>The beginning of the week for which the player has got his guild's chest.</summary>
    public long LastGuildChest { get; set; }

    /// <summary>When somebody will begin to talk on the kingdom map.</summary>
    public long NextMapTalk { get; set; }

    /// <summary>Whose messages on the kingdom map the player doesn't want to read, and which messages he has reported.</summary>
    public HashSet<string> IgnoredPlayers { get; set; } = [];

    public HashSet<string> ReportedMessages { get; set; } = [];

    /// <summary>The player's level when a guild last invited him.</summary>
    public int WooedAtLevel { get; set; }

    /// <summary>The layouts that aren't in use, by their keys.</summary>
    public Dictionary<string, Fortress> OtherLayouts { get; set; } = [];

    /// <summary>Harvesters whose rooms aren't part of the layout in use.</summary>
    public List<Harvester> IdleHarvesters { get; set; } = [];

    /// <summary>A lesson lets one party arrive at once.</summary>
    public bool HasHurriedParty { get; set; }

    /// <summary>When a neighbour's party will set out for the player's hold; 0 for not today any more.</summary>
    public long NextInboundRaid { get; set; }

    public int LastInboundRaidDay { get; set; }

    /// <summary>The neighbour's party on its way.</summary>
    public KingdomRaidParty? InboundRaid { get; set; }

    /// <summary>A raid has changed the player's balances, and his client doesn't know yet.</summary>
    public bool HasLostInRaid { get; set; }

    /// <summary>Since he signed in, the player has been on the kingdom map.</summary>
    public bool HasSeenMap { get; set; }

    /// <summary>Up to when the player has been told what others do on the map, and who was best there at that time.</summary>
    public long MapNewsUntil { get; set; }

    public string? BestOfMap { get; set; }
    public string? BestGuild { get; set; }

    /// <summary>What buildings of the kingdom map held when they were put away, by their cards.</summary>
    public Dictionary<int, int> StoredHarvests { get; set; } = [];

    /// <summary>The levels of camps that the player has moved away from, by his parties that will still raid them.</summary>
    public Dictionary<string, int> CampsLeft { get; set; } = [];

    /// <summary>The client's versions of the rules; they are stored with every battle.</summary>
    public string? VersionInfo { get; set; }

    internal Dictionary<string, JsonElement>? RulesDataVersions =>
        VersionInfo is null
            ? null
            : JsonElement.Parse(VersionInfo).GetProperty("rulesDataVersions").Deserialize<Dictionary<string, JsonElement>>();

    public string Language { get; set; } = "";

    /// <summary>The milliseconds to add to the machine's clock after it was turned back.</summary>
    public long ClockAhead { get; set; }
}

/// <param name="Sale">When the current sale began.</param>
sealed record Purchase(long Sale, int Count);
