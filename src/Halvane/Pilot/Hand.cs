/*
 * Turns the commands of a pilot into input events, spread over frames. Its methods return steps
 * that add events to one list and then yield; Tell hands over what has gathered and empties the
 * list. They share the pointer's position, which Reach, Take, Pull and Wheel set and later steps
 * read, so one sequence has to be finished before another begins.
 */
using System.Numerics;
using Engine.Input;

namespace Halvane.Pilot;

/// <summary>Makes the mouse and keyboard events of a pilot.</summary>
sealed class Hand
{
    const int StepsOfAWay = 12;

    readonly List<InputEvent> happened = [];
    Vector2 at;

    /// <summary>Adds the events for the next frame.</summary>
    public void Tell(List<InputEvent> into)
    {
        into.AddRange(happened);
        happened.Clear();
    }

    public IEnumerable<object?> Press(string thing)
    {
        foreach (var frame in Reach(thing)) yield return frame;
        foreach (var frame in Draw(at, at)) yield return frame;
    }

    /// <summary>
    /// Drop's body starts only after the last step of Carry, so it releases where the pull has
    /// ended.
    /// </summary>
    public IEnumerable<object?> Drag(string thing, string to) => Carry(thing, to).Concat(Drop());

    /// <summary>Drags something without releasing it.</summary>
    public IEnumerable<object?> Carry(string thing, string to)
    {
        foreach (var frame in Reach(thing)) yield return frame;
        foreach (var frame in Take(at)) yield return frame;
        // The target is looked up after the press, so a place that appears or moves once the thing
        // is taken is still found.
        foreach (var frame in Pull(Elements.PlaceOf(to) ?? throw new PilotException($"{to} isn't there"))) yield return frame;
    }

    public IEnumerable<object?> Drop()
    {
        happened.Add(InputEvent.Release(at));
        yield return null;
    }

    /// <summary>Presses at one position and releases at another, or at the same.</summary>
    public IEnumerable<object?> Draw(Vector2 from, Vector2 to) => Take(from).Concat(to == from ? [] : Pull(to)).Concat(Drop());

    /// <summary>Presses the same position several times, even if something else has appeared there.</summary>
    public IEnumerable<object?> Hammer(string thing)
    {
        const int times = 8;
        foreach (var frame in Reach(thing)) yield return frame;
        for (var i = 0; i < times; i++)
        {
            // One frame holds a whole click here, where Draw spreads it over three.
            happened.AddRange([InputEvent.Move(at), InputEvent.Press(at), InputEvent.Release(at)]);
            yield return null;
        }
    }

    public IEnumerable<object?> Wheel(float notches, string thing)
    {
        at = Elements.PlaceOf(thing) ?? throw new PilotException($"{thing} isn't there");
        happened.Add(InputEvent.Move(at));
        yield return null;
        happened.Add(InputEvent.Wheel(at, notches));
        yield return null;
    }

    public IEnumerable<object?> PressKey(string name)
    {
        if (!Enum.TryParse<Key>(name, true, out var key)) throw new PilotException($"no key is called {name}");
        happened.Add(InputEvent.Down(key));
        yield return null;
        happened.Add(InputEvent.Up(key));
        yield return null;
    }

    public IEnumerable<object?> Tap(int fingers)
    {
        happened.Add(InputEvent.MultiTap(fingers));
        yield return null;
    }

    public IEnumerable<object?> Type(string text)
    {
        // Runes keep a character such as an emoji whole, where a loop over chars would type its
        // two halves.
        foreach (var character in text.EnumerateRunes())
        {
            happened.Add(InputEvent.Type(character));
            yield return null;
        }
    }

    /// <summary>Waits until the element is there and not covered.</summary>
    IEnumerable<object?> Reach(string thing) => Waiting.Until(() => Elements.Reach(thing, out at));

    IEnumerable<object?> Take(Vector2 from)
    {
        // The move gets a frame of its own, so the pointer is already there when the press comes.
        happened.Add(InputEvent.Move(at = from));
        yield return null;
        happened.Add(InputEvent.Press(from));
        yield return null;
    }

    IEnumerable<object?> Pull(Vector2 to)
    {
        // The start is kept apart because the position changes with each step. From 0 to 120 the
        // pointer advances by 10 a frame, and the twelfth step lands on the target.
        for (var (from, i) = (at, 1); i <= StepsOfAWay; i++)
        {
            happened.Add(InputEvent.Move(at = Vector2.Lerp(from, to, i / (float)StepsOfAWay)));
            yield return null;
        }
    }
}
