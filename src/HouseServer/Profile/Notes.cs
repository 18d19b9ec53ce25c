using System.Text.Json;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the house remembers of a player and doesn't tell.</summary>
sealed class Notes
{
    /// <summary>Dice thrown so far.</summary>
    public long Rolls { get; set; }

    /// <summary>Record ids given so far.</summary>
    public long Records { get; set; }

    /// <summary>When he last asked for something.</summary>
    public long LastSeen { get; set; }

    /// <summary>The last opponents, by their numbers.</summary>
    public List<int> RivalsMet { get; set; } = [];

    public int LossesInARow { get; set; }

    /// <summary>What is in the vaults that he has begun to open.</summary>
    public Dictionary<string, List<Reward>> VaultContents { get; set; } = [];

    /// <summary>How often he has bought what is limited, by product.</summary>
    public Dictionary<string, Purchase> Purchases { get; set; } = [];

    /// <summary>None until he takes part in the tour of the week.</summary>
    public TourStanding? Tour { get; set; }

    /// <summary>The guilds that he has asked for a chair, and when they answer.</summary>
    public Dictionary<string, long> GuildAsked { get; set; } = [];

    /// <summary>When he came into his guild, and when he is to hear of it again; 0 for never.</summary>
    public long GuildJoined { get; set; }

    public long GuildNewsAt { get; set; }

    /// <summary>The level at which a guild last sent for him.</summary>
    public int WooedAtLevel { get; set; }

    /// <summary>The layouts that aren't in use, by key.</summary>
    public Dictionary<string, Fortress> OtherLayouts { get; set; } = [];

    /// <summary>Those whose rooms don't stand in the layout in use.</summary>
    public List<Harvester> IdleHarvesters { get; set; } = [];

    /// <summary>The rules that his client plays by; they go into every battle.</summary>
    public string? VersionInfo { get; set; }

    internal Dictionary<string, JsonElement>? RulesDataVersions =>
        VersionInfo is null
            ? null
            : JsonElement.Parse(VersionInfo).GetProperty("rulesDataVersions").Deserialize<Dictionary<string, JsonElement>>();

    public string Language { get; set; } = "";

    /// <summary>Milliseconds, after the clock of the machine was turned back.</summary>
    public long ClockAhead { get; set; }
}

/// <param name="Sale">When the sale began.</param>
sealed record Purchase(long Sale, int Count);
