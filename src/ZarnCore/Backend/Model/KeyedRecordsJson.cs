/*
 * Converts between collections of records and a JSON object in which each member's name identifies
 * a record. The base class walks the object and writes it back, while subclasses turn a single
 * member into a record in Add and list the name and value pairs in Members. The three converters
 * do this for features, subscriptions and A/B tests.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;

namespace ZarnCore.Backend.Model;

/// <summary>
/// Reads a list of records that is sent as one object with a member for each record. Records that can't be read are logged and left out.
/// </summary>
abstract class KeyedRecordsJson<TRecords> : JsonConverter<TRecords> where TRecords : class, new()
{
    public override TRecords Read(ref Utf8JsonReader json, Type type, JsonSerializerOptions options)
    {
        // Parsing the whole value first moves the reader past it, as a converter must, even if the
        // value turns out to be no object or a member fails.
        using var document = JsonDocument.ParseValue(ref json);
        var records = new TRecords();
        if (document.RootElement.ValueKind != JsonValueKind.Object) return records;
        foreach (var member in document.RootElement.EnumerateObject())
        {
            // The try is inside the loop so that a bad member costs only itself. With
            // FeaturesJson, {"a":true,"b":1} gives one feature, a, because GetBoolean throws
            // InvalidOperationException on the number. Other kinds of exception end the whole
            // read.
            try
            {
                Add(records, member.Name, member.Value);
            }
            catch (Exception failure) when (failure is JsonException or ArgumentException or InvalidOperationException)
            {
                var sent = member.Value.GetRawText();
                Log.Error($"4e74965241d94a09b94becd57c120f25: Failed parse profile: {failure.Message}: {member.Name}: {sent}");
            }
        }
        return records;
    }

    public override void Write(Utf8JsonWriter json, TRecords records, JsonSerializerOptions options)
    {
        json.WriteStartObject();
        foreach (var (name, value) in Members(records))
        {
            json.WritePropertyName(name);
            // The value is declared as object, so the serializer goes by its runtime type. The
            // anonymous type in SubscriptionsJson depends on that.
            JsonSerializer.Serialize(json, value, options);
        }
        json.WriteEndObject();
    }

    protected abstract void Add(TRecords records, string name, JsonElement value);
    protected abstract IEnumerable<(string Name, object Value)> Members(TRecords records);
}

sealed class FeaturesJson : KeyedRecordsJson<List<Feature>>
{
    /// <summary>
    /// A name sent twice gives two entries here, whereas in the dictionaries of the other
    /// converters the last one wins.
    /// </summary>
    protected override void Add(List<Feature> records, string name, JsonElement value) =>
        records.Add(new() { Name = name, State = value.GetBoolean() });

    protected override IEnumerable<(string, object)> Members(List<Feature> records) =>
        records.Select(feature => (feature.Name!, (object)feature.State));
}

sealed class SubscriptionsJson : KeyedRecordsJson<Dictionary<SubscriptionType, Subscription>>
{
    protected override void Add(Dictionary<SubscriptionType, Subscription> records, string name, JsonElement value)
    {
        var subscription = new Subscription(value, name);
        // The key is the type that the subscription reports, not the member's name.
        records[subscription.Type] = subscription;
    }

    /// <summary>
    /// Writes only the two timestamps, under the type's name in camel case: a type called FooBar
    /// would become fooBar.
    /// </summary>
    protected override IEnumerable<(string, object)> Members(Dictionary<SubscriptionType, Subscription> records) =>
        records.Values.Select(held =>
            (JsonNamingPolicy.CamelCase.ConvertName(held.Type.ToString()), (object)new { held.ExpirationTs, held.SubscribedTs }));
}

sealed class ABTestsJson : KeyedRecordsJson<Dictionary<string, ABTest>>
{
    protected override void Add(Dictionary<string, ABTest> records, string name, JsonElement value) => records[name] = new(value, name);

    protected override IEnumerable<(string, object)> Members(Dictionary<string, ABTest> records) =>
        records.Select(test => (test.Key, (object)test.Value.Data));
}
