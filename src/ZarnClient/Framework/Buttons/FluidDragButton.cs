using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// A button from which something can be dragged into the world. Whoever uses it sets the events that he wants to hear and takes them
/// away again. It can be pressed at any time, whatever other buttons are up to.
/// </summary>
public class FluidDragButton : Button, IBeginDrag, IDrag
{
    public BaseEvent<PointerEvent>? OnPointerClickEvent { get; set; }
    public BaseEvent<PointerEvent>? OnPointerDownEvent { get; set; }
    public BaseEvent<PointerEvent>? OnPointerUpEvent { get; set; }
    public BaseEvent<PointerEvent>? OnDeselectEvent { get; set; }
    public BaseEvent<PointerEvent>? OnBeginDragEvent { get; set; }
    public BaseEvent<PointerEvent>? OnDragEvent { get; set; }

    public void SetText(string text)
    {
        if (SceneObject.GetBelow<FluidText>() is { } caption) caption.Text = text;
    }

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
