using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A button like a block: lighter under the pointer, lower while pressed, grey when disabled.</summary>
public sealed class ButtonLook : ControlLook
{
    const float Rest = 3, Depth = 5, SinkSeconds = 0.06f;

    float sunk;

    public required FluidImage Face { get; init; }
    public required CanvasGroup Content { get; init; }

    /// <summary>The pictures for normal, hovered, pressed and disabled.</summary>
    public required Sprite?[] Faces { get; set; }

    /// <summary>How much is seen of the content while the button is disabled.</summary>
    public float Faintest { get; set; } = 0.7f;

    protected override void Show(bool instantly)
    {
        base.Show(instantly);
        Face.Sprite = Faces[(int)State];
        var pressed = State == SelectionState.Pressed;
        sunk = Towards(sunk, pressed, instantly ? 0 : pressed ? SinkSeconds : RiseSeconds);
        // the content moves down with the block
        Body.AnchoredPosition = Body.AnchoredPosition with { Y = Rest - Depth * sunk };
        Content.Alpha = State == SelectionState.Disabled ? Faintest : 1;
    }
}
