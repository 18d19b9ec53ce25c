/*
 * Lays four parts around a window's rectangle and leaves the window itself free. SetWindow
 * measures the rectangle once, so a window that moves needs another call, and SetClickEvent
 * decides what a press beside it does.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Blocks input around a small window. A press there closes the window.</summary>
[Offered]
public sealed class PopupBackgroundBlockerWidget : FluidLayout
{
    public required RectTransform topBlocker, bottomBlocker, leftBlocker, rightBlocker;
    public required FluidButton[] buttons;

    public void SetWindow(RectTransform window)
    {
        SetBlockers(true);
        ScreenRects.Surround(window.ScreenRect, leftBlocker, rightBlocker, topBlocker, bottomBlocker);
    }

    public void SetClickEvent(Action action)
    {
        foreach (var button in buttons)
        {
            // Clearing first keeps the action of an earlier window from running too. The new
            // action runs before the blockers disappear.
            button.Clicked.Clear();
            button.Clicked.Add(action);
            button.Clicked.Add(HideBlockers);
        }
    }

    public void HideBlockers() => SetBlockers(false);

    void SetBlockers(bool active)
    {
        foreach (var blocker in (ReadOnlySpan<RectTransform>)[topBlocker, bottomBlocker, leftBlocker, rightBlocker])
            blocker.SceneObject.SetActive(active);
    }
}
