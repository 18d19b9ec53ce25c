using System.Text.Json.Serialization;

namespace ZarnCore.Backend.Model;

/// <summary>The id that the game service gives a stored record.</summary>
public sealed class _id
{
    [JsonPropertyName("$oid")] public string? Oid { get; set; }
}

public abstract class BaseModel
{
    public _id? _id { get; set; }

    public string Id
    {
        get => _id?.Oid ?? "";
        set => (_id ??= new()).Oid = value;
    }
}
