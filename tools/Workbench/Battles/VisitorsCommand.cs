/*
 * Lets every challenge of the table attack one or more holds and prints a line of averages for
 * each. OwnerOf turns a hold's name or a saved profile into the defending player and applies the
 * levels asked for. Each challenge then meets that same owner with the seeds from 0 to count - 1,
 * so the lines can be compared with each other. LineOf condenses the fights into shares, stars and
 * turns.
 */
using HouseServer;
using Workbench.Service;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Battles;

/// <summary>Shows designers how a hold fares against those who come to the player, every day or in the campaign.</summary>
static class VisitorsCommand
{
    [Command(
        "visitors",
        "how often a hold stands against each kind of visitors",
        "[--hold NAME|PROFILE] [--level N] [--rooms LEVEL] [--door 1] [--count N]")]
    public static int Visitors(Arguments arguments)
    {
        Arena.LoadRules();
        var count = arguments.Number("count", 40);
        // Several holds may be given with commas between them, and names and files can be mixed.
        foreach (var hold in arguments["hold"]?.Split(',') ?? ["level5", "level10"])
        {
            var owner = OwnerOf(hold, arguments);
            Console.WriteLine($"{Path.GetFileNameWithoutExtension(hold)} at level {owner.Level}: held, tied, stars, turns");
            foreach (var challenge in Tables.Challenges.Rows)
            {
                // Nothing is fought yet: the query runs once, when the next line spreads it into
                // an array.
                var fights = Enumerable.Range(0, count).Select(seed => Fight(owner, challenge, seed, arguments));
                Console.WriteLine(LineOf(challenge, [.. fights]));
            }
        }
        return 0;
    }

    /// <summary>The owner of a hold, or a kept player, with his level and that of his rooms as the arguments want them.</summary>
    static PlayerProfile OwnerOf(string hold, Arguments arguments)
    {
        // A file is looked for first, so it wins over a stored hold of the same name.
        var owner = File.Exists(hold) ? ModelJson.Read<PlayerProfile>(File.ReadAllText(hold))
            : Arena.Holds.Contains(hold) ? Rivals.OwnerOf(hold)
            : throw new UsageException($"there is neither a hold nor a file {hold}");
        owner.Level = arguments.Number("level", owner.Level);
        // The new level goes to every card of the owner, not just his rooms. With --rooms 5, a
        // card whose rarity adjustment is 2 gets level 3.
        if (arguments["rooms"] is not null)
            foreach (var card in owner.PlayerCards)
                card.Level = Math.Max(1, arguments.Number("rooms", 1) - CardUtilities.GetLevelDisplayAdjustment(card.Rarity));
        return owner;
    }

    /// <summary>
    /// Doors count from 1 on the command line and from 0 in Defend.
    /// </summary>
    static (CombatOutcome Outcome, CombatResults Results, int) Fight(
        PlayerProfile owner, ChallengeRow challenge, int seed, Arguments arguments) =>
        FoughtBattle.Defend(owner, challenge, seed, number: arguments.Number("door", 1) - 1);

    static string LineOf(ChallengeRow challenge, (CombatOutcome Outcome, CombatResults Results, int)[] fought)
    {
        // Needs at least one fight. Whole-number division rounds down, so 2 of 3 gives 66, and the
        // printed shares needn't add up to 100 even with the losses.
        int Percent(CombatOutcome outcome) => fought.Count(one => one.Outcome == outcome) * 100 / fought.Length;
        // The stars are averages too, the defender's before the attacker's.
        return $"{challenge.Id} level {challenge.Level,3}: {Percent(CombatOutcome.Victory),3} %  {Percent(CombatOutcome.Tie),3} %"
            + $"  {fought.Average(one => one.Results.DefenderStars):0.0}-{fought.Average(one => one.Results.AttackerStars):0.0}"
            + $"  {fought.Average(one => one.Results.TurnCount):0}";
    }
}
