/*
 * Keeps a numbered marker for each portal that is enabled when it is created. Visibility of the
 * markers goes through Show, which tests each one's portal: Activate wants all, SetPortalOn one or
 * none. Game mode events hide the markers when a battle begins or attack planning ends, and decide
 * whether numbers are shown. PortalRenderObject copies the marker from a template, puts it at the
 * start point, which PortalsColliders uses for its boxes too, and adapts it to tunnels.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>Marks the portals that raiders can use.</summary>
public sealed class PortalsRenderer : IGameComponent
{
    readonly List<PortalRenderObject> portalRenderObjects = [];
    /// <summary>
    /// Records the last call of Activate or Deactivate, not what is visible: SetPortalOn and the
    /// mode events switch markers without changing it.
    /// </summary>
    bool activated = true;

    /// <summary>At home and in recordings nobody chooses a portal, and numbers would lie between buttons or over the raiders.</summary>
    bool hasNumbers = true;

    public SceneObject RootObject { get; private set; } = null!;

    public void Create()
    {
        RootObject = new("portalsRenderer");
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        EventManager.Instance.AddListener<GameModeStateExitedEvent>(this, OnAttackPlanningStateExited);
        EventManager.Instance.AddListener<PortalInstantiationEvent>(this, PortalInstantiationEventHandler);
    }

    public void Destroy() => Scene.DestroyNow(RootObject);

    public void Activate()
    {
        if (!activated) Show(_ => true);
        activated = true;
    }

    public void Deactivate(bool leaveSelectedOn = false)
    {
        // A second call is ignored, even with another value of leaveSelectedOn.
        if (!activated) return;
        activated = false;
        // Without a selection this hides all markers, as null matches no portal.
        SetPortalOn(leaveSelectedOn ? PortalPlacementRegister.Instance.SelectedPortal : null);
    }

    /// <summary>Shows only this portal, or none.</summary>
    public void SetPortalOn(IPortal? portal) => Show(shown => shown == portal);

    public void SetPortalOn(int index) => SetPortalOn(PortalPlacementRegister.Instance.PortalByIndex(index));
    public void DisablePortals() => SetPortalOn(null);
    public PortalRenderObject? GetPortalRenderObjectFor(IPortal portal) => portalRenderObjects.Find(shown => shown.Portal == portal);

    void Show(Predicate<IPortal> wanted)
    {
        foreach (var shown in portalRenderObjects) shown.SetActive(wanted(shown.Portal));
    }

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        var mode = entered.StateType;
        if (mode == typeof(GameModeAttackState) || mode == typeof(GameModeDefenseState)) DisablePortals();
        // Remembered because markers that are made later in the same mode need it too.
        hasNumbers = mode != typeof(GameModeYourFortressState) && mode != typeof(GameModeReplayState);
        foreach (var shown in portalRenderObjects) shown.ShowNumber(hasNumbers);
    }

    void OnAttackPlanningStateExited(GameModeStateExitedEvent exited)
    {
        if (exited.StateType == typeof(GameModeAttackPlanningState)) DisablePortals();
    }

    void PortalInstantiationEventHandler(PortalInstantiationEvent change)
    {
        if (!change.Portal.Enabled) return;
        if (change.EventType == InstantiationEvent.Type.Create)
        {
            var added = new PortalRenderObject(change.Portal, RootObject.Transform);
            added.ShowNumber(hasNumbers);
            portalRenderObjects.Add(added);
        }
        else if (GetPortalRenderObjectFor(change.Portal) is { } gone)
        {
            portalRenderObjects.Remove(gone);
            gone.Destroy();
        }
    }
}

/// <summary>A portal's marker, with its number.</summary>
public sealed class PortalRenderObject
{
    readonly SceneObject rootObject = new("portalRoot");
    readonly SceneObject? sign;

    public PortalRenderObject(IPortal portal, Transform parent)
    {
        Portal = portal;
        rootObject.Transform.SetParent(parent);
        // Without the template the root stays empty and the sign null; SetActive, ShowNumber and
        // Destroy still work.
        if (Templates.Find("VFX_Cast_Portal_Spawner") is not { } template) return;
        // The index counts from 0, so the first portal is shown as 1.
        var number = PortalPlacementRegister.Instance.PortalIndex(portal) + 1;
        var marker = Templates.Copy(template, rootObject.Transform);
        marker.Name = $"PortalRenderObject_{number}";
        marker.Transform.LocalPosition = StartPointOf(portal);
        marker.GetBelow<Label>(inactiveToo: true)?.Text = $"{number}";
        sign = marker.Find("sign");
        // A position without a cell gives null, which isn't true, and the marker stays at its
        // start point.
        if (Grid.Instance.CellVerified(portal.GridPos)?.HasProperty(GridCell.PropertiesMasks.Underground) == true)
            FitIntoTunnel(marker, portal);
    }

    public IPortal Portal { get; }

    /// <summary>The position where the raid begins.</summary>
    public static System.Numerics.Vector3 StartPointOf(IPortal portal) =>
        IntroUtilities.UseIntroSpacing
            ? IntroUtilities.GetStartingPoint(portal)
            : ZarnCore.FortressMap.GridSpaceConvertor.ToSpawnPosition(portal);

    public void SetActive(bool active)
    {
        if (!AppState.Instance.OnQuitting) rootObject.SetActive(active);
    }

    public void ShowNumber(bool shown) => sign?.SetActive(shown);

    public void Destroy() => Scene.Destroy(rootObject);

    /// <summary>
    /// Under the ground it stands between the last posts of the tunnel and in front of its wall, and its number in front of the earth.
    /// </summary>
    static void FitIntoTunnel(SceneObject marker, IPortal portal)
    {
        const float size = 0.68f, depth = 5, fromPost = 8;
        marker.Transform.LocalScale = new(size);
        // Replaces the position set by the constructor, and uses the spawn position even with
        // intro spacing.
        System.Numerics.Vector3 inside = ZarnCore.FortressMap.GridSpaceConvertor.ToSpawnPosition(portal);
        marker.Transform.LocalPosition = new(inside.X - fromPost, inside.Y, depth);
        if (marker.Find("sign")?.Transform is not { } sign) return;
        // The sign inherits the marker's scale; dividing by it restores the size, as 1 / 0.68 *
        // 0.68 = 1.
        sign.LocalScale /= size;
        // The offset is scaled as well: -(5 + 2) / 0.68 is about -10.3, which the marker's scale
        // turns into -7. With the marker at a depth of 5, a sign directly under it ends at -2.
        sign.LocalPosition = sign.LocalPosition with { Z = -(depth + 2) / size };
    }
}
