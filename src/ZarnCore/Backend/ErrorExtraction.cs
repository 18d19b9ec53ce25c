using System.Text.Json;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>Reads the error state from an answer.</summary>
static class ErrorExtraction
{
    static readonly JsonElement NoData = JsonElement.Parse("{}");

    public static BaseResponseData ExtractBaseResponse(ServiceAnswer answer, DateTime received) =>
        new(answer.HasErrors, answer.Error is { } error ? Container(answer, error, received) : new());

    public static BaseResponseData FinalTimeout() => new(true, new()
    {
        Level = "fatal",
        Message = "Server request timeout",
        Code = "SERVER_TIMEOUT",
        Data = NoData,
        Reportable = true,
    });

    /// <summary>
    /// An error without a code of the game counts as a system error. Values of an unexpected kind are taken as they are written, because an
    /// answer that can't be taken in would hold up all later requests.
    /// </summary>
    static ErrorContainer Container(ServiceAnswer answer, JsonElement error, DateTime received)
    {
        var own = error.Member("Tolm");
        return new()
        {
            AccessToken = error.Member("accessToken")?.ToString() ?? "No AccessToken",
            Level = own is null ? "error" : own?.Member("level")?.ToString(),
            Message = own is null ? answer.ErrorText : own?.Member("message")?.ToString(),
            Code = own is null ? "SYSTEM_ERROR" : own?.Member("code")?.ToString(),
            Reportable = own?.Member("reportable") is not { ValueKind: JsonValueKind.False },
            Data = own is { ValueKind: JsonValueKind.Object } members && members.TryGetProperty("data", out var data) ? data : NoData,
            EventDuration = answer.EventDuration,
            ResponseReceivedTime = received,
        };
    }
}
