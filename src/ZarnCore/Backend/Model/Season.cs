namespace ZarnCore.Backend.Model;

public enum EventType { StandardLeague, KingdomGames, GateKeeper1, GateKeeper2, DailyBonus, DailyBonusSingleCard, Tour }

public enum SeasonPlacement { Unknown, Current, Previous, Next }

/// <summary>Identifies a season that concerns the player. The full record is requested when the stored one has another hash.</summary>
public sealed class SeasonLightData
{
    public SeasonPlacement Placement { get; set; }
    public int SeasonId { get; set; }
    public EventType EventType { get; set; }
    public string? Hash { get; set; }
}

/// <summary>A timed competition with its dates, texts, pictures and prizes.</summary>
public sealed class Season : BaseModel
{
    public int SeasonId { get; set; }
    public string? Name { get; set; }
    public string? PublicId { get; set; }
    public string? Description { get; set; }
    public string? SeasonStart { get; set; }

    /// <summary>The last day; the season runs until it ends.</summary>
    public string? SeasonEnd { get; set; }

    public string? Hash { get; set; }
    public EventType EventType { get; set; }
    public string? InfoTextureName { get; set; }
    public string? InfoSpecialTextureName { get; set; }
    public List<RankGroupRewardConfig> PrizeData { get; set; } = [];
    public List<RankGroupRewardConfig>? GuildPrizeData { get; set; }
    public List<int> InfoCardIds { get; set; } = [];
    public List<int> InfoAvatarIds { get; set; } = [];
    public SeasonPlacement SeasonPlacement { get; set; }

    /// <summary>The last rank that wins the avatar.</summary>
    public int AvatarGrantBracketLimit { get; set; }
}

/// <summary>The reward for a range of ranks, including the first and the last one.</summary>
public sealed class RankGroupRewardConfig : BaseModel
{
    public int League { get; set; }
    public int Title { get; set; }
    public int LowRank { get; set; }
    public int HighRank { get; set; }
    public int WithinGuildLowRank { get; set; }
    public int WithinGuildHighRank { get; set; }
    public int EpicCardCount { get; set; }
    public int EpicCardSpread { get; set; }
    public int RareCardCount { get; set; }
    public int RareCardSpread { get; set; }
    public int CommonCardCount { get; set; }
    public int CommonCardSpread { get; set; }
    public int LegendaryCardCount { get; set; }
    public int LegendaryCardSpread { get; set; }
    public int Gold { get; set; }
    public int Stone { get; set; }
    public int Crowns { get; set; }
    public int Crystals { get; set; }
    public int PEP { get; set; }
    public List<int> AvatarIds { get; set; } = [];
    public List<Card> UniqueCards { get; set; } = [];
}

/// <summary>The player's position in the weekly tour.</summary>
public sealed class SeasonTourBracket : BaseModel
{
    public int SeasonId { get; set; }
    public int Title { get; set; }
    public int BracketId { get; set; }
}

/// <summary>The player's points in one season of the kingdom games.</summary>
public sealed class Seasons
{
    public int MapId { get; set; }
    public int? SeasonId { get; set; }
    public int StarPoints { get; set; }
    public int GoldPoints { get; set; }
    public int CrystalPoints { get; set; }
    public int TravelPoints { get; set; }
    public int Assaults { get; set; }
    public int Defenses { get; set; }
}
