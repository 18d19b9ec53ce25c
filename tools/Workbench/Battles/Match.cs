using System.Text.Json;
using ZarnCore;

namespace Workbench.Battles;

/// <summary>A battle without a screen, from beginning to end.</summary>
sealed class Match
{
    /// <summary>Far more turns than the limit of any battle.</summary>
    const int TooManyTurns = 10_000;

    int actionPoints;

    public Match(Fighter attacker, Fighter defender, int seed, KingdomBattleInfo? target = null)
        : this(new(defender.Layout!, defender.Profile(), attacker.Profile(), seed, target: target), attacker, defender, seed) { }

    Match(HeadlessBattle battle, Fighter attacker, Fighter defender, int seed)
    {
        (Battle, Attacker, Defender, Seed) = (battle, attacker, defender, seed);
        using var inside = battle.World.Enter();
        CombatEventsActionPointCountChanged.AddListener(CountCard);
    }

    public Fighter Attacker { get; }
    public Fighter Defender { get; }
    public int Seed { get; }
    public HeadlessBattle Battle { get; }

    public int CardsPlayed { get; private set; }

    public static Match Replay(byte[] recording, Fighter attacker, Fighter defender, int seed) =>
        new(HeadlessBattle.Replay(recording, defender.Profile(), attacker.Profile(), seed), attacker, defender, seed);

    /// <summary>Sends the attackers through one of the open portals, chosen in turn by the number, and returns that portal.</summary>
    public int EnterByTurns(int number)
    {
        var open = Battle.OpenPortals;
        var entrance = open[number % open.Count];
        Battle.Enter(entrance);
        return entrance;
    }

    /// <summary>Plays the battle to its end and returns the number of each turn after it was played.</summary>
    public IEnumerable<int> Turns(ICardPlayer? cards = null)
    {
        while (Battle.Outcome == CombatOutcome.InProgress)
        {
            Battle.AdvanceTurn(cards);
            if (Battle.Sim.Turn > TooManyTurns) throw new InvalidOperationException($"The battle goes on after {TooManyTurns} turns");
            yield return Battle.Sim.Turn;
        }
    }

    public string Summary()
    {
        var results = Battle.Results;
        return JsonSerializer.Serialize(new
        {
            outcome = Battle.Outcome.ToString(),
            attackerStars = results.AttackerStars,
            defenderStars = results.DefenderStars,
            turns = Battle.Sim.Turn,
            roomsDestroyed = results.RoomsDestroyed.Count,
            cardsPlayed = CardsPlayed,
            checksum = Battle.Checksum,
        });
    }

    /// <summary>Counts the cards: nothing else costs action points.</summary>
    void CountCard(int points, int maximum)
    {
        if (points < actionPoints) CardsPlayed++;
        actionPoints = points;
    }
}
