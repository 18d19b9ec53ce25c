using System.Text.Json;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>A battle without a screen, from beginning to end.</summary>
sealed class Match : IDisposable
{
    /// <summary>Far more turns than the limit of any battle.</summary>
    const int TooManyTurns = 10_000;

    int actionPoints;
    int cardsPlayed;

    public Match(Fighter attacker, Fighter defender, int seed, bool isReplay = false, KingdomBattleInfo? target = null)
    {
        (Attacker, Defender, Seed) = (attacker, defender, seed);
        Battle = new(defender.Layout!, defender.Profile(), attacker.Profile(), seed, isReplay, target: target);
        CombatEventsActionPointCountChanged.AddListener(CountCard);
    }

    public Fighter Attacker { get; }
    public Fighter Defender { get; }
    public int Seed { get; }
    public HeadlessBattle Battle { get; }

    public string Checksum => Convert.ToHexStringLower(CombatReplaySerialization.GetEndOfTickCheckSum());

    public int CardsPlayed => cardsPlayed;

    /// <summary>Sends the attackers through one of the open portals, chosen in turn by the number, and returns that portal.</summary>
    public int EnterByTurns(int number)
    {
        var entrance = OpenPortal(number);
        Battle.Enter(entrance);
        return entrance;
    }

    /// <summary>The index of one of the open portals, which are counted in a circle.</summary>
    public static int OpenPortal(int number)
    {
        var portals = PortalPlacementRegister.Instance;
        var open = portals.Where(portal => portal.Enabled).ToList();
        return portals.PortalIndex(open[number % open.Count]);
    }

    /// <summary>Plays the battle to its end and returns the number of each turn after it was played.</summary>
    public IEnumerable<int> Turns(ICardPlayer? cards = null)
    {
        while (Battle.Outcome == CombatOutcome.InProgress)
        {
            cards?.Play(Battle.Sim);
            Battle.AdvanceTurn();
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
            cardsPlayed,
            checksum = Checksum,
        });
    }

    public void Dispose()
    {
        CombatEventsActionPointCountChanged.RemoveListener(CountCard);
        Battle.Dispose();
    }

    /// <summary>Counts the cards: nothing else costs action points.</summary>
    void CountCard(int points, int maximum)
    {
        if (points < actionPoints) cardsPlayed++;
        actionPoints = points;
    }
}
