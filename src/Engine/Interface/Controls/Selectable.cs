using Engine.Input;

namespace Engine.Interface;

public enum SelectionState { Normal, Highlighted, Pressed, Disabled }

/// <summary>A control that can be hovered, pressed and selected.</summary>
public class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IDeselect
{
    bool hovered, pressed;

    public bool Interactable { get; set; } = true;

    /// <summary>False also when a group above is disabled.</summary>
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
    /// <summary>Sent when the button was pressed and released while it is enabled. Code may send it, too.</summary>
    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    protected void Press()
    {
        if (IsRunning && IsInteractable) Clicked.Send();
    }
}
