/*
 * Turns pointer events on one fortress item into requests for selection, taps and drags, and keeps
 * its overlay aligned with it. The pool hands over the item through SetData. OnPointerDown starts
 * a press that OnUpdate times, and then either WaitForHold picks the item up or OnPointerUp
 * reports a tap. The selection itself lives in RoomSelectionComponent. The button's focus has to
 * follow it, so several handlers set reselect, and the next OnUpdate moves the focus. OnLateUpdate
 * places the overlay after that.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>
/// Covers an item of the fortress and handles touches on it: a tap selects the item, and a long press picks it up. A spell is drawn only by
/// its overlay.
/// </summary>
public sealed class RoomOverlay : Component
{
    /// <summary>
    /// A frame adds at most 1/30 to the press, so one long stall can't turn a short tap into a
    /// hold. Nine full frames give 0.3, and the tenth passes 0.33.
    /// </summary>
    const float DragActionDetectionDistanceThreshold = 15, TouchHoldPendingTime = 0.33f, MaxTouchHoldPendingFrameTime = 1 / 30f;

    /// <summary>
    /// Shared by all overlays. Whoever adds an object has to remove it again, as the widgets do
    /// when they are disabled.
    /// </summary>
    static readonly HashSet<SceneObject> IgnoreObjects = [];

    public required FluidDragButton button;

    /// <summary>Has the parameters "Selected" and "Invalid", and "ShowSpell_Icon" for a spell that can't be touched.</summary>
    public required Animator animator;

    /// <summary>The parent for the overlays of the spells in this room.</summary>
    public required RectTransform rootTransform;

    public required SceneObject spellContainer;
    public required CardPicture spellPicture;
    public required FluidText spellLevel;

    Transform? modelTransform;
    Vector2 touchHoldPosition, gestureInitialScreenPosition;
    /// <summary>
    /// tapIsValid means that the press may still end as a tap, touchHoldPending that it may still
    /// become a hold. A press can be both at once. reselect asks for the focus in the next
    /// OnUpdate.
    /// </summary>
    bool tapIsValid, touchHoldPending, reselect;

    /// <summary>-1 while the item isn't pressed.</summary>
    float pointerDownDuration = -1;

    public IBuildItem? BuildItem { get; private set; }
    public RectTransform RootTransform => rootTransform;

    /// <summary>A press on this object keeps the selected item selected.</summary>
    public static void AddIgnoreObject(SceneObject thing) => IgnoreObjects.Add(thing);

    public static void RemoveIgnoreObject(SceneObject thing) => IgnoreObjects.Remove(thing);

    /// <summary>Spells of other players aren't shown.</summary>
    public void SetData(IBuildItem? item, bool enable)
    {
        (BuildItem, modelTransform) = (item, null);
        var visible = item is not null && (item is not ISpell || FortressJSONSerialization.IsLocalPlayer);
        SceneObject.SetActive(visible);
        if (!visible) return;
        button.SceneObject.SetActive(enable);
        spellContainer.SetActive(item is ISpell);
        if (item is ISpell && CardUtilities.FindCard(item) is not null)
        {
            spellPicture.Show(CardUtilities.GetCardId(item));
            // the card may have been upgraded since the spell was placed
            spellLevel.Text = $"{SelectedRoomInfo.GetCard(item)?.DisplayLevel ?? CardUtilities.GetDisplayLevel(item)}";
        }
        UpdateSpellIconVisibility();
        // The item may have been selected before it got this overlay, so the overlay asks for the
        // focus itself. The operator keeps a request that is already waiting.
        reselect |= enable && RoomSelectionComponent.Instance?.Selected == item;
    }

    /// <summary>Moves a spell's overlay to its new parent: the selected room, another room, or none.</summary>
    public void UpdateParent(bool cleared)
    {
        if (BuildItem is not ISpell spell || RoomOverlayPool.Instance is not { Parent: { } free } pool) return;
        // The cases go in order: a cleared or homeless spell hangs under the pool's parent, a
        // spell of the selected room turns with the selection frame, and any other hangs in its
        // room's overlay, or under the pool's parent if the room has none.
        var home = cleared || spell.Parent is not { } room ? free
            : room == RoomSelectionComponent.Instance?.Selected && RoomSelectedWidget.Instance is { } selected ? selected.RotatingContainer
            : pool.GetRoomOverlay(room)?.RootTransform ?? free;
        // OnLateUpdate gets here in each frame of build mode, so the parent is set only when it
        // differs.
        if (Transform.Parent != home) Transform.SetParent(home);
    }

    /// <summary>Called at the end of the animation that places a spell.</summary>
    public void SpellPlaced()
    {
        if (!animator.GetBool("Selected") && !animator.GetBool("Invalid")) SpellPlacedEnd.SendMessage();
    }

    protected override void OnEnable()
    {
        pointerDownDuration = -1;
        // Fresh events at each enabling, dropped again in OnDisable, keep handlers from piling up
        // when the pool reuses the overlay.
        button.OnPointerDownEvent = new();
        button.OnPointerUpEvent = new();
        button.OnDeselectEvent = new();
        button.OnBeginDragEvent = new();
        button.OnDragEvent = new();
        button.OnPointerDownEvent.AddListener(OnPointerDown);
        button.OnPointerUpEvent.AddListener(OnPointerUp);
        button.OnDeselectEvent.AddListener(OnDeselect);
        button.OnBeginDragEvent.AddListener(OnBeginDrag);
        button.OnDragEvent.AddListener(OnDrag);
        RoomSelected.AddListener(this, OnRoomSelected);
        EventManager.Instance.AddListener<BuildModeDeckCategorySelected>(this, OnBuildModeDeckCategorySelected);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
    }

    protected override void OnDisable()
    {
        reselect = false;
        button.OnPointerDownEvent = null;
        button.OnPointerUpEvent = null;
        button.OnDeselectEvent = null;
        button.OnBeginDragEvent = null;
        button.OnDragEvent = null;
    }

    protected override void OnUpdate()
    {
        if (pointerDownDuration >= 0) pointerDownDuration += Math.Min(GameTime.RealDelta, MaxTouchHoldPendingFrameTime);
        if (touchHoldPending) WaitForHold();
        if (!reselect) return;
        // Cleared before the focus moves, so that a request raised by the move itself isn't lost.
        reselect = false;
        Pointers.Selected = button.SceneObject;
    }

    /// <summary>A selected item is picked up at once, any other after a moment.</summary>
    void WaitForHold()
    {
        var selection = RoomSelectionComponent.Instance!;
        var isHeld = pointerDownDuration > TouchHoldPendingTime;
        if (isHeld)
        {
            // The hit point is set before the request, so that it is in place for whatever reacts
            // to the new selection.
            selection.HitPoint = ScreenInputTransform.GetTouchWorldPosition(touchHoldPosition);
            selection.RequestNewSelection(BuildItem, false);
        }
        if (BuildItemUtilities.InBuildMode)
        {
            // The hold stays pending here, so if the selection hasn't accepted the item yet, the
            // request is repeated in the next frame.
            if (selection.Selected != BuildItem) return;
            touchHoldPending = false;
            BuildItemBeginDrag.SendMessage(ScreenInputTransform.GetTouchWorldPosition(touchHoldPosition));
        }
        else if (isHeld)
        {
            touchHoldPending = false;
            // In a lesson, or where the player can't build, tapIsValid stays true and the release
            // still counts as a tap. Only a hold that sends the event below uses up the press.
            if (FTUEComponent.Instance is { HasActiveTutorial: true } || !GameModeYourFortressState.CanBuild) return;
            tapIsValid = false;
            EventManager.Instance.SendEvent(new RoomSelectionEventTouchHold());
        }
    }

    protected override void OnLateUpdate()
    {
        if (BuildItem is not { } item || Grid.Instance is not { IsDeserialized: true }) return;
        var size = GridSpaceConvertor.ToWorldSpaceScale(item);
        if (item is ISpell spell)
        {
            // Fits the picture to the overlay's height without distorting it: an overlay 60 high
            // and a container 120 high give a scale of 0.5.
            spellContainer.Transform.LocalScale = new(RectTransform.Size.Y / spellContainer.RectTransform.Size.Y);
            // The parent must be right first, because PlaceInRoom sets anchors as shares of the
            // parent.
            if (BuildItemUtilities.InBuildMode) UpdateParent(false);
            if (BuildItemUtilities.InBuildMode && !spell.IsPlacing && spell.Parent is { } room) PlaceInRoom(spell, room);
            else
            {
                ScreenRects.Cover(
                    RectTransform, spell.IsPlacing ? BuildItemPlacerComponent.Instance!.BuildItemBottomLeftWorldPos : CornerOf(item), size);
            }
            return;
        }
        // While no model is found, the search is repeated in each frame and the grid gives the
        // place. SetData clears the field for the next item.
        modelTransform ??= BuildItemUtilities.GetRootModelTransform(item);
        // the overlay lies on the item's front side
        var depth = GridSpaceConvertor.CentreOf(item).Z;
        ScreenRects.Cover(
            RectTransform, modelTransform is null ? CornerOf(item) : modelTransform.Position - size / 2 - new Vector3(0, 0, depth), size);
    }

    static Vector3 CornerOf(IBuildItem item) => GridSpaceConvertor.ToWorldSpacePosition(item) with { Z = 0 };

    void PlaceInRoom(ISpell spell, IRoom room)
    {
        Vector2 whole = new(room.NavNodeGridSize.x, room.NavNodeGridSize.y), own = new(spell.NavNodeGridSize.x, spell.NavNodeGridSize.y);
        RectTransform.Stretch();
        // Offset and size become shares of the room. In a room of 12 by 4 nodes, a spell of 3 by 2
        // at offset (6, 1) reaches from (0.5, 0.25) to (0.75, 0.75).
        RectTransform.AnchorMin = new Vector2(spell.OffsetFromParent.x, spell.OffsetFromParent.y) / whole;
        RectTransform.AnchorMax = RectTransform.AnchorMin + own / whole;
    }

    // touches

    void OnPointerDown(PointerEvent pointer)
    {
        // Only the pointer with Id 0 counts, here and in the drag and release handlers, so a
        // second finger can't start, move or end the press.
        if (pointer.Id != 0) return;
        (touchHoldPending, tapIsValid, pointerDownDuration, touchHoldPosition) = (true, true, 0, pointer.Position);
    }

    void OnBeginDrag(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        gestureInitialScreenPosition = pointer.Position;
        Transform.SetAsLastSibling();
    }

    void OnDrag(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        tapIsValid = false;
        // A drift of 10 ends the tap but leaves the hold possible. Beyond 15 the hold is off too,
        // and moving back doesn't revive it.
        touchHoldPending &= Vector2.Distance(pointer.Position, gestureInitialScreenPosition) <= DragActionDetectionDistanceThreshold;
    }

    void OnPointerUp(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        (pointerDownDuration, touchHoldPending) = (-1, false);
        if (!tapIsValid) return;
        tapIsValid = false;
        RoomSelectionComponent.Instance?.RequestNewSelection(BuildItem, false);
        RoomTapped.SendMessage(BuildItem!);
    }

    void OnDeselect(PointerEvent pointer)
    {
        // The press has taken the focus away from the button. For an ignored object the next
        // OnUpdate takes it back, otherwise the selection is given up.
        if (pointer.PressedOn is { } pressed && IsIgnored(pressed.Transform)) reselect = true;
        else RoomSelectionComponent.Instance?.RequestNewSelection(null, false);
    }

    static bool IsIgnored(Transform? pressed)
    {
        // Goes up through the parents, so that a press on a label inside an ignored button counts
        // as a press on the button.
        for (; pressed is not null; pressed = pressed.Parent)
            if (IgnoreObjects.Contains(pressed.SceneObject)) return true;
        return false;
    }

    void OnRoomSelected(IBuildItem item) => reselect |= item == BuildItem;

    void OnBuildModeDeckCategorySelected(BuildModeDeckCategorySelected selected)
    {
        if (BuildItem is null) return;
        button.SceneObject.SetActive(selected.Category == CardUtilities.GetCardType(BuildItem));
        UpdateSpellIconVisibility();
    }

    void OnDragEditing(BuildModeDragEditingEvent drag)
    {
        if (drag.BuildItem is not ISpell || drag.BuildItem != BuildItem) return;
        // A spell in the hand is "Selected" and one dropped in a wrong place is "Invalid". After a
        // good drop both are false, which SpellPlaced waits for.
        var isWrong = !drag.Dragging && !drag.ValidPreviewPlacementPosition;
        animator.SetBool("Selected", drag.Dragging);
        animator.SetBool("Invalid", isWrong);
        if (isWrong) Transform.SetAsLastSibling();
    }

    /// <summary>
    /// Reads whether the button is active, so it has to run after each change of that state.
    /// </summary>
    void UpdateSpellIconVisibility() => animator.SetBool("ShowSpell_Icon", BuildItem is ISpell && !button.SceneObject.ActiveSelf);
}
