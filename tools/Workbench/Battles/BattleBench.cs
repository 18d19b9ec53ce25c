using System.Diagnostics;
using Workbench.Benches;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattleBench
{
    const double SecondsPerTurn = 0.25;

    /// <summary>Measures a battle of the full three minutes on one core, after a warm-up.</summary>
    [Bench("battle")]
    public static object LongBattle(Arguments arguments)
    {
        Arena.LoadRules();
        var ways = from hold in Arena.Holds from portal in new[] { 0, 1 } select (hold, portal);
        var (longest, entrance) = ways.First(way => Play(way.hold, way.portal).Condition == CombatCompleteCondition.TurnsExpired);
        return Play(longest, entrance).Figures;
    }

    static (CombatCompleteCondition Condition, object Figures) Play(string hold, int portal)
    {
        var level = StoredHolds.LevelOf(hold);
        using var match = new Match(Arena.Attacker(level, "starter"), Arena.Defender(level, Arena.Hold(hold)), 1);
        match.Battle.Enter(portal);
        match.Battle.AdvanceTurn();

        var (began, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        while (match.Battle.Outcome == CombatOutcome.InProgress) match.Battle.AdvanceTurn();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var (seconds, turns) = (Stopwatch.GetElapsedTime(began).TotalSeconds, match.Battle.Sim.Turn - 1);
        return (match.Battle.Results.CompleteCondition, new
        {
            bench = "battle",
            hold,
            turns,
            timesRealTime = Math.Round(turns * SecondsPerTurn / seconds),
            bytesPerTurn = (double)allocated / turns,
        });
    }
}
