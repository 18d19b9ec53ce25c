/*
 * Supplies a battle report for tests that need a won raid but don't fight one. Each Won factory
 * takes the opponent response that opened the battle and copies its battle id and the defender's
 * id, so that the report belongs to that battle. The gold share is set on the finished object,
 * because the currency record can only be reached through its getter. One factory leaves the rooms
 * empty and takes hero health from the caller; the other lists the defender's rooms and keeps the
 * default health.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

/// <summary>The report of a raid in which everything was destroyed.</summary>
sealed class FoughtBattle : IBackendCombatResults
{
    public CombatCompleteCondition CompleteCondition { get; set; } = CombatCompleteCondition.ObjectivesDestroyed;
    /// <summary>
    /// Looked up at each access, so the report must be read while the attacker is signed in; the
    /// defender's id is fixed at creation.
    /// </summary>
    public string AttackerPlayerId => LocalPlayer.LocalProfile.PlayerId!;
    public required string DefenderPlayerId { get; init; }
    public int AttackerStars => 3;
    public int DefenderStars => 0;
    public CombatCurrencyRecovered CombatCurrencyRecovered { get; } = new();
    public required IReadOnlyCollection<int> RoomsDestroyed { get; set; }
    public IReadOnlyCollection<int> EnemiesKilled => [];
    public IReadOnlyCollection<int> HeroesKilled => [];
    /// <summary>
    /// Start and end share one dictionary, so the report itself never shows a hero losing health.
    /// </summary>
    public IReadOnlyDictionary<int, int> HeroStartingHealth => HeroHealth;
    public IReadOnlyDictionary<int, int> HeroHealth { get; init; } = new Dictionary<int, int> { [71001] = 500 };
    public IReadOnlyDictionary<int, int> PlayBoostUsage { get; } = new Dictionary<int, int>();
    public int TurnCount => 300;
    public required string BattleId { get; init; }
    public int Damage { get; init; }
    public int ObjectivesDestroyed => 1;
    public int ObjectivesPossible => 1;
    public IBackendReplayData? ReplayData => null;

    /// <summary>An outpost of which that share was destroyed.</summary>
    public static FoughtBattle Won(FindOpponentResponse outpost, int percent, Dictionary<int, int> heroHealth, int damage = 0)
    {
        var report = new FoughtBattle
        {
            BattleId = outpost.BattleId,
            DefenderPlayerId = outpost.PlayerProfile!.PlayerId!,
            RoomsDestroyed = [],
            HeroHealth = heroHealth,
            Damage = damage,
        };
        report.CombatCurrencyRecovered.SetAttackerCurrency(RewardType.Gold, percent);
        return report;
    }

    public static FoughtBattle Won(FindOpponentResponse opponent)
    {
        // The opponent must come with a profile and a fortress, since the room ids are read from
        // both; a failed answer throws here.
        var defender = opponent.PlayerProfile!;
        var report = new FoughtBattle
        {
            BattleId = opponent.BattleId,
            DefenderPlayerId = defender.PlayerId!,
            RoomsDestroyed = [.. defender.Fortress!.GetRooms(defender.PlayerCards).Select(card => card.CardId)],
        };
        report.CombatCurrencyRecovered.SetAttackerCurrency(RewardType.Gold, 10);
        return report;
    }
}
