/*
 * Keeps lists of objectives, attacking heroes and marked enemies, and answers from them where a
 * combatant should go. The lists are filled and emptied by the events that Init subscribes to, so
 * it has to be called before combatants are created. Objectives of attackers are chosen by path
 * length, those of defenders and marked enemies by straight distance.
 */
namespace ZarnCore;

/// <summary>What all combatants of a team know: the objectives, the leading hero, and the enemies to attack first.</summary>
public sealed partial class CombatTargetingManager
{
    readonly List<Combatant> targetableObjectiveTargets = [];
    readonly List<Combatant> nonTargetableObjectiveTargets = [];
    /// <summary>
    /// In the order of entry, on which GetLeadingCombatant relies.
    /// </summary>
    readonly List<Combatant> attackingHeroes = [];
    /// <summary>
    /// Ids of the enemies that attackers should go for, not of attackers; the other set is for the
    /// defenders.
    /// </summary>
    readonly HashSet<int> attackerPriorityTargets = [];
    readonly HashSet<int> defenderPriorityTargets = [];

    /// <summary>When the boss falls, all other objectives fall, too.</summary>
    public Combatant? Boss { get; private set; }

    public bool ObjectiveTargetExists => PreferredObjectives.Count > 0;
    public int ObjectiveTargetCount => PreferredObjectives.Count;

    /// <summary>
    /// Objectives that aren't targetable count only when no targetable one is left. This is the
    /// list itself, not a copy.
    /// </summary>
    List<Combatant> PreferredObjectives =>
        targetableObjectiveTargets.Count > 0 ? targetableObjectiveTargets : nonTargetableObjectiveTargets;

    public void Init(SimBase sim)
    {
        CombatEventsCombatantCreated.AddListener(sim, CombatantCreated);
        CombatEventsCombatantRemoved.AddListener(sim, CombatantRemoved);
        CombatEventSetPriorityTarget.AddListener(sim, SetPriorityTarget);
    }

    public Combatant? GetObjective(Combatant combatant) => combatant.TeamId switch
    {
        Constants.AttackerTeamID => GetAttackerObjective(combatant),
        Constants.DefenderTeamID => GetDefenderObjective(combatant),
        _ => null,
    };

    /// <summary>Guards stay in their room; other defenders go to the nearest hero.</summary>
    Combatant? GetDefenderObjective(Combatant defender)
    {
        if (defender.TargetType == TargetType.Patrol || defender.CombatStats.HasStatus(StatusBehaviorID.GuardPatrol)) return null;
        return Closest(attackingHeroes, defender, null);
    }

    /// <summary>The last hero among those who entered before this one who can lead him.</summary>
    public Combatant? GetLeadingCombatant(CombatCharacter hero)
    {
        // Goes back from the hero just before him: for index 3 it tests 2, 1 and 0. For a hero who
        // isn't in the list, IndexOf gives -1 and the loop doesn't run.
        for (var i = attackingHeroes.IndexOf(hero) - 1; i >= 0; i--)
            if (hero.ValidLeadingHero(attackingHeroes[i], true)) return attackingHeroes[i];
        return null;
    }

    /// <summary>Makes the nearest marked enemy the combatant's target. Returns true if there is one.</summary>
    public bool GetPriorityTarget(Combatant combatant)
    {
        var marked = combatant.TeamId == Constants.AttackerTeamID ? attackerPriorityTargets : defenderPriorityTargets;
        if (marked.Count == 0) return false;
        // An obstacle that is being attacked stays the target, and the result is true although no
        // marked enemy was chosen.
        if (combatant.TargetCombatant is { IsObstacle: true }) return true;
        if (Closest(CombatantAI.GetTargetingTargets(combatant, TargetingBehaviors.Enemy), combatant, marked) is not { } found) return false;
        // An unchanged target isn't set again, but the target type below is still updated.
        if (combatant.TargetCombatant != found)
        {
            combatant.SetTarget(found, true, false);
            combatant.PriorityTargeting = true;
        }
        if (combatant.TargetType != TargetType.Engaged) combatant.TargetType = TargetType.Rally;
        return true;
    }

    /// <param name="team">The team of the marked combatant.</param>
    public void SetPriorityTarget(int team, int id, bool add)
    {
        // The marked combatant's opponents need the id, so the set of the other team is used.
        var marked = team == Constants.AttackerTeamID ? defenderPriorityTargets : attackerPriorityTargets;
        if (add) marked.Add(id);
        else marked.Remove(id);
    }

    static Combatant? Closest(List<Combatant> candidates, Combatant to, HashSet<int>? ids)
    {
        Combatant? best = null;
        var bestDistance = int.MaxValue;
        foreach (var candidate in candidates)
        {
            // Without ids the comparison is null == false, which is false, so no candidate is left
            // out for its id.
            if (candidate.TeamId == to.TeamId || ids?.Contains(candidate.Id) == false) continue;
            var distance = AStarInterface.SquareDistance(candidate.Position, to.Position);
            // At equal distance the earlier candidate in the list wins.
            if (distance < bestDistance) (best, bestDistance) = (candidate, distance);
        }
        return best;
    }

    void CombatantCreated(Combatant combatant)
    {
        // Whether it is targetable is read only here and decides on its list.
        if (combatant.IsObjective)
        {
            (combatant.IsTargetable ? targetableObjectiveTargets : nonTargetableObjectiveTargets).Add(combatant);
            if (combatant.IsBoss) Boss = combatant;
        }
        if (combatant.IsHero && combatant.TeamId == Constants.AttackerTeamID) attackingHeroes.Add(combatant);
    }

    void CombatantRemoved(Combatant combatant)
    {
        // Remove does nothing for a missing entry, so no check of the combatant's kind is needed.
        attackingHeroes.Remove(combatant);
        attackerPriorityTargets.Remove(combatant.Id);
        defenderPriorityTargets.Remove(combatant.Id);
        ForgetObjective(combatant);
        // A way may be free now, so the heroes are reset.
        if (combatant.IsObstacle) FindNewWays();
        if (!combatant.IsObjective) return;
        // Tries both lists, because IsTargetable may have changed since the combatant was added.
        targetableObjectiveTargets.Remove(combatant);
        nonTargetableObjectiveTargets.Remove(combatant);
        if (!combatant.IsBoss) return;
        Boss = null;
        // The boss has already left the lists, so only the others are deactivated.
        foreach (var objective in targetableObjectiveTargets) objective.IsActive = false;
        foreach (var objective in nonTargetableObjectiveTargets) objective.IsActive = false;
    }

    void FindNewWays()
    {
        foreach (var hero in attackingHeroes) hero.Reset();
    }
}
