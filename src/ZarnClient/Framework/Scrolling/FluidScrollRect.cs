using Engine;
using Engine.Animation;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A scrolled area that can move to a position on its own.</summary>
public class FluidScrollRect : ScrollRect
{
    public enum ScrollDirection { Horizontal, Vertical }

    readonly FloatTween scrollTween = new();
    ScrollDirection scrollDirection;

    public BaseEvent OnScrollFinishedEvent { get; } = new();
    public BaseEvent<FluidScrollRect> OnDragBeginEvent { get; } = new();
    public BaseEvent<FluidScrollRect> OnDragEndEvent { get; } = new();

    /// <summary>Whether it is moving to a position.</summary>
    public bool Scrolling { get; private set; }

    /// <param name="position">0 at the left or bottom, 1 at the right or top.</param>
    public void ScrollToPosition(ScrollDirection direction, float position, float duration)
    {
        scrollDirection = direction;
        scrollTween.Start(Position, Math.Clamp(position, 0, 1), duration, Easings.QuadraticInOut);
        Scrolling = true;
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
        if (!Scrolling) return;
        scrollTween.Advance(GameTime.Delta);
        Position = scrollTween.Value;
        if (scrollTween.IsRunning) return;
        Scrolling = false;
        OnScrollFinishedEvent.SendMessage();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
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
}
