using System.Text.Json;
using System.Text.Json.Serialization;

namespace ZarnCore.Backend;

/// <summary>
/// The base of all answers. A derived class declares the members that it reads from the service's data. After an error only the error state
/// is set.
/// </summary>
public abstract partial class BackendResponse
{
    /// <summary>Whether the request failed, and whether the player has been told.</summary>
    public sealed class BaseResponseData(bool hasErrors, ErrorContainer errorContainer)
    {
        public bool HasErrors => hasErrors;

        /// <summary>Callers set it after they have shown the error themselves.</summary>
        public bool ErrorsHandled { get; set; }

        public ErrorContainer ErrorContainer => errorContainer;

        public static BaseResponseData FakeBaseResponseData() => new(false, new());
    }

    [JsonIgnore] public BaseResponseData BaseResponse { get; set; } = BaseResponseData.FakeBaseResponseData();

    /// <summary>Reads data that doesn't simply belong to one member. Called only after a success.</summary>
    protected internal virtual void Complete(JsonElement scriptData) { }

    public sealed class BasicResponse : BackendResponse;

    public sealed class AuthResponse : BackendResponse
    {
        [JsonIgnore] public string UserId { get; set; } = "";
    }
}
