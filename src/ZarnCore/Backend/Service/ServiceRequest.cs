using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>A request as it is sent.</summary>
/// <param name="Kind">The type of request, such as an event of the game or a sign-in.</param>
/// <param name="Name">The name of the request in reports.</param>
/// <param name="Text">The attributes as a JSON object.</param>
public sealed record ServiceRequest(string Kind, string Name, string Text)
{
    public const string EventKind = "LogEventRequest";

    /// <summary>The name of this kind of answer in reports.</summary>
    public string AnswerKind => Kind.Replace("Request", "Response");

    public static ServiceRequest Event(string eventKey, object? attributes)
    {
        var others = attributes is null ? "{}" : ModelJson.Write(attributes);
        return new(EventKind, eventKey + "Request", $"{{\"eventKey\":\"{eventKey}\"{(others == "{}" ? "" : ",")}{others[1..]}");
    }
}

/// <summary>How long to wait for an answer, whether the game restarts without one, and how often to ask before.</summary>
public sealed record RequestTimeout(int Milliseconds, bool ResetsApplication, int Attempts = 1)
{
    public static readonly RequestTimeout Short = new(8_000, false);
    public static readonly RequestTimeout Medium = new(16_000, false);
    public static readonly RequestTimeout Default = new(30_000, true);
    public static readonly RequestTimeout Extended = new(40_000, true);
}
