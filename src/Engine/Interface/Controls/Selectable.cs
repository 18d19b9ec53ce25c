using Engine.Input;

namespace Engine.Interface;

public enum SelectionState { Normal, Highlighted, Pressed, Disabled }

/// <summary>A control that pointers can hover, press and select.</summary>
public class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDeselect
{
    bool hovered, pressed;

    public bool Interactable { get; set; } = true;

    /// <summary>Also off while a group above is out of play.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var at = Transform; at is not null; at = at.Parent)
                if (at is RectTransform { Group.Interactable: false }) return false;
            return Interactable;
        }
    }

    public SelectionState State =>
        !IsInteractable ? SelectionState.Disabled
        : pressed && hovered ? SelectionState.Pressed
        : pressed || hovered ? SelectionState.Highlighted
        : SelectionState.Normal;

    public virtual void OnPointerDown(PointerEvent pointer) => pressed = pointer.Id == 0;
    public virtual void OnPointerUp(PointerEvent pointer) => pressed = false;
    public virtual void OnPointerEnter(PointerEvent pointer) => hovered = true;
    public virtual void OnPointerExit(PointerEvent pointer) => hovered = false;
    public virtual void OnDeselect(PointerEvent pointer) { }

    internal override void Left() => hovered = pressed = false;
}

public class Button : Selectable, IPointerClick
{
    /// <summary>Runs when the button is pressed and released while it can be used; code may send it too.</summary>
    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    protected void Press()
    {
        if (IsRunning && IsInteractable) Clicked.Send();
    }
}
