/*
 * Passes the pointer on to listeners when a drag begins and ends, in both cases after the base
 * slider has handled it.
 */
using System.Globalization;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A slider with events for the beginning and the end of a drag.</summary>
public class FluidSlider : Slider
{
    public BaseEvent<PointerEvent> OnDragBegin { get; } = new();
    public BaseEvent<PointerEvent> OnDragEnd { get; } = new();
    public FluidText? Text => SceneObject.GetBelow<FluidText>();

    /// <summary>
    /// The cast cuts the fraction off instead of rounding, so 2.9 gives "2".
    /// </summary>
    internal string WholeValue => ((int)Value).ToString(CultureInfo.InvariantCulture);

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        OnDragBegin.SendMessage(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        OnDragEnd.SendMessage(pointer);
    }
}
