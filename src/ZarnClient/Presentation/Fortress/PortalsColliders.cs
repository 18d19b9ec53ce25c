/*
 * Keeps a touchable box for each portal, added and removed as PortalInstantiationEvent reports it.
 * Activate and Deactivate switch the whole list, SetPortalCollisionObjectActivation a single
 * entry. PortalSelectorComponent casts a ray against the layer of the boxes and finds the portal
 * by the object that was hit.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Makes an invisible area at every portal that the player can touch, while he has to choose one.</summary>
public sealed class PortalsColliders : IGameComponent
{
    public const int Layer = 10;

    readonly List<PortalColliderObject> portalColliderObjects = [];
    /// <summary>
    /// The last state set for all; switching a single entry doesn't change it.
    /// </summary>
    bool activated;

    public SceneObject RootObject { get; private set; } = null!;

    public void Create()
    {
        RootObject = new("portalsColliders");
        EventManager.Instance.AddListener<PortalInstantiationEvent>(this, PortalInstantiationEventHandler);
    }

    public void Destroy() => Scene.Destroy(RootObject);

    public void Activate() => SetPortalCollisionObjectsActivations(true);
    public void Deactivate() => SetPortalCollisionObjectsActivations(false);

    public void SetPortalCollisionObjectActivation(int portalIndex, bool active)
    {
        // Indices follow the order of creation and close up when a portal goes; one out of range
        // is ignored.
        if (portalIndex >= 0 && portalIndex < portalColliderObjects.Count) portalColliderObjects[portalIndex].SetActive(active);
    }

    public PortalColliderObject? GetPortalColliderObjectFor(SceneObject touched) =>
        portalColliderObjects.Find(one => one.SelectionCollider == touched);
    public PortalColliderObject? GetPortalColliderObjectFor(IPortal portal) => portalColliderObjects.Find(one => one.Portal == portal);

    void SetPortalCollisionObjectsActivations(bool active)
    {
        // A repeated call ends here, so entries that were switched singly in between keep their
        // state.
        if (activated == active) return;
        activated = active;
        foreach (var one in portalColliderObjects) one.SetActive(active);
    }

    void PortalInstantiationEventHandler(PortalInstantiationEvent change)
    {
        if (change.EventType == InstantiationEvent.Type.Create) portalColliderObjects.Add(new(change.Portal, RootObject.Transform));
        else if (GetPortalColliderObjectFor(change.Portal) is { } gone)
        {
            portalColliderObjects.Remove(gone);
            gone.Destroy();
        }
    }
}

public sealed class PortalColliderObject
{
    /// <summary>The size of a room.</summary>
    static readonly Vector3 Size = new(32, 20, 0);

    public PortalColliderObject(IPortal portal, Transform parent)
    {
        Portal = portal;
        SelectionCollider = new("selectionCollider") { Layer = PortalsColliders.Layer };
        SelectionCollider.SetActive(false);
        // The centre of the box carries the position, not the object. The start point is the
        // middle of the lower edge: the box reaches 16 to each side and 20 upwards.
        SelectionCollider.Add(new BoxCollider
        {
            Size = Size,
            Center = PortalRenderObject.StartPointOf(portal) + new Vector3(0, Size.Y / 2, 0),
        });
        SelectionCollider.Transform.SetParent(parent);
    }

    public IPortal Portal { get; }
    public SceneObject SelectionCollider { get; }

    public void SetActive(bool active)
    {
        if (!AppState.Instance.OnQuitting) SelectionCollider.SetActive(active);
    }

    public void Destroy() => Scene.Destroy(SelectionCollider);
}
