using System.Text.Json;
using System.Text.Json.Serialization;

namespace ZarnCore.Backend;

/// <summary>
/// The base of all answers. An answer declares what it takes from the service's data; with an error it holds nothing but its
/// error state.
/// </summary>
public abstract partial class BackendResponse
{
    /// <summary>Whether the request failed, and whether somebody has told the player.</summary>
    public sealed class BaseResponseData(bool hasErrors, ErrorContainer errorContainer)
    {
        public bool HasErrors => hasErrors;

        /// <summary>Set by callers that have shown the error themselves.</summary>
        public bool ErrorsHandled { get; set; }

        public ErrorContainer ErrorContainer => errorContainer;

        public static BaseResponseData FakeBaseResponseData() => new(false, new());
    }

    [JsonIgnore] public BaseResponseData BaseResponse { get; set; } = BaseResponseData.FakeBaseResponseData();

    /// <summary>For what can't be taken over member by member. Runs only without an error.</summary>
    protected internal virtual void Complete(JsonElement scriptData) { }

    public sealed class BasicResponse : BackendResponse;

    public sealed class AuthResponse : BackendResponse
    {
        [JsonIgnore] public string UserId { get; set; } = "";
    }
}
