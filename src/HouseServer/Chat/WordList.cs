using TolmCommon.Core;

namespace HouseServer;

/// <summary>Words that nobody may write where others read them.</summary>
static class WordList
{
    const string FileName = "talk/unwanted.words";

    static readonly Lazy<HashSet<string>> Unwanted = new(() =>
        [.. PackedContent.ReadText(FileName).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)]);

    /// <summary>Only whole words count, so that names which merely contain one are left alone.</summary>
    public static bool Allows(string text) => !Split(text).Any(Unwanted.Value.Contains);

    static IEnumerable<string> Split(string text) =>
        string.Concat(text.ToLowerInvariant().Select(letter => char.IsLetter(letter) ? letter : ' '))
            .Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
