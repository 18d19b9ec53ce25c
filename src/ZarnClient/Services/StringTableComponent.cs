using System.Buffers;
using System.Globalization;
using System.Text.Json;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The texts of the game by their keys, in the player's language.</summary>
public sealed class StringTableComponent : IGameComponent
{
    const string AssetName = "StringTable.json", AtStart = "texts/Localization";

    static readonly SearchValues<char> KeyLetters = SearchValues.Create("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_");

    readonly Dictionary<string, string> translations = new(StringComparer.Ordinal);

    public static StringTableComponent? Instance { get; private set; }

    /// <summary>How the player's language writes numbers and dates.</summary>
    public static CultureInfo CultureInfo => CultureInfo.GetCultureInfo(LanguageSelection.Instance.ISOCode);

    /// <summary>All languages in which there are texts, such as "de-de".</summary>
    public static IEnumerable<string> Languages => PackedContent.In(AtStart).Select(file => file.Name.Split('/')[2]).Order();

    public bool IsEmpty => translations.Count == 0;

    public void Create() => Instance = this;

    public void Destroy()
    {
        translations.Clear();
        Instance = null;
    }

    /// <summary>Loads the texts for the start, then all others. If both have a key, the second one is used.</summary>
    public void Populate(string language)
    {
        Merge($"{AtStart}/{language}/Text/{AssetName}");
        Merge($"texts/{language}/{AssetName}");
        EventManager.Instance.SendEvent(new StringTablePopulated());
    }

    /// <summary>A server can have brought newer texts than those that came with the program.</summary>
    public void PopulateIfNewer(string language)
    {
        if (PackedContent.Find($"texts/{language}/{AssetName}")?.Bundle is { } bundle
            && !bundle.StartsWith(PackedContent.Folder, StringComparison.Ordinal)) Populate(language);
    }

    /// <summary>The text of that key. A missing one is logged once, and the key stands in for it.</summary>
    public string Localize(string key)
    {
        if (translations.TryGetValue(key, out var text)) return text;
        if (translations.Count == 0 || !IsKey(key)) return key;
        Log.Error($"There is no text {key}");
        return translations[key] = key;
    }

    public string SafeLocalize(string text) => IsLocalizableString(text) ? Localize(text) : text;

    public string LocalizeFormat(string key, params object?[] arguments) =>
        string.Format(new CountedWords(CultureInfo), Localize(key), arguments);

    public static bool IsLocalizableString(string text) =>
        decimal.TryParse(text, CultureInfo.InvariantCulture, out _)
        || (text.StartsWith('$') || text.StartsWith("\\$", StringComparison.Ordinal)) && !text.Contains("(Copy)", StringComparison.Ordinal);

    public static string LocalizeShortTime(DateTime time) => time.ToLocalTime().ToString("t", CultureInfo);

    public string LocalizeShortDate(DateTime time)
    {
        var day = time.ToLocalTime().Date;
        var today = Clock.Now.Date;
        return day == today ? Localize("$DATETIME_TODAY")
            : day == today.AddDays(-1) ? Localize("$DATETIME_YESTERDAY")
            : day.ToString("d", CultureInfo);
    }

    /// <summary>Other languages say a place with the number alone.</summary>
    public static string AddOrdinal(int number)
    {
        if (number < 1 || CultureInfo.Name != "en-US") return number.ToString(CultureInfo.InvariantCulture);
        var suffix = (number % 100) is 11 or 12 or 13 ? "th" : (number % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" };
        return number.ToString(CultureInfo.InvariantCulture) + suffix;
    }

    static bool IsKey(string text) => text is ['$', _, ..] && !text.AsSpan(1).ContainsAnyExcept(KeyLetters);

    void Merge(string table)
    {
        if (PackedContent.Find(table) is not { } file) return;
        using var texts = JsonDocument.Parse(file.Read());
        foreach (var entry in texts.RootElement.EnumerateObject())
            translations[entry.Name] = entry.Value.GetProperty("value").GetString() ?? "";
    }
}
