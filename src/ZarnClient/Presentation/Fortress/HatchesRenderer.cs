/*
 * Keeps one render object per hatch, adding and removing them as hatches are created and removed.
 * A deserialized game state shows them all, and Deactivate hides them until the next Activate.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>Shows the hatches of the fortress, which can all be hidden.</summary>
public sealed class HatchesRenderer() : BuildItemsRenderer<IHatch, HatchRenderObject>("hatchesRenderer")
{
    /// <summary>
    /// The last state asked for, not that of each object: Placed shows a single hatch without
    /// changing it.
    /// </summary>
    bool activated;

    public static HatchesRenderer? Instance { get; private set; }

    public override void Create()
    {
        base.Create();
        EventManager.Instance.AddListener<HatchInstantiationEvent>(this, HatchInstantiationEventHandler);
        EventManager.Instance.AddListener<GameStateDeserialized>(this, Activate);
        Instance = this;
    }

    public override void Destroy()
    {
        Instance = null;
        base.Destroy();
    }

    public void Activate() => SetHatchRenderObjectsActivations(true);
    [Offered] public void Deactivate() => SetHatchRenderObjectsActivations(false);

    protected override HatchRenderObject Make(IHatch hatch) => new(hatch, RootObject.Transform);

    /// <summary>Hatches move without an animation.</summary>
    protected override void Move(HatchRenderObject renderObject, RoomPositionChangedEvent change)
    {
        // The event can ask to leave the model where it is, for instance when its place is updated
        // by other means.
        if (!change.SkipRenderUpdate) renderObject.SetAtGridPosition(false);
    }

    protected override void Placed(HatchRenderObject renderObject) => renderObject.Root.SetActive(true);

    void SetHatchRenderObjectsActivations(bool active)
    {
        // A repeated call does nothing, so it doesn't show or hide hatches that were switched
        // singly since.
        if (activated == active) return;
        activated = active;
        foreach (var renderObject in RenderObjects) renderObject.Root.SetActive(active);
    }

    void HatchInstantiationEventHandler(HatchInstantiationEvent change)
    {
        // Every type other than Create removes the hatch.
        if (change.EventType == InstantiationEvent.Type.Create) Add(change.Hatch);
        else Remove(change.Hatch);
    }
}
