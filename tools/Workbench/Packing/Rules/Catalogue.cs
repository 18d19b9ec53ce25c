/*
 * Reads designers' files into trees of entries, using indentation to tell what belongs to what.
 * The constructor sends each file through Read, which adds texts, sayings and child entries to the
 * nearest open entry above them. Packers then pick top entries by kind with Of, and index them
 * with By or ByName.
 */
using System.Text.RegularExpressions;

namespace Workbench.Packing.Rules;

/// <summary>All entries in a folder of designers' files, in the order of the files.</summary>
sealed partial class Catalogue
{
    /// <summary>
    /// Holds only entries with nothing above them; the rest are reached through Children.
    /// </summary>
    readonly List<Entry> entries = [];

    public Catalogue(IEnumerable<string> files)
    {
        foreach (var file in files) Read(file);
    }

    public IEnumerable<Entry> All => entries;

    /// <summary>
    /// Keeps the order of the files, whatever the order of the kinds asked for.
    /// </summary>
    public IEnumerable<Entry> Of(params string[] kinds) => entries.Where(entry => kinds.Contains(entry.Kind));

    /// <summary>Things by what only one of them may have, such as their names.</summary>
    public static Dictionary<string, T> By<T>(Func<Entry, string> key, IEnumerable<Entry> entries, Func<Entry, T> value)
    {
        var found = new Dictionary<string, T>();
        // The mistake names the place of the later entry, since the earlier one is in the
        // dictionary by then.
        foreach (var entry in entries)
            if (!found.TryAdd(key(entry), value(entry))) throw entry.Mistake($"something else has \"{key(entry)}\" already");
        return found;
    }

    public static Dictionary<string, T> ByName<T>(IEnumerable<Entry> entries, Func<Entry, T> value) =>
        By(entry => entry.Name, entries, value);

    /// <summary>A text that isn't the description but, for example, the banner: <c>banner "Only today"</c>.</summary>
    [GeneratedRegex("""^(?<word>[a-z]+) "(?<text>.+)"$""")]
    private static partial Regex Sayings();

    void Read(string file)
    {
        var name = Path.GetFileName(file);
        var number = 0;
        // The entries that can still take something, innermost on top. It starts empty for each
        // file, so nothing is attached across files.
        var open = new Stack<(int indent, Entry entry)>();
        foreach (var line in File.ReadLines(file))
        {
            // Counts blank lines and remarks too, so that the places in mistakes match the file.
            number++;
            var words = line.Trim();
            if (words == "" || words[0] == '#') continue;
            // Closes whatever is indented as far or further. After entries at 0 and 4, a line at 4
            // closes the second and belongs to the first. Drawn rows are closed at once, so they
            // never own anything.
            var indent = line.Length - line.TrimStart().Length;
            while (open.Count > 0 && (open.Peek().indent >= indent || open.Peek().entry.IsDrawn)) open.Pop();
            if (words[0] == '"')
            {
                if (open.Count == 0 || words[^1] != '"')
                    throw new ContentException($"{name}:{number}: a text stands in quotes below its thing");
                open.Peek().entry.Texts.Add(words[1..^1].Replace("\\\"", "\""));
                continue;
            }
            // Must come before Entry.Parse, which would take such a line for an entry with a
            // quoted name.
            if (Sayings().Match(words) is { Success: true } saying)
            {
                if (open.Count == 0) throw new ContentException($"{name}:{number}: nothing above says this");
                open.Peek().entry.Sayings[saying.Groups["word"].Value] = saying.Groups["text"].Value.Replace("\\\"", "\"");
                continue;
            }
            var entry = Entry.Parse($"{name}:{number}", words);
            (open.Count > 0 ? open.Peek().entry.Children : entries).Add(entry);
            open.Push((indent, entry));
        }
    }
}
