using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Between battles each guard has a time of his own: he strolls to some place in his lane, stays there as long as he likes, and goes on.
/// </summary>
public sealed class GuardsLeisure
{
    const int ShortestStay = 14, LongestStay = 60;

    /// <summary>The turns in which those who stand somewhere go on, by their ids.</summary>
    readonly Dictionary<int, int> goesOn = [];

    static int Turn => Accessors.Sim!.Turn;

    public void Begin(Combatant guard)
    {
        guard.CombatStats.SpeedGear = SpeedGear.Slowest;
        CombatEventsAbilityStatusChanged.SendMessage(guard);
        goesOn[guard.Id] = Turn + Luck.Dice.Next(LongestStay);
    }

    public void Stay(Combatant guard) => goesOn[guard.Id] = Turn + Luck.Dice.Next(ShortestStay, LongestStay);

    public void Update(Combatant guard, int lane)
    {
        if (goesOn.TryGetValue(guard.Id, out var turn))
        {
            if (Turn >= turn && guard.OwningBuildItem is IRoom room) Stroll(guard, room, lane);
        }
        else if (guard.Position == guard.TargetPosition) Stay(guard);
    }

    void Stroll(Combatant guard, IRoom room, int lane)
    {
        goesOn.Remove(guard.Id);
        var (from, to) = (room.GetPatrolPoint(lane, true), room.GetPatrolPoint(lane, false));
        var steps = (to.x - from.x) / AStarInterface.NodeDistance;
        guard.Reset();
        guard.SetTarget(new(from.x + Luck.Dice.Next(steps + 1) * AStarInterface.NodeDistance, from.y, from.z));
        guard.TargetType = TargetType.Patrol;
    }
}
