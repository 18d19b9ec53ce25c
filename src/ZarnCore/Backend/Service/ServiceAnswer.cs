using System.Text.Json;
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>The text of an answer: an error, the game's data, or both.</summary>
public sealed class ServiceAnswer(string text)
{
    public const string DiskFull = "disk full";

    static readonly string[] Secrets = ["accessToken", "gameApiKey", "gameApiSecret"];

    readonly JsonElement root = JsonElement.Parse(text);

    /// <summary>The answer for requests that weren't answered in time.</summary>
    public static ServiceAnswer Timeout() => new("""{"error":{"error":"timeout"}}""");

    public string Text => text;
    public JsonElement? ScriptData => root.Member("scriptData");
    public string? UserId => root.Member("userId")?.GetString();

    public JsonElement? Error => root.Member("error");
    public bool HasErrors => Error is not null;
    public bool IsTimeout => IsError("timeout");

    /// <summary>Nothing has changed, because the service couldn't store it.</summary>
    public bool IsDiskFull => IsError(DiskFull);

    /// <summary>The error for the log, without access tokens.</summary>
    public string ErrorText
    {
        get
        {
            var error = JsonNode.Parse(Error?.GetRawText() ?? "{}")!;
            RemoveSecrets(error);
            return error.ToJsonString();
        }
    }

    /// <summary>The milliseconds that the service needed.</summary>
    public int EventDuration =>
        ScriptData?.Member("eventDuration") is { ValueKind: JsonValueKind.Number } duration && duration.TryGetInt32(out var whole)
            ? whole
            : 0;

    public T Read<T>(BackendResponse.BaseResponseData state) where T : BackendResponse, new()
    {
        var response = new T();
        if (!state.HasErrors && ScriptData is { } data)
        {
            try
            {
                response = ModelJson.Read<T>(data);
                response.Complete(data);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Reading {typeof(T).Name} from {data.GetRawText()}");
                response = new();
            }
        }
        response.BaseResponse = state;
        return response;
    }

    bool IsError(string kind) => Error?.Member("error") is { ValueKind: JsonValueKind.String } error && error.ValueEquals(kind);

    static void RemoveSecrets(JsonNode? within)
    {
        if (within is not JsonObject members) return;
        foreach (var secret in Secrets) members.Remove(secret);
        foreach (var (_, member) in members) RemoveSecrets(member);
    }
}

public static class JsonMembers
{
    /// <summary>Null if there is no such member or its value is null.</summary>
    public static JsonElement? Member(this JsonElement json, string name) =>
        json.ValueKind == JsonValueKind.Object && json.TryGetProperty(name, out var value) && value.ValueKind != JsonValueKind.Null
            ? value
            : null;
}
