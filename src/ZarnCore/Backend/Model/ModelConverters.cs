/*
 * Converts enumerations, colours and embedded JSON between their wire form and the types of the
 * records. ModelJson.Options registers EnumJson and ColourJson for all records. RawJson isn't
 * registered there; as a converter for string it would otherwise take over ordinary strings too.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

/// <summary>Enumerations are sent as numbers. Names are also accepted, in upper or lower case.</summary>
sealed class EnumJson : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsEnum;

    /// <summary>
    /// The enumeration is known only at run time, so the matching Of&lt;T&gt; is built by
    /// reflection and needs a parameterless constructor.
    /// </summary>
    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type))!;

    sealed class Of<T> : JsonConverter<T> where T : struct, Enum
    {
        /// <summary>
        /// Each enumeration gets its own table, built once. Two names that differ only in case
        /// would make ToDictionary throw.
        /// </summary>
        static readonly Dictionary<string, T> ByName =
            Enum.GetNames<T>().ToDictionary(name => name, Enum.Parse<T>, StringComparer.OrdinalIgnoreCase);

        /// <summary>
        /// A number isn't checked against the defined members, so 99 gives a value without a name.
        /// A string must be a name: "top" is read, "2" is refused.
        /// </summary>
        public override T Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options) => json.TokenType switch
        {
            JsonTokenType.Number => (T)Enum.ToObject(typeof(T), json.GetInt32()),
            JsonTokenType.String when ByName.TryGetValue(json.GetString()!, out var value) => value,
            _ => throw new JsonException($"No {typeof(T).Name}"),
        };

        public override void Write(Utf8JsonWriter json, T value, JsonSerializerOptions options) =>
            json.WriteNumberValue(Convert.ToInt32(value));

        /// <summary>
        /// JSON keys are always strings, so numbers arrive as text here. TryParse takes both forms:
        /// "2" and "top" both give LeaderboardType.Top, which is written as "2".
        /// </summary>
        public override T ReadAsPropertyName(ref Utf8JsonReader json, Type type, JsonSerializerOptions options) =>
            Enum.TryParse<T>(json.GetString(), ignoreCase: true, out var value) ? value : throw new JsonException($"No {typeof(T).Name}");

        public override void WriteAsPropertyName(Utf8JsonWriter json, T value, JsonSerializerOptions options) =>
            json.WritePropertyName(value.ToString("D"));
    }
}

sealed class ColourJson : JsonConverter<FluidColor>
{
    public override FluidColor Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options) => new(json.GetString()!);

    public override void Write(Utf8JsonWriter json, FluidColor value, JsonSerializerOptions options) =>
        json.WriteStringValue(value.ToHex());
}

/// <summary>Keeps an object of the JSON data as text. For outposts such an object is sent as text already.</summary>
sealed class RawJson : JsonConverter<string>
{
    public override string Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options)
    {
        if (json.TokenType == JsonTokenType.String) return json.GetString()!;
        // ParseValue moves the reader to the end of the object, as the serializer requires. The
        // text is copied out before the document is disposed.
        using var value = JsonDocument.ParseValue(ref json);
        return value.RootElement.GetRawText();
    }

    /// <summary>
    /// The text goes out as JSON, without quotes, so an object that arrived as a string is written
    /// as an object. Text that isn't valid JSON makes this throw.
    /// </summary>
    public override void Write(Utf8JsonWriter json, string value, JsonSerializerOptions options) => json.WriteRawValue(value);
}
