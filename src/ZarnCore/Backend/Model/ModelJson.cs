using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace ZarnCore.Backend.Model;

/// <summary>Other names that the service may use for a member.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class AlsoNamedAttribute(params string[] names) : Attribute
{
    public string[] Names => names;
}

/// <summary>
/// Reads and writes the records that client and game service exchange. Members are written with a lower-case first letter; both cases are
/// accepted when reading. Unknown keys are skipped, and members without a key keep the value of a new record.
/// </summary>
public static class ModelJson
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        PropertyNamingPolicy = new FirstLetterLower(),
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new EnumJson(), new ColourJson() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutDerivedValues, KeepDefaultForNull, TakeOtherNames } },
    };

    /// <exception cref="JsonException">The text doesn't fit the record.</exception>
    public static T Read<T>(string json) where T : class =>
        JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("the JSON is null");

    /// <inheritdoc cref="Read{T}(string)"/>
    public static T Read<T>(JsonElement json) where T : class =>
        json.Deserialize<T>(Options) ?? throw new JsonException("the JSON is null");

    public static string Write(object value) => JsonSerializer.Serialize(value, Options);

    sealed class FirstLetterLower : JsonNamingPolicy
    {
        public static string Of(string name) => char.ToLowerInvariant(name[0]) + name[1..];
        public override string ConvertName(string name) => Of(name);
    }

    static bool IsRecord(JsonTypeInfo type) => type is { Kind: JsonTypeInfoKind.Object, CreateObject: not null };

    static void LeaveOutDerivedValues(JsonTypeInfo type)
    {
        if (!IsRecord(type)) return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            if (type.Properties[i].Set is null) type.Properties.RemoveAt(i);
            else if (type.Properties[i].AttributeProvider is PropertyInfo { Name: nameof(BaseModel.Id) } id
                && id.DeclaringType == typeof(BaseModel))
            {
                type.Properties[i].ShouldSerialize = (_, _) => false;
            }
        }
    }

    static void KeepDefaultForNull(JsonTypeInfo type)
    {
        if (!IsRecord(type)) return;
        foreach (var member in type.Properties)
        {
            if (member.PropertyType.IsValueType || member.IsSetNullable) continue;
            var set = member.Set!;
            member.Set = (record, value) =>
            {
                if (value is not null) set(record, value);
            };
        }
    }

    static void TakeOtherNames(JsonTypeInfo type)
    {
        if (!IsRecord(type)) return;
        var names = type.Properties.Select(member => member.Name).ToHashSet();
        foreach (var member in type.Properties.ToArray())
        {
            var declared = (PropertyInfo)member.AttributeProvider!;
            // the profile that comes with an answer is the player's own, whatever the answer calls that of somebody else
            string[] own = type.Type.IsSubclassOf(typeof(BackendResponse)) ? [] : [declared.Name, FirstLetterLower.Of(declared.Name)];
            foreach (var name in own.Concat(declared.GetCustomAttribute<AlsoNamedAttribute>()?.Names ?? []).Where(names.Add))
            {
                var other = type.CreateJsonPropertyInfo(member.PropertyType, name);
                other.CustomConverter = member.CustomConverter;
                other.Set = member.Set;
                type.Properties.Add(other);
            }
        }
    }
}
