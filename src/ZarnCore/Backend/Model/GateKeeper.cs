namespace ZarnCore.Backend.Model;

/// <summary>The damage that a guild has done to a gatekeeper.</summary>
public sealed class GateKeeper1
{
    public int Damage { get; set; }
}

/// <summary>The player's progress against a gatekeeper.</summary>
public sealed class GateKeeperInfo
{
    /// <summary>The player's damage in this season.</summary>
    public int? Damage { get; set; } = 0;

    /// <summary>The player's raids today.</summary>
    public int? RaidCount { get; set; } = 0;

    public int? GuildDamageDone { get; set; } = 0;

    /// <summary>The price of the next raid.</summary>
    public int? StoneMoveCost { get; set; } = 0;

    public List<int>? RaidLevelCaps { get; set; }

    /// <summary>The price rises with each raid of the day, up to the last one in the table.</summary>
    public static int StoneCost(int attemptsOnGkMade, int[] prices) =>
        prices.Length > 0 ? prices[Math.Min(attemptsOnGkMade, prices.Length - 1)] : 0;
}

/// <summary>A possible opponent near the player's fortress, with the costs and rewards of an attack.</summary>
public sealed class SearchForKingdomOpponentResult : BaseModel
{
    public SearchForKingdomOpponentResult() { }

    public SearchForKingdomOpponentResult(BackendResponse.KingdomLocationQueryResponse forecast)
    {
        DefenderProfile = forecast.PlayerProfile;
        HealthReduction = forecast.HealthReduction ?? 0;
        Medals = forecast.PotentialMedals ?? 0;
        FortressDamage = forecast.PotentialFortressDamage ?? 0;
        TravelTime = forecast.TravelTime ?? 0;
    }

    public PlayerProfile? DefenderProfile { get; set; }
    public int? VictoryPoints { get; set; }
    public int HealthReduction { get; set; }
    public int Medals { get; set; }
    public int FortressDamage { get; set; }

    /// <summary>In seconds.</summary>
    public int TravelTime { get; set; }
}
