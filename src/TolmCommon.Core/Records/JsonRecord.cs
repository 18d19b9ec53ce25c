/*
 * Converts records to JSON text and back, with RecordShape telling the members and their names.
 * Reading goes through one forward-only reader that all methods pass on by reference: ReadValue
 * chooses by token and type, and ReadRecord and ReadArray call it again for their contents. Each
 * of them leaves the reader on the last token of its value, which the loops of the callers rely
 * on. Mistakes leave as RecordException and collect their place on the way out. RecordDate serves
 * the FlatBuffers form as well.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace TolmCommon.Core.Records;

public enum JsonNames
{
    /// <summary>
    /// The key must equal the member's name exactly, including upper and lower case.
    /// </summary>
    AsWritten,

    /// <summary>"count" also fits a member named Count; a leading "$" is ignored.</summary>
    FirstLetterEitherWay,
}

/// <summary>Reads and writes records as JSON. Unknown keys are skipped; members without a key keep the value of a new record.</summary>
public static class JsonRecord
{
    public static T Read<T>(string text, JsonNames names = JsonNames.AsWritten) where T : class => (T)Read(text, typeof(T), names);

    public static object Read(string text, Type type, JsonNames names = JsonNames.AsWritten)
    {
        try
        {
            var json = new Utf8JsonReader(Encoding.UTF8.GetBytes(text));
            // A new reader stands before the first token, and ReadValue expects to be on one. An
            // empty text fails here and becomes a RecordException.
            json.Read();
            var record = ReadValue(ref json, type, names) ?? throw new RecordException("the record is null");
            if (json.Read()) throw new RecordException("something follows the end");
            return record;
        }
        catch (JsonException mistake)
        {
            throw new RecordException(mistake.Message, mistake);
        }
    }

    public static string Write(object record)
    {
        using var stream = new MemoryStream();
        // The writer has to be disposed before the stream is read, because only then has it passed
        // on all that it holds.
        using (var json = new Utf8JsonWriter(stream)) WriteValue(json, record);
        // The stream's buffer is usually longer than its content, so the length must be given.
        return Encoding.UTF8.GetString(stream.GetBuffer(), 0, (int)stream.Length);
    }

    /// <summary>Reads the value at the reader's position and leaves the reader at its end.</summary>
    public static object? ReadValue(ref Utf8JsonReader json, Type type) => ReadValue(ref json, type, JsonNames.AsWritten);

    static object? ReadValue(ref Utf8JsonReader json, Type type, JsonNames names)
    {
        // Null for a value type goes on to the switch and fails there as the wrong kind of value.
        if (json.TokenType == JsonTokenType.Null && !type.IsValueType) return null;
        if (type.IsArray) return ReadArray(ref json, type.GetElementType()!, names);
        // Token and type must fit together, and the number must be in range: 300 for a byte ends
        // in the last case as "300 is no Byte". Enums are read from their numbers, not from their
        // names.
        return json.TokenType switch
        {
            JsonTokenType.StartObject when type != typeof(string) && !type.IsPrimitive && !type.IsEnum =>
                ReadRecord(ref json, RecordShape.Of(type), names),
            JsonTokenType.String when type == typeof(string) => json.GetString(),
            JsonTokenType.String when type == typeof(DateTime) => RecordDate.Parse(json.GetString()),
            JsonTokenType.True or JsonTokenType.False when type == typeof(bool) => json.GetBoolean(),
            JsonTokenType.Number when type.IsEnum && json.TryGetInt32(out var number) => Enum.ToObject(type, number),
            JsonTokenType.Number when type == typeof(int) && json.TryGetInt32(out var number) => number,
            JsonTokenType.Number when type == typeof(uint) && json.TryGetUInt32(out var number) => number,
            JsonTokenType.Number when type == typeof(byte) && json.TryGetByte(out var number) => number,
            JsonTokenType.Number when type == typeof(sbyte) && json.TryGetSByte(out var number) => number,
            JsonTokenType.Number when type == typeof(float) => (float)json.GetDouble(),
            JsonTokenType.Number when type == typeof(double) => json.GetDouble(),
            _ => throw new RecordException($"{Encoding.UTF8.GetString(json.ValueSpan)} is no {type.Name}"),
        };
    }

    static object ReadRecord(ref Utf8JsonReader json, RecordShape shape, JsonNames names)
    {
        // The record is held as an object, so the members of a struct are set in its box and
        // aren't lost in a copy.
        var record = shape.New();
        var next = 0;
        // Ends on the closing brace and doesn't read past it.
        while (json.Read() && json.TokenType == JsonTokenType.PropertyName)
        {
            // The key has to be compared before the next Read, which moves on to the value.
            var member = MemberFor(ref json, shape.Members, ref next, names);
            json.Read();
            if (member is null)
            {
                // Passes over a whole object or list. At a simple value it stays, and the loop's
                // Read goes on from there.
                json.Skip();
                continue;
            }
            try
            {
                // An explicit null replaces the value of the new record, unlike a missing key.
                member.Set(record, ReadValue(ref json, member.Type, names));
            }
            catch (RecordException mistake)
            {
                mistake.Within(member.Name);
                throw;
            }
        }
        return record;
    }

    /// <summary>Keys are mostly in the order of the members, so the search begins after the last one found.</summary>
    static RecordMember? MemberFor(ref Utf8JsonReader json, RecordMember[] members, ref int next, JsonNames names)
    {
        if (names == JsonNames.FirstLetterEitherWay)
        {
            var key = json.GetString()!;
            if (key.StartsWith('$')) key = key[1..];
            // An empty key has no first letter to change.
            var capital = key == "" ? key : char.ToUpperInvariant(key[0]) + key[1..];
            // The capital form wins: "$count" is first looked for as Count, then as count.
            return Array.Find(members, member => member.Name == capital) ?? Array.Find(members, member => member.Name == key);
        }
        // Goes round the members once at most. With four members and next at 3, a key of member 1
        // is compared with 3, 0 and 1, and next becomes 2. After an unknown key, the search begins
        // at the same member as before.
        for (var tried = 0; tried < members.Length; tried++, next++)
        {
            if (next >= members.Length) next = 0;
            if (json.ValueTextEquals(members[next].JsonName)) return members[next++];
        }
        return null;
    }

    static Array ReadArray(ref Utf8JsonReader json, Type type, JsonNames names)
    {
        if (json.TokenType != JsonTokenType.StartArray) throw new RecordException("a list belongs here");
        var values = new List<object?>();
        while (json.Read() && json.TokenType != JsonTokenType.EndArray)
        {
            try
            {
                // Null is refused because the array may hold value types, and the buffer form has
                // no null items either.
                values.Add(ReadValue(ref json, type, names) ?? throw new RecordException("null in a list"));
            }
            catch (RecordException mistake)
            {
                // The failed item wasn't added, so the count is its index. Together with the names
                // outside and inside, this gives places such as rows[2].key.
                mistake.Within($"[{values.Count}]");
                throw;
            }
        }
        // The member needs an array of its exact item type; a list of objects couldn't be set.
        var array = Array.CreateInstance(type, values.Count);
        for (var i = 0; i < values.Count; i++) array.SetValue(values[i], i);
        return array;
    }

    static void WriteValue(Utf8JsonWriter json, object value)
    {
        // The order matters: bool, uint, float, double and DateTime are also convertible value
        // types, so they must come before the case that turns the rest into an int.
        switch (value)
        {
            case string text: json.WriteStringValue(text); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case uint number: json.WriteNumberValue(number); break;
            case float number: json.WriteNumberValue(number); break;
            case double number: json.WriteNumberValue(number); break;
            case DateTime date: json.WriteStringValue(RecordDate.Write(date)); break;
            case Array array:
                json.WriteStartArray();
                foreach (var item in array) WriteValue(json, item!);
                json.WriteEndArray();
                break;
            // Takes int, byte, sbyte and enums; an enum is written as its number.
            case ValueType and IConvertible number: json.WriteNumberValue(Convert.ToInt32(number, CultureInfo.InvariantCulture)); break;
            // Structs that aren't convertible, such as vectors, are written as objects, like
            // classes.
            default:
                json.WriteStartObject();
                foreach (var member in RecordShape.Of(value.GetType()).Members)
                {
                    // Null members are left out, whereas zeros, empty texts and empty lists are
                    // written.
                    if (member.Get(value) is not { } content) continue;
                    json.WritePropertyName(member.JsonName);
                    WriteValue(json, content);
                }
                json.WriteEndObject();
                break;
        }
    }
}

/// <summary>Both forms store dates as texts; without a time zone they are UTC.</summary>
static class RecordDate
{
    /// <summary>
    /// A time with a zone is converted: 12:00+02:00 becomes 10:00 UTC. Null is refused like any
    /// text that is no date.
    /// </summary>
    public static DateTime Parse(string? text) =>
        DateTime.TryParse(
            text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
            ? date
            : throw new RecordException($"\"{text}\" is no date");

    /// <summary>
    /// The Z is added without converting, so the date must already be UTC. Zeros at the end of the
    /// fraction are dropped: 7.5 seconds end in "07.5Z", 7 seconds in "07Z".
    /// </summary>
    public static string Write(DateTime date) => date.ToString("yyyy-MM-dd'T'HH:mm:ss.FFFFFFF'Z'", CultureInfo.InvariantCulture);
}
