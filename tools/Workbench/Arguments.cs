/*
 * Reads the command line for the commands of the workbench. Typed readers fetch their text through
 * the indexer, return a default or null when the option is missing, and throw a UsageException
 * when its text doesn't fit. Nothing is parsed ahead, so a mistake shows only when a command asks
 * for that option.
 */
using System.Globalization;
using System.Numerics;

namespace Workbench;

/// <summary>
/// Its message is meant for the person typing, so it should say what is expected.
/// </summary>
sealed class UsageException(string message) : Exception(message);

/// <summary>The words of a command line: <c>--name value</c> pairs, <c>--name</c> switches and plain words in their order.</summary>
sealed class Arguments(string[] words)
{
    /// <summary>
    /// An option at the very end has no value and gives null, just like a missing one.
    /// </summary>
    public string? this[string option] =>
        Array.IndexOf(words, "--" + option) is >= 0 and var at && at + 1 < words.Length ? words[at + 1] : null;

    public bool Has(string option) => words.Contains("--" + option);

    /// <summary>
    /// The index counts plain words only, from 0.
    /// </summary>
    public string Word(int index, string meaning) => Words.ElementAtOrDefault(index) ?? throw new UsageException($"missing: {meaning}");

    public T Number<T>(string option, T otherwise) where T : INumber<T>
    {
        if (this[option] is not { } text) return otherwise;
        // T follows from the default: with 0 a text of 1.5 is refused, with 0.0 it is read, with a
        // point in any culture.
        return T.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new UsageException($"--{option} takes a number, not {text}");
    }

    public T Choice<T>(string option, T otherwise) where T : struct, Enum
    {
        if (this[option] is not { } text) return otherwise;
        // TryParse also accepts bare numbers such as 99, so IsDefined has to rule out those
        // without a name.
        return Enum.TryParse<T>(text, ignoreCase: true, out var chosen) && Enum.IsDefined(chosen)
            ? chosen
            : throw new UsageException($"--{option} takes {string.Join(" or ", Enum.GetNames<T>())}, not {text}");
    }

    /// <summary>The width and height of a picture or a window, as 1280x720.</summary>
    public (int Width, int Height) Size(int width, int height) => Pair("size", 'x') ?? (width, height);

    /// <summary>A column and a row of the map, as 12,-3.</summary>
    public (int X, int Y)? Hex(string option) => Pair(option, ',');

    /// <summary>The words that belong to no option.</summary>
    public IEnumerable<string> Words
    {
        get
        {
            for (var i = 0; i < words.Length; i++)
            {
                // A plain word right after an option counts as its value and is skipped.
                if (!words[i].StartsWith("--")) yield return words[i];
                else if (i + 1 < words.Length && !words[i + 1].StartsWith("--")) i++;
            }
        }
    }

    (int, int)? Pair(string option, char between)
    {
        if (this[option] is not { } text) return null;
        // 12,-3 splits into 12 and -3; one part or three don't match the pattern and are refused.
        return text.Split(between) is [var first, var second]
            && int.TryParse(first, CultureInfo.InvariantCulture, out var one)
            && int.TryParse(second, CultureInfo.InvariantCulture, out var other)
                ? (one, other)
                : throw new UsageException($"--{option} takes two numbers with {between} between them, not {text}");
    }
}
