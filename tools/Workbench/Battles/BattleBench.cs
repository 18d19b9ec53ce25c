using System.Diagnostics;
using Workbench.Benches;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattleBench
{
    const double SecondsPerTurn = 0.25;
    const int Level = 3;

    /// <summary>A hold of the bench's own, so that its figures don't change when the game's holds do.</summary>
    static readonly FortressLayout Hold = new()
    {
        Title = "Bench",
        Grid = FortressJSONSerialization.DefaultGrid,
        LayoutKey = "default_fort",
        Rooms =
        [
            new(105, 7, 7), new(111, 10, 7), new(110, 7, 8), new(121, 10, 8), new(101, 7, 9), new(120, 10, 9), new(110, 7, 10),
            new(103, 10, 10), new(9, 7, 11),
        ],
        Items = [],
    };

    /// <summary>Measures a long battle on one core, after a warm-up.</summary>
    [Bench("battle")]
    public static object LongBattle(Arguments arguments)
    {
        Arena.LoadRules();
        for (var warmUp = 0; warmUp < 5; warmUp++) Play();
        return Play();
    }

    static object Play()
    {
        var match = new Match(Arena.Attacker(Level, "starter"), Arena.Defender(Level, Hold.ToString()), 1);
        match.Battle.Enter(0);
        match.Battle.AdvanceTurn();

        // what is collected in the midst of the battle would be counted as allocated
        GC.Collect();
        var (began, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        while (match.Battle.Outcome == CombatOutcome.InProgress) match.Battle.AdvanceTurn();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var (seconds, turns) = (Stopwatch.GetElapsedTime(began).TotalSeconds, match.Battle.Sim.Turn - 1);
        return new
        {
            bench = "battle",
            turns,
            timesRealTime = Math.Round(turns * SecondsPerTurn / seconds),
            bytesPerTurn = (double)allocated / turns,
        };
    }
}
