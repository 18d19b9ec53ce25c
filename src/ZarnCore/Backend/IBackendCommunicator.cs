using System.Text.Json;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>
/// The whole road to the game service, one operation for each of its events. The operations are written here once, as what they
/// send and what they take from the answer; a communicator only carries requests. Every callback runs exactly once, later.
/// </summary>
public partial interface IBackendCommunicator
{
    /// <summary>Milliseconds that the clock of the service is ahead of the device's.</summary>
    long ServerTimeDiff { get; set; }

    bool RequestsPending { get; }

    void Connect();
    void Disconnect();
    void SetDeviceId(string id);
    void EnableEventFloodReporting(bool state);

    /// <summary>Carries a request to the service and its answer back.</summary>
    protected void Queue(ServiceRequest request, RequestTimeout timeout, Action<ServiceAnswer, BaseResponseData>? onAnswer);

    /// <summary>Hands a request over without waiting for an answer.</summary>
    protected void SendDirectly(ServiceRequest request);

    /// <summary>The attributes stand beside the event key; one that is null is left out.</summary>
    private void Ask<T>(string eventKey, object? attributes, Action<T>? onComplete, RequestTimeout? timeout = null) where T : BackendResponse, new() =>
        Queue(ServiceRequest.Event(eventKey, attributes), timeout ?? RequestTimeout.Default, (answer, state) => onComplete?.Invoke(answer.Read<T>(state)));

    private static object? Costs(List<Reward> expectedCurrencyCosts) =>
        expectedCurrencyCosts.Count == 0 ? null : expectedCurrencyCosts.Select(cost => new { cost.Type, cost.Count });

    private static JsonElement Json(string text) => JsonElement.Parse(text);
}
