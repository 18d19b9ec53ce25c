/*
 * Gives each RoutRenderer a hero's position as the start and the cast position as the end of its
 * path. SetPreview chooses between paths for several heroes, one for the caster, or none; Update
 * then passes on the current positions, and the renderers ask AStarInterface for paths, whose
 * answers arrive in OnPathRequestComplete. GetTargets reads the path that arrived last, so it
 * finds nobody while a request is open.
 */
using System.Numerics;
using Engine.Graphics;
using XnaGeometry;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows the paths that characters will take when an ability moves them.</summary>
public sealed class AbilityPreviewRoutes
{
    /// <summary>Of heroes who are on the same floor and closer than this, only one gets a path.</summary>
    const int SquaredMinPathDist = 30 * 30;

    public required RoutRenderer[] lineRenderers;

    readonly List<Int3> heroPositions = new(3);
    /// <summary>
    /// The combatant whose path is shown; with -1, Update collects the positions of the heroes
    /// instead.
    /// </summary>
    int heroID = -1;
    bool enabled;

    public void SetPreview(in PreviewData data, Combatant? caster, AbilityTuningData? tuning)
    {
        Clear();
        enabled = data.Leash == PreviewData.LeashType.RallyPath
            || data.Leash == PreviewData.LeashType.LeashedPath && caster is not null && tuning is not null;
        if (!enabled)
        {
            Disable();
            return;
        }
        var all = data.Leash == PreviewData.LeashType.RallyPath;
        heroID = all ? -1 : caster!.Id;
        // Must come before SetLeash, because switching a renderer on resets its leash length.
        for (var i = 0; i < lineRenderers.Length; i++) lineRenderers[i].Enabled = all || i == 0;
        if (all) return;
        // Without projectile timing, a speed value of 2 gives (2 + 1) * 0.25 = 0.75 nodes a turn.
        var nodesPerTurn = data.HasFlags(PreviewData.Flags.UseProjectileTimingForRouteSpeed)
            ? tuning!.ProjectileTiming
            : ((int)((CharacterRow)caster!.Rules).Speed + 1) * 0.25f;
        lineRenderers[0].SetLeash(nodesPerTurn, tuning!);
    }

    public void Update(Vector3 castPosition)
    {
        if (!enabled) return;
        heroPositions.Clear();
        if (heroID < 1) CombatUtilities.HeroSimPositions(heroPositions);
        else if (CombatUtilities.GetCombatantFromId(heroID) is { } followed) heroPositions.Add(followed.Position);
        for (var i = 0; i + 1 < heroPositions.Count; i++)
            if (heroPositions[i].y == heroPositions[i + 1].y
                && AStarInterface.SquareDistance(heroPositions[i], heroPositions[i + 1]) <= SquaredMinPathDist)
            {
                heroPositions.RemoveAt(i + 1);
            }
        for (var i = 0; i < lineRenderers.Length; i++)
            if (i < heroPositions.Count) lineRenderers[i].Update(heroPositions[i], (Int3)castPosition);
            else lineRenderers[i].Clear();
    }

    public void GetTargets(int casterId, AbilityRow ability, int abilityLevel, DoActionOnTarget action)
    {
        var caster = CombatUtilities.GetCombatantFromId(casterId);
        if (caster is null
            || ZarnCore.Accessors.CombatSim?.AbilityManager.GetAbility(ability, abilityLevel)?.TuningData is not { } tuning)
        {
            return;
        }
        foreach (var route in lineRenderers) route.GetTargets(caster, tuning, action);
    }

    public void Clear()
    {
        heroPositions.Clear();
        foreach (var route in lineRenderers) route.Clear();
    }

    public void Disable()
    {
        enabled = false;
        foreach (var route in lineRenderers)
        {
            route.Clear();
            route.Enabled = false;
        }
    }
}

/// <summary>Shows one path. Requests a new one when its start or end has moved, but only one at a time.</summary>
public sealed class RoutRenderer(LineRenderer line)
{
    static readonly Vector3 InFrontOfRooms = new(0, 2, -5);

    Int3 startingPosition, targetPosition;
    ABPath? path;
    /// <summary>
    /// pathId belongs to the latest request. leashLength counts nodes, and the whole path is used
    /// unless it is positive. At 0.75 nodes a turn, a duration of 20 and a trigger time of 0 give
    /// (20 - 1) * 0.75 = 14.25, rounded up to 15.
    /// </summary>
    int pathId = -1, leashLength = -1;
    bool pending;

    public bool Enabled
    {
        get;
        set
        {
            if (value && !field) pathId = leashLength = -1;
            field = value;
        }
    }

    /// <summary>Limits the path to the distance that the hero can walk while the ability lasts.</summary>
    public void SetLeash(float nodesPerTurn, AbilityTuningData tuning) =>
        leashLength = (int)MathF.Ceiling((tuning.Duration - Math.Max(1, tuning.TriggerTime)) * nodesPerTurn);

    public void Update(Int3 start, Int3 end)
    {
        // Moves during an open request are not stored, so the first Update after the answer still
        // sees the difference and asks for the newest place.
        if (!Enabled) Clear();
        else if (!pending && (start != startingPosition || end != targetPosition))
        {
            (startingPosition, targetPosition) = (start, end);
            // Gives up the path but not the drawn line, which stays visible until the answer
            // comes.
            Forget();
            pending = true;
            pathId = AStarInterface.RequestPath(start, end, OnPathRequestComplete).PathID;
        }
    }

    public void GetTargets(Combatant caster, AbilityTuningData tuning, DoActionOnTarget action)
    {
        if (!Enabled || path is not { Path.Count: > 0 } way) return;
        var (from, last) = (way.Path[0].Position, way.Path[0].Position);
        // Cuts the path into runs on one floor and steps between floors. With A, B and C on one
        // floor and D and E on the next, it searches A to C, C to D and D to E.
        for (var i = 1; i < Reached(way); i++)
        {
            var here = way.Path[i].Position;
            if (here.y != from.y)
            {
                if (from != last) Search(from, last);
                Search(last, here);
                from = here;
            }
            last = here;
        }
        if (from != last) Search(from, last);

        void Search(Int3 start, Int3 end) => CombatantAI.TargetsInPath(caster, tuning, start, end, action);
    }

    /// <summary>
    /// With pending false, an answer still on its way is ignored, and the reset positions let the
    /// next Update ask again.
    /// </summary>
    public void Clear()
    {
        Outlines.Clear(line);
        Forget();
        (pending, startingPosition, targetPosition) = (false, default, default);
    }

    void Forget()
    {
        path?.Release();
        path = null;
    }

    int Reached(ABPath way) => leashLength > 0 ? Math.Min(leashLength, way.Path.Count) : way.Path.Count;

    void OnPathRequestComplete(ABPath found)
    {
        if (!pending || found.PathID != pathId) return;
        pending = false;
        // After an error the positions stay stored, so the same request is not repeated until the
        // start or end moves.
        if (found.Error)
        {
            Outlines.Clear(line);
            return;
        }
        path = found;
        // Matched by the Release in Forget, which also sets path to null so that each claim is
        // released only once.
        found.Claim();
        line.SetPoints([.. found.Path.Take(Reached(found)).Select(node => (Vector3)node.Position + InFrontOfRooms)]);
    }
}
