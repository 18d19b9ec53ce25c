using Engine;
using TolmCommon.Client;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Opens a screen by its name if it isn't already on top. The message is then sent to this screen.</summary>
[Offered]
public sealed class FluidPushScreenEvent : FluidEvent
{
    public string TargetLayoutName { get; set; } = "";
    public bool ShowLayout { get; set; } = true;

    /// <summary>Whether the screens below disappear.</summary>
    public bool HideLayout { get; set; } = true;

    protected override void Act()
    {
        var layout = GameMenu.Instance!.GetLayoutByName(TargetLayoutName);
        GameMenu.Instance.Screens.PushLayout(layout, ShowLayout, HideLayout);
        TargetObject = layout.SceneObject;
    }
}

/// <summary>Closes the top screen, or all screens above a certain one. The message is then sent to the new top screen.</summary>
[Offered]
public sealed class FluidPopScreenEvent : FluidEvent
{
    public string TargetLayoutName { get; set; } = "";
    public bool ShowLayout { get; set; } = true;
    public bool HideLayout { get; set; } = true;
    public bool PopUntil { get; set; }

    protected override void Act()
    {
        var screens = GameMenu.Instance!.Screens;
        if (PopUntil) screens.PopLayoutsUntil(GameMenu.Instance.GetLayoutByName(TargetLayoutName), ShowLayout, HideLayout);
        else screens.PopLayout(ShowLayout, HideLayout);
        TargetObject = screens.TopLayout?.SceneObject;
    }
}

[Offered]
public sealed class FluidCallbackEvent : FluidEvent
{
    public Signal Callback { get; } = new();

    protected override void Act() => Callback.Send();
}

/// <summary>Sets the text of a button or toggle that was loaded by a view loader on the same object.</summary>
[Offered]
public sealed class FluidButtonTools : Component
{
    public string buttonText = "";

    public void SetText(string text = "")
    {
        if (SceneObject.Get<FluidViewLoader>()?.GetChildView(loadIfMissing: true) is not { } child) return;
        var caption = text.Length > 0 ? text : buttonText;
        if (child.SceneObject.Get<FluidButton>() is { } button) button.SetText(caption);
        else child.SceneObject.Get<FluidToggle>()?.SetText(caption);
    }

    protected override void OnEnable() => SetText();
}
