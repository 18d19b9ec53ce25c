/*
 * Moves a content rectangle behind a window and brings it back to the window's edges. A drag
 * places the content directly, while the wheel only adds to glide; in OnLateUpdate, Coast then
 * spends glide, the speed left from a drag and the pull back to the ends. Both measure gaps with
 * Missing and write through SetContentAnchoredPosition, which holds the locked axes still. Each
 * late update also tells the scrollbar the new position. Where nothing can scroll, drags and wheel
 * go to an enclosing ScrollRect.
 */
using System.Numerics;
using Engine.Input;

namespace Engine.Interface;

/// <summary>Moves a content that is larger than its window, by dragging, by wheel, or by code.</summary>
public class ScrollRect : Component, IBeginDrag, IDrag, IEndDrag, IWheel
{
    /// <summary>The share of its speed that the content keeps each second after it was released.</summary>
    const float Slowdown = 0.135f;

    const float WheelHaste = 18, SpringSeconds = 0.1f;

    /// <summary>
    /// The first two are taken when a drag begins; before is the content's position at the last
    /// late update, and glide the distance that the wheel still has to move it.
    /// </summary>
    Vector2 contentStart, pointerStart, before, glide;
    ScrollRect? draggedInstead;

    public RectTransform? Content { get; set; }

    /// <summary>The window; by default the object itself.</summary>
    public RectTransform Viewport { get => field ?? RectTransform; set; }

    public bool Horizontal { get; set; } = true;
    public bool Vertical { get; set; } = true;

    /// <summary>The content can be pulled a little beyond its ends and springs back.</summary>
    public bool Elastic { get; set; } = true;

    public bool Inertia { get; set; } = true;

    /// <summary>How far each notch of the wheel moves the content.</summary>
    public float WheelStep { get; set; } = 120;

    public Scrollbar? VerticalScrollbar { get; set; }
    public Vector2 Velocity { get; set; }
    public bool Dragging { get; private set; }

    /// <summary>0 at the left end, 1 at the right; outside of that while the content is pulled beyond its end.</summary>
    public float HorizontalNormalizedPosition { get => GetPosition(0); set => SetPosition(0, value); }

    /// <summary>1 at the top, 0 at the bottom.</summary>
    public float VerticalNormalizedPosition { get => GetPosition(1); set => SetPosition(1, value); }

    /// <summary>While the window shows all of its content, the one that it lies in moves instead.</summary>
    ScrollRect? Outer =>
        Content is { } content
        && (!Horizontal || content.Size.X <= Viewport.Size.X + 0.01f)
        && (!Vertical || content.Size.Y <= Viewport.Size.Y + 0.01f)
            ? Transform.Parent?.SceneObject.GetAbove<ScrollRect>()
            : null;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        // Chosen once per drag, so that its later events reach the same ScrollRect even if sizes
        // change meanwhile.
        draggedInstead = Outer;
        draggedInstead?.OnBeginDrag(pointer);
        if (draggedInstead is not null) return;
        if (pointer.Id != 0 || Content is null || !IsRunning) return;
        (Dragging, Velocity, glide) = (true, default, default);
        pointerStart = Viewport.ScreenToLocal(pointer.Position);
        contentStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        draggedInstead?.OnDrag(pointer);
        if (!Dragging || Content is null) return;
        var wanted = contentStart + Viewport.ScreenToLocal(pointer.Position) - pointerStart;
        var beyond = Missing(wanted - Content.AnchoredPosition);
        // This puts the content exactly at its end; the elastic step then lets it pass the end by
        // less than the pointer did.
        wanted += beyond;
        if (Elastic) wanted -= new Vector2(Stretch(beyond.X, Viewport.Size.X), Stretch(beyond.Y, Viewport.Size.Y));
        SetContentAnchoredPosition(wanted);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        draggedInstead?.OnEndDrag(pointer);
        (Dragging, draggedInstead) = (false, null);
    }

    public virtual void OnWheel(PointerEvent pointer)
    {
        if (Outer is { } outer)
        {
            outer.OnWheel(pointer);
            return;
        }
        if (Content is null) return;
        var step = pointer.Wheel * WheelStep;
        // The wheel moves the content sideways only if vertical scrolling is off.
        glide += Vertical ? new(0, -step) : new(step, 0);
        Velocity = default;
    }

    /// <summary>Every change of the content's position is made by this method.</summary>
    protected virtual void SetContentAnchoredPosition(Vector2 position)
    {
        if (Content is null) return;
        if (!Horizontal) position.X = Content.AnchoredPosition.X;
        if (!Vertical) position.Y = Content.AnchoredPosition.Y;
        Content.AnchoredPosition = position;
    }

    /// <summary>
    /// The bar has to be assigned before this runs, or its handle won't scroll the content.
    /// Scrollbar.Set sends no Changed, so the update in OnLateUpdate doesn't come back here as a
    /// scroll.
    /// </summary>
    protected override void OnEnable() => VerticalScrollbar?.Changed.Add(this, ScrollVertically);

    protected override void OnDisable() => (Dragging, Velocity, glide) = (false, default, default);

    protected override void OnLateUpdate()
    {
        if (Content is null || GameTime.RealDelta <= 0) return;
        var seconds = GameTime.RealDelta;
        if (Dragging)
        {
            var speed = (Content.AnchoredPosition - before) / seconds;
            // Blends in the newest speed, by 20% at 0.02 s per frame, so that one uneven frame
            // doesn't decide how fast the released content coasts.
            Velocity = Inertia ? Vector2.Lerp(Velocity, speed, Math.Min(1, seconds * 10)) : default;
        }
        else Coast(seconds);
        before = Content.AnchoredPosition;
        VerticalScrollbar?.Set(GetPosition(1), Viewport.Size.Y / Math.Max(1, Content.Size.Y));
    }

    void Coast(float seconds)
    {
        if (glide != default)
        {
            // Each frame covers a share of the remaining distance: at 0.02 s it is 36%, so 120
            // gives 43.2 and then about 27.6. A rest shorter than 1 is used up at once, or it
            // would only keep shrinking.
            var step = glide.LengthSquared() < 1 ? glide : glide * Math.Min(1, seconds * WheelHaste);
            glide -= step;
            // Missing takes back whatever would pass an end, so the wheel doesn't pull the content
            // beyond it even when Elastic is on.
            SetContentAnchoredPosition(Content!.AnchoredPosition + step + Missing(step));
        }
        var beyond = Missing(default);
        if (beyond == default && Velocity == default) return;

        var (position, velocity) = (Content!.AnchoredPosition, Velocity);
        for (var axis = 0; axis < 2; axis++)
        {
            if (beyond[axis] != 0 && Elastic)
            {
                var speed = velocity[axis];
                position[axis] = Maths.SmoothDamp(position[axis], position[axis] + beyond[axis], ref speed, SpringSeconds, seconds);
                // Slow and close enough, the spring ends and the content is set exactly on its
                // end.
                velocity[axis] = MathF.Abs(speed) < 1 && MathF.Abs(beyond[axis]) < 0.5f ? 0 : speed;
                if (velocity[axis] == 0) position[axis] = Content.AnchoredPosition[axis] + beyond[axis];
            }
            else
            {
                // The power makes the slowdown independent of the frame rate: 1000 units per
                // second become 135 after one second.
                velocity[axis] = Inertia ? velocity[axis] * MathF.Pow(Slowdown, seconds) : 0;
                if (MathF.Abs(velocity[axis]) < 1) velocity[axis] = 0;
                position[axis] += velocity[axis] * seconds;
            }
        }
        Velocity = velocity;
        if (!Elastic) position += Missing(position - Content.AnchoredPosition);
        SetContentAnchoredPosition(position);
    }

    float GetPosition(int axis)
    {
        Layout.Update();
        if (Content is null) return 0;
        var (content, view) = (ContentArea(), Viewport.Rect);
        var hidden = content.Size[axis] - view.Size[axis];
        // Content that fits counts as being at the left (0) or the top (1), which happens to be
        // the axis number. With a window from 0 to 400 and content from -150 to 850, 600 are
        // hidden and the result is 150 / 600 = 0.25.
        return hidden <= 0.01f ? axis : (view.Min[axis] - content.Min[axis]) / hidden;
    }

    void SetPosition(int axis, float value)
    {
        Layout.Update();
        if (Content is null) return;
        var (content, view) = (ContentArea(), Viewport.Rect);
        var hidden = content.Size[axis] - view.Size[axis];
        if (hidden <= 0.01f) return;
        // GetPosition solved for the move: in the same example, a value of 0.5 gives 0 - 300 + 150
        // = -150.
        var move = view.Min[axis] - value * hidden - content.Min[axis];
        if (MathF.Abs(move) < 0.01f) return;
        var position = Content.AnchoredPosition;
        position[axis] += move;
        var velocity = Velocity;
        // Remaining speed would carry the content away from the position just set.
        velocity[axis] = 0;
        Velocity = velocity;
        SetContentAnchoredPosition(position);
    }

    /// <summary>
    /// How far the moved content would be from filling the window. Content smaller than the window belongs at the upper left.
    /// </summary>
    Vector2 Missing(Vector2 move)
    {
        var (content, view) = (ContentArea(), Viewport.Rect);
        var (min, max) = (content.Min + move, content.Max + move);
        var missing = Vector2.Zero;
        // A gap at the left is closed first, then one at the right: content from -700 to 300 in a
        // window from 0 to 400 lacks 100. The vertical axis does the same from the top.
        if (Horizontal) missing.X = min.X > view.X || content.Width <= view.Width ? view.X - min.X : Math.Max(0, view.Max.X - max.X);
        if (Vertical) missing.Y = max.Y < view.Max.Y || content.Height <= view.Height ? view.Max.Y - max.Y : Math.Min(0, view.Y - min.Y);
        return missing;
    }

    /// <summary>The content's rectangle relative to the window.</summary>
    Rect ContentArea()
    {
        var (content, at) = (Content!, Content!.LocalPosition);
        // A direct child's position is already relative to the window and needs only its scale
        // applied; deeper content has to be converted first.
        if (content.Parent != Viewport)
        {
            var local = Viewport.PointToLocal(content.Position);
            return new(new Vector2(local.X, local.Y) + content.Rect.Min, content.Size);
        }
        return new(new Vector2(at.X, at.Y) + content.Rect.Min * new Vector2(content.LocalScale.X, content.LocalScale.Y),
            content.Size * new Vector2(content.LocalScale.X, content.LocalScale.Y));
    }

    /// <summary>
    /// Grows ever more slowly and stays below the room: 100 beyond the end of a window of 500
    /// become about 50.
    /// </summary>
    static float Stretch(float beyond, float room) =>
        room <= 0 ? 0 : (1 - 1 / (MathF.Abs(beyond) * 0.55f / room + 1)) * room * MathF.Sign(beyond);

    void ScrollVertically(float value) => VerticalNormalizedPosition = value;
}
