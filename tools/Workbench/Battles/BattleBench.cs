using System.Diagnostics;
using Workbench.Benches;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

static class BattleBench
{
    const double SecondsPerTurn = 0.25;
    const string Hold = "level10";

    /// <summary>A battle that lasts for the whole three minutes, on one core, when everything has run before.</summary>
    [Bench("battle")]
    public static object LongBattle(Arguments arguments)
    {
        Arena.LoadRules();
        var partyLevel = StoredHolds.LevelOf(Hold);
        while (Play(partyLevel).Condition != CombatCompleteCondition.TurnsExpired) partyLevel++;
        return Play(partyLevel).Figures;
    }

    static (CombatCompleteCondition Condition, object Figures) Play(int partyLevel)
    {
        using var match = new Match(Arena.Attacker(partyLevel, "starter"), Arena.Defender(StoredHolds.LevelOf(Hold), Arena.Hold(Hold)), 1);
        match.Battle.Enter();
        match.Battle.AdvanceTurn();

        var (began, allocated) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        while (match.Battle.Outcome == CombatOutcome.InProgress) match.Battle.AdvanceTurn();
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        var (seconds, turns) = (Stopwatch.GetElapsedTime(began).TotalSeconds, match.Battle.Sim.Turn - 1);
        return (match.Battle.Results.CompleteCondition, new
        {
            bench = "battle",
            partyLevel,
            turns,
            timesRealTime = Math.Round(turns * SecondsPerTurn / seconds),
            bytesPerTurn = (double)allocated / turns,
        });
    }
}
