/*
 * Finds the model that belongs to a build item and passes build mode events on to it. Subclasses
 * make and move the models; Create has to run first, since it makes the root object and adds the
 * listeners. Events aren't sorted by item type: the cast to TItem gives null for an item of
 * another type, and the lookup then finds nothing. Remove takes a model out of the lookup at once,
 * but in build mode its destruction waits in a second list until FortressEnvSimRestored or
 * Destroy.
 */
using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// Keeps a model for each room or hatch of the fortress. Models of items that were deleted in build mode stay hidden until their guards
/// have been removed.
/// </summary>
public abstract class BuildItemsRenderer<TItem, TRenderObject>(string rootName) : IGameComponent
    where TItem : class, IBuildItem
    where TRenderObject : BuildItemRenderObject<TItem>
{
    readonly List<TRenderObject> renderObjects = [], pendingDestruction = [];

    public SceneObject RootObject { get; private set; } = null!;
    public IReadOnlyList<TRenderObject> RenderObjects => renderObjects;

    public virtual void Create()
    {
        RootObject = new(rootName);
        EventManager.Instance.AddListener<RoomPositionChangedEvent>(this, OnPositionChanged);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
        BuildItemRenderWorldPosition.AddListener(this, OnWorldPosition);
        BuildItemRenderSetGridPosition.AddListener(this, OnSetGridPosition);
        FortressEnvSimRestored.AddListener(this, FlushDestruction);
    }

    public virtual void Destroy()
    {
        // Hidden models are no longer in renderObjects, so the loop below wouldn't reach them.
        FlushDestruction();
        foreach (var renderObject in renderObjects) renderObject.Destroy();
        renderObjects.Clear();
        Scene.Destroy(RootObject);
    }

    /// <summary>
    /// Items are compared by reference, so a separate item with the same contents finds nothing.
    /// </summary>
    public TRenderObject? GetRenderObjectFor(TItem? item) => renderObjects.Find(renderObject => renderObject.Item == item);

    protected abstract TRenderObject Make(TItem item);
    protected abstract void Move(TRenderObject renderObject, RoomPositionChangedEvent change);

    protected TRenderObject Add(TItem item)
    {
        var renderObject = Make(item);
        renderObjects.Add(renderObject);
        return renderObject;
    }

    protected void Remove(TItem item)
    {
        if (GetRenderObjectFor(item) is not { } renderObject) return;
        // From here on the events handled below no longer reach the model, even if it is only
        // hidden.
        renderObjects.Remove(renderObject);
        if (BuildItemUtilities.InBuildMode)
        {
            renderObject.Root.SetActive(false);
            pendingDestruction.Add(renderObject);
        }
        else renderObject.Destroy();
    }

    /// <summary>
    /// Runs whenever an event has given the model a position, so also for each step of a drag.
    /// After a smooth move has begun, the model is still on its way.
    /// </summary>
    protected virtual void Placed(TRenderObject renderObject) { }

    void OnPositionChanged(RoomPositionChangedEvent change)
    {
        // One event serves rooms and hatches; whichever of the two is a TItem selects the model.
        if (GetRenderObjectFor((change.Room as TItem) ?? change.Hatch as TItem) is { } renderObject) Move(renderObject, change);
    }

    void OnDragEditing(BuildModeDragEditingEvent drag) => GetRenderObjectFor(drag.BuildItem as TItem)?.ShowDragging(drag);

    void OnWorldPosition(IBuildItem item, Vector3 position, bool interpolateTo)
    {
        if (GetRenderObjectFor(item as TItem) is not { } renderObject) return;
        renderObject.SetWorldPosition(position, interpolateTo);
        Placed(renderObject);
    }

    void OnSetGridPosition(IBuildItem item)
    {
        if (GetRenderObjectFor(item as TItem) is not { } renderObject) return;
        renderObject.SetAtGridPosition(true);
        Placed(renderObject);
    }

    void FlushDestruction()
    {
        foreach (var renderObject in pendingDestruction) renderObject.Destroy();
        pendingDestruction.Clear();
    }
}
