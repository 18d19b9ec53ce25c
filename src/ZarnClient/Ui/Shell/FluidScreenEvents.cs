using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Opens a screen by its name if it isn't already on top. The message is then sent to this screen.</summary>
public sealed class FluidPushScreenEvent : FluidEvent
{
    public string TargetLayoutName { get; set; } = "";
    public bool ShowLayout { get; set; } = true;
    public bool HideLayout { get; set; } = true;

    protected override void Act()
    {
        var screens = GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);
        var layout = GameMenu.Instance.GetLayoutByName(TargetLayoutName);
        if (screens.TopLayout != layout) screens.PushLayout(layout, ShowLayout, HideLayout);
        TargetObject = layout.SceneObject;
    }
}

/// <summary>Closes the top screen, or all screens above a certain one. The message is then sent to the new top screen.</summary>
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

/// <summary>Sets the text of a button or toggle that was loaded by a view loader on the same object.</summary>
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
