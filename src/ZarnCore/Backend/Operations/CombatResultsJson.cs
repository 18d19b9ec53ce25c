/*
 * Defines what a finished attack reports and turns it into the object that is sent. The battle
 * code supplies the values through the two interfaces, and CombatComplete calls
 * CombatResultsJson.Of to build the request from them. Most values are copied under their own
 * names, while the recovered currencies are taken apart by side and the tables with number keys
 * get text keys.
 */
namespace ZarnCore.Backend;

/// <summary>The report of a finished attack.</summary>
public interface IBackendCombatResults
{
    CombatCompleteCondition CompleteCondition { get; }
    string AttackerPlayerId { get; }
    string DefenderPlayerId { get; }
    int AttackerStars { get; }
    int DefenderStars { get; }
    CombatCurrencyRecovered CombatCurrencyRecovered { get; }

    /// <summary>Card ids, one for each room destroyed.</summary>
    IReadOnlyCollection<int> RoomsDestroyed { get; }

    /// <summary>Character ids.</summary>
    IReadOnlyCollection<int> EnemiesKilled { get; }

    /// <summary>Card ids.</summary>
    IReadOnlyCollection<int> HeroesKilled { get; }

    IReadOnlyDictionary<int, int> HeroStartingHealth { get; }

    /// <summary>The remaining health by card id; 0 for dead heroes.</summary>
    IReadOnlyDictionary<int, int> HeroHealth { get; }

    IReadOnlyDictionary<int, int> PlayBoostUsage { get; }

    /// <summary>The number of ticks; 0 if there is no recording.</summary>
    int TurnCount { get; }

    string BattleId { get; }
    int Damage { get; }
    int ObjectivesDestroyed { get; }
    int ObjectivesPossible { get; }
    IBackendReplayData? ReplayData { get; }
}

public interface IBackendReplayData
{
    string Description { get; }

    /// <summary>The recording in Base64.</summary>
    string Data { get; }
}

static class CombatResultsJson
{
    /// <summary>
    /// The names of these members are part of the request, so renaming an interface property
    /// changes what is sent. A hero with card id 17 and 250 health left becomes "card_17" with 250,
    /// while boost 3 used twice becomes "3" with 2. Without a recording ReplayData is null;
    /// otherwise only its description and data are copied.
    /// </summary>
    public static object Of(IBackendCombatResults results) => new
    {
        results.CompleteCondition,
        results.AttackerPlayerId,
        results.DefenderPlayerId,
        results.AttackerStars,
        results.DefenderStars,
        AttackerRecoveredCurrencies = results.CombatCurrencyRecovered.AttackerCurrencies,
        DefenderRecoveredCurrencies = results.CombatCurrencyRecovered.DefenderCurrencies,
        PlayBoostUsage = ById(results.PlayBoostUsage, boost => $"{boost}"),
        results.BattleId,
        results.RoomsDestroyed,
        results.EnemiesKilled,
        results.HeroesKilled,
        RemainingHeroHealth = ById(results.HeroHealth, card => $"card_{card}"),
        results.TurnCount,
        ReplayData = results.ReplayData is { } replay ? new { replay.Description, replay.Data } : null,
        results.Damage,
        results.ObjectivesPossible,
        results.ObjectivesDestroyed,
    };

    /// <summary>
    /// ToDictionary throws on a repeated name, so the naming function has to give a different text
    /// for each key.
    /// </summary>
    static Dictionary<string, int> ById<T>(IEnumerable<KeyValuePair<T, int>> amounts, Func<T, string> name) =>
        amounts.ToDictionary(amount => name(amount.Key), amount => amount.Value);
}
