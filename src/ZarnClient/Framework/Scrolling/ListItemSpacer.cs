/*
 * A reusable gap whose preferred width is animated between zero and openWidth. Make creates it
 * hidden, SetupTween places it in a row, SetExpanded starts the movement, and OnUpdate calls the
 * callback for the side it reached. ResetAndHide prepares it for the next use.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A gap in a list that opens for a new entry or closes after one was removed.</summary>
sealed class ListItemSpacer : Component
{
    readonly FloatTween tweener = new();
    readonly LayoutElement layoutElement = new();
    float openWidth, transitionTime;
    bool expanded;

    public static ListItemSpacer Make()
    {
        var thing = new SceneObject("ListItemSpacer", new RectTransform());
        thing.SetActive(false);
        // Disabled until SetExpanded has something to animate.
        var spacer = thing.Add(new ListItemSpacer { Enabled = false });
        thing.Add(spacer.layoutElement);
        return spacer;
    }

    public bool IsInTransition => tweener.IsRunning;
    public int SiblingIndex => Transform.SiblingIndex;
    public Action? ExpansionCompleted { get; set; }
    public Action? CollapseCompleted { get; set; }

    public void SetupTween(Transform parent, int index, Vector2 openSize, float seconds, bool startOpen)
    {
        (expanded, openWidth, transitionTime) = (startOpen, openSize.X, seconds);
        layoutElement.Preferred = startOpen ? openSize : openSize with { X = 0 };
        SceneObject.SetActive(true);
        Transform.SetParent(parent, Keep.World);
        Transform.SiblingIndex = index;
    }

    /// <summary>If it is reversed halfway, it takes half the time.</summary>
    public void SetExpanded(bool open)
    {
        // Repeated calls during a finger's drag must not restart the animation.
        if (expanded == open) return;
        expanded = open;
        var (now, target) = (layoutElement.PreferredWidth, open ? openWidth : 0);
        // At 40 of 100 pixels and 0.2 seconds for the whole way, closing takes 40 / 100 * 0.2 =
        // 0.08 seconds.
        tweener.Start(now, target, MathF.Abs(target - now) / openWidth * transitionTime, Easings.QuadraticInOut);
        Enabled = true;
    }

    public void ResetAndHide()
    {
        tweener.Finish();
        Enabled = false;
        // A leftover callback would show an old entry and mark the gap as claimed.
        ExpansionCompleted = CollapseCompleted = null;
        SceneObject.SetActive(false);
        Transform.SetParent(null);
    }

    protected override void OnUpdate()
    {
        tweener.Advance(GameTime.Delta);
        layoutElement.PreferredWidth = tweener.Value;
        if (tweener.IsRunning) return;
        // Disabled before the callback, which may release the gap or start it again.
        Enabled = false;
        (expanded ? ExpansionCompleted : CollapseCompleted)?.Invoke();
    }
}
