/*
 * Requests a path to each preferred objective and keeps the shortest one that ends at an
 * objective. The answers arrive through callbacks, so a counter of open requests tells when a
 * search is complete, and callers get null or a fallback until then. Each attacker has a
 * ClosestObjective that is searched again as turns pass, while each portal has a PortalObjective
 * that is searched once and joins several legs. Both are cached until they are reset.
 */
using System.Numerics;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Finds the objective with the shortest path, for attackers and for the preview of the route from a portal.</summary>
public sealed partial class CombatTargetingManager
{
    const int RePathTurns = 1;
    const int MostLegs = 3;

    readonly Dictionary<int, ClosestObjective> closestObjectives = [];
    readonly Dictionary<IPortal, PortalObjective> portalClosestObjectives = [];

    /// <summary>
    /// Answers still on their way do no harm: a dropped portal route ignores them, and a dropped
    /// attacker search is no longer asked.
    /// </summary>
    public void ResetClosestObjectives()
    {
        closestObjectives.Clear();
        portalClosestObjectives.Clear();
    }

    /// <summary>
    /// The position must match exactly. Targetable objectives come first if both lists have one
    /// there.
    /// </summary>
    public Combatant? GetObjectiveAtPosition(Int3 position) =>
        targetableObjectiveTargets.Find(objective => objective.Position == position)
        ?? nonTargetableObjectiveTargets.Find(objective => objective.Position == position);

    /// <summary>The route from the portal along the nearest objectives; null until the search is finished.</summary>
    public List<Vector3>? GetBestPathFromPortal(IPortal portal, Action<IPortal> callback)
    {
        // Only the callback of the call that started the search is kept.
        if (portalClosestObjectives.TryGetValue(portal, out var known)) return known.Finished ? known.VectorPath : null;
        var route = new PortalObjective(this, portal, callback);
        // Must be added before the search, since PathRequestComplete ignores answers for a route
        // that isn't in the dictionary.
        portalClosestObjectives.Add(portal, route);
        route.SearchLeg(GridSpaceConvertor.ToSpawnPosition(portal));
        return null;
    }

    Combatant? GetAttackerObjective(Combatant attacker)
    {
        var objectives = PreferredObjectives;
        // With a single objective there is nothing to compare, so no path is requested.
        if (objectives.Count <= 1) return objectives.Count == 0 ? null : objectives[0];
        var turn = Accessors.Sim!.Turn;
        if (!closestObjectives.TryGetValue(attacker.Id, out var known))
        {
            closestObjectives.Add(attacker.Id, known = new(this, attacker));
            known.Search(turn);
            return null;
        }
        // Read before the new search, which sets CurrentObjective to null. While a search is open,
        // the first objective stands in.
        var answer = known.CurrentObjective ?? objectives[0];
        // After a search in turn 10, turn 11 still uses its result and turn 12 starts the next
        // one.
        if (turn - known.LastTurnUpdated > RePathTurns) known.Search(turn);
        return answer;
    }

    void ForgetObjective(Combatant combatant)
    {
        closestObjectives.Remove(combatant.Id);
        if (!combatant.IsObjective) return;
        // The other attackers must not be sent to an objective that is gone.
        foreach (var (_, known) in closestObjectives) known.Forget(combatant);
    }

    /// <summary>Of two equally long paths, the one to the objective further right or higher up is better.</summary>
    static bool IsBetter(float length, Int3 end, float bestLength, Combatant? best) =>
        length < bestLength || (length == bestLength && (best is null || end.x > best.Position.x || end.y > best.Position.y));

    sealed class ClosestObjective
    {
        readonly CombatTargetingManager manager;
        readonly Combatant combatant;
        /// <summary>
        /// Created once, so that a search doesn't need a new delegate for each request.
        /// </summary>
        readonly Action<ABPath> onPathComplete;
        /// <summary>
        /// The best one of the search so far; it becomes CurrentObjective only when no request is
        /// open.
        /// </summary>
        Combatant? objective;
        float distance;
        int waiting;

        public ClosestObjective(CombatTargetingManager manager, Combatant combatant)
        {
            this.manager = manager;
            this.combatant = combatant;
            onPathComplete = PathRequestComplete;
        }

        public Combatant? CurrentObjective { get; private set; }
        public int LastTurnUpdated { get; private set; }

        public void Search(int turn)
        {
            LastTurnUpdated = turn;
            CurrentObjective = null;
            distance = float.MaxValue;
            foreach (var target in manager.PreferredObjectives)
            {
                // Not set to 0 at the start of a search, because answers to an earlier one may
                // still come and are counted down as well.
                waiting++;
                AStarInterface.RequestPath(combatant.Position, target.Position, onPathComplete);
            }
        }

        public void Forget(Combatant removed)
        {
            if (objective == removed) objective = null;
            if (CurrentObjective == removed) CurrentObjective = null;
        }

        /// <summary>Also called for objectives that can't be reached; they never count as the nearest.</summary>
        void PathRequestComplete(ABPath path)
        {
            // Failed paths count as answers, too; otherwise one unreachable objective would keep
            // the search open.
            waiting--;
            if (!path.Error && IsBetter(path.TotalLength, path.EndPoint, distance, objective)
                && manager.GetObjectiveAtPosition(path.EndPoint) is { } found)
                (distance, objective) = (path.TotalLength, found);
            if (waiting == 0) CurrentObjective = objective;
        }
    }

    /// <summary>The route from a portal: to the nearest objective, from there to the next one, and so on up to three.</summary>
    sealed class PortalObjective(CombatTargetingManager manager, IPortal portal, Action<IPortal> callback)
    {
        /// <summary>
        /// Objectives of earlier legs are left out, so the route doesn't lead back to them.
        /// </summary>
        readonly List<Combatant> reached = [];
        readonly List<Vector3> leg = [];
        Combatant? best;
        float distance;
        int waiting;

        public List<Vector3> VectorPath { get; } = [];
        public bool Finished { get; private set; }

        public void SearchLeg(Int3 from)
        {
            (best, distance) = (null, float.MaxValue);
            foreach (var target in manager.PreferredObjectives)
            {
                if (reached.Contains(target)) continue;
                waiting++;
                AStarInterface.RequestPath(from, target.Position, PathRequestComplete);
            }
            // No request was made because there are no objectives or all are reached. With two
            // objectives, the third leg ends here.
            if (waiting == 0) Finish();
        }

        void PathRequestComplete(ABPath path)
        {
            // The route was dropped by a reset, so it stops without a callback.
            if (manager.portalClosestObjectives.GetValueOrDefault(portal) != this) return;
            waiting--;
            if (!path.Error && IsBetter(path.TotalLength, path.EndPoint, distance, best)
                && manager.GetObjectiveAtPosition(path.EndPoint) is { } found)
            {
                (distance, best) = (path.TotalLength, found);
                leg.Clear();
                leg.AddRange(path.VectorPath);
            }
            if (waiting > 0) return;
            // None of the remaining objectives can be reached; the route ends with the legs found
            // so far, possibly none.
            if (best is null)
            {
                Finish();
                return;
            }
            VectorPath.AddRange(leg);
            reached.Add(best);
            // The next leg starts at the last point of this one, which has to be read before the
            // list is cleared for new paths.
            if (reached.Count == MostLegs) Finish();
            else SearchLeg((Int3)leg[^1]);
        }

        void Finish()
        {
            // Set before the callback, so that GetBestPathFromPortal already returns the route
            // when called from there.
            Finished = true;
            callback(portal);
        }
    }
}
