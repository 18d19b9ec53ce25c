/*
 * Holds the scene object for one build item and turns the renderer's requests into movement and
 * animator states. Positions are set at once or handed to a placement tween, which exists only in
 * the local player's fortress. The selected and invalid states are kept in fields, so that
 * UpdateAnimator can apply both once the animator runs. Destroy must be called when the model is
 * no longer needed, because the tween and the late update handler hang on the game loop.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>
/// The model of a room or hatch. Those of the player's own fortress can be picked up, and show whether their position is valid.
/// </summary>
public abstract class BuildItemRenderObject<T> where T : class, IBuildItem
{
    const string PlayersRoot = "buildItemRoot", InvalidParameter = "Invalid", SelectedParameter = "Selected";

    protected readonly BuildModeTweenPlacement? PlacementTween;
    readonly Animator? animator;
    bool isSelected, isInvalid, pendingAnimatorUpdate;

    protected BuildItemRenderObject(T item, Transform parent, string rootName)
    {
        Item = item;
        Root = FortressJSONSerialization.IsLocalPlayer && Templates.Find(PlayersRoot) is { } template
            ? Templates.Copy(template)
            : new SceneObject(rootName);
        Root.Transform.SetParent(parent);
        // In another player's fortress there is neither animator nor tween, so SetWorldPosition
        // places the model at once.
        if (!FortressJSONSerialization.IsLocalPlayer) return;
        animator = Root.Get<Animator>();
        PlacementTween = new(RootTransform, item);
    }

    public T Item { get; }
    public SceneObject Root { get; }
    public Transform RootTransform => Root.Transform;

    protected bool IsInGrid => Grid.Instance.CellVerified(Item.GridPos) is not null;
    protected Vector3 Centre => GridSpaceConvertor.CentreOf(Item);

    public virtual void Destroy()
    {
        Listening.End(this);
        GameLoopEventInvoker.Instance.OnLateUpdateEvent -= OnLateUpdate;
        PlacementTween?.Deinit();
        Scene.Destroy(Root);
    }

    public void SetAtGridPosition(bool interpolateTo)
    {
        // An item whose cell isn't in the grid keeps the position it had.
        if (IsInGrid) SetWorldPosition(Centre, interpolateTo);
    }

    public void SetWorldPosition(Vector3 position, bool interpolateTo)
    {
        if (interpolateTo && PlacementTween is not null) PlacementTween.UpdatePosition(position);
        else RootTransform.LocalPosition = position;
    }

    /// <summary>Shows that an item is being dragged, or that it was dropped at an invalid position.</summary>
    public void ShowDragging(BuildModeDragEditingEvent drag)
    {
        SetSelectedAnimation(drag.Dragging);
        // The start of a drag also reports the position as not valid, so that value counts only
        // once dragging has ended.
        SetInvalidAnimation(!drag.Dragging && !drag.ValidPreviewPlacementPosition);
    }

    public virtual void SetSelectedAnimation(bool selected)
    {
        isSelected = selected;
        UpdateAnimator();
    }

    public void SetInvalidAnimation(bool invalid)
    {
        isInvalid = invalid;
        UpdateAnimator();
    }

    /// <summary>An animator that isn't running yet would lose its parameters, so they are set again.</summary>
    void UpdateAnimator()
    {
        if (animator is { IsRunning: true })
        {
            animator.SetBool(SelectedParameter, isSelected);
            animator.SetBool(InvalidParameter, isInvalid);
        }
        else if (!pendingAnimatorUpdate)
        {
            // The flag keeps it to one subscription, however often the states change before the
            // next late update.
            pendingAnimatorUpdate = true;
            GameLoopEventInvoker.Instance.OnLateUpdateEvent += OnLateUpdate;
        }
    }

    void OnLateUpdate(float seconds)
    {
        pendingAnimatorUpdate = false;
        // Unsubscribing comes before the retry: if the animator still isn't running,
        // UpdateAnimator subscribes again, and a later removal would cancel that.
        GameLoopEventInvoker.Instance.OnLateUpdateEvent -= OnLateUpdate;
        UpdateAnimator();
    }
}
