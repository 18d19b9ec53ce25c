/*
 * Rehearses a raid from the selected portal in the fortress simulation and draws the stretches of
 * the raider's way that leave the displayed route. ShowPath starts or stops a rehearsal;
 * OnTurnUpdated then takes the status from Starting to Running, and to Stopped once the raider
 * arrives or his time is up. Rewind ends the rehearsal and DrawPath draws the result, or leaves it
 * to OnRouteShown if the route isn't there yet. ForceStop ends everything at once, without waiting
 * for a turn.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// Shows in the player's own fortress where raiders from the selected portal leave the shortest path because of gates and hatches. It lets
/// one walk there unseen, and draws all of his way that isn't part of the shown path.
/// </summary>
public sealed class PathPreview : IGameComponent
{
    /// <summary>In the first and the last one, the change waits for the end of the turn.</summary>
    enum Status { Stopped, Starting, Running, Stopping }

    const string VisTemplate = "SimPathVisualization";
    const int MostLines = 8;
    const float TilesPerMeter = 0.2f;

    readonly RaidRehearsal rehearsal = new();
    readonly List<Vector3> simPath = new(128);
    readonly List<LineRenderer> lineRenderers = new(MostLines);
    SceneObject lineRenderersParent = null!;
    Pool<LineRenderer> lineRendererPool = null!;
    /// <summary>
    /// Kept by ForceStop, so that the path can be shown again once the simulation is restored.
    /// </summary>
    IPortal? selectedPortal;
    Status status;
    bool showingPath, waitingForNavPath;
    int finalTurn;

    static bool IsPlacing => BuildItemPlacerComponent.Instance?.Held is { IsPlacing: true };

    public void Create()
    {
        lineRenderersParent = new("SimPathPreviewsContainer");
        lineRendererPool = new(MostLines, () =>
        {
            var line = Templates.Copy(Templates.Find(VisTemplate)!, lineRenderersParent.Transform);
            line.SetActive(false);
            return line.Get<LineRenderer>()!;
        });
        PortalSelectedEvent.AddListener(this, OnPortalSelected);
        KillPathPreview.AddListener(this, ForceStop);
        StartingFortressProgressionUpdate.AddListener(this, ForceStop);
        SimInitializationComplete.AddListener(this, ShowSelectedPath);
        FortressEnvSimRestored.AddListener(this, () => ShowPath(selectedPortal));
        CombatEventsTurnUpdated.AddListener(this, OnTurnUpdated);
        NavRouteRenderComplete.AddListener(this, OnRouteShown);
        // The simulation may be ready before this component listens for its event.
        if (ZarnCore.Accessors.Sim is not null) ShowSelectedPath();
    }

    public void Destroy()
    {
        ForceStop();
        Scene.Destroy(lineRenderersParent);
    }

    public void ShowPath(IPortal? portal)
    {
        if (KingdomsStateContainer.IsInKingdoms && KingdomBattleInfo.IsAgainstOutpost) return;
        if (portal is not null && !PortalPlacementRegister.PortalHasValidPathToObjective(portal)) return;
        // The same portal changes nothing while its rehearsal is under way or its result is shown.
        // After ForceStop neither holds, and it is rehearsed anew.
        if (portal is not null && portal == selectedPortal && (status != Status.Stopped || showingPath)) return;
        if (IsPlacing) return;
        // The returns above come first, so a refused portal leaves the earlier selection and its
        // preview as they were.
        selectedPortal = portal;
        // If B is chosen while A is running, Finish sets Stopping, and the next turn rewinds A and
        // begins B.
        if (portal is not null && status == Status.Stopped) Begin();
        else Finish();
    }

    /// <summary>The fortress is about to change.</summary>
    public void ForceStop()
    {
        HidePath();
        Rewind();
    }

    public void HidePath()
    {
        simPath.Clear();
        foreach (var line in lineRenderers)
        {
            line.SceneObject.SetActive(false);
            lineRendererPool.ReleaseObject(line);
        }
        lineRenderers.Clear();
        showingPath = false;
    }

    void ShowSelectedPath() => ShowPath(PortalPlacementRegister.Instance.SelectedPortal);

    void OnPortalSelected(IPortal? portal)
    {
        if (ZarnCore.Accessors.Sim is not null) ShowPath(portal);
    }

    void Begin()
    {
        HidePath();
        status = Status.Starting;
        rehearsal.Begin();
    }

    /// <summary>Another portal was selected, or none, or the raider has arrived.</summary>
    void Finish()
    {
        HidePath();
        if (status != Status.Stopped) status = Status.Stopping;
    }

    void OnTurnUpdated(int turn)
    {
        switch (status)
        {
            // what is still to be seen comes first
            case Status.Starting when Accessors.CombatRenderer is not { HasQueuedEvents: true }:
                PathPreviewToggled.SendMessage(true);
                InstantTurnSpeed.SendMessage(true);
                rehearsal.Send(selectedPortal!);
                // Limits a raider who doesn't arrive: sent on turn 40 with a limit of 500, he is
                // stopped at turn 540, and his way up to there is drawn.
                finalTurn = turn + Tuning.Game.CombatTurnLimit;
                status = Status.Running;
                break;
            case Status.Running when rehearsal.HasArrived || turn >= finalTurn:
                // Takes the way before Rewind ends the rehearsal. Begin has emptied simPath, so it
                // holds this run alone.
                simPath.AddRange(rehearsal.Way.Select(place => NavRouteRendererComponent.ToLine(place)));
                Rewind();
                DrawPath();
                break;
            case Status.Stopping:
                Rewind();
                if (selectedPortal is not null) Begin();
                break;
        }
    }

    void Rewind()
    {
        if (status == Status.Stopped) return;
        // Set even when the simulation is gone and nothing can be rewound, so that the next
        // ShowPath can begin.
        status = Status.Stopped;
        if (ZarnCore.Accessors.Sim is null) return;
        rehearsal.End();
        PathPreviewToggled.SendMessage(false);
        InstantTurnSpeed.SendMessage(false);
    }

    void OnRouteShown()
    {
        if (waitingForNavPath && status == Status.Stopped && selectedPortal is not null) DrawPath();
    }

    void DrawPath()
    {
        var route = GameComponentFactory.Instance.GetComponent<NavRouteRendererComponent>().VectorArrayDoublePath;
        waitingForNavPath = route.Count == 0;
        // The first point of the route is needed below, so an empty route has to wait for
        // OnRouteShown.
        if (waitingForNavPath) return;
        var stretches = new Stretches();
        // The route goes in first and its own result is ignored, because it is displayed already.
        // The raider's way, begun at the route's first point so that the two join, then yields
        // what differs.
        stretches.Add(route);
        foreach (var detour in stretches.Add([route[0], .. simPath]))
        {
            // When the pool gives no more lines, the remaining detours are left out.
            if (lineRendererPool.GetObject() is not { } line) break;
            line.SetPoints([.. detour]);
            line.Tiling = TilesPerMeter;
            line.SceneObject.SetActive(true);
            lineRenderers.Add(line);
        }
        // Set even if there was no detour, so that asking for the same portal again doesn't repeat
        // the rehearsal.
        showingPath = true;
    }
}
