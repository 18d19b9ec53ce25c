using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Changes a text's colour with the state of the button on the same object.</summary>
[Offered]
public sealed class FluidButtonTextConfig : Component
{
    public required FluidText text;

    /// <summary>The colours for normal, highlighted, pressed and disabled.</summary>
    public required Color[] spriteColorArray;

    public void UpdateTextDisplay(SelectionState state) => text.Color = spriteColorArray[(int)state];

    protected override void OnEnable() => Follow();
    protected override void OnUpdate() => Follow();

    void Follow()
    {
        if (SceneObject.Get<Selectable>() is { } control) UpdateTextDisplay(control.State);
    }
}
