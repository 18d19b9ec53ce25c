/*
 * Presents the results of a battle in the shape that IBackendCombatResults asks for, together with
 * the ids of both players and of the battle. The properties read the CombatResults on each access,
 * so a value that changes there later changes here too. Only TurnCount and Damage can differ from
 * the values they are taken from.
 */
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.GameModes;

/// <summary>The report of a finished attack for the game service, with the recording if there was a fight.</summary>
public sealed class BattleReport(
    CombatResults results, string attackerPlayerId, string defenderPlayerId, string battleId, IBackendReplayData? replayData)
    : IBackendCombatResults
{
    public CombatCompleteCondition CompleteCondition => results.CompleteCondition;
    public string AttackerPlayerId => attackerPlayerId;
    public string DefenderPlayerId => defenderPlayerId;
    public int AttackerStars => results.AttackerStars;
    public int DefenderStars => results.DefenderStars;
    public CombatCurrencyRecovered CombatCurrencyRecovered => results.CurrencyRecovered;
    public IReadOnlyCollection<int> RoomsDestroyed => results.RoomsDestroyed;
    public IReadOnlyCollection<int> EnemiesKilled => results.EnemiesKilled;
    public IReadOnlyCollection<int> HeroesKilled => results.HeroesKilled;
    public IReadOnlyDictionary<int, int> HeroStartingHealth => results.HeroStartingHealth;
    public IReadOnlyDictionary<int, int> HeroHealth => results.HeroHealth;
    public IReadOnlyDictionary<int, int> PlayBoostUsage => results.PlayBoostUsage;
    /// <summary>
    /// Without a recording the turns are reported as 0, whatever the results contain.
    /// </summary>
    public int TurnCount => replayData is null ? 0 : results.TurnCount;
    public string BattleId => battleId;
    /// <summary>
    /// The sign is dropped, so -40 and 40 are both reported as 40.
    /// </summary>
    public int Damage => Math.Abs(results.Damage);
    public int ObjectivesDestroyed => results.ObjectivesDestroyed;
    public int ObjectivesPossible => results.ObjectivesPossible;
    public IBackendReplayData? ReplayData => replayData;
}

public sealed record CombatReplayData(string Description, string Data) : IBackendReplayData;
