using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Marks the root object of each entry of a scroll list.</summary>
public sealed class FluidScrollListItem : Component;

/// <summary>
/// A row of things that can be dragged out of it. The owner receives the drags of entries and decides when one leaves the list.
/// </summary>
public sealed class FluidScrollList : FluidScrollRect
{
    FluidScrollListItem? draggingListItem;
    PointerEvent? lastDragEventData;
    bool isDragging;

    public required FluidViewPool<FluidScrollListItem> listItemPool;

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
            if (field == value) return;
            field = value;
            if (!isDragging) return;
            if (value) base.OnEndDrag(lastDragEventData!);
            else base.OnBeginDrag(lastDragEventData!);
        }
    }

    public FluidScrollListItem AddListItem() => listItemPool.Acquire(Content!);

    /// <summary>The entries behind it close up.</summary>
    public void RemoveListItem(FluidScrollListItem item)
    {
        var place = item.RectTransform;
        ListGap.Leave(Content!, place.SiblingIndex, new(Layout.GetPreferred(place, 0), Layout.GetPreferred(place, 1)));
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

    protected override void OnEnable()
    {
        base.OnEnable();
        listItemPool.GatherExistingElements(Content!);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        isDragging = false;
    }
}
