using System.Globalization;
using System.Text.RegularExpressions;

namespace Halvane.Pilot;

/// <summary>
/// A command of pilots. Its usage is also its pattern: words in capitals stand for any text, and a number in brackets may be missing.
/// </summary>
sealed partial record Command(string Usage, string Meaning, Func<Pilot, string[], IEnumerable<object?>> Do)
{
    readonly Regex line = new(
        "^" + Place().Replace(Usage.Replace("+", @"\+"), place => place.Value[0] == ' ' ? @"(?: (\d+(?:\.\d+)?))?" : "(.+?)") + "$");

    /// <summary>The texts that the line has for the words in capitals, or null if it is another command.</summary>
    public string[]? Read(string text) =>
        line.Match(text) is { Success: true } read ? [.. read.Groups.Values.Skip(1).Select(group => group.Value)] : null;

    public static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw new PilotException($"{word} is no number");

    /// <summary>Reads 90 as seconds, and 5m, 2h and 3d as minutes, hours and days.</summary>
    public static TimeSpan Time(string word) => word[^1] switch
    {
        's' => TimeSpan.FromSeconds(Number(word[..^1])),
        'm' => TimeSpan.FromMinutes(Number(word[..^1])),
        'h' => TimeSpan.FromHours(Number(word[..^1])),
        'd' => TimeSpan.FromDays(Number(word[..^1])),
        _ => TimeSpan.FromSeconds(Number(word)),
    };

    [GeneratedRegex(@" \[[A-Z]+\]|\b[A-Z]+\b")]
    private static partial Regex Place();
}

/// <summary>Why a line can't be done.</summary>
sealed class PilotException(string message) : Exception(message);
