using System.Numerics;

namespace Engine.Input;

/// <summary>
/// What a pointer is doing. Each pointer has one of these for as long as the program runs, so a kept one shows its latest state.
/// </summary>
public sealed class PointerEvent(int id)
{
    /// <summary>0 for the mouse and the first finger.</summary>
    public int Id => id;

    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the pointer's previous event.</summary>
    public Vector2 Delta { get; internal set; }

    public float Wheel { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The topmost element when the pointer went down.</summary>
    public SceneObject? PressedOn { get; internal set; }

    internal SceneObject? DownHandler, ClickHandler, DragHandler;
}

// An element takes part in what its components implement. A notification goes to the nearest object, from the topmost element
// under the pointer upwards, that has a component for it, and no further.

public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }
public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }

/// <summary>Pressed and released on the same element, with no drag between.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

/// <summary>The pointer came over the element or one of its children.</summary>
public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent pointer); }
public interface IDrag { void OnDrag(PointerEvent pointer); }
public interface IEndDrag { void OnEndDrag(PointerEvent pointer); }
public interface IWheel { void OnWheel(PointerEvent pointer); }

/// <summary>Something else was pressed, the empty world included; the pointer tells what.</summary>
public interface IDeselect { void OnDeselect(PointerEvent pointer); }
