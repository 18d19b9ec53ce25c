/*
 * Turns the JSON text of a tutorial script into an FTUETutorial, in one forward pass.
 * FTUETutorialCache first asks for the metadata and triggers, and later for the whole script,
 * which gives a new object. Seek finds the named parts one after the other, and the Read methods
 * take their contents from the same reader, passed by ref, so each must stop exactly at the end of
 * its value. Mistakes in a script are thrown as exceptions, which Deserialize turns into a logged
 * error and null.
 */
using System.Text;
using System.Text.Json;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// Reads tutorial scripts. Their parts have a fixed order, so that at the start of the game only the triggers have to be read. An element
/// is written as the full name of its class, followed by its properties.
/// </summary>
public static class FTUESerializer
{
    /// <summary>
    /// Lower and higher numbers are both refused, so this has to change together with the form of
    /// the scripts.
    /// </summary>
    public const int Version = 3;
    /// <summary>
    /// Takes the place of the class name where an element is null; ReadArray leaves such elements
    /// out.
    /// </summary>
    public const string NullTypeString = "<NULL>";

    public static FTUETutorial? DeserializeTutorialMetadataAndTriggers(string text, TutorialRow rules) =>
        Deserialize(text, rules, full: false);
    public static FTUETutorial? DeserializeTutorialFull(string text, TutorialRow rules) => Deserialize(text, rules, full: true);

    /// <returns>Null for another version and for scripts that can't be read.</returns>
    static FTUETutorial? Deserialize(string text, TutorialRow rules, bool full)
    {
        // Declared outside the try block so that the error message can name the part that was
        // being read.
        var part = "";
        try
        {
            var json = new Utf8JsonReader(Encoding.UTF8.GetBytes(text));
            Seek(ref json, part = "Version");
            // The token type is tested first because TryGetInt32 throws for anything but a number.
            // Version 2 or 3.5 gives null without a log entry.
            if (json.TokenType != JsonTokenType.Number || !json.TryGetInt32(out var version) || version != Version) return null;

            var tutorial = new FTUETutorial();
            Seek(ref json, part = "Metadata");
            tutorial.Metadata = (FTUETutorialElementMetadata?)JsonRecord.ReadValue(ref json, typeof(FTUETutorialElementMetadata)) ?? new();
            // The row comes from the caller, not from the script. The cache needs it later for the
            // bundle, the completion key and the full load.
            tutorial.Metadata.Rules = rules;
            Seek(ref json, part = "TriggerSet");
            tutorial.TriggerSet = ReadTriggerSet(ref json);
            Seek(ref json, part = "SkipTriggerSets");
            tutorial.SkipTriggerSets = ReadArray(ref json, ReadTriggerSet);
            // Configurations and Commands stay null here, which tells the cache that the rest must
            // still be loaded.
            if (!full) return tutorial;

            Seek(ref json, part = "Configurations");
            tutorial.Configurations = ReadArray(ref json, ReadElement<IFTUETutorialElementConfiguration>);
            Seek(ref json, part = "Commands");
            tutorial.Commands = ReadArray(ref json, ReadElement<IFTUETutorialElementCommand>);
            // Null elements are already gone, so a script with nothing but null commands fails
            // too.
            return tutorial.Commands.Length > 0 ? tutorial : throw new RecordException("the tutorial has no commands");
        }
        catch (Exception mistake) when (mistake is JsonException or RecordException or InvalidOperationException or MissingMethodException)
        {
            Log.Error($"FTUESerializer:Read:Message{mistake.Message}, Context:{part} of tutorial {rules.BundleId}");
            return null;
        }
    }

    /// <summary>Moves to the value of the next property of that name.</summary>
    static void Seek(ref Utf8JsonReader json, string key)
    {
        // The current token is tested before reading on, and nested properties are compared too.
        // The reader can't go back: if SkipTriggerSets stood before TriggerSet, the search for
        // TriggerSet would pass it, and the next search would fail at the end of the text.
        while (json.TokenType != JsonTokenType.PropertyName || !json.ValueTextEquals(key))
            if (!json.Read()) throw new RecordException($"there is no {key}");
        json.Read();
    }

    /// <summary>
    /// Func can't be used for this, since its parameters can't be passed by ref.
    /// </summary>
    delegate T? ReadItem<T>(ref Utf8JsonReader json) where T : class;

    // the following methods begin at the first token of what they read, and end at its last one

    static T[] ReadArray<T>(ref Utf8JsonReader json, ReadItem<T> read) where T : class
    {
        Expect(json, JsonTokenType.StartArray);
        List<T> items = [];
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
            if (read(ref json) is { } item) items.Add(item);
        return [.. items];
    }

    static FTUETutorialElementTriggerSet ReadTriggerSet(ref Utf8JsonReader json)
    {
        Expect(json, JsonTokenType.StartObject);
        var set = new FTUETutorialElementTriggerSet();
        NextValue(ref json);
        // A fraction such as 1.5 ends in this exception; a text makes TryGetInt32 itself throw
        // InvalidOperationException. Deserialize catches both.
        set.Priority = json.TryGetInt32(out var priority) ? priority : throw new RecordException("the priority is no whole number");
        NextValue(ref json);
        set.Triggers = ReadArray(ref json, ReadElement<IFTUETutorialElementTrigger>);
        NextValue(ref json);
        set.Conditionals = ReadArray(ref json, ReadElement<IFTUETutorialElementConditional>);
        json.Read();
        Expect(json, JsonTokenType.EndObject);
        return set;
    }

    static T? ReadElement<T>(ref Utf8JsonReader json) where T : class
    {
        Expect(json, JsonTokenType.StartObject);
        NextValue(ref json);
        // The first value must be the class name, because the type has to be known before the
        // second value can be read.
        var name = json.GetString()!;
        NextValue(ref json);
        T? element = null;
        // Skip passes over a whole object or array and stays on a simple value, so the closing
        // brace comes next in each case.
        if (name == NullTypeString) json.Skip();
        else
        {
            var type = ProgramTypes.Find(name) ?? throw new RecordException($"there is no class {name}");
            // Keeps a script from putting, say, a trigger among the commands, where the cast below
            // would fail with an exception that Deserialize doesn't catch.
            if (!type.IsAssignableTo(typeof(T))) throw new RecordException($"{name} is no {typeof(T).Name}");
            element = (T?)JsonRecord.ReadValue(ref json, type);
        }
        json.Read();
        Expect(json, JsonTokenType.EndObject);
        return element;
    }

    /// <summary>Property names in these objects are ignored; only their order matters.</summary>
    static void NextValue(ref Utf8JsonReader json)
    {
        // Goes from the end of one value over the property name to the first token of the next
        // value.
        json.Read();
        Expect(json, JsonTokenType.PropertyName);
        json.Read();
    }

    static void Expect(in Utf8JsonReader json, JsonTokenType token)
    {
        if (json.TokenType != token) throw new RecordException($"found {json.TokenType} instead of {token}");
    }
}
