/*
 * Plays a series of battles for each pair of hold and party and prints one line of averages and
 * shares per pair. Fight reduces a finished battle to a Tally, and Print sums up the tallies. The
 * seeds run from 0 upwards, so two runs with different options meet the same seeds and can be
 * compared.
 */
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Shows designers how battles between sides of equal level go: how long they last, who wins, and what ends them.</summary>
static class BalanceCommand
{
    /// <summary>
    /// Four turns make a second.
    /// </summary>
    const double SecondsPerTurn = 0.25;

    [Command(
        "balance",
        "how battles between equals go, by hold and party",
        "[--battles N] [--cards none|auto] [--hold NAME] [--level N] [--party NAME] [--ahead LEVELS]",
        Notes = "outpost-camp and the like are places on the kingdom map.")]
    public static int Balance(Arguments arguments)
    {
        Arena.LoadRules();
        var battles = arguments.Number("battles", 24);
        // Cards are played unless none is asked for.
        var withCards = arguments["cards"] != "none";
        var ahead = arguments.Number("ahead", 0);
        string[] holds = arguments["hold"] is { } only ? [only] : [.. Arena.Holds];
        // A party's name is checked here, a hold's only when its first battle is set up.
        string[] parties = arguments["party"] is { } one ? [Arena.Party(one)] : Arena.Parties;
        Console.WriteLine(
            "hold     party       won tied lost  stars  plunder  health  heroes lost  length (shortest-longest)"
            + "  cards   ended by: seat  party  clock");
        foreach (var hold in holds)
            foreach (var party in parties)
            {
                // Without --level each hold is fought at its own stored level, so this can't move
                // out of the loop.
                var level = arguments.Number("level", StoredHolds.LevelOf(hold));
                Print(hold, party, [.. Enumerable.Range(0, battles).Select(seed => Fight(hold, level, party, ahead, seed, withCards))]);
            }
        return 0;
    }

    /// <summary>
    /// Only the attacker's level is raised by ahead; a negative number makes the attacker weaker.
    /// </summary>
    static Tally Fight(string hold, int level, string party, int ahead, int seed, bool withCards)
    {
        var match = new Match(
            Arena.Attacker(level + ahead, party), Arena.Defender(level, Arena.Hold(hold)), seed, target: Arena.OutpostOf(hold, level));
        match.EnterByTurns(seed);
        // A new player for each battle, so that nothing carries over to the next.
        var cards = withCards ? new CardPlayer() : null;
        // Counting runs through the turns, and that is what fights the battle. The results are
        // complete only after this line.
        var turns = match.Turns(cards).Count();
        var results = match.Battle.Results;
        // The defender's stars serve as the number of heroes lost.
        return new(
            match.Battle.Outcome, results.AttackerStars, Share(results.ObjectivesDestroyed, results.ObjectivesPossible),
            Share(results.HeroHealth.Values.Sum(), results.HeroStartingHealth.Values.Sum()), results.DefenderStars, turns,
            match.CardsPlayed, results.CompleteCondition);

        // Whole percents, cut off: 2 of 3 give 66. The lower limit of 1 turns 0 of 0 into 0
        // instead of a division by zero.
        static int Share(int part, int whole) => part * 100 / Math.Max(1, whole);
    }

    static void Print(string hold, string party, Tally[] tallies)
    {
        // Cut off as well, so won, tied and lost may add up to 99: one battle of each gives 33
        // three times.
        int Percent(Func<Tally, bool> which) => tallies.Count(which) * 100 / tallies.Length;
        int Reached(CombatOutcome outcome) => Percent(tally => tally.Outcome == outcome);
        int Ended(CombatCompleteCondition by) => Percent(tally => tally.EndedBy == by);
        Console.WriteLine(
            $"{hold,-8} {party,-9} {Reached(CombatOutcome.Victory),4}% {Reached(CombatOutcome.Tie),3}% {Reached(CombatOutcome.Loss),3}%"
            + $"  {tallies.Average(tally => tally.Stars),5:0.0}  {tallies.Average(tally => tally.Plunder),6:0}%"
            + $"  {tallies.Average(tally => tally.Health),5:0}%  {tallies.Average(tally => tally.HeroesLost),11:0.0}"
            + $"  {Clock(tallies.Average(tally => tally.Turns)),6}"
            + $" ({Clock(tallies.Min(tally => tally.Turns))}-{Clock(tallies.Max(tally => tally.Turns))})"
            + $"          {tallies.Average(tally => tally.Cards),5:0.0}"
            + $"  {Ended(CombatCompleteCondition.ObjectivesDestroyed),14}% {Ended(CombatCompleteCondition.HeroesDead),5}%"
            + $" {Ended(CombatCompleteCondition.TurnsExpired),5}%");
    }

    /// <summary>
    /// Takes fractions because averages come in too: 250 turns are 62.5 seconds and print as 1:02.
    /// </summary>
    static string Clock(double turns) => TimeSpan.FromSeconds(turns * SecondsPerTurn).ToString(@"m\:ss");

    /// <summary>
    /// Plunder and Health are percents from 0 upwards, Turns and Cards plain counts.
    /// </summary>
    sealed record Tally(
        CombatOutcome Outcome, int Stars, int Plunder, int Health, int HeroesLost, int Turns, int Cards,
        CombatCompleteCondition EndedBy);
}
