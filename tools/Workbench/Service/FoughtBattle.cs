using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Workbench.Service;

/// <summary>A battle that is played without a screen, with the report that the game would send.</summary>
sealed class FoughtBattle : IBackendCombatResults
{
    readonly CombatResults results;

    FoughtBattle(CombatResults results, BackendResponse.FindOpponentResponse opponent, PlayerProfile attacker)
    {
        this.results = results;
        BattleId = opponent.BattleId;
        AttackerPlayerId = attacker.PlayerId!;
        DefenderPlayerId = opponent.PlayerProfile!.PlayerId!;
    }

    public string BattleId { get; }
    public string AttackerPlayerId { get; }
    public string DefenderPlayerId { get; }
    public CombatCompleteCondition CompleteCondition => results.CompleteCondition;
    public int AttackerStars => results.AttackerStars;
    public int DefenderStars => results.DefenderStars;
    public CombatCurrencyRecovered CombatCurrencyRecovered => results.CurrencyRecovered;
    public IReadOnlyCollection<int> RoomsDestroyed => [.. results.RoomsDestroyed];
    public IReadOnlyCollection<int> EnemiesKilled => [.. results.EnemiesKilled];
    public IReadOnlyCollection<int> HeroesKilled => [.. results.HeroesKilled];
    public IReadOnlyDictionary<int, int> HeroStartingHealth => results.HeroStartingHealth;
    public IReadOnlyDictionary<int, int> HeroHealth => results.HeroHealth;
    public IReadOnlyDictionary<int, int> PlayBoostUsage => results.PlayBoostUsage;
    public int TurnCount => results.TurnCount;
    public bool IsWon => AttackerStars > DefenderStars;
    public int Damage => Math.Abs(results.Damage);
    public int ObjectivesDestroyed => results.ObjectivesDestroyed;
    public int ObjectivesPossible => results.ObjectivesPossible;
    public IBackendReplayData? ReplayData => null;

    /// <summary>Lets the attackers of a challenge into the player's own fortress.</summary>
    /// <param name="number">The first or the second of the open portals.</param>
    /// <param name="portal">The one through which they come in any case.</param>
    public static (CombatOutcome Outcome, CombatResults Results, int Portal) Defend(
        PlayerProfile defender, ChallengeRow challenge, int seed, int number, int? portal = null)
    {
        var battle = new HeadlessBattle(defender.Fortress!.RawData!, defender, new(), seed, challenge: challenge);
        var entrance = portal ?? battle.OpenPortals[number % battle.OpenPortals.Count];
        battle.Enter(entrance);
        battle.FightToTheEnd();
        Clock.MoveOn(TimeSpan.FromSeconds(15 + battle.Sim.Turn / 4.0));
        return (battle.Outcome, battle.Results, entrance);
    }

    /// <summary>Moves the clock by the length of the battle, because the service checks it.</summary>
    /// <param name="door">The first or the second of the open portals; otherwise the one that is offered.</param>
    /// <param name="target">What is attacked on the kingdom map, if the battle is fought there.</param>
    public static FoughtBattle Fight(
        BackendResponse.FindOpponentResponse opponent, PlayerProfile attacker, int? door = null, KingdomBattleInfo? target = null)
    {
        var battle = new HeadlessBattle(
            opponent.PlayerProfile!.Fortress!.RawData!, opponent.PlayerProfile, attacker, opponent.Seed, target: target);
        battle.Enter(door is { } chosen ? battle.OpenPortals[(chosen - 1) % battle.OpenPortals.Count] : null);
        battle.FightToTheEnd(new CardPlayer());
        Clock.MoveOn(TimeSpan.FromSeconds(15 + battle.Sim.Turn / 4.0));
        return new(battle.Results, opponent, attacker);
    }
}
