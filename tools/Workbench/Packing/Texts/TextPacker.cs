/*
 * Builds two tables for each language: the full one, and a small one with just the texts of the
 * startup file. Pack groups the sources by folder, reads English first and adds the names and
 * texts of the things in the designers' files. Write then lays each translation over the English
 * table, so English decides which keys exist.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Workbench.Packing.Rules;

namespace Workbench.Packing.Texts;

/// <summary>Writes a table of texts for each language. Texts that aren't translated are in English.</summary>
static class TextPacker
{
    const string English = "en-us";
    const string Startup = "startup";

    static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Each has a folder of its own.</summary>
    public static readonly string[] Languages =
        [.. Directory.GetDirectories(Repository.PathOf("src/Content/Texts")).Select(folder => Path.GetFileName(folder)).Order()];

    [Packer("texts", Reads = ["src/Content/Texts", "src/Content/Rules", "src/Content/Holds"])]
    public static void Pack(PackingRun run)
    {
        // The key is the name of the folder directly above a file, such as "en-us" or "Rules". A
        // folder without files gives an empty group and no error.
        var files = run.Sources.ToLookup(file => Path.GetFileName(Path.GetDirectoryName(file)!));
        var english = Read(files[English]);
        foreach (var (key, text) in ThingTexts.In(new Catalogue(files["Rules"].Concat(files["Holds"]))))
            if (!english.TryAdd(key, text)) throw new ContentException($"{key} has two English texts");
        // Read again from the startup file alone, so the texts of things stay out of the small
        // table.
        var startup = Read(files[English].Where(IsStartup));

        foreach (var language in Languages)
        {
            // English passes through this loop too, as its own translation, and the texts of
            // things are then filled in from the first table.
            Write(run, $"{language}/StringTable.json", english, Read(files[language]));
            Write(run, $"Localization/{language}/Text/StringTable.json", startup, Read(files[language].Where(IsStartup)));
        }
    }

    static bool IsStartup(string file) => Path.GetFileNameWithoutExtension(file) == Startup;

    static void Write(PackingRun run, string name, Dictionary<string, string> english, Dictionary<string, string> translated)
    {
        // A key that only the translation has is an error, whereas a key that it lacks falls back
        // to English below.
        if (translated.Keys.FirstOrDefault(key => !english.ContainsKey(key)) is { } unknown)
            throw new ContentException($"{name}: there is no English {unknown}");
        run.Write(
            name,
            JsonSerializer.Serialize(
                english.ToDictionary(text => text.Key, text => new { value = translated.GetValueOrDefault(text.Key, text.Value) }), Form));
    }

    /// <summary>Reads lines such as "$KEY text". Quotes keep blanks at the ends of a text, "\n" is a line break.</summary>
    static Dictionary<string, string> Read(IEnumerable<string> files)
    {
        var texts = new Dictionary<string, string>();
        foreach (var file in files)
        {
            var number = 0;
            foreach (var line in File.ReadLines(file))
            {
                number++;
                if (line == "" || line[0] == '#') continue;
                // Only the first blank divides: "$A b c" gives "$A" and "b c". A line without a
                // blank has one part and is refused.
                if (line.Split(' ', 2) is not [['$', ..] key, var text])
                    throw new ContentException($"{Path.GetFileName(file)}:{number}: a line is a key and its text");
                // The pattern needs two characters, so a text that is a single quote stays as it
                // is.
                if (text is ['"', .., '"']) text = text[1..^1];
                if (!texts.TryAdd(key, text.Replace("\\n", "\n")))
                    throw new ContentException($"{Path.GetFileName(file)}:{number}: {key} has a text already");
            }
        }
        return texts;
    }
}
