using TolmCommon.Client;
using TolmCommon.Core;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

/// <summary>A request that is waiting or being sent.</summary>
public sealed class GSServiceRequest(ServiceRequest request, RequestTimeout timeout)
{
    public ServiceRequest GSRequest => request;
    public RequestTimeout Timeout => timeout;
    public TaskCompletionSource<(ServiceAnswer Answer, BaseResponseData State)> Completed { get; } = new();

    /// <summary>How often it may still be sent. Whatever has an answer is finished.</summary>
    public int AttemptsLeft { get; set; } = timeout.Attempts;

    public ServiceAnswer? GSResponse { get; set; }
    public BaseResponseData? BaseResponse { get; set; }
}

/// <summary>
/// The queue of requests to the game service. Only one request is sent at a time, and each frame either sends the first one or completes
/// it. So callers get their answers in the order of their requests, each with the profile that belongs to it.
/// </summary>
public sealed class GSProxy : IGameComponent
{
    /// <summary>Request name, started or answered, milliseconds the service took, time, characters sent or received.</summary>
    public sealed class GameSparkEventTiming : StaticBaseEvent<GameSparkEventTiming, string, bool, int, DateTime, int>;

    public const int EventFloodThreasholdSize = 35;

    const int AlmostFlooded = 29;

    readonly TolmCommon.Core.ConcurrentQueue<GSServiceRequest> requests = new();
    bool sending;
    int lastUpdateRequestCount;

    public int PendingRequestCount => requests.Count;
    public bool EnableEventFloodReporting { get; set; } = true;

    public void Create() => GameLoopEventInvoker.Instance.OnUpdateEvent += OnUpdate;

    /// <summary>Whoever waits for an answer never gets it.</summary>
    public void Destroy()
    {
        GameLoopEventInvoker.Instance.OnUpdateEvent -= OnUpdate;
        if (requests.Count > 0) Breadcrumbs.Add($"GSProxyDestroy: queuedRequests: {requests.Count}");
        requests.Clear();
    }

    public Task<(ServiceAnswer Answer, BaseResponseData State)> QueueRequest(ServiceRequest request, RequestTimeout timeout)
    {
        ReportCrowd("GS Event Enqueue", request);
        var queued = new GSServiceRequest(request, timeout);
        requests.Enqueue(queued);
        if (EnableEventFloodReporting && requests.Count == EventFloodThreasholdSize)
            Log.Error("56b8accf-a9b8-4261-8b80-a98255804e9a: GS event queue size threshold exceeded: "
                + $"{EventFloodThreasholdSize}, name:{request.Name}");
        return queued.Completed.Task;
    }

    void OnUpdate(float seconds)
    {
        if (sending) return;
        if (requests.Count > 0)
        {
            if (requests.Peek().AttemptsLeft == 0) Complete(requests.Dequeue());
            else Send(requests.Peek());
        }
        if (requests.Count == lastUpdateRequestCount) return;
        lastUpdateRequestCount = requests.Count;
        EventManager.Instance.SendEvent<GameSparksQueuedRequestCountUpdated>(new(lastUpdateRequestCount));
    }

    void Send(GSServiceRequest head)
    {
        sending = true;
        Breadcrumbs.Add($"GS Event Request: {head.GSRequest.Name}");
        GameSparkEventTiming.SendMessage(head.GSRequest.Name, true, 0, DateTime.UnixEpoch, head.GSRequest.Text.Length);
        GameSparksHostObject.Instance.Send(head.GSRequest, head.Timeout, answer => TakeIn(head, answer));
    }

    void Complete(GSServiceRequest head)
    {
        ReportCrowd("GS Event Dequeued", head.GSRequest);
        head.Completed.SetResult((head.GSResponse!, head.BaseResponse!));
        BackendManager.Instance?.CatchUnhandledErrors(head.BaseResponse!);
    }

    void TakeIn(GSServiceRequest head, ServiceAnswer answer)
    {
        if (AppState.Instance.OnQuitting || AppResetStateController.IsDeinit || GameSparksCommunicator.Instance is null) return;

        // Ignores a second answer to the same request, and answers for a queue that was destroyed.
        if (!IsUnderWay(head)) return;
        if (answer.IsDiskFull)
        {
            InsufficientStorageAlert.Instance.Show(saveAgain: () =>
            {
                if (IsUnderWay(head)) Send(head);
            });
            return;
        }

        Breadcrumbs.Add($"GS Event Response: {head.GSRequest.Name}");
        var received = Clock.UtcNow;
        head.GSResponse = answer;
        head.AttemptsLeft = answer.IsTimeout ? head.AttemptsLeft - 1 : 0;
        head.BaseResponse = answer.IsTimeout && head.AttemptsLeft == 0 && head.Timeout.ResetsApplication
            ? ErrorExtraction.FinalTimeout()
            : ErrorExtraction.ExtractBaseResponse(answer, received);

        // The next request may be sent even if a listener of this event fails.
        sending = false;
        ProfileSync.ExtractPlayerProfile(answer.ScriptData);
        Report(head, answer, received);
    }

    bool IsUnderWay(GSServiceRequest request) => sending && requests.Count > 0 && requests.Peek() == request;

    static void Report(GSServiceRequest head, ServiceAnswer answer, DateTime received)
    {
        if (answer.IsTimeout)
        {
            EventManager.Instance.SendEvent<BackendEventTimeout>(new(head.GSRequest.Name));
            Breadcrumbs.Add($"gsResponse was TIMEOUT for {head.GSRequest.Name}", alwaysLog: true);
        }
        else if (answer.HasErrors) ReportError(head);
        else GameSparkEventTiming.SendMessage(head.GSRequest.Name, false, answer.EventDuration, received, answer.Text.Length);
    }

    static void ReportError(GSServiceRequest head)
    {
        if (!head.BaseResponse!.ErrorContainer.Reportable) return;
        var error = $"Error {head.GSRequest.AnswerKind} {head.GSResponse!.ErrorText}";
        EventManager.Instance.SendEvent<BackendEventError>(new(head.GSRequest.Name, error));
        Log.Error($"72d8f0d406954becb39c552477ec5496: GS event response error: {head.GSRequest.Name}: {error}");
    }

    void ReportCrowd(string what, ServiceRequest request)
    {
        if (requests.Count is >= AlmostFlooded and <= EventFloodThreasholdSize)
            Breadcrumbs.Add($"{what}: {request.Name}, Count:{requests.Count}");
    }
}

public sealed class GameSparksQueuedRequestCountUpdated(int currentRequestCount) : GameEvent
{
    public int CurrentRequestCount => currentRequestCount;
}

/// <summary>The service has refused a request in a way that should be reported.</summary>
public sealed class BackendEventError(string eventName, string errorMessage) : GameEvent
{
    public string EventName => eventName;
    public string ErrorMessage => errorMessage;
}

public sealed class BackendEventTimeout(string eventName) : GameEvent
{
    public string EventName => eventName;
}
