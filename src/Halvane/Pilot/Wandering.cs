using System.Globalization;
using System.Numerics;
using Engine;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>
/// Plays without any aim, and with hands that are faster than the game, to find out whether something breaks. All it does are lines of a
/// pilot. It prints them, so they can be played again, and shortened until only the fault is left.
/// </summary>
sealed class Wandering(Pilot pilot, int seed)
{
    const int FramesBetweenLooks = 15, MostTimesFollowed = 10;
    const string Escape = "key Escape";

    static readonly string[] Pauses = ["0.1", "0.4", "1", "2", "20"];

    static readonly string[] Surroundings =
    [
        "clock +10m", "clock +5h", "clock +1d", "away 20m", "resize 960 1040", "resize 1920 1080", "resize 1280 720",
    ];

    readonly Random dice = new(seed);
    readonly Alarm alarm = new();
    readonly Dictionary<string, int> touched = [];
    Guidance? followed;
    int timesFollowed;

    public static bool IsSkip((string Name, Vector2 At) control) => control.Name.StartsWith("skip", StringComparison.Ordinal);

    public IEnumerable<object?> Go(int times)
    {
        var line = "";
        for (var i = 0; i < times; i++)
        {
            // hasty hands do the same thing again at once, above all with Escape
            if (line == "" || dice.Next(line == Escape ? 2 : 4) > 0) line = Invent();
            // never with Escape: the press after it could already answer whether he wants to quit
            var isAtOnce = line is ['p', ..] && dice.Next(5) == 0;
            foreach (var frame in Do(isAtOnce ? $"at once {line}" : line)) yield return frame;
            if (isAtOnce || dice.Next(2) == 0) continue;
            foreach (var frame in Do($"sleep {OneOf(Pauses)}")) yield return frame;
        }
    }

    IEnumerable<object?> Do(string line)
    {
        Console.WriteLine(line);
        foreach (var frame in Commands.Read(line, pilot))
        {
            if (GameTime.Frame % FramesBetweenLooks == 0) alarm.Look();
            yield return frame;
        }
    }

    string Invent()
    {
        if (dice.Next(60) == 0) return OneOf(Surroundings);
        if (dice.Next(12) == 0 || WayHome.IsAskedToQuit) return Escape;
        if (Guidance.Next() is { } shown && dice.Next(2) == 0) return Follow(shown);
        var at = Choose();
        return dice.Next(16) switch
        {
            0 => $"press {Place(Anywhere())}",
            1 => string.Create(CultureInfo.InvariantCulture, $"wheel {dice.Next(-5, 6)} at {Place(Anywhere())}"),
            2 => $"drag {Place(Anywhere())} to {Place(Anywhere())}",
            3 or 4 => $"drag {Place(at)} to {Place(Anywhere())}",
            5 => $"carry {Place(at)} to {Place(Anywhere())}",
            6 => $"hammer {Place(at)}",
            _ => $"press {Place(at)}",
        };
    }

    /// <summary>Chooses among the controls, those first that were seldom touched on this screen. He hardly ever skips a lesson.</summary>
    Vector2 Choose()
    {
        var screen = GameMenu.Instance?.Screens.TopLayout?.SceneObject.Template?.Name;
        var maySkip = dice.Next(30) == 0;
        var (name, at) = Elements.Pressable().FindAll(control => maySkip || !IsSkip(control))
            .ConvertAll(control => (Name: $"{screen}: {control.Name}", control.At))
            .DefaultIfEmpty((Name: $"{screen}", At: Anywhere()))
            .MinBy(control => touched.GetValueOrDefault(control.Name) + dice.NextDouble() * 2);
        touched[name] = touched.GetValueOrDefault(name) + 1;
        Console.WriteLine($"# {name}");
        return at;
    }

    string Follow(Guidance shown)
    {
        // a question that he has caused himself comes first
        (followed, timesFollowed) = (shown, shown.IsLike(followed) && Menu.Dialog is null ? timesFollowed + 1 : 1);
        if (timesFollowed > MostTimesFollowed) throw new PilotException($"the lesson doesn't go on after {shown}");
        return shown.From == shown.To ? $"press {Place(shown.From)}" : $"drag {Place(shown.From)} to {Place(shown.To)}";
    }

    string OneOf(string[] things) => things[dice.Next(things.Length)];

    Vector2 Anywhere() => new(dice.Next((int)Screen.Width), dice.Next((int)Screen.Height));

    static string Place(Vector2 at) => string.Create(CultureInfo.InvariantCulture, $"{at.X:0} {Screen.Height - at.Y:0}");
}
