using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Opens a screen by name, unless it is on top already; the message goes to the screen either way.</summary>
public sealed class FluidPushScreenEvent : FluidEvent
{
    public string TargetLayoutName { get; set; } = "";
    public bool ShowLayout { get; set; } = true;
    public bool HideLayout { get; set; } = true;

    protected override void Act()
    {
        var (screens, layout) = (GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen), GameMenu.Instance.GetLayoutByName(TargetLayoutName));
        if (screens.TopLayout != layout) screens.PushLayout(layout, ShowLayout, HideLayout);
        TargetObject = layout.SceneObject;
    }
}

/// <summary>Closes the screen on top, or all above a certain one. The message goes to whatever is on top then.</summary>
public sealed class FluidPopScreenEvent : FluidEvent
{
    public string TargetLayoutName { get; set; } = "";
    public bool ShowLayout { get; set; } = true;
    public bool HideLayout { get; set; } = true;
    public bool PopUntil { get; set; }

    protected override void Act()
    {
        var screens = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);
        if (PopUntil) screens.PopLayoutsUntil(GameMenu.Instance.GetLayoutByName(TargetLayoutName), ShowLayout, HideLayout);
        else screens.PopLayout();
        TargetObject = screens.TopLayout?.SceneObject;
    }
}

public sealed class FluidCallbackEvent : FluidEvent
{
    public Signal Callback { get; } = new();

    protected override void Act() => Callback.Send();
}

/// <summary>Captions the button or toggle that a view loader beside it brings.</summary>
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
