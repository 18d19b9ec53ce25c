/*
 * Follows the mouse and fingers and calls the pointer interfaces of the components under them.
 * Take brings the PointerEvent up to date, then hands it to Press, Move or Release, which remember
 * on it who gets the later events of that press. Handler picks the nearest object upwards that can
 * take an event, and Tell calls its components. Hover keeps Entered, the elements under pointer 0,
 * and runs again in EndFrame because elements can move under a resting mouse.
 */
using System.Numerics;
using Engine.Interface;
using TolmCommon.Core;

namespace Engine.Input;

/// <summary>Turns raw pointer input into notifications to interface elements.</summary>
public static class Pointers
{
    const double DoubleClickSeconds = 0.4;

    static readonly Dictionary<int, PointerEvent> Known = [];
    static readonly List<SceneObject> Entered = [], Chain = [];

    /// <summary>How many pixels a pressed pointer has to move until a drag begins.</summary>
    public static float DragThreshold { get; set; } = 10;

    /// <summary>The element that was pressed last. Setting it sends no event.</summary>
    public static SceneObject? Selected { get; set; }

    public static PointerEvent Of(int id) => Known.TryGetValue(id, out var pointer) ? pointer : Known[id] = new(id);

    /// <summary>Forgets the state of all pointers, when the program starts again.</summary>
    public static void Reset()
    {
        Known.Clear();
        Entered.Clear();
        Selected = null;
    }

    internal static void Take(in InputEvent input)
    {
        var pointer = Of(input.Pointer);
        pointer.Delta = input.Position - pointer.Position;
        pointer.Position = input.Position;
        pointer.Over = Canvas.TopmostAt(input.Position);
        // Entered is a single list without pointer numbers, so a second finger would push out the
        // elements of the first.
        if (pointer.Id == 0) Hover(pointer);
        switch (input.Kind)
        {
            case InputKind.Press: Press(pointer); break;
            case InputKind.Move: Move(pointer); break;
            case InputKind.Release: Release(pointer); break;
            case InputKind.Wheel:
                pointer.Wheel = input.Amount;
                Tell<IWheel>(Handler<IWheel>(pointer.Over), pointer, static (handler, at) => handler.OnWheel(at));
                break;
        }
    }

    /// <summary>Finds the elements under the pointers again, because they may have moved.</summary>
    internal static void EndFrame()
    {
        if (!Known.TryGetValue(0, out var mouse)) return;
        mouse.Over = Canvas.TopmostAt(mouse.Position);
        Hover(mouse);
    }

    static void Press(PointerEvent pointer)
    {
        (pointer.IsDown, pointer.IsDragging) = (true, false);
        // Compares with the press before, so it must come before PressTime and PressPosition are
        // overwritten. A pointer's first press is no double click, as PressTime begins at negative
        // infinity.
        pointer.IsDoubleClick = GameTime.RealNow - pointer.PressTime < DoubleClickSeconds
            && Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold;
        // The second press of a double click keeps the earlier click, so Fingers sends no Tap for
        // it even if the clicked element is gone by then.
        pointer.HasClicked &= pointer.IsDoubleClick;
        (pointer.PressTime, pointer.PressPosition) = (GameTime.RealNow, pointer.Position);
        pointer.PressedOn = pointer.Over;
        pointer.ClickHandler = Handler<IPointerClick>(pointer.Over);
        pointer.DragHandler = Handler<IDrag>(pointer.Over) ?? Handler<IBeginDrag>(pointer.Over);
        // Where nothing handles the press itself, it belongs to the clickable element, so that a
        // plain button also becomes Selected.
        pointer.DownHandler = Handler<IPointerDown>(pointer.Over) ?? pointer.ClickHandler;

        var selected = Selected;
        if (selected != pointer.DownHandler)
        {
            Selected = pointer.DownHandler;
            Tell<IDeselect>(selected, pointer, static (handler, at) => handler.OnDeselect(at));
        }
        Tell<IPointerDown>(pointer.DownHandler, pointer, static (handler, at) => handler.OnPointerDown(at));
    }

    static void Move(PointerEvent pointer)
    {
        if (!pointer.IsDown || pointer.DragHandler is null || pointer.Delta == Vector2.Zero) return;
        if (!pointer.IsDragging)
        {
            // With a threshold of 10, a pointer moved by (6, 6) has gone 8.5 pixels and can still
            // click; at (8, 8) it is 11.3 and the drag begins.
            if (Vector2.Distance(pointer.Position, pointer.PressPosition) < DragThreshold) return;
            pointer.IsDragging = true;
            // If another element takes the drag, such as a list around a button, the pressed one
            // is let go now. If it is the same element, it hears of that in Release.
            if (pointer.DragHandler != pointer.DownHandler) LetGo(pointer);
            pointer.ClickHandler = null;
            Tell<IBeginDrag>(pointer.DragHandler, pointer, static (handler, at) => handler.OnBeginDrag(at));
        }
        Tell<IDrag>(pointer.DragHandler, pointer, static (handler, at) => handler.OnDrag(at));
    }

    static void Release(PointerEvent pointer)
    {
        if (!pointer.IsDown) return;
        pointer.IsDown = false;
        LetGo(pointer);
        var clicked = pointer.ClickHandler;
        // Searches again under the pointer, so a release on another child of the same button still
        // clicks, but one beside it doesn't. A drag has set ClickHandler to null, so it ends
        // without a click.
        if (clicked is not null && clicked == Handler<IPointerClick>(pointer.Over))
        {
            pointer.HasClicked = true;
            Tell<IPointerClick>(clicked, pointer, static (handler, at) => handler.OnPointerClick(at));
        }
        if (pointer.IsDragging) Tell<IEndDrag>(pointer.DragHandler, pointer, static (handler, at) => handler.OnEndDrag(at));
        pointer.IsDragging = false;
        pointer.ClickHandler = pointer.DragHandler = pointer.PressedOn = null;
    }

    static void LetGo(PointerEvent pointer)
    {
        var pressed = pointer.DownHandler;
        // Cleared first, so Release doesn't report a press as up again after a drag has let it go.
        pointer.DownHandler = null;
        Tell<IPointerUp>(pressed, pointer, static (handler, at) => handler.OnPointerUp(at));
    }

    static void Hover(PointerEvent pointer)
    {
        Chain.Clear();
        for (var at = pointer.Over?.Transform; at is not null; at = at.Parent) Chain.Add(at.SceneObject);
        for (var i = Entered.Count - 1; i >= 0; i--)
        {
            var left = Entered[i];
            if (Chain.Contains(left)) continue;
            Entered.RemoveAt(i);
            Tell<IPointerExit>(left, pointer, static (handler, at) => handler.OnPointerExit(at));
            // A handler may have emptied the list through Reset; then i becomes 0 and the loop
            // ends.
            i = Math.Min(i, Entered.Count);
        }
        for (var i = 0; i < Chain.Count; i++)
        {
            var entered = Chain[i];
            if (Entered.Contains(entered)) continue;
            Entered.Add(entered);
            Tell<IPointerEnter>(entered, pointer, static (handler, at) => handler.OnPointerEnter(at));
        }
    }

    /// <summary>
    /// An object whose matching components aren't running is passed over, and the search goes on
    /// with its parent.
    /// </summary>
    static SceneObject? Handler<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at is not null; at = at.Parent)
            foreach (var component in at.SceneObject.Components)
                if (component is T && component.IsRunning) return at.SceneObject;
        return null;
    }

    /// <summary>
    /// The target may have been destroyed since the press, so that is checked first. The count is
    /// read anew at each step, because a handler may add or remove components. A failure is logged,
    /// and the next component still gets the event.
    /// </summary>
    static void Tell<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> tell) where T : class
    {
        if (!target.IsAlive()) return;
        for (var i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not T handler || !target.Components[i].IsRunning) continue;
            try
            {
                tell(handler, pointer);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{typeof(T).Name} of {target}");
            }
        }
    }
}
