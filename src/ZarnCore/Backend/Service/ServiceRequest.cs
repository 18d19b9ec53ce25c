using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>A request as it goes over the wire.</summary>
/// <param name="Kind">What the service does with it: an event of the game, a sign-in and so on.</param>
/// <param name="Name">How the request is called in reports.</param>
/// <param name="Text">The attributes as one JSON object.</param>
public sealed record ServiceRequest(string Kind, string Name, string Text)
{
    public const string EventKind = "LogEventRequest";

    /// <summary>How answers to this kind are called in reports.</summary>
    public string AnswerKind => Kind.Replace("Request", "Response");

    public static ServiceRequest Event(string eventKey, object? attributes)
    {
        var others = attributes is null ? "{}" : ModelJson.Write(attributes);
        return new(EventKind, eventKey + "Request", $"{{\"eventKey\":\"{eventKey}\"{(others == "{}" ? "" : ",")}{others[1..]}");
    }
}

/// <summary>How long an answer may take, and whether the game starts anew without one.</summary>
public sealed record RequestTimeout(int Milliseconds, bool ResetsApplication)
{
    public static readonly RequestTimeout Short = new(8_000, false);
    public static readonly RequestTimeout Medium = new(16_000, false);
    public static readonly RequestTimeout Default = new(30_000, true);
    public static readonly RequestTimeout Extended = new(40_000, true);
}
