using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// Layouts on top of each other. A new one hides those that it covers, and closing it shows them again. Each entry stores how many layouts,
/// including itself, are visible while it is on top.
/// </summary>
public sealed class FluidLayoutStack
{
    readonly List<FluidLayout> stack = [];
    readonly List<int> visibility = [];

    /// <summary>The second argument is the previous top layout.</summary>
    public BaseEvent<FluidLayoutStack, FluidLayout?> TopLayoutChanged { get; } = new();

    public BaseEvent<FluidLayoutStack, FluidLayout> OnPrePushLayout { get; } = new();
    public BaseEvent<FluidLayoutStack, FluidLayout> OnPostPopLayout { get; } = new();

    /// <summary>Which layouts only another one can replace when they are the last, because the player would be left with nothing.</summary>
    public Predicate<FluidLayout> IsRoot { get; set; } = _ => false;

    public FluidLayout? TopLayout => stack.LastOrDefault();
    public FluidLayout? UnderTopLayout => stack.Count > 1 ? stack[^2] : null;

    [Offered]
    public bool IsInTransition => TopLayout is { IsTransitioning: true } || UnderTopLayout is { IsTransitioning: true };

    public bool IsDownToItsRoot => stack is [var last] && IsRoot(last);

    public bool IsLayoutOnStack(FluidLayout layout) => stack.Contains(layout);
    public bool IsLayoutOnStack(Type type) => stack.Exists(layout => layout.GetType() == type);

    /// <summary>Does nothing if the layout is open already, for a player who has pressed its button twice.</summary>
    public void PushLayout(FluidLayout layout, bool callShow = true, bool callHide = true)
    {
        if (IsLayoutOnStack(layout)) return;
        var previousTop = TopLayout;
        Push(layout, callShow, callHide);
        TopLayoutChanged.SendMessage(this, previousTop);
    }

    public bool PopLayout(bool callShow = true, bool callHide = true)
    {
        if (IsDownToItsRoot)
        {
            if (callShow) TopLayout!.ShowLayout(FluidLayoutRevealType.Pop);
            return false;
        }
        var previousTop = TopLayout;
        var popped = Pop(callShow, callHide, previousTop, UnderTopLayout);
        TopLayoutChanged.SendMessage(this, previousTop);
        return popped;
    }

    public void PopOneAndPushLayout(FluidLayout layout, bool callShow = true, bool callHide = true)
    {
        var previousTop = TopLayout;
        Pop(false, callHide, null, layout);
        Push(layout, callShow, false);
        TopLayoutChanged.SendMessage(this, previousTop);
    }

    public void PopAllAndPushLayout(FluidLayout layout, bool callShow = true, bool callHide = true)
    {
        var previousTop = TopLayout;
        PopDownTo(null, callHide, layout);
        Push(layout, callShow, false);
        TopLayoutChanged.SendMessage(this, previousTop);
    }

    public bool PopLayoutsUntil(FluidLayout layout, bool callShow = true, bool callHide = true)
    {
        if (!IsLayoutOnStack(layout)) return false;
        if (TopLayout is not { } previousTop || previousTop == layout) return true;
        PopDownTo(layout, callHide, layout);
        if (callShow) ShowVisible(FluidLayoutRevealType.Pop, layout, previousTop, visibility[^1]);
        TopLayoutChanged.SendMessage(this, previousTop);
        return true;
    }

    public void PopAllLayouts(bool callHide = true)
    {
        var previousTop = TopLayout;
        PopDownTo(null, callHide, null);
        TopLayoutChanged.SendMessage(this, previousTop);
    }

    void Push(FluidLayout layout, bool callShow, bool callHide)
    {
        var previousTop = TopLayout;
        OnPrePushLayout.SendMessage(this, layout);
        if (callHide)
            for (var i = stack.Count - 1; i >= 0; i--)
                if (!stack[i].HideLayout(FluidLayoutRevealType.Push, layout) && stack[i] != previousTop) break;

        var leaving = callHide || previousTop is null or { IsInHiddenState: true } or { IsInHidingTransition: true };
        var seenBelow = leaving ? 0 : visibility[^1];
        stack.Add(layout);
        visibility.Add(callShow ? seenBelow + 1 : seenBelow);
        layout.PushLayout(this);
        if (callShow) ShowVisible(FluidLayoutRevealType.Push, layout, UnderTopLayout, visibility[^1]);
    }

    bool Pop(bool callShow, bool callHide, FluidLayout? from, FluidLayout? to)
    {
        if (TopLayout is not { } popped) return false;
        if (callHide) popped.HideLayout(FluidLayoutRevealType.Pop, to);
        stack.RemoveAt(stack.Count - 1);
        visibility.RemoveAt(visibility.Count - 1);
        popped.PopLayout();
        popped.RemoveLayout();
        if (callShow && TopLayout is { } top) ShowVisible(FluidLayoutRevealType.Pop, top, from, visibility[^1]);
        OnPostPopLayout.SendMessage(this, popped);
        return true;
    }

    void PopDownTo(FluidLayout? target, bool callHide, FluidLayout? to)
    {
        for (; TopLayout is { } top && top != target; to = null) Pop(false, callHide, null, to);
    }

    /// <summary>
    /// Shows the layouts that should be visible, the top one first, either at once or when the previous one has disappeared.
    /// </summary>
    void ShowVisible(FluidLayoutRevealType reveal, FluidLayout to, FluidLayout? from, int count)
    {
        if (from is { IsTransitioning: true } && !to.ShouldShowImmediate(reveal, from)) from.DoOnNextTransitionCompleted(Show);
        else Show();

        void Show()
        {
            // it may also close itself when it is shown
            for (var i = 1; TopLayout == to && i <= count && i <= stack.Count; i++) stack[^i].ShowLayout(reveal, from);
        }
    }
}
