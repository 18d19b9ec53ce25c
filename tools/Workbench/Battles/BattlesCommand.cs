using System.Text.Json;
using ZarnCore;

namespace Workbench.Battles;

static class BattlesCommand
{
    [Command("battles", "--count N    (all holds, parties and portals in turn, with and without cards; names those that went wrong)")]
    public static int Battles(Arguments arguments)
    {
        Arena.LoadRules();
        var count = arguments.Number("count", 100);
        var outcomes = new SortedDictionary<string, int>();
        var wrong = 0;
        var kinds = (from cards in new[] { "none", "auto" } from party in Arena.Parties from hold in Arena.Holds select (hold, party, cards)).ToList();
        for (var seed = 0; seed < count; seed++)
        {
            var (hold, party, cards) = kinds[seed % kinds.Count];
            var portal = seed / kinds.Count;
            if (Fight(hold, party, seed, ref portal, cards, outcomes) is not { } problem) continue;
            wrong++;
            Console.WriteLine($"battle --hold {hold} --party {party} --seed {seed} --portal {portal} --cards {cards}: {problem}");
        }
        Console.WriteLine(JsonSerializer.Serialize(new { battles = count, wrong, outcomes }));
        return wrong == 0 ? 0 : 1;
    }

    /// <summary>Answers what went wrong. Any portal that is open will do.</summary>
    static string? Fight(string hold, string party, int seed, ref int portal, string cards, IDictionary<string, int> outcomes)
    {
        try
        {
            var level = ZarnCore.FortressMap.StoredHolds.LevelOf(hold);
            var match = new Match(Arena.Attacker(level, party), Arena.Defender(level, Arena.Hold(hold)), seed);
            string? stuck;
            using (match)
            {
                var open = PortalPlacementRegister.Instance.Where(candidate => candidate.Enabled).ToList();
                portal = PortalPlacementRegister.Instance.PortalIndex(open[portal % open.Count]);
                HeadlessBattle.Enter(portal);
                var watch = new IdlenessWatch(match.Battle.Sim);
                foreach (var _ in match.Turns(cards == "auto" ? new() : null)) watch.Look();
                stuck = watch.Finding;
            }
            var outcome = match.Battle.Outcome.ToString();
            outcomes[outcome] = outcomes.TryGetValue(outcome, out var before) ? before + 1 : 1;
            return stuck ?? (match.Battle.Sim.IsWhole ? null : "the pools are not whole");
        }
        catch (Exception fault)
        {
            return fault.ToString();
        }
    }
}
