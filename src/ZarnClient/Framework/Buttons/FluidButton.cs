using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A button or toggle was used; the interface clicks.</summary>
public sealed class FluidButtonClickEvent : StaticBaseEvent<FluidButtonClickEvent>;

/// <summary>A button that can't be used was pressed: where it is on the screen, and why it can't.</summary>
public sealed class FluidButtonToolTipEvent : StaticBaseEvent<FluidButtonToolTipEvent, float, float, float, string>;

/// <summary>Of all buttons one can be pressed a frame, and while a tutorial points at one, only that.</summary>
public class FluidButton : Button
{
    static bool ignoreClicks;
    static FluidButton? ignoreClickException;
    static int lastClickFrame = -1;

    /// <summary>Works also while other buttons are ignored.</summary>
    public bool OverrideIgnoreClicks { get; set; }

    /// <summary>Told to whoever presses the button while it can't be used.</summary>
    public string ToolTipMsg { get; set; } = "";

    public static void MakeButtonsClickable(bool clickable, FluidButton? exception = null) =>
        (ignoreClicks, ignoreClickException) = (!clickable, exception);

    public void SetInteractable(bool active, string toolTip = "") => (ToolTipMsg, Interactable) = (toolTip, active);

    /// <summary>Captions keep their size as long as they fit and shrink when they don't.</summary>
    public void SetText(string text)
    {
        if (SceneObject.GetBelow<FluidText>(inactiveToo: true) is { } caption) caption.Text = text;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (lastClickFrame == GameTime.Frame) return;
        if (ignoreClicks && ignoreClickException != this && !OverrideIgnoreClicks) return;
        lastClickFrame = GameTime.Frame;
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
}

/// <summary>Opens a page in the browser.</summary>
public sealed class FluidWebButton : FluidButton
{
    public required string webUrl;

    protected override void OnClick()
    {
        base.OnClick();
        Machine.Current.OpenAddress(webUrl);
    }
}
