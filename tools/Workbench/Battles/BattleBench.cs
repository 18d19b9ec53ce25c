using System.Diagnostics;
using Workbench.Benches;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattleBench
{
    const double SecondsPerTurn = 0.25;

    /// <summary>A long battle on one core, measured when everything has run once.</summary>
    [Bench("battle")]
    public static object LongBattle(Arguments arguments)
    {
        Arena.LoadRules();
        Play();
        return Play();
    }

    static object Play()
    {
        var level = StoredHolds.LevelOf("level10");
        using var match = new Match(Arena.Attacker(level, "starter"), Arena.Defender(level, Arena.Hold("level10")), 1);
        HeadlessBattle.Enter();
        match.Battle.AdvanceTurn();

        var (began, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        while (match.Battle.Outcome == CombatOutcome.InProgress) match.Battle.AdvanceTurn();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var (seconds, turns) = (Stopwatch.GetElapsedTime(began).TotalSeconds, match.Battle.Sim.Turn - 1);
        return new { bench = "battle", turns, timesRealTime = Math.Round(turns * SecondsPerTurn / seconds), bytesPerTurn = (double)allocated / turns };
    }
}
