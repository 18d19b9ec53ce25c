/*
 * Extends the engine's scrolled area with timed scrolling, drag events and pinned elements.
 * ScrollToPosition sets up a tween, which OnUpdate advances and writes to the chosen axis until it
 * ends and OnScrollFinishedEvent is sent. After that, in the same update, KeepPinned compares the
 * vertical position with the range of each pinned element and moves the element into the viewport
 * or back to its parent. Normalized positions run from 0 at the bottom or left to 1 at the top or
 * right.
 */
using Engine;
using Engine.Animation;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A scrolled area that can move to a position on its own and keep some elements visible at its edges.</summary>
public class FluidScrollRect : ScrollRect
{
    public enum ScrollDirection { Horizontal, Vertical }

    readonly FloatTween scrollTween = new();
    readonly List<PinnedElement> pinnedElements = [];
    ScrollDirection scrollDirection;

    public BaseEvent OnScrollFinishedEvent { get; } = new();
    public BaseEvent<FluidScrollRect> OnDragBeginEvent { get; } = new();
    public BaseEvent<FluidScrollRect> OnDragEndEvent { get; } = new();

    /// <summary>Whether it is moving to a position.</summary>
    public bool Scrolling { get; private set; }

    /// <param name="position">0 at the left or bottom, 1 at the right or top.</param>
    public void ScrollToPosition(ScrollDirection direction, float position, float duration, Easing? easing = null)
    {
        // The axis must be set first, because Position reads and writes whichever axis it names. A
        // call during a scroll starts again from the current position, and the interrupted scroll
        // sends no finished event.
        scrollDirection = direction;
        scrollTween.Start(Position, Math.Clamp(position, 0, 1), duration, easing ?? Easings.QuadraticInOut);
        Scrolling = true;
    }

    /// <summary>Keeps an element at the upper edge while the list is between two vertical positions.</summary>
    [Offered]
    public void PinElementToTop(RectTransform element, float topRange, float bottomRange, Action? onPinEnd = null) =>
        PinElementToScreen(element, 1, topRange, bottomRange, onPinEnd);

    [Offered]
    public void PinElementToBottom(RectTransform element, float topRange, float bottomRange, Action? onPinEnd = null) =>
        PinElementToScreen(element, 0, topRange, bottomRange, onPinEnd);

    /// <summary>
    /// A pinLocation of 1 is the upper edge and 0 the lower. Since 1 is the top of the list,
    /// topRange has to be the larger bound, or the element is never pinned.
    /// </summary>
    public void PinElementToScreen(RectTransform element, float pinLocation, float topRange, float bottomRange, Action? onPinEnd = null) =>
        pinnedElements.Add(new(element, pinLocation, topRange, bottomRange, onPinEnd));

    [Offered]
    public void ClearPinnedElements()
    {
        // Elements that are pinned now sit in the viewport and must go back before their records
        // are dropped.
        foreach (var pin in pinnedElements)
            if (pin.Pinned) pin.ReturnToParent();
        pinnedElements.Clear();
    }

    [Offered]
    public void SynchronizeAnchoredPositionWithContent()
    {
        // Takes over x and y of the content's local position; without content nothing happens.
        if (Content is { LocalPosition: var at }) SetContentAnchoredPosition(new(at.X, at.Y));
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        OnDragBeginEvent.SendMessage(this);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        OnDragEndEvent.SendMessage(this);
    }

    protected override void OnUpdate()
    {
        if (Scrolling)
        {
            scrollTween.Advance(GameTime.Delta);
            Position = scrollTween.Value;
            if (!scrollTween.IsRunning)
            {
                // Cleared before the event, so that a listener can start the next scroll without
                // having it cancelled here.
                Scrolling = false;
                OnScrollFinishedEvent.SendMessage();
            }
        }
        if (pinnedElements.Count > 0) KeepPinned(VerticalNormalizedPosition);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // A scroll cut off by disabling ends where it is, without OnScrollFinishedEvent.
        Scrolling = false;
        scrollTween.Stop();
    }

    float Position
    {
        get => scrollDirection == ScrollDirection.Vertical ? VerticalNormalizedPosition : HorizontalNormalizedPosition;
        set
        {
            if (scrollDirection == ScrollDirection.Vertical) VerticalNormalizedPosition = value;
            else HorizontalNormalizedPosition = value;
        }
    }

    void KeepPinned(float position)
    {
        for (var i = 0; i < pinnedElements.Count; i++)
        {
            var pin = pinnedElements[i];
            // An element that isn't shown keeps its present state until it is active again.
            if (!pin.Element.SceneObject.ActiveInHierarchy) continue;
            // With a range from 0.3 to 0.8, the element is pinned at 0.5 and returns at 0.2 or
            // 0.9. Exactly at a bound nothing changes.
            if (pin.Pinned && (position < pin.BottomRange || position > pin.TopRange)) pin.ReturnToParent();
            else if (!pin.Pinned && position > pin.BottomRange && position < pin.TopRange) pin.PinElement(Viewport);
        }
    }
}
