namespace ZarnCore.Backend.Model;

public enum BuildingTypes { playerFortress, kingdomCard }

public enum OutpostEncounter { camp, crystalCave, gateKeeper, gateKeeper2, citadelRook, citadelQuarry, citadelBastion, citadel }

/// <summary>The groups of hexes of the kingdom map as the service sends them.</summary>
public sealed class MapDataRoot
{
    public List<MapData> MapData { get; set; } = [];
}

public sealed class MapData
{
    public int Id { get; set; }

    /// <summary>The hexes of the group that aren't empty.</summary>
    public List<MapHexData> H { get; set; } = [];
}

/// <summary>A hex of the kingdom map, with flags for views that have to redraw it.</summary>
public sealed partial class MapHexData
{
    public int Id { get; set; }

    /// <summary>Whether something may be built here.</summary>
    public bool Valid { get; set; }

    public Building? Building { get; set; }
    public Outpost? Outpost { get; set; }

    /// <summary>The parties that have started here.</summary>
    public List<KingdomRaidParty>? Orp { get; set; }

    /// <summary>The parties that are coming here.</summary>
    public List<KingdomRaidParty>? Irp { get; set; }

    /// <summary>The players whose border runs along this hex.</summary>
    public List<string>? BordIds { get; set; }

    public long LastDefeatedTs { get; set; }

    /// <summary>Raiders have broken the building that a player placed here, and it will stand again.</summary>
    public bool IsInRuins() => Building is { CardId: > 0 }
        && Tuning.Kingdom.StandsAgainTs(LastDefeatedTs) > BackendManager.UtcNowServerAdjustedTs;

    /// <summary>
    /// A defeated outpost burns for a while, disappears, and comes back later. The time is how long it still burns, in seconds.
    /// </summary>
    public bool IsOutpostActive(out float timeTillDestruction)
    {
        timeTillDestruction = float.MinValue;
        var defeated = BackendManager.ServerTimestampToDateTime(LastDefeatedTs);
        var now = BackendManager.UtcNowServerAdjusted;
        if (defeated.AddSeconds(Tuning.Kingdom.OutpostRefreshSeconds) <= now) return Outpost?.Active == true;
        timeTillDestruction = (float)(defeated.AddSeconds(Tuning.Kingdom.OutpostBurnSeconds) - now).TotalSeconds;
        return timeTillDestruction > 0;
    }
}

/// <summary>A player's fortress, or one of his kingdom cards.</summary>
public sealed class Building
{
    public BuildingTypes TypeId { get; set; }
    public string? OwnerId { get; set; }
    public int CardId { get; set; }
    public int Lvl { get; set; }
    public long ShieldedUntilTs { get; set; }
    public string? Name { get; set; }
    public int AvId { get; set; }
    public int LgLvl { get; set; }
    public string? GldHash { get; set; }
    public Banner? GldBanner { get; set; }
    public int FortLvl { get; set; }
    public double? FortHlth { get; set; }

    /// <summary>How long the owner is still shielded; zero or negative if he isn't.</summary>
    public TimeSpan GetBuildingShielded() =>
        BackendManager.ServerTimestampToDateTime(ShieldedUntilTs) - BackendManager.UtcNowServerAdjusted;

    /// <summary>Whether both look the same on the map.</summary>
    public bool Compare(Building? other) => other is not null && Shown(this).Equals(Shown(other));

    static object Shown(Building of) =>
        (of.TypeId, of.OwnerId, of.CardId, of.Lvl, of.ShieldedUntilTs, of.Name, of.AvId, of.LgLvl, of.GldHash, of.FortLvl, of.FortHlth);
}

public sealed class Outpost
{
    public bool Active { get; set; }
    public int Lvl { get; set; }

    /// <summary>The id of the character who leads the outpost.</summary>
    public int LdrId { get; set; }

    public int AvId { get; set; }
    public OutpostEncounter Type { get; set; }

    public bool Compare(Outpost? other) =>
        other is not null && (Active, Lvl, LdrId, AvId, Type) == (other.Active, other.Lvl, other.LdrId, other.AvId, other.Type);
}
