using XnaGeometry;
using ZarnCore;

namespace Workbench.Battles;

/// <summary>Reports heroes who neither move nor act for a long time although nothing stops them.</summary>
sealed class IdlenessWatch(CombatSim sim)
{
    const int LongestIdleness = 60;

    readonly Dictionary<Combatant, (Int3 Place, int Since)> lastMoves = [];

    public void Look()
    {
        foreach (var hero in sim.State.Attackers)
        {
            if (!hero.IsHero) continue;
            var isBusy = hero.IsExecutingAbility || hero.BehaviorStatus != BehaviorStatus.Normal || WaitsForAFight(hero);
            if (isBusy || !lastMoves.TryGetValue(hero, out var last) || last.Place != hero.Position)
                lastMoves[hero] = (hero.Position, sim.Turn);
            else if (sim.Turn - last.Since == LongestIdleness)
                throw new InvalidOperationException($"a hero idles at {hero.Position} since turn {last.Since}");
        }
    }

    /// <summary>On narrow stairs a hero can't pass the one who fights in front of him.</summary>
    static bool WaitsForAFight(Combatant hero) =>
        hero is CombatCharacter { BlockingCharacter: not 0 and var inFront }
        && CombatUtilities.GetCombatantFromId(inFront) is { OutOfCombat: false };
}
