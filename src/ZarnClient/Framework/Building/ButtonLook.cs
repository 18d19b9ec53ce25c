using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// A toy block: lighter and ringed under the pointer, sunk onto its lip while pressed, grey when it can't be used.
/// </summary>
public sealed class ButtonLook : Component
{
    const float Rest = 3, Depth = 5, SinkSeconds = 0.06f, RiseSeconds = 0.12f;

    float sunk, ringed;

    public required Selectable Control { get; init; }
    public required FluidImage Face { get; init; }

    /// <summary>What lies on the block and sinks with it.</summary>
    public required RectTransform Content { get; init; }

    public required CanvasGroup Ring { get; init; }

    /// <summary>One for each state: normal, hovered, pressed, off.</summary>
    public required Sprite?[] Faces { get; set; }

    /// <summary>Keeps the ring on, as around the chosen tab.</summary>
    public bool Chosen { get; set; }

    /// <summary>Shows a state that the control isn't in, for pictures of it.</summary>
    public SelectionState? Pretended { get; set; }

    protected override void OnEnable() => Show(instantly: true);
    protected override void OnUpdate() => Show(instantly: false);

    void Show(bool instantly)
    {
        var state = Pretended ?? Control.State;
        Face.Sprite = Faces[(int)state];
        var pressed = state == SelectionState.Pressed;
        sunk = Towards(sunk, pressed, instantly ? 0 : pressed ? SinkSeconds : RiseSeconds);
        ringed = Towards(ringed, Chosen || state == SelectionState.Highlighted, instantly ? 0 : RiseSeconds);
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = Rest - Depth * sunk };
        Content.SceneObject.GetOrAdd<CanvasGroup>().Alpha = state == SelectionState.Disabled ? 0.7f : 1;
        Ring.Alpha = ringed;
    }

    static float Towards(float now, bool on, float seconds)
    {
        var step = seconds <= 0 ? 1 : GameTime.RealDelta / seconds;
        return Math.Clamp(now + (on ? step : -step), 0, 1);
    }
}
