using System.Text.Json;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>
/// All requests to the game service, with one operation for each of its events. The operations are written once, in this interface: what
/// they send and which class reads the answer. A communicator only sends requests. Every callback runs exactly once, and never during the
/// call.
/// </summary>
public partial interface IBackendCommunicator
{
    /// <summary>How many milliseconds the service's clock is ahead of the device's.</summary>
    long ServerTimeDiff { get; set; }

    bool RequestsPending { get; }

    void Connect();
    void Disconnect();
    void SetDeviceId(string id);
    void EnableEventFloodReporting(bool state);

    /// <summary>Queues a request and calls back with its answer.</summary>
    protected void Queue(ServiceRequest request, RequestTimeout timeout, Action<ServiceAnswer, BaseResponseData>? onAnswer);

    /// <summary>Sends a request without waiting for an answer.</summary>
    protected void SendDirectly(ServiceRequest request);

    /// <summary>The attributes are sent beside the event key; those that are null are left out.</summary>
    private void Ask<T>(string eventKey, object? attributes, Action<T>? onComplete, RequestTimeout? timeout = null)
        where T : BackendResponse, new() =>
        Queue(ServiceRequest.Event(eventKey, attributes), timeout ?? RequestTimeout.Default, (answer, state) =>
        {
            // reading it can change what the game knows, so that happens even if nobody waits for the answer
            var read = answer.Read<T>(state);
            onComplete?.Invoke(read);
        });

    private static object? Costs(List<Reward> expectedCurrencyCosts) =>
        expectedCurrencyCosts.Count == 0 ? null : expectedCurrencyCosts.Select(cost => new { cost.Type, cost.Count });

    private static JsonElement Json(string text) => JsonElement.Parse(text);
}
