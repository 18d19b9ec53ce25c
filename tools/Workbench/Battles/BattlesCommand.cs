/*
 * Fights count battles without a screen and tallies how they end. Each seed picks one combination
 * of hold, party and card play from a fixed list, and Fight plays that battle to its end under an
 * IdlenessWatch. An exception marks the battle as wrong and prints a command line with its
 * settings, and the loop goes on. One wrong battle is enough for exit code 1.
 */
using System.Text.Json;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattlesCommand
{
    [Command("battles", "fights with all holds, parties and doors in turn, and names the battles that went wrong", "[--count N]")]
    public static int Battles(Arguments arguments)
    {
        Arena.LoadRules();
        var count = arguments.Number("count", 100);
        var (outcomes, wrong) = (new SortedDictionary<string, int>(), 0);
        var kinds = (from cards in new[] { "none", "auto" }
                     from party in Arena.Parties
                     from hold in Arena.Holds
                     select (hold, party, cards)).ToList();
        for (var seed = 0; seed < count; seed++)
        {
            // The hold changes fastest and the cards slowest, so a count below half the list never
            // reaches "auto".
            var (hold, party, cards) = kinds[seed % kinds.Count];
            var portal = 0;
            try
            {
                var outcome = Fight(hold, party, seed, cards, ref portal);
                outcomes[outcome] = outcomes.GetValueOrDefault(outcome) + 1;
            }
            catch (Exception problem)
            {
                wrong++;
                Console.WriteLine($"battle --hold {hold} --party {party} --seed {seed} --portal {portal} --cards {cards}: {problem}");
            }
        }
        Console.WriteLine(JsonSerializer.Serialize(new { battles = count, wrong, outcomes }));
        return wrong == 0 ? 0 : 1;
    }

    /// <summary>
    /// The portal is passed by ref so that the caller can still print it when the fight throws.
    /// </summary>
    static string Fight(string hold, string party, int seed, string cards, ref int portal)
    {
        var level = StoredHolds.LevelOf(hold);
        var match = new Match(Arena.Attacker(level, party), Arena.Defender(level, Arena.Hold(hold)), seed);
        using var inside = match.Battle.World.Enter();
        // The list of kinds has an even length, so with two open portals the plain seed would give
        // a kind the same portal each time. Half the seed can vary it.
        portal = match.EnterByTurns(seed / 2);
        var watch = new IdlenessWatch(match.Battle.Sim);
        foreach (var _ in match.Turns(cards == "auto" ? new CardPlayer() : null)) watch.Look();
        // The pools are checked only after Deinit, and a failed check counts as a wrong battle.
        match.Battle.Sim.Deinit();
        return match.Battle.Sim.IsWhole ? match.Battle.Outcome.ToString() : throw new InvalidOperationException("the pools are not whole");
    }
}
