using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>
/// All requests to the game service, with one operation for each of its events. The operations are written once, in this interface: what
/// they send and which class reads the answer. A communicator only sends requests. Whoever awaits an answer gets it before an error that he
/// doesn't explain is shown to the player.
/// </summary>
[Offered]
public partial interface IBackendCommunicator
{
    /// <summary>How many milliseconds the service's clock is ahead of the device's.</summary>
    long ServerTimeDiff { get; set; }

    bool RequestsPending { get; }

    void Connect();

    /// <summary>The game ends or begins anew.</summary>
    void Disconnect() { }

    /// <summary>Lets the device sign in as another one.</summary>
    void SetDeviceId(string id) { }

    /// <summary>Whether it is logged as an error when too many requests wait.</summary>
    void EnableEventFloodReporting(bool state) { }

    protected Task<(ServiceAnswer Answer, BaseResponseData State)> Queue(ServiceRequest request, RequestTimeout timeout);

    /// <summary>Nobody hears the answer, or that there is none.</summary>
    protected void SendDirectly(ServiceRequest request);

    /// <summary>The attributes are sent beside the event key; those that are null are left out.</summary>
    private async Task<T> Ask<T>(string eventKey, object? attributes = null, RequestTimeout? timeout = null)
        where T : BackendResponse, new()
    {
        var (answer, state) = await Queue(ServiceRequest.Event(eventKey, attributes), timeout ?? RequestTimeout.Default);
        return answer.Read<T>(state);
    }

    private Task<BasicResponse> Ask(string eventKey, object? attributes = null) => Ask<BasicResponse>(eventKey, attributes);

    private static object? Costs(List<Reward> expectedCurrencyCosts) =>
        expectedCurrencyCosts.Count == 0 ? null : expectedCurrencyCosts.Select(cost => new { cost.Type, cost.Count });

    private static JsonElement Json(string text) => JsonElement.Parse(text);
}
