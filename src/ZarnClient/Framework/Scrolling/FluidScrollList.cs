/*
 * Manages a horizontal row whose children are both pooled entries and pooled ListItemSpacer gaps,
 * so an index here is a sibling index that counts gaps and hidden entries too. An animated
 * insertion claims a nearby gap or makes one, hides the entry, and shows it when the gap's
 * animation ends. An animated removal puts an open gap in the entry's place and closes it. Drags
 * of the first pointer go to the base class for scrolling and, if they began on an entry, to the
 * owner through the ListItemDrag events. With EnableSpacingOnDrag, finger movement opens and
 * closes gaps on its own, and a later insertion nearby takes over such a gap.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Marks the root object of each entry of a scroll list.</summary>
public sealed class FluidScrollListItem : Component;

/// <summary>
/// A row of things that can be dragged out of it. Its entries move aside for a new one and close the gap of a removed one. The owner
/// receives the drags of entries and decides when one leaves the list.
/// </summary>
public sealed class FluidScrollList : FluidScrollRect
{
    const int SpacerCount = 5;

    /// <summary>
    /// The gaps in use, in the order they were acquired, so the first is the oldest. A gap whose
    /// ExpansionCompleted is set is claimed by an entry that waits for it.
    /// </summary>
    readonly List<ListItemSpacer> listItemSpacers = [];
    Pool<ListItemSpacer>? listItemSpacerPool;
    FluidScrollListItem? draggingListItem;
    PointerEvent? lastDragEventData;
    bool isDragging;

    public required FluidViewPool<FluidScrollListItem> listItemPool;

    /// <summary>The seconds it takes to open or close a gap.</summary>
    public float spacerAnimationTime = 0.2f;

    public IReadOnlyList<FluidScrollListItem> Items => listItemPool.Allocated;
    public BaseEvent<FluidScrollListItem, PointerEvent> ListItemDragBegin { get; } = new();
    public BaseEvent<FluidScrollListItem, PointerEvent> ListItemDragUpdate { get; } = new();
    public BaseEvent<FluidScrollListItem, PointerEvent> ListItemDragEnd { get; } = new();

    /// <summary>Lets a drag continue without scrolling the list. It can be set during a drag.</summary>
    public bool IgnoreScrollDrag
    {
        get;
        set
        {
            // During a drag the base class is told that the drag ends or begins, so that it stops
            // or resumes scrolling from the last known pointer. The owner's entry events go on
            // regardless.
            if (field == value) return;
            field = value;
            if (!isDragging) return;
            if (value) base.OnEndDrag(lastDragEventData!);
            else base.OnBeginDrag(lastDragEventData!);
        }
    }

    /// <summary>Whether a gap opens under a finger that moves over the list.</summary>
    public bool EnableSpacingOnDrag
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value)
            {
                Fingers.Drag.Add(OnFingerDrag);
                Fingers.Up.Add(OnFingerUp);
            }
            else
            {
                Fingers.Drag.Remove(OnFingerDrag);
                Fingers.Up.Remove(OnFingerUp);
            }
        }
    }

    Transform Row => Content!;
    Vector2 ItemSize =>
        new(Layout.GetPreferred(listItemPool.Template!.RectTransform, 0), Layout.GetPreferred(listItemPool.Template.RectTransform, 1));

    public FluidScrollListItem InsertListItem(bool immediate) => InsertListItem(Row.Children.Count, immediate);
    public FluidScrollListItem InsertListItem(int index, bool immediate) =>
        immediate ? InsertListItemImmediate(index) : InsertListItemAnimated(index);

    [Offered]
    public FluidScrollListItem InsertListItem(Vector2 screenPosition, bool immediate) =>
        InsertListItem(GetListIndexForScreenPosition(screenPosition), immediate);

    public void RemoveListItem(FluidScrollListItem item, bool immediate)
    {
        // The gap needs the entry's sibling index, so it is made before the entry goes back to the
        // pool. It starts open at the entry's size and releases itself once closed.
        if (!immediate && Items.Contains(item)) AcquireListItemSpacer(item.Transform.SiblingIndex, open: true).SetExpanded(false);
        listItemPool.Release(item);
    }

    public void RemoveAllListItems() => listItemPool.ReleaseAll();

    /// <summary>Called when the dragged entry has left the list or the drag has ended.</summary>
    public void ClearDraggingListItem() => draggingListItem = null;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        (isDragging, lastDragEventData) = (true, pointer);
        if (!IgnoreScrollDrag) base.OnBeginDrag(pointer);
        // The position of the press counts, since the pointer may have left the entry before the
        // movement became a drag.
        draggingListItem = Items.FirstOrDefault(item => item.RectTransform.Contains(pointer.PressPosition));
        if (draggingListItem is not null) ListItemDragBegin.SendMessage(draggingListItem, pointer);
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        lastDragEventData = pointer;
        if (!IgnoreScrollDrag) base.OnDrag(pointer);
        if (draggingListItem is not null) ListItemDragUpdate.SendMessage(draggingListItem, pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (pointer.Id != 0) return;
        (isDragging, lastDragEventData) = (false, pointer);
        if (!IgnoreScrollDrag) base.OnEndDrag(pointer);
        if (draggingListItem is not null) ListItemDragEnd.SendMessage(draggingListItem, pointer);
    }

    protected override void OnWake() => listItemSpacerPool = new(SpacerCount, ListItemSpacer.Make);

    protected override void OnEnable()
    {
        base.OnEnable();
        listItemPool.GatherExistingElements(Row);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // A later change of IgnoreScrollDrag must not begin or end a drag that is over.
        isDragging = false;
    }

    protected override void OnDestroy()
    {
        // The setter removes the handlers from Fingers, which would otherwise keep calling a
        // destroyed list.
        EnableSpacingOnDrag = false;
        listItemSpacerPool?.Clear(spacer => Scene.Destroy(spacer.SceneObject));
    }

    FluidScrollListItem InsertListItemImmediate(int index)
    {
        var item = listItemPool.Acquire(Row);
        item.Transform.SiblingIndex = index;
        return item;
    }

    FluidScrollListItem InsertListItemAnimated(int index)
    {
        // An unclaimed gap anywhere between the neighbouring visible children serves for this
        // index. With children 0 and 3 visible and index 2, where child 1 is hidden, a gap at 2 is
        // accepted.
        var (previous, next) = (GetPreviousActiveListIndex(index), GetNextActiveListIndex(index));
        var spacer = listItemSpacers.Find(one => one.ExpansionCompleted is null && one.SiblingIndex >= previous && one.SiblingIndex <= next)
            ?? AcquireListItemSpacer(index, open: false);
        // The entry takes the gap's index and so pushes the gap one place to the right.
        var item = InsertListItemImmediate(spacer.SiblingIndex);
        spacer.SetExpanded(true);
        // A gap that is already fully open has nothing to animate, so the entry replaces it at
        // once and stays visible.
        if (!spacer.IsInTransition)
        {
            ReleaseListItemSpacer(spacer);
            return item;
        }
        item.SceneObject.SetActive(false);
        // if the finger moves away, the gap may close again, but the entry is added anyway
        spacer.ExpansionCompleted = spacer.CollapseCompleted = Show;
        return item;

        void Show()
        {
            // The entry may have been removed while it waited, and then it must stay hidden.
            item.SceneObject.SetActive(Items.Contains(item));
            ReleaseListItemSpacer(spacer);
        }
    }

    /// <summary>
    /// Hidden children are entries that wait for their gap or have no place on screen, so they are
    /// skipped. For an index equal to the number of children the search starts at the last child;
    /// if none is visible, the index itself comes back.
    /// </summary>
    int GetPreviousActiveListIndex(int index)
    {
        for (var i = Math.Min(index, Row.Children.Count) - 1; i >= 0; i--)
            if (Row.Children[i].SceneObject.ActiveSelf) return i;
        return index;
    }

    int GetNextActiveListIndex(int index)
    {
        for (var i = index + 1; i < Row.Children.Count; i++)
            if (Row.Children[i].SceneObject.ActiveSelf) return i;
        return index;
    }

    /// <summary>The first entry whose end is right of that position.</summary>
    int GetListIndexForScreenPosition(Vector2 position)
    {
        // Children may have been added or resized since the last layout, and ScreenRect must
        // reflect that before it is compared.
        Layout.Update();
        for (var i = 0; i < Row.Children.Count; i++)
            if (Row.Children[i] is RectTransform { SceneObject.ActiveSelf: true } child && position.X <= child.ScreenRect.Max.X) return i;
        // Right of all visible children, the index means adding at the end.
        return Row.Children.Count;
    }

    /// <summary>
    /// Returns a gap that doesn't move yet; the caller starts it with SetExpanded. When the pool is
    /// exhausted, the oldest gap is given up for it.
    /// </summary>
    ListItemSpacer AcquireListItemSpacer(int index, bool open)
    {
        var spacer = listItemSpacerPool!.GetObject();
        if (spacer is null)
        {
            // an entry that still waits for the oldest gap is shown at once
            var oldest = listItemSpacers[0];
            oldest.ExpansionCompleted?.Invoke();
            // If the callback has already released the gap, this call does nothing; otherwise it
            // is what frees one for the pool.
            ReleaseListItemSpacer(oldest);
            spacer = listItemSpacerPool.GetObject()!;
        }
        spacer.SetupTween(Row, index, ItemSize, spacerAnimationTime, open);
        spacer.CollapseCompleted = () => ReleaseListItemSpacer(spacer);
        listItemSpacers.Add(spacer);
        return spacer;
    }

    void ReleaseListItemSpacer(ListItemSpacer spacer)
    {
        // A gap can be released twice, by its callback and by AcquireListItemSpacer, but must
        // enter the pool once.
        if (!listItemSpacers.Remove(spacer)) return;
        spacer.ResetAndHide();
        listItemSpacerPool!.ReleaseObject(spacer);
    }

    void OnFingerDrag(Finger finger)
    {
        // Finding the gap may add one to the list, so it happens before the list is copied. With
        // null, all gaps close.
        var under = finger.OverInterface && IsRunning && Viewport.Contains(finger.Position) ? SpacerUnder(finger.Position) : null;
        foreach (var spacer in listItemSpacers.ToArray()) spacer.SetExpanded(spacer == under);
    }

    /// <summary>The gap closes, unless an entry that was dropped there needs it.</summary>
    void OnFingerUp(Finger finger)
    {
        foreach (var spacer in listItemSpacers.ToArray())
            if (spacer.ExpansionCompleted is null) spacer.SetExpanded(false);
    }

    ListItemSpacer SpacerUnder(Vector2 position)
    {
        var index = GetListIndexForScreenPosition(position);
        var previous = GetPreviousActiveListIndex(index);
        // Past the middle of a child, the gap belongs behind it. With visible children 0, 1 and 2,
        // the right half of child 1 gives index 2 and the left half gives index 1.
        if (index < Row.Children.Count && Row.Children[index] is RectTransform item && position.X > item.ScreenRect.Center.X)
            (previous, index) = (index, GetNextActiveListIndex(index));
        // Checking both sides keeps an existing gap while the finger is on it or on the near half
        // of a neighbour, instead of opening a second one beside it.
        return listItemSpacers.Find(spacer => spacer.SiblingIndex == index || spacer.SiblingIndex == previous)
            ?? AcquireListItemSpacer(index, open: false);
    }
}
