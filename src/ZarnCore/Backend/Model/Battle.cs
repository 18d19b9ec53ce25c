using System.Text.Json;
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

public enum BattleType
{
    Raid,
    Guild,

    /// <summary>Against a fortress on the kingdom map.</summary>
    Fortress,

    GateKeeper,
    WithoutReplay,
}

public enum EmojiTypeEnum { Angry, FacePalm, Happy, Sad, Shock, ThumbsUp }

public sealed class Battle : BaseModel
{
    public int State { get; set; }
    public BattleType BattleType { get; set; }
    public long CreatedTs { get; set; }
    public long StartedTs { get; set; }
    public long CompletedTs { get; set; }
    public string? Description { get; set; }
    public int Seed { get; set; }

    /// <summary>The gatekeeper who was fought.</summary>
    public OutpostEncounter? GateKeeper { get; set; }
}

public sealed class Replay : BaseModel
{
    public string? Description { get; set; }
    public string? PlayerId { get; set; }
    public long Created { get; set; }

    /// <summary>The recording in Base64.</summary>
    public string? Data { get; set; }
}

/// <summary>A finished battle in a list.</summary>
public sealed class BattleSummary : BaseModel
{
    public const string Tie = "tie";

    public long CompletedTs { get; set; }

    public BattleType BattleType { get; set; }
    public CombatCompleteCondition CompleteCondition { get; set; }

    /// <summary>The player id of the one with more stars, or <see cref="Tie"/>.</summary>
    public string? Victor
    {
        get => field ?? (AttackerStars == DefenderStars ? Tie : (AttackerStars > DefenderStars ? Attacker : Defender)?.PlayerId);
        set;
    }

    public int AttackerStars { get; set; }
    public int DefenderStars { get; set; }
    public ProfileSummary? Attacker { get; set; }
    public ProfileSummary? Defender { get; set; }
    public int TurnCount { get; set; }

    /// <summary>The hero cards that the attacker lost.</summary>
    public List<int> HeroesKilled { get; set; } = [];

    public bool Revengeable { get; set; }
    public bool IsRevengeAttack { get; set; }
    public long AttackerShieldedUntilTs { get; set; }
    public EmojiTypeEnum? Emoji { get; set; }

    public Dictionary<RewardType, int> Rewards { get; set; } = [];

    /// <summary>The gatekeeper who was fought, and how much the party has hurt him.</summary>
    public OutpostEncounter? GateKeeper { get; set; }

    public int Damage { get; set; }

    [Offered] public string Description => $"{Attacker?.PlayerName} vs {Defender?.PlayerName}";

    public bool ReplayAvail => TurnCount >= 1 && BattleType != BattleType.WithoutReplay;

    public int GetRewardAmount(RewardType rewardType) => Rewards.GetValueOrDefault(rewardType);
}

/// <summary>One side of a finished battle, as it was then.</summary>
public sealed class ProfileSummary : BaseModel
{
    public string? PlayerName { get; set; }
    public string? PlayerId { get; set; }
    public PlayerType PlayerType { get; set; }
    public string? GuildName { get; set; }
    public string? AvatarId { get; set; }
    public int Level { get; set; }
    public int LeagueLevel { get; set; }
    public int Medals { get; set; }
    public RaidParty? RaidDeck { get; set; }

    [System.Text.Json.Serialization.JsonPropertyName("myRulesDataVersions")]
    public Dictionary<string, JsonElement>? RulesDataVersions { get; set; }

    public long RulesDataVersionsHash { get; set; }
}

public enum CombatStatType { KingdomsDamage, Medals, Mission, DefenderMedalsChange, VictoryPoints }

/// <summary>A figure shown with a battle's result.</summary>
public sealed class CombatStat
{
    public CombatStatType Type { get; set; }
    public int Count { get; set; }

    public static CombatStat Make(CombatStatType type, int count) => new() { Type = type, Count = count };
}

public enum WYWAEventType { leagueLevelChange, bracketRankChange, fortressHealthChange, gateKeeper1DamageDone, tourTitleChange, adReward }

/// <summary>Something that changed while the player was away.</summary>
public sealed class WYWASummary : BaseModel
{
    public WYWAEventType? Name { get; set; }
    public int? NewValue { get; set; }
    public int? OldValue { get; set; }
    public int? SupplementalValue { get; set; }
}
