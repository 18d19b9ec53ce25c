using System.Globalization;
using System.Text.RegularExpressions;

namespace Workbench.Packing.Rules;

/// <summary>
/// One thing in a designer's file: <c>kind 12 Name: field, field 3 4, field some words</c>, with texts in quotes and more entries indented
/// below it. Fields that no packer reads are reported, so that misspelt ones are found.
/// </summary>
sealed partial class Entry
{
    readonly Dictionary<string, string> fields = [];
    readonly HashSet<string> asked = [];

    public required string Place { get; init; }
    public string Kind { get; private init; } = "";
    public int? Id { get; private init; }

    /// <summary>The number of a thing that can't do without one.</summary>
    public int NeededId => Id ?? throw Mistake($"{Kind} {Name} needs a number between the two");

    public string Name { get; private init; } = "";
    public List<string> Texts { get; } = [];

    /// <summary>Further texts by the word before them.</summary>
    public Dictionary<string, string> Sayings { get; } = [];

    public List<Entry> Children { get; } = [];

    public string Slug => Slugs.Of(Name);

    /// <summary>The words behind the colon, for entries with a single value.</summary>
    public string Value { get; private init; } = "";

    /// <summary>The whole line, for drawings and tables.</summary>
    public string Line { get; private init; } = "";

    /// <summary>The lines of a drawing begin with the number of their row.</summary>
    public bool IsDrawn => char.IsDigit(Line[0]);

    public static Entry Parse(string place, string line)
    {
        if (char.IsDigit(line[0])) return new() { Place = place, Line = line };
        var parts = Words().Match(line);
        var value = parts.Groups["value"].Value;
        var entry = new Entry
        {
            Place = place,
            Line = line,
            Kind = parts.Groups["kind"].Value,
            Id = parts.Groups["id"].Success ? int.Parse(parts.Groups["id"].ValueSpan, CultureInfo.InvariantCulture) : null,
            Name = parts.Groups["name"].Value,
            Value = value,
        };
        foreach (var field in value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var space = field.IndexOf(' ');
            if (!entry.fields.TryAdd(space < 0 ? field : field[..space], space < 0 ? "" : field[(space + 1)..]))
                throw entry.Mistake($"\"{field}\" stands twice");
        }
        return entry;
    }

    public IEnumerable<string> Fields => fields.Keys;

    public bool Has(string field) => Words(field) is not null;

    public string? Words(string field)
    {
        asked.Add(field);
        return fields.GetValueOrDefault(field);
    }

    /// <summary>The words of a field that can't be left out.</summary>
    public string Needed(string field) => Words(field) is { Length: > 0 } words ? words : throw Mistake($"{Name} needs \"{field}\"");

    public int Number(string field, int otherwise = 0) => Numbers(field) is [var number, ..] ? number : otherwise;

    public int[] Numbers(string field) =>
        Words(field) is { Length: > 0 } words ? [.. words.Split(' ').Select(word => Number(field, word))] : [];

    /// <summary>Red, green and blue in hexadecimal figures, such as C2394C.</summary>
    public string? Colour(string field) =>
        Words(field) is not { } words || Colours().IsMatch(words) ? Words(field) : throw Mistake($"{field} takes colours like C2394C");

    /// <summary>The levels from which a model has its looks. The plain one counts from the start.</summary>
    public int[] Looks() => Numbers("looks") is { Length: > 0 } later ? [0, .. later] : [];

    /// <summary>The one field that is named like a member of the enumeration, and the words behind it.</summary>
    public (T member, string words)? OneOf<T>() where T : struct, Enum
    {
        var found = fields.Keys.Where(field => char.IsUpper(field[0]) && Enum.TryParse<T>(field, out _)).ToArray();
        return found switch
        {
            [] => null,
            [var field] => (Enum.Parse<T>(field), Words(field)!),
            _ => throw Mistake($"{string.Join(" and ", found)} exclude each other"),
        };
    }

    public T Needed<T>() where T : struct, Enum =>
        OneOf<T>()?.member ?? throw Mistake($"{Name} needs one of {string.Join(", ", Enum.GetNames<T>().Except(["Invalid"]))}");

    /// <summary>A word behind a field.</summary>
    public T Member<T>(string field, string word) where T : struct, Enum =>
        Enum.TryParse<T>(word, out var member) ? member : throw Mistake($"{field} knows no \"{word}\"");

    /// <summary>All fields that are named like members of the enumeration and have no words behind them.</summary>
    public T Flags<T>() where T : struct, Enum
    {
        var flags = 0;
        foreach (var (field, words) in fields)
            if (words == "" && char.IsUpper(field[0]) && Enum.TryParse<T>(field, out var flag) && Has(field))
                flags |= Convert.ToInt32(flag, CultureInfo.InvariantCulture);
        return (T)Enum.ToObject(typeof(T), flags);
    }

    public ContentException Mistake(string what) => new($"{Place}: {what}");

    /// <summary>Whether something of this name is said. The text itself is found by its key.</summary>
    public bool Says(string word)
    {
        asked.Add(word);
        return Sayings.ContainsKey(word);
    }

    public void RequireAllAsked()
    {
        if (fields.Keys.Concat(Sayings.Keys).FirstOrDefault(field => !asked.Contains(field)) is { } field)
            throw Mistake($"nothing here takes \"{field}\"");
        foreach (var child in Children) child.RequireAllAsked();
    }

    int Number(string field, string word) =>
        int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw Mistake($"{field} takes numbers, not \"{word}\"");

    [GeneratedRegex("^[0-9A-F]{6}(?:[0-9A-F]{2})?$", RegexOptions.IgnoreCase)]
    private static partial Regex Colours();

    [GeneratedRegex(@"^(?<kind>\S+?)(?: (?<id>-?\d+))?(?: (?<name>[^:]+))?(?:: (?<value>.*))?$")]
    private static partial Regex Words();
}

static partial class Slugs
{
    /// <summary>Turns a name into that of its pictures, models and sounds: "Dicer's Run" becomes "dicers-run".</summary>
    public static string Of(string name) => NoLetters().Replace(name.ToLowerInvariant().Replace("'", ""), "-");

    [GeneratedRegex("[^a-z0-9]+")]
    private static partial Regex NoLetters();
}
