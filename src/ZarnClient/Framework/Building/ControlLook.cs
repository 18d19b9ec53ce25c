using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>Shows the state of a control: a ring under the pointer, and no colours when it is disabled.</summary>
public class ControlLook : Component
{
    protected const float RiseSeconds = 0.12f;

    float ringed;
    bool greyed;

    public required Selectable Control { get; init; }
    public required CanvasGroup Ring { get; init; }

    /// <summary>The visible part of the control.</summary>
    public required RectTransform Body { get; init; }

    /// <summary>Shows the ring permanently, for example around the selected tab.</summary>
    public bool Chosen { get; set; }

    /// <summary>Shows this state instead of the real one, for pictures.</summary>
    public SelectionState? Pretended { get; set; }

    protected SelectionState State => Pretended ?? Control.State;

    protected override void OnEnable() => Show(instantly: true);
    protected override void OnUpdate() => Show(instantly: false);

    protected virtual void Show(bool instantly)
    {
        ringed = Towards(ringed, Chosen || State == SelectionState.Highlighted, instantly ? 0 : RiseSeconds);
        Ring.Alpha = ringed;
        if (greyed == (State == SelectionState.Disabled)) return;
        greyed = !greyed;
        var (from, to) = greyed ? (null, Ui.Greyed) : (Ui.Greyed, (Material?)null);
        foreach (var image in Body.SceneObject.GetAllBelow<FluidImage>(inactiveToo: true))
            if (image.Material == from) image.Material = to;
    }

    protected static float Towards(float now, bool on, float seconds)
    {
        var step = seconds <= 0 ? 1 : GameTime.RealDelta / seconds;
        return Math.Clamp(now + (on ? step : -step), 0, 1);
    }
}

/// <summary>The look of a switch, whose knob slides to the other side.</summary>
public sealed class SwitchLook : ControlLook
{
    const float Way = 24;

    float over;

    public required CanvasGroup Lit { get; init; }
    public required RectTransform Knob { get; init; }

    protected override void Show(bool instantly)
    {
        base.Show(instantly);
        over = Towards(over, ((Toggle)Control).IsOn, instantly ? 0 : RiseSeconds);
        Lit.Alpha = over;
        Knob.AnchoredPosition = Knob.AnchoredPosition with { X = Way * (2 * Easings.QuadraticOut(over) - 1) };
    }
}
