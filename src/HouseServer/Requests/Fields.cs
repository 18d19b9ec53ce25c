/*
 * Wraps a JSON element and reads typed fields from it, so that handlers needn't check what the
 * client sent. Most readers go through Find, which demands the field and its kind, and whole
 * numbers also through Whole. Whatever doesn't fit ends in Refusal.BadData, also when the JSON
 * parser itself fails. Only Has, Costs and Data accept that a field is missing.
 */
using System.Text.Json;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The fields of a request. Reading one that is missing or has the wrong type refuses the request.</summary>
readonly struct Fields(JsonElement json)
{
    public static Fields Parse(string text)
    {
        try
        {
            return new(JsonElement.Parse(text));
        }
        catch (JsonException mistake)
        {
            throw Refusal.BadData(mistake.Message);
        }
    }

    public JsonElement.ObjectEnumerator Members => json.EnumerateObject();

    public bool Has(string name) => json.Member(name) is not null;
    public string Text(string name) => Find(name, JsonValueKind.String).GetString()!;
    public Fields Object(string name) => new(Find(name, JsonValueKind.Object));
    /// <summary>
    /// A missing field and one that is no boolean both end in the last case; neither counts as
    /// false.
    /// </summary>
    public bool Flag(string name) => json.Member(name)?.ValueKind switch
    {
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Refusal.BadData($"no flag {name}"),
    };

    public int Number(string name) => Whole(Find(name, JsonValueKind.Number), name);

    /// <summary>Reads an id that was sent as text.</summary>
    public long Time(string name) =>
        Find(name, JsonValueKind.Number).TryGetInt64(out var time) ? time : throw Refusal.BadData($"{name} is no time");

    /// <summary>
    /// Takes "17" as a string, but refuses the bare number 17.
    /// </summary>
    public int NumberInText(string name) =>
        int.TryParse(Text(name), out var number) ? number : throw Refusal.BadData($"{name} is no number");

    /// <summary>
    /// One element that is no whole number refuses the whole request.
    /// </summary>
    public List<int> Numbers(string name)
    {
        var numbers = new List<int>();
        foreach (var element in Find(name, JsonValueKind.Array).EnumerateArray()) numbers.Add(Whole(element, name));
        return numbers;
    }

    /// <summary>
    /// Unlike Numbers, this skips elements of another kind, and equal texts are kept once.
    /// </summary>
    public HashSet<string> Texts(string name) =>
    [
        .. Find(name, JsonValueKind.Array).EnumerateArray()
            .Where(text => text.ValueKind == JsonValueKind.String)
            .Select(text => text.GetString()!),
    ];

    public List<Fields> Objects(string name) =>
        [.. Find(name, JsonValueKind.Array).EnumerateArray().Select(element => new Fields(element))];

    /// <summary>
    /// Runs only while the caller enumerates it, so a missing field or a bad amount refuses the
    /// request then and not at the call. Members before the bad one have been handed out already.
    /// </summary>
    public IEnumerable<(string Name, int Number)> Amounts(string name)
    {
        foreach (var member in Find(name, JsonValueKind.Object).EnumerateObject())
            yield return (member.Name, Whole(member.Value, member.Name));
    }

    /// <summary>The price that the client has shown to the player; empty for free actions.</summary>
    public List<Reward> Costs() => json.Member("expectedCurrencyCosts") is null
        ? []
        :
        [
            .. from cost in Objects("expectedCurrencyCosts")
               select new Reward { Type = (RewardType)cost.Number("type"), Count = cost.Number("count") },
        ];

    /// <summary>Reads a whole record.</summary>
    public T Read<T>(string name) where T : class
    {
        // Raw refuses a missing field by itself; only JSON that doesn't fit the record is turned
        // into a refusal here.
        try
        {
            return ModelJson.Read<T>(Raw(name));
        }
        catch (JsonException mistake)
        {
            throw Refusal.BadData($"{name}: {mistake.Message}");
        }
    }

    /// <summary>
    /// Gives the JSON text of a value of any kind; a string keeps its quotes.
    /// </summary>
    public string Raw(string name) => json.Member(name)?.GetRawText() ?? throw Refusal.BadData($"no {name}");

    /// <summary>Most requests send their fields in an object of this name, the others beside the event key.</summary>
    public Fields Data => json.Member("data") is { ValueKind: JsonValueKind.Object } data ? new(data) : this;

    JsonElement Find(string name, JsonValueKind kind) =>
        json.Member(name) is { } value && value.ValueKind == kind ? value : throw Refusal.BadData($"no {kind} {name}");

    /// <summary>
    /// The kind is checked first because TryGetInt32 throws for anything but a number, and array
    /// elements and amounts come here unchecked. 2.5 and 3000000000 are both refused.
    /// </summary>
    static int Whole(JsonElement value, string name) =>
        value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out var number)
            ? number
            : throw Refusal.BadData($"{name} is no whole number");
}
