namespace ZarnCore.Backend.Model;

public sealed class KingdomMapPlayerData
{
    /// <summary>Null while the player has no place on a map.</summary>
    public FortressInfo? FortressInfo { get; set; }

    public KingdomGames? KingdomGames { get; set; }

    /// <summary>Parties away from home.</summary>
    [Survives]
    public List<KingdomRaidParty>? RaidParties { get; set; }

    [Survives]
    public List<CardHealth>? CardHealth { get; set; }
}

public sealed class KingdomGames
{
    public List<Seasons> Seasons { get; set; } = [];
}

/// <summary>A hero's health at the given time. It has been rising since.</summary>
public sealed class CardHealth
{
    public int CardId { get; set; }
    public int Health { get; set; }
    public long? LastUpdateTs { get; set; }
    public bool WasKOed { get; set; }
}

public sealed class KingdomCardsPlaced
{
    /// <summary>Relative to the hex of the fortress.</summary>
    public Hex? Hex { get; set; }

    public int CardId { get; set; }
    public KingdomHarvester? Harvester { get; set; }

    /// <summary>When raiders broke it last. For a while it does nothing then.</summary>
    public long LastDefeatedTs { get; set; }
}

public sealed class KingdomHarvester
{
    public long StartTime { get; set; }
    public int CardId { get; set; }

    /// <summary>Produced before <see cref="StartTime"/> and not collected yet.</summary>
    public int LocalStorage { get; set; }
}

public sealed record Hex(int X, int Y)
{
    public Hex() : this(0, 0) { }

    public int X { get; set; } = X;
    public int Y { get; set; } = Y;
}
