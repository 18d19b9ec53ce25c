using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public enum CombatCompleteCondition { Invalid = -1, TurnsExpired, HeroesDead, ObjectivesDestroyed, Surrender, AutoSurrender }

/// <summary>The result of a battle. Rooms and heroes are listed by card id, troops by character id.</summary>
public sealed class CombatResults
{
    public CombatCompleteCondition CompleteCondition { get; set; } = CombatCompleteCondition.Invalid;
    public int AttackerStars { get; set; }
    public bool AttackerStar1 { get; set; }
    public bool AttackerStar2 { get; set; }
    public bool AttackerStar3 { get; set; }

    /// <summary>One for each hero who has fallen; all of them after a surrender.</summary>
    public int DefenderStars { get; set; }

    public List<int> RoomsDestroyed { get; } = new(32);
    public List<int> EnemiesKilled { get; } = new(128);
    public List<int> HeroesKilled { get; } = new(4);
    public Dictionary<int, int> HeroStartingHealth { get; } = [];
    public Dictionary<int, int> HeroHealth { get; } = [];

    /// <summary>How often each boost was used.</summary>
    public Dictionary<int, int> PlayBoostUsage { get; } = [];

    public int TurnCount { get; set; }
    public bool ReplayInvalidated { get; set; }
    public int EmojiCount { get; set; }

    /// <summary>The change of the boss's health; negative if he was damaged.</summary>
    public int Damage { get; set; }

    public int ObjectivesPossible { get; set; }
    public int ObjectivesDestroyed { get; set; }
    public CombatCurrencyRecovered CurrencyRecovered { get; } = new();

    public bool AttackerWon => AttackerStars > DefenderStars;
    public bool Tie => AttackerStars == DefenderStars;

    /// <summary>Nobody has given up.</summary>
    [Offered]
    public bool ShouldFadeFromBlack =>
        CompleteCondition is CombatCompleteCondition.TurnsExpired or CombatCompleteCondition.HeroesDead
            or CombatCompleteCondition.ObjectivesDestroyed;
}

/// <summary>What the attacker wins and what the defender loses.</summary>
public sealed class CombatCurrencyRecovered
{
    readonly Dictionary<RewardType, int> attackerCurrencies = new(8);
    readonly Dictionary<RewardType, int> defenderCurrencies = new(8);
    readonly Dictionary<RewardType, int> left = new(8);

    public IReadOnlyDictionary<RewardType, int> AttackerCurrencies => attackerCurrencies;
    public IReadOnlyDictionary<RewardType, int> DefenderCurrencies => defenderCurrencies;

    public int GetAttackerCurrency(RewardType type) => attackerCurrencies.GetValueOrDefault(type);
    public int GetDefenderCurrency(RewardType type) => defenderCurrencies.GetValueOrDefault(type);

    /// <summary>What the attacker could have won in storages that still stand.</summary>
    public int GetLeft(RewardType type) => left.GetValueOrDefault(type);

    public void SetLeft(RewardType type, int amount) => left[type] = amount;

    /// <summary>Including the content of harvesters.</summary>
    public int GetAttackerCurrencyTotal(RewardType type) => GetAttackerCurrency(type) + GetAttackerCurrency(GetHarvesterType(type));

    public void SetAttackerCurrency(RewardType type, int amount)
    {
        if (type != RewardType.None) attackerCurrencies[type] = amount;
    }

    public void OffsetAttackerCurrency(RewardType type, int offset) => SetAttackerCurrency(type, GetAttackerCurrency(type) + offset);
    public void OffsetDefenderCurrency(RewardType type, int offset) => defenderCurrencies[type] = GetDefenderCurrency(type) + offset;

    public static RewardType GetHarvesterType(RewardType type) => type switch
    {
        RewardType.Gold => RewardType.HarvesterGold,
        RewardType.Crystals => RewardType.HarvesterCrystals,
        RewardType.PEP => RewardType.HarvesterPEP,
        RewardType.Stone => RewardType.HarvesterStone,
        _ => RewardType.None,
    };
}

/// <summary>Progress of the three stars, each from 0 to 1.</summary>
public sealed class AttackerStarsUpdated : StaticBaseEvent<AttackerStarsUpdated, float, float, float>;
public sealed class DefenderStarsUpdated : StaticBaseEvent<DefenderStarsUpdated, float, float, float>;
/// <summary>The room's heart, the currency, and what the attacker gains and the defender loses.</summary>
public sealed class StorageRaidedEvent : StaticBaseEvent<StorageRaidedEvent, Combatant, CurrencyType, int, int>;
/// <summary>How far the results have been told.</summary>
[Offered]
public sealed class CombatResultEvent(CombatResultEvent.Type eventType) : GameEvent
{
    /// <summary>The stars have been shown, and the rewards follow.</summary>
    public enum Type { StarResultsEnd }

    public Type EventType => eventType;
}

/// <summary>All that a camp or a cave holds is destroyed.</summary>
[Offered] public sealed class OutpostDestroyedUpdate : StaticBaseEvent<OutpostDestroyedUpdate>;

/// <summary>A hero's place in a deck, which may be empty.</summary>
public sealed class HeroSummaryData
{
    public Card? Hero { get; set; }
}
