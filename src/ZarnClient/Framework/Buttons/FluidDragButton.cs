using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// A button from which something can be dragged into the world. Its user sets the events and removes them again. It can always be pressed,
/// whatever the state of other buttons.
/// </summary>
public class FluidDragButton : Button, IBeginDrag, IDrag
{
    public BaseEvent<PointerEvent>? OnPointerClickEvent { get; set; }
    public BaseEvent<PointerEvent>? OnPointerDownEvent { get; set; }
    public BaseEvent<PointerEvent>? OnPointerUpEvent { get; set; }
    public BaseEvent<PointerEvent>? OnDeselectEvent { get; set; }
    public BaseEvent<PointerEvent>? OnBeginDragEvent { get; set; }
    public BaseEvent<PointerEvent>? OnDragEvent { get; set; }

    /// <summary>Writes on the first text below the button, if it has one.</summary>
    [Offered]
    public void SetText(string text) => SceneObject.GetBelow<FluidText>()?.Text = text;

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        OnPointerClickEvent?.SendMessage(pointer);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        OnPointerDownEvent?.SendMessage(pointer);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        OnPointerUpEvent?.SendMessage(pointer);
    }

    public override void OnDeselect(PointerEvent pointer)
    {
        base.OnDeselect(pointer);
        OnDeselectEvent?.SendMessage(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer) => OnBeginDragEvent?.SendMessage(pointer);
    public void OnDrag(PointerEvent pointer) => OnDragEvent?.SendMessage(pointer);
}
