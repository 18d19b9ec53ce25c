using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Desktop;
using Engine.Input;
using TolmCommon.Core;
using ZarnClient;

namespace Halvane.Pilot;

/// <summary>
/// Plays the game by a script: reads one command a line and makes the mouse and keyboard events that a person would cause. If a line can't
/// be done, the program ends with the reason, a list of what was on the screen, and a picture.
/// </summary>
sealed class Pilot
{
    const float Patience = 10, SlowestFrame = 1 / 20f;

    readonly DesktopWindow window;
    readonly List<InputEvent> happened = [];
    readonly IEnumerator<object?> frames;
    Vector2 carriedTo;

    public Pilot(string path, DesktopWindow window)
    {
        this.window = window;
        frames = Play(File.ReadAllLines(path), Path.ChangeExtension(Path.GetFileName(path), ".failed.png")).GetEnumerator();
    }

    public int ExitCode { get; private set; }

    /// <summary>Slow frames count as shorter ones, so that slow machines get more time for everything.</summary>
    static float Passed => Math.Min(GameTime.RealDelta, SlowestFrame);

    /// <summary>Adds the input for the next frame.</summary>
    public void Act(List<InputEvent> into)
    {
        happened.Clear();
        if (!frames.MoveNext()) Host.Quit();
        into.AddRange(happened);
    }

    IEnumerable<object?> Play(string[] lines, string failurePicture)
    {
        for (var number = 1; number <= lines.Length; number++)
        {
            var line = lines[number - 1].Trim();
            if (line.Length == 0 || line[0] == '#') continue;
            if (line == "quit") break;

            string? mistake = null;
            using var steps = Do(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).GetEnumerator();
            while (mistake is null)
            {
                try
                {
                    if (!steps.MoveNext()) break;
                }
                catch (Exception failure) when (failure is PilotException or IOException or FormatException)
                {
                    mistake = failure.Message;
                }
                yield return null;
            }
            if (mistake is null)
            {
                Console.WriteLine(line);
                continue;
            }
            Console.Error.WriteLine($"line {number}: {line}: not done: {mistake}");
            Console.Error.WriteLine("on screen: " + Elements.Describe());
            Console.Error.WriteLine("picture: " + Path.GetFullPath(failurePicture));
            window.TakePicture(failurePicture);
            yield return null;
            ExitCode = 1;
            yield break;
        }
    }

    IEnumerable<object?> Do(string[] words) => words switch
    {
        ["as", _] or ["with", "lessons"] => [], // the launch has done this already
        ["wait", "screen", .. var rest] => WaitFor(rest, Elements.FindScreen),
        ["wait", .. var rest] => WaitFor(rest, name => Elements.Find(name)),
        ["press", .. var rest] => Press(rest),
        ["drag", .. var rest] when Array.IndexOf(rest, "to") is > 0 and var to => Drag(rest[..to], rest[(to + 1)..]),
        ["carry", .. var rest] when Array.IndexOf(rest, "to") is > 0 and var to => Carry(rest[..to], rest[(to + 1)..]),
        ["drop"] => Drop(),
        ["wheel", var notches, "at", .. var at] => Wheel(Number(notches), at),
        ["key", var name] =>
            PressKey(Enum.TryParse<Key>(name, true, out var key) ? key : throw new PilotException($"no key is called {name}")),
        ["type", .. var text] => Type(string.Join(' ', text)),
        ["sleep", var seconds] => Sleep(Number(seconds)),
        ["clock", ['+', .. var seconds]] => MoveClock(Number(seconds)),
        ["hammer", .. var rest] => Hammer(rest),
        ["follow"] => Follow(Patience),
        ["follow", var seconds] => Follow(Number(seconds)),
        ["resize", var width, var height] => Resize((int)Number(width), (int)Number(height)),
        ["speed", var times] => SetSpeed(Number(times)),
        ["shot", var path] => Shoot(path),
        _ => throw new PilotException("no such command"),
    };

    static IEnumerable<object?> WaitFor(string[] words, Func<string, SceneObject?> find)
    {
        var seconds = Patience;
        if (words is [.. var name, var last] && name.Length > 0 && float.TryParse(last, CultureInfo.InvariantCulture, out var given))
        {
            words = name;
            seconds = given;
        }
        var wanted = string.Join(' ', words);
        for (var left = seconds; find(wanted) is null; left -= Passed)
        {
            if (left < 0) throw new PilotException($"{wanted} didn't come within {seconds} s");
            yield return null;
        }
    }

    IEnumerable<object?> Press(string[] words)
    {
        var place = new Place();
        foreach (var frame in Reach(words, place)) yield return frame;
        happened.Add(InputEvent.Move(place.At));
        yield return null;
        happened.Add(InputEvent.Press(place.At));
        yield return null;
        happened.Add(InputEvent.Release(place.At));
        yield return null;
    }

    IEnumerable<object?> Drag(string[] from, string[] to) => Carry(from, to).Concat(Drop());

    /// <summary>Drags something without releasing it.</summary>
    IEnumerable<object?> Carry(string[] from, string[] to)
    {
        const int steps = 12;
        var start = new Place();
        foreach (var frame in Reach(from, start)) yield return frame;
        happened.Add(InputEvent.Move(start.At));
        yield return null;
        happened.Add(InputEvent.Press(start.At));
        yield return null;
        carriedTo = Elements.PlaceOf(to) ?? throw new PilotException($"{string.Join(' ', to)} isn't there");
        for (var i = 1; i <= steps; i++)
        {
            happened.Add(InputEvent.Move(Vector2.Lerp(start.At, carriedTo, i / (float)steps)));
            yield return null;
        }
    }

    IEnumerable<object?> Drop()
    {
        happened.Add(InputEvent.Release(carriedTo));
        yield return null;
    }

    IEnumerable<object?> Wheel(float notches, string[] at)
    {
        var place = Elements.PlaceOf(at) ?? throw new PilotException($"{string.Join(' ', at)} isn't there");
        happened.Add(InputEvent.Move(place));
        yield return null;
        happened.Add(InputEvent.Wheel(place, notches));
        yield return null;
    }

    IEnumerable<object?> PressKey(Key key)
    {
        happened.Add(InputEvent.Down(key));
        yield return null;
        happened.Add(InputEvent.Up(key));
        yield return null;
    }

    IEnumerable<object?> Type(string text)
    {
        foreach (var character in text)
        {
            happened.Add(InputEvent.Type(character));
            yield return null;
        }
    }

    static IEnumerable<object?> Sleep(float seconds)
    {
        for (var end = GameTime.RealNow + seconds; GameTime.RealNow < end;) yield return null;
    }

    static IEnumerable<object?> MoveClock(float seconds)
    {
        Clock.MoveOn(TimeSpan.FromSeconds(seconds));
        yield return null;
    }

    /// <summary>Presses the same place repeatedly, whatever is there by then.</summary>
    IEnumerable<object?> Hammer(string[] words)
    {
        const int times = 8;
        // a longer press could hit something that has appeared there since
        const float seconds = 0.25f;
        var place = new Place();
        foreach (var frame in Reach(words, place)) yield return frame;
        var end = GameTime.RealNow + seconds;
        for (var i = 0; i < times && (i < 2 || GameTime.RealNow < end); i++)
        {
            happened.AddRange([InputEvent.Move(place.At), InputEvent.Press(place.At), InputEvent.Release(place.At)]);
            yield return null;
        }
    }

    /// <summary>
    /// Does what a lesson shows, and nothing else: reads on, presses what is highlighted, or drags it. What had no effect is repeated.
    /// </summary>
    IEnumerable<object?> Follow(float seconds)
    {
        const float lookingTime = 0.4f, waitingTime = 3;
        Guidance? seen = null;
        var (looked, left) = (0f, seconds);
        for (var acted = false; ; left -= Passed, looked += Passed)
        {
            if (left < 0) throw new PilotException("no lesson shows what to do");
            yield return null;
            var next = Guidance.Next();
            if (!Guidance.AreSame(next, seen))
            {
                if (acted) yield break;
                (seen, looked) = (next, 0);
            }
            if (next is null || looked < (acted ? waitingTime : lookingTime)) continue;
            foreach (var frame in Act(next)) yield return frame;
            (acted, looked) = (true, 0);
        }
    }

    IEnumerable<object?> Act(Guidance shown)
    {
        const int steps = 12;
        happened.Add(InputEvent.Move(shown.From));
        yield return null;
        happened.Add(InputEvent.Press(shown.From));
        yield return null;
        for (var i = 1; i <= steps && shown.To != shown.From; i++)
        {
            happened.Add(InputEvent.Move(Vector2.Lerp(shown.From, shown.To, i / (float)steps)));
            yield return null;
        }
        happened.Add(InputEvent.Release(shown.To));
        yield return null;
    }

    IEnumerable<object?> Resize(int width, int height)
    {
        window.Resize(width, height);
        for (var left = Patience; (Screen.Width, Screen.Height) != (width, height); left -= Passed)
        {
            if (left < 0) throw new PilotException($"the window is {Screen.Width} x {Screen.Height}");
            yield return null;
        }
    }

    /// <summary>Speeds up battles, as replays can.</summary>
    static IEnumerable<object?> SetSpeed(float times)
    {
        TimeManagerComponent.Instance?.TimeScaleMultiplier = times;
        yield return null;
    }

    IEnumerable<object?> Shoot(string path)
    {
        window.TakePicture(path);
        yield return null;
        yield return null;
    }

    sealed class Place
    {
        public Vector2 At;
    }

    /// <summary>Waits until the element exists and nothing covers it.</summary>
    static IEnumerable<object?> Reach(string[] words, Place place)
    {
        for (var left = Patience; Elements.Reach(words, out place.At) is { } obstacle; left -= Passed)
        {
            if (left < 0) throw new PilotException(obstacle);
            yield return null;
        }
    }

    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw new PilotException($"{word} is no number");
}

sealed class PilotException(string message) : Exception(message);
