/*
 * Turns a long drag into a jump between pages. OnDrag sums the pointer's movement, and once the
 * sum exceeds DistToSnap along the axis that the latest movement favours, DoActions runs the
 * registered actions for that direction. A PageAction scrolls this area, or the nearest one above
 * it, with ScrollToPosition and listens to that area's OnScrollFinishedEvent to report the end.
 * Once a page change is triggered, further movement is ignored until OnEndDrag.
 */
using System.Numerics;
using Engine.Input;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// A scrolled area with pages. After a drag that is long enough, it scrolls to the next page, or lets the area around it do so.
/// </summary>
[Offered]
public sealed class FluidDirectionalScrollRect : FluidScrollRect
{
    /// <summary>
    /// RightToCenter answers the same drag as Left, and LeftToCenter the same as Right, but both
    /// stop at 0.5 instead of at an end.
    /// </summary>
    public enum SnapDirection { Up, Down, Left, Right, Center, RightToCenter, LeftToCenter }

    const float SnapSeconds = 0.5f;

    readonly List<PageAction> pageActions = [];
    Vector2 cumulativeScrollDist;
    bool waitingForRelease;

    /// <summary>In pixels.</summary>
    public float DistToSnap { get; set; } = 50;

    /// <param name="toParent">Whether the scrolled area around this one changes the page.</param>
    /// <returns>False if there is already such an action.</returns>
    public bool AddAction(SnapDirection direction, bool toParent, Action? onSnap = null, Action? onSnapComplete = null)
    {
        // A direction and toParent together identify an action, so RemoveAction has at most one to
        // find.
        if (Find(direction, toParent) >= 0) return false;
        pageActions.Add(new(direction, toParent, onSnap, onSnapComplete));
        return true;
    }

    public bool RemoveAction(SnapDirection direction, bool toParent)
    {
        if (Find(direction, toParent) is not (>= 0 and var at)) return false;
        pageActions.RemoveAt(at);
        return true;
    }

    public override void OnDrag(PointerEvent pointer)
    {
        if (Scrolling || waitingForRelease) return;
        var moved = Vector2.Abs(pointer.Delta);
        cumulativeScrollDist += pointer.Delta;
        var (x, y) = (cumulativeScrollDist.X, cumulativeScrollDist.Y);
        // The latest movement chooses the axis and the sum gives the distance. With 50 pixels to
        // snap, a sum of -51 in x leads to Right, which is horizontal position 1.
        if (moved.X > moved.Y && MathF.Abs(x) > DistToSnap)
        {
            if (x < 0) DoActions(SnapDirection.Right, SnapDirection.LeftToCenter);
            else DoActions(SnapDirection.Left, SnapDirection.RightToCenter);
        }
        else if (moved.X < moved.Y && MathF.Abs(y) > DistToSnap)
        {
            var direction = y < 0 ? SnapDirection.Up : SnapDirection.Down;
            DoActions(direction, direction);
        }
        // DoActions may just have set the flag, and the movement that changes the page must not
        // drag the content as well.
        if (!waitingForRelease) base.OnDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        waitingForRelease = false;
        base.OnEndDrag(pointer);
    }

    int Find(SnapDirection direction, bool toParent) =>
        pageActions.FindIndex(action => action.Direction == direction && action.ToParent == toParent);

    /// <summary>
    /// The wait for the release begins even if no action matches the direction.
    /// </summary>
    void DoActions(SnapDirection direction, SnapDirection orDirection)
    {
        (waitingForRelease, cumulativeScrollDist) = (true, default);
        // The loop runs over a copy because a callback may add or remove actions.
        foreach (var action in pageActions.ToArray())
        {
            if (action.Direction != direction && action.Direction != orDirection) continue;
            action.OnSnap?.Invoke();
            // The search starts at the parent so that it can't find this area itself. Without an
            // outer area OnSnap has still been called, but nothing scrolls and OnSnapComplete
            // isn't called.
            var target = action.ToParent ? Transform.Parent?.SceneObject.GetAbove<FluidScrollRect>() : this;
            if (target is not null) action.Run(target);
        }
    }

    sealed record PageAction(SnapDirection Direction, bool ToParent, Action? OnSnap, Action? OnSnapComplete)
    {
        FluidScrollRect? scrolled;

        public void Run(FluidScrollRect target)
        {
            var (axis, position) = Direction switch
            {
                SnapDirection.Up => (ScrollDirection.Vertical, 1),
                SnapDirection.Down => (ScrollDirection.Vertical, 0),
                SnapDirection.Right => (ScrollDirection.Horizontal, 1),
                SnapDirection.Left => (ScrollDirection.Horizontal, 0),
                _ => (ScrollDirection.Horizontal, 0.5f),
            };
            target.ScrollToPosition(axis, position, SnapSeconds);
            // the page may be changed before the last change has ended
            scrolled?.OnScrollFinishedEvent.RemoveListener(Finish);
            (scrolled = target).OnScrollFinishedEvent.AddListener(Finish);
        }

        void Finish()
        {
            // Without this, later scrolls of the same area would call OnSnapComplete again.
            scrolled!.OnScrollFinishedEvent.RemoveListener(Finish);
            OnSnapComplete?.Invoke();
        }
    }
}
