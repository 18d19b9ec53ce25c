using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A button or toggle was used, so a click is heard.</summary>
public sealed class FluidButtonClickEvent : StaticBaseEvent<FluidButtonClickEvent>;

/// <summary>A disabled button was pressed. The arguments are its position on the screen and the reason why it is disabled.</summary>
public sealed class FluidButtonToolTipEvent : StaticBaseEvent<FluidButtonToolTipEvent, float, float, float, string>;

/// <summary>
/// Only one button can be pressed in a frame, and none on a screen that is disappearing, or in a dialog that is still appearing: whoever
/// presses there means what was in its place. The second half of a double click means nothing to a screen that the first half has opened,
/// or has bared by closing the last window over it; windows can be closed as fast as one likes. While a tutorial points at a button, only
/// that one can be pressed.
/// </summary>
public class FluidButton : Button
{
    static bool ignoreClicks;
    static FluidButton? ignoreClickException;
    static int lastClickFrame = -1;
    static double lastClickTime;
    static FluidLayout? lastClicked;

    bool wasPressedUnread;

    /// <summary>Whether the button works even while others are ignored.</summary>
    public bool OverrideIgnoreClicks { get; set; }

    /// <summary>
    /// For a button that shows something and hides it again: with a double click it shows it. One that takes the place of another means
    /// nothing to a double click on that.
    /// </summary>
    public bool TakesDoubleClickAsOne { get; set; }

    /// <summary>The text for a player who presses the button while it is disabled.</summary>
    public string ToolTipMsg { get; set; } = "";

    public static void MakeButtonsClickable(bool clickable, FluidButton? exception = null) =>
        (ignoreClicks, ignoreClickException) = (!clickable, exception);

    public void SetInteractable(bool active, string toolTip = "") => (ToolTipMsg, Interactable) = (toolTip, active);

    /// <summary>The text shrinks if it doesn't fit.</summary>
    public void SetText(string text)
    {
        if (SceneObject.GetBelow<FluidText>(inactiveToo: true) is { } caption) caption.Text = text;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        wasPressedUnread = SceneObject.GetAbove<FluidLayout>() is Dialog { IsInShowingTransition: true };
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        var layout = SceneObject.GetAbove<FluidLayout>();
        if (wasPressedUnread || lastClickFrame == GameTime.Frame || layout is { IsInHidingTransition: true }) return;
        if (pointer.IsDoubleClick && TakesDoubleClickAsOne) return;
        if (pointer.IsDoubleClick && layout != lastClicked && (layout?.OpenedAt >= lastClickTime || HasBared(layout))) return;
        if (ignoreClicks && ignoreClickException != this && !OverrideIgnoreClicks) return;
        (lastClickFrame, lastClickTime, lastClicked) = (GameTime.Frame, GameTime.RealNow, layout);
        var usable = IsInteractable;
        if (usable)
        {
            if (SceneObject.GetBelow<FluidText>() is { } caption) Breadcrumbs.Add($"FluidButton Clicked: {caption.InputText}");
            OnClick();
        }
        base.OnPointerClick(pointer);
        if (usable || ToolTipMsg.Length == 0) return;
        var (x, y, z) = (Transform.Position.X, Transform.Position.Y, Transform.Position.Z);
        FluidButtonToolTipEvent.SendMessage(x, y, z, ToolTipMsg);
    }

    protected virtual void OnClick() => FluidButtonClickEvent.SendMessage();

    static bool HasBared(FluidLayout? layout) =>
        lastClicked is { LayoutStack: null } && layout?.LayoutStack is not { IsDownToItsRoot: false };
}

/// <summary>A button that opens a page in the browser.</summary>
public sealed class FluidWebButton : FluidButton
{
    public required string webUrl;

    protected override void OnClick()
    {
        base.OnClick();
        Machine.Current.OpenAddress(webUrl);
    }
}
