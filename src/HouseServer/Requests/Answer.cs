/*
 * Gathers what handlers want to send and writes it as one JSON object. Handlers set named replies
 * and record changes while they run; Write then puts the user id and a refusal at the top level,
 * and replies, profile and changes into scriptData. The profile's shape decides which serializer
 * options it is written with and whether the changes go along.
 */
using System.Buffers;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Collects the answer to a request.</summary>
sealed class Answer
{
    /// <summary>
    /// Copies the usual options, but a property whose getter is removed is left out when a profile
    /// is written. Other types pass the modifier unchanged.
    /// </summary>
    static readonly JsonSerializerOptions CoreForm = new(ModelJson.Options)
    {
        TypeInfoResolver = ModelJson.Options.TypeInfoResolver!.WithAddedModifier(type =>
        {
            if (type.Type != typeof(PlayerProfile)) return;
            foreach (var member in type.Properties)
                if (member.AttributeProvider is PropertyInfo declared && Survival.IsOnlyInFull(declared)) member.Get = null;
        }),
    };

    readonly Dictionary<string, object> replies = [];
    readonly List<(string List, SyncElementType Type, object Data)> changes = [];

    public string? UserId { get; set; }

    /// <summary>
    /// Setting a name again replaces the earlier reply.
    /// </summary>
    public object this[string name] { set => replies[name] = value; }

    public void Add(SyncElementType type, object data) => changes.Add(("add", type, data));
    public void Update(SyncElementType type, object data) => changes.Add(("update", type, data));
    public void Remove(SyncElementType type, object data) => changes.Add(("remove", type, data));

    public string Write(PlayerProfile? profile, ProfileShape shape, int milliseconds, Refusal? refusal = null) => Json(json =>
    {
        if (UserId is not null) json.WriteString("userId", UserId);
        if (refusal is not null)
            Write(json, "error", new
            {
                error = "refused",
                Tolm = new
                {
                    level = "error", message = refusal.Message, code = refusal.Code, reportable = refusal.IsMistake, data = refusal.Details,
                },
            }, PlainNames);
        json.WriteStartObject("scriptData");
        json.WriteNumber("eventDuration", milliseconds);
        foreach (var (name, value) in replies) Write(json, name, value, ModelJson.Options);
        if (profile is not null && shape != ProfileShape.None)
        {
            Write(json, "playerProfile", profile, shape == ProfileShape.Full ? ModelJson.Options : CoreForm);
            // Changes go only with a core profile; with the full one, or with none, they aren't
            // sent. Two additions and one update become an "add" list of two and an "update" list
            // of one.
            if (changes.Count > 0 && shape != ProfileShape.Full)
                Write(json, "syncData", changes.GroupBy(change => change.List)
                    .ToDictionary(list => list.Key, list => list.Select(change => new { change.Type, change.Data })), ModelJson.Options);
        }
        json.WriteEndObject();
    });

    /// <summary>
    /// Without a naming policy the error's names are written just as they are declared, "Tolm" with
    /// its capital.
    /// </summary>
    static readonly JsonSerializerOptions PlainNames = new(ModelJson.Options) { PropertyNamingPolicy = null };

    static void Write(Utf8JsonWriter json, string name, object value, JsonSerializerOptions form)
    {
        json.WritePropertyName(name);
        // The value must not be null, since its runtime type selects how it is written.
        JsonSerializer.Serialize(json, value, value.GetType(), form);
    }

    static string Json(Action<Utf8JsonWriter> write)
    {
        var text = new ArrayBufferWriter<byte>(16384);
        // Disposing the writer flushes it into the buffer, so the text may only be read after this
        // block.
        using (var json = new Utf8JsonWriter(text, new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
        {
            json.WriteStartObject();
            write(json);
            json.WriteEndObject();
        }
        return Encoding.UTF8.GetString(text.WrittenSpan);
    }
}
