using System.Globalization;

namespace Workbench;

sealed class UsageException(string message) : Exception(message);

/// <summary>The words of a command line: <c>--name value</c> pairs, <c>--name</c> switches and plain words in their order.</summary>
sealed class Arguments(string[] words)
{
    public string? this[string option] =>
        Array.IndexOf(words, "--" + option) is >= 0 and var at && at + 1 < words.Length ? words[at + 1] : null;

    public bool Has(string option) => words.Contains("--" + option);

    public string Word(int index, string meaning) => Words.ElementAtOrDefault(index) ?? throw new UsageException($"missing: {meaning}");

    public int Number(string option, int otherwise)
    {
        if (this[option] is not { } text) return otherwise;
        return int.TryParse(text, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new UsageException($"--{option} takes a number, not {text}");
    }

    /// <summary>The words that belong to no option.</summary>
    public IEnumerable<string> Words
    {
        get
        {
            for (var i = 0; i < words.Length; i++)
            {
                if (!words[i].StartsWith("--")) yield return words[i];
                else if (i + 1 < words.Length && !words[i + 1].StartsWith("--")) i++;
            }
        }
    }
}
