/*
 * Leave puts an object of the given size into the row, and OnUpdate shrinks its preferred width to
 * zero, so the entries behind it move up. The object then destroys itself, so the caller has
 * nothing to keep or release.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>The gap that an entry has left in its list. It closes slowly.</summary>
sealed class ListGap : Component
{
    const float SecondsToClose = 0.2f;

    readonly FloatTween width = new();
    readonly LayoutElement room = new();

    public static void Leave(Transform row, int index, Vector2 size)
    {
        var gap = new ListGap();
        gap.room.Preferred = size;
        gap.width.Start(size.X, 0, SecondsToClose, Easings.QuadraticInOut);
        new SceneObject("gap", new RectTransform()).With(gap, gap.room).Transform.SetParent(row);
        // The index counts among the row's children, so the parent has to be set first.
        gap.Transform.SiblingIndex = index;
    }

    protected override void OnUpdate()
    {
        width.Advance(GameTime.Delta);
        room.PreferredWidth = width.Value;
        if (!width.IsRunning) Scene.Destroy(SceneObject);
    }
}
