using System.Numerics;

namespace Engine.Input;

/// <summary>
/// The state of a pointer. Each pointer has one object for as long as the program runs, so a reference to it always shows the latest state.
/// </summary>
public sealed class PointerEvent(int id)
{
    /// <summary>0 for the mouse or the first finger.</summary>
    public int Id => id;

    public Vector2 Position { get; internal set; }
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The movement since the pointer's previous event.</summary>
    public Vector2 Delta { get; internal set; }

    public float Wheel { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>The pointer was pressed at the same place a moment before.</summary>
    public bool IsDoubleClick { get; internal set; }

    /// <summary>
    /// An element of the interface has taken the press as a click, or the first one of a double click, so it means nothing to anybody else.
    /// </summary>
    public bool HasClicked { get; internal set; }

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The topmost element when the pointer went down.</summary>
    public SceneObject? PressedOn { get; internal set; }

    internal SceneObject? DownHandler, ClickHandler, DragHandler;
    internal double PressTime = double.NegativeInfinity;
}

// An element receives the events whose interfaces its components implement. An event goes to the nearest object that has such a component,
// from the topmost element under the pointer upwards, and to no other.

public interface IPointerDown { void OnPointerDown(PointerEvent pointer); }
public interface IPointerUp { void OnPointerUp(PointerEvent pointer); }

/// <summary>The pointer was pressed and released on the same element without a drag.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent pointer); }

/// <summary>The pointer moved onto the element or one of its children.</summary>
public interface IPointerEnter { void OnPointerEnter(PointerEvent pointer); }

public interface IPointerExit { void OnPointerExit(PointerEvent pointer); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent pointer); }
public interface IDrag { void OnDrag(PointerEvent pointer); }
public interface IEndDrag { void OnEndDrag(PointerEvent pointer); }
public interface IWheel { void OnWheel(PointerEvent pointer); }

/// <summary>Something else was pressed, possibly nothing of the interface.</summary>
public interface IDeselect { void OnDeselect(PointerEvent pointer); }
