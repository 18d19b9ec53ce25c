namespace ZarnCore.Backend.Model;

public enum RaidPartyStatus
{
    /// <summary>On the way to the target.</summary>
    attacking,

    /// <summary>Waiting at the target.</summary>
    sieging,

    assaulting,
    returning,
    home,
}

/// <summary>A party on the kingdom map.</summary>
public sealed class KingdomRaidParty
{
    public List<int> Cards { get; set; } = [];
    public List<int>? HeroCards { get; set; }
    public long DepartTs { get; set; }

    /// <summary>In seconds.</summary>
    public long TravelTime { get; set; }

    public Origin? Origin { get; set; }
    public Destination? Destination { get; set; }
    public int MapId { get; set; }
    public RaidPartyStatus Status { get; set; }
    public string? GuildHash { get; set; }
    public string? Id { get; set; }

    /// <summary>Whether both look the same on the map.</summary>
    public bool Compare(KingdomRaidParty? other) =>
        other is not null
        && (Id, DepartTs, TravelTime, MapId, Status) == (other.Id, other.DepartTs, other.TravelTime, other.MapId, other.Status)
        && (Destination?.X, Destination?.Y) == (other.Destination?.X, other.Destination?.Y)
        && (HeroCards is null ? other.HeroCards is null : other.HeroCards is not null && HeroCards.SequenceEqual(other.HeroCards));
}

/// <summary>The starting point of a party, and its owner.</summary>
public sealed class Origin
{
    public string? AttackerId { get; set; }
    public string? AttackerName { get; set; }
    public string? AttackerAvatar { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
}

public sealed class Destination
{
    public int X { get; set; }
    public int Y { get; set; }

    /// <summary>The owner of the target, if it has one.</summary>
    public string? DefenderId { get; set; }
}
