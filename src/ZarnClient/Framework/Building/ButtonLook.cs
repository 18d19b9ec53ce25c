using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A toy block: lighter under the pointer, sunk onto its lip while pressed, grey when it can't be used.</summary>
public sealed class ButtonLook : ControlLook
{
    const float Rest = 3, Depth = 5, SinkSeconds = 0.06f;

    float sunk;

    public required FluidImage Face { get; init; }
    public required CanvasGroup Content { get; init; }

    /// <summary>One for each state: normal, hovered, pressed, off.</summary>
    public required Sprite?[] Faces { get; set; }

    protected override void Show(bool instantly)
    {
        base.Show(instantly);
        Face.Sprite = Faces[(int)State];
        var pressed = State == SelectionState.Pressed;
        sunk = Towards(sunk, pressed, instantly ? 0 : pressed ? SinkSeconds : RiseSeconds);
        // what lies on the block sinks with it
        Body.AnchoredPosition = Body.AnchoredPosition with { Y = Rest - Depth * sunk };
        Content.Alpha = State == SelectionState.Disabled ? 0.7f : 1;
    }
}
