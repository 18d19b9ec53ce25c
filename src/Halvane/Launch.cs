using System.Globalization;
using TolmCommon.Client;
using TolmCommon.Core;

namespace Halvane;

/// <summary>The options of the command line.</summary>
sealed record Launch
{
    public const string Usage = """
        ./play plays Halvane.
          --data DIR        keeps the player in that folder; an empty one begins a new game
          --size 1280x720   the window's size
          --hold NAME       where a new player lives, such as level5
          --seed N          luck falls the same way each time
          --content URL     takes pictures, texts and rules from that server
          --pilot FILE      plays by itself; --pilot help tells what the file may say
        """;

    public string? DataFolder { get; private set; }
    public string? Pilot { get; private set; }
    public int? Seed { get; private set; }

    /// <summary>The first fortress of a new player. A pilot can name it in its first line, such as "as level5".</summary>
    public string? Hold { get; private set; }

    /// <summary>Pilots skip the lessons, except those that say "with lessons".</summary>
    public bool Lessons { get; private set; } = true;

    /// <summary>The link that the player followed to the game. The system passes it as the first word.</summary>
    public string? Link { get; private set; }

    /// <summary>The server from which all content comes. A pilot that says "with downloads" serves what is packed here to itself.</summary>
    public string? Content { get; private set; }
    public bool Downloads { get; private set; }

    /// <summary>After a new start: the line where the pilot continues, and the time on its clock.</summary>
    public int PilotLine { get; private set; }
    public DateTime? Moment { get; private set; }

    /// <summary>The folder whose reminders are to be shown while nobody plays.</summary>
    public string? Remind { get; private set; }

    /// <summary>The reminder that the player has pressed.</summary>
    public int? Clicked { get; private set; }

    public int Width { get; private set; } = 1600;
    public int Height { get; private set; } = 900;
    public IReadOnlyList<string> Words { get; private init; } = [];
    public string? Mistake { get; private set; }

    public static Launch From(string[] words)
    {
        var launch = new Launch { Words = words };
        // pilots name positions in a picture of this size
        if (words.Contains("--pilot")) (launch.Width, launch.Height, launch.Seed) = (1280, 720, 1);
        if (words is [var word, ..] && word.StartsWith(FacebookComponent.LinkScheme, StringComparison.Ordinal))
        {
            launch.Link = word;
            words = words[1..];
        }
        for (var i = 0; i < words.Length && launch.Mistake is null; i += 2)
            launch.Mistake = i + 1 == words.Length ? $"{words[i]} needs a value" : launch.Take(words[i], words[i + 1]);
        return launch;
    }

    string? Take(string option, string value)
    {
        switch (option)
        {
            case "--data":
                DataFolder = value;
                return null;
            case "--pilot":
                Pilot = value;
                if (value == "help") return null;
                if (!File.Exists(value)) return $"There is no pilot file {value}";
                if (File.ReadLines(value).FirstOrDefault()?.Split(' ') is ["as", var hold]) Hold = hold;
                Lessons = File.ReadLines(value).Contains("with lessons");
                Downloads = File.ReadLines(value).Contains("with downloads");
                return null;
            case "--pilot-line" when int.TryParse(value, CultureInfo.InvariantCulture, out var line):
                PilotLine = line;
                return null;
            case "--moment" when DateTime.TryParse(value, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var moment):
                Moment = moment;
                return null;
            case "--remind":
                Remind = value;
                return null;
            case "--clicked" when int.TryParse(value, CultureInfo.InvariantCulture, out var reminder):
                Clicked = reminder;
                return null;
            case "--content":
                Content = value;
                return ContentAddress.IsSafe(value) ? null : $"{value} isn't safe: content comes over https, or from this machine";
            case "--hold":
                Hold = value;
                return null;
            case "--seed" when int.TryParse(value, CultureInfo.InvariantCulture, out var seed):
                Seed = seed;
                return null;
            case "--size" when value.Split('x') is [var width, var height]
                && int.TryParse(width, out var w)
                && int.TryParse(height, out var h)
                && w > 0
                && h > 0:
                (Width, Height) = (w, h);
                return null;
            default:
                return $"{option} {value} isn't understood";
        }
    }
}
