/*
 * Draws the selected portal's route as a line and keeps its points for others to read. Selecting a
 * portal, starting combat or restoring the simulation leads to Recalc, which asks the simulation's
 * TargetingManager for the path. A path that is there at once is drawn directly; otherwise
 * ClosestPortalObjectiveSet fetches it when the search ends. Both ways end in the static Set,
 * which fills the points and shows the line.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>A new route is shown.</summary>
public sealed class NavRouteRenderComplete : StaticBaseEvent<NavRouteRenderComplete>;

/// <summary>Shows the path that raiders will take from the selected portal.</summary>
public sealed class NavRouteRendererComponent : IGameComponent
{
    const float YOffset = 2, FixedZ = -5, TilesPerMeter = 0.2f, VerticalStep = AStarInterface.NodeDistance;
    const string VisTemplate = "PathVisualization";

    readonly List<Vector3> vectorArrayDoublePath = new(128);
    /// <summary>
    /// False from OnKill until OnRestored; meanwhile no request brings the line back.
    /// </summary>
    bool canShowPath = true;
    LineRenderer? line;

    /// <summary>Empty while no route is shown or the path is still being searched.</summary>
    public IReadOnlyList<Vector3> VectorArrayDoublePath => vectorArrayDoublePath;

    static PortalPlacementRegister Portals => PortalPlacementRegister.Instance;

    public void Create()
    {
        if (Templates.Find(VisTemplate) is { } template)
        {
            line = Templates.Copy(template).Get<LineRenderer>();
            // Hidden until there is a route to show.
            line!.SceneObject.SetActive(false);
        }
        PortalSelectedEvent.AddListener(this, OnPortalSelected);
        CombatGameModeInitializedEvent.AddListener(this, Recalc);
        KillPathPreview.AddListener(this, OnKill);
        FortressEnvSimRestored.AddListener(this, OnRestored);
        // A portal may have been selected before the listeners were added, and its event won't
        // come again.
        if (Portals.SelectedPortal is not null) Recalc();
    }

    public void Destroy()
    {
        // The line's object may have been destroyed already, as it isn't a child of anything owned
        // here.
        if (line is { IsDestroyed: false }) Scene.Destroy(line.SceneObject);
        line = null;
    }

    /// <summary>The last point is the objective, and the line ends before it. Where the path climbs, points are added.</summary>
    public static void Set(IReadOnlyList<Vector3>? path, LineRenderer? line, List<Vector3> points)
    {
        points.Clear();
        if (path is null || line is null) return;
        // Lies off the line's plane at Z = -5, so the first point isn't taken for a duplicate.
        var previous = new Vector3(0, 1, 0);
        var length = 0f;
        for (var i = 0; i < path.Count - 1; i++)
        {
            var point = ToLine(path[i]);
            if (!Maths.Nearly(point, previous))
            {
                points.Add(point);
                // Only tells later whether the line has any extent.
                if (points.Count > 1) length += Vector3.Distance(previous, point);
            }
            previous = point;
            var climb = path[i + 1].Y - path[i].Y;
            // A climb of 12 is three steps of 4 and adds points at 4 and 8; the next path point
            // supplies the one at 12. Climbs and drops of less than 8 add none.
            for (var step = 1; step < Math.Abs((int)(climb / VerticalStep)); step++)
                points.Add(point with { Y = point.Y + MathF.CopySign(VerticalStep * step, climb) });
        }
        line.SetPoints([.. points]);
        // A line without length gets no tiling.
        line.Tiling = length > 0 ? TilesPerMeter : 0;
        line.SceneObject.SetActive(true);
        NavRouteRenderComplete.SendMessage();
    }

    /// <summary>Where a line is drawn for somebody who stands there.</summary>
    public static Vector3 ToLine(Vector3 place) => new(place.X, place.Y + YOffset, FixedZ);

    public void Recalc()
    {
        // Cleared before anything can return, so readers don't get the points of the former route.
        vectorArrayDoublePath.Clear();
        if (!canShowPath) return;
        if (!PortalPlacementRegister.PortalHasValidPathToObjective(Portals.SelectedPortal))
        {
            HidePath();
            return;
        }
        // The callback is for a path that isn't ready yet.
        var path = ZarnCore.Accessors.Sim?.TargetingManager.GetBestPathFromPortal(Portals.SelectedPortal!, ClosestPortalObjectiveSet);
        if (path is { Count: > 0 }) Set(path);
    }

    public void HidePath() => line?.SceneObject.SetActive(false);

    /// <summary>Called when the search has ended.</summary>
    static void ClosestPortalObjectiveSet(IPortal portal)
    {
        // Asks again for the finished path, with an empty callback so as not to start over. The
        // component is looked up because it may have gone during the search.
        if (ZarnCore.Accessors.Sim?.TargetingManager.GetBestPathFromPortal(portal, static _ => { }) is { Count: > 0 } path
            && GameComponentFactory.Instance.TryGetComponent<NavRouteRendererComponent>(out var routes)) routes.Set(path);
    }

    void Set(IReadOnlyList<Vector3> path)
    {
        // Checked again, since the route may have been killed or the portal deselected during the
        // search.
        if (canShowPath && Portals.SelectedPortal is not null) Set(path, line, vectorArrayDoublePath);
    }

    /// <summary>
    /// The portal is read from the register, not from the event.
    /// </summary>
    void OnPortalSelected(IPortal? portal) => Recalc();

    void OnKill()
    {
        // Set as well as hiding the line, or the next Recalc would show it again.
        canShowPath = false;
        HidePath();
    }

    void OnRestored()
    {
        // Has to come first, because Recalc returns early while it is false.
        canShowPath = true;
        Recalc();
    }
}
