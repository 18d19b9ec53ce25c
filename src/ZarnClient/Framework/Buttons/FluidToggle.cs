using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// A toggle that changes at most once in a frame, and neither on a screen that is disappearing nor while a tutorial points at something
/// else.
/// </summary>
public class FluidToggle : Toggle
{
    static bool ignoreClicks;
    static FluidToggle? ignoreClickException;

    int lastClickFrame = -1;

    /// <summary>The text that belongs to it.</summary>
    public FluidText? TextControl => field.IsAlive() ? field : field = SceneObject.GetBelow<FluidText>();

    public static void MakeTogglesClickable(bool clickable, FluidToggle? exception = null) =>
        (ignoreClicks, ignoreClickException) = (!clickable, exception);

    public void SetText(string text)
    {
        if (TextControl is { } caption) caption.Text = text;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (lastClickFrame == GameTime.Frame || SceneObject.GetAbove<FluidLayout>() is { IsInHidingTransition: true }) return;
        if (ignoreClicks && ignoreClickException != this) return;
        lastClickFrame = GameTime.Frame;
        Breadcrumbs.Add(TextControl is { } caption ? $"FluidToggle Clicked: {caption.InputText}" : "FluidToggle: unamed");
        base.OnPointerClick(pointer);
        OnToggle();
    }

    protected virtual void OnToggle() => FluidButtonClickEvent.SendMessage();
}
