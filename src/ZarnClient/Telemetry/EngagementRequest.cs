using System.Text.Json;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Asks what to do at some point of the game, by its name and what is known there.</summary>
public sealed record EngagementRequest(string DecisionPoint)
{
    public string Flavour { get; init; } = "engagement";
    public Dictionary<string, object?> Parameters { get; } = [];
}

/// <summary>Asks for a decision; the callback gets its parameters, or null if there is none.</summary>
public sealed class EngageSendDictionaryRequest
    : StaticBaseEvent<EngageSendDictionaryRequest, EngagementRequest, Action<JsonElement?>>;

/// <summary>Asks for a picture with a message; the callback gets null if there is none.</summary>
public sealed class EngageSendImageRequest : StaticBaseEvent<EngageSendImageRequest, EngagementRequest, Action<EngageImageMessage?>>;

/// <summary>A message with a picture, as the decision describes it. The picture is packed with the game.</summary>
public sealed record EngageImageMessage(JsonElement Parameters)
{
    public string Picture => Text("picture");
    public string NewsName => Text("newsName");

    public string Text(string name) =>
        Parameters.TryGetProperty(name, out var value) && value.ValueKind == JsonValueKind.String ? value.GetString()! : "";
}
