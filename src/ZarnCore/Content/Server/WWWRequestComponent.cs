using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Sends requests to the server for saved games, one after another.</summary>
[Offered]
public sealed class WWWRequestComponent : IGameComponent
{
    sealed record QueuedRequest(Func<HttpRequest> Send, Action<HttpRequest> Callback);

    readonly Queue<QueuedRequest> queuedRequests = [];
    HttpRequest? sent;

    public static WWWRequestComponent? Instance { get; private set; }

    public bool RequestsPending => queuedRequests.Count > 0;

    public void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        sent?.Dispose();
        queuedRequests.Clear();
    }

    /// <param name="callback">Gets the answer, and the error or an empty text.</param>
    public void RequestBytes(string endpoint, byte[] body, IReadOnlyDictionary<string, string>? headers, Action<byte[], string> callback) =>
        Request(endpoint, body, headers, done => callback(done.Data, done.Error));

    /// <inheritdoc cref="RequestBytes"/>
    public void RequestText(string endpoint, byte[] body, IReadOnlyDictionary<string, string>? headers, Action<string, string> callback) =>
        Request(endpoint, body, headers, done => callback(done.Text, done.Error));

    void Request(string endpoint, byte[] body, IReadOnlyDictionary<string, string>? headers, Action<HttpRequest> callback)
    {
        var address = ConfigIniDataFacade.Instance.GetStringValue("saveServer") + endpoint;
        queuedRequests.Enqueue(new(() => HttpRequest.PostJson(address, body, 0, headers), callback));
        if (queuedRequests.Count == 1) sent = queuedRequests.Peek().Send();
    }

    void OnUpdate()
    {
        if (sent is not { IsDone: true } done) return;
        try
        {
            // It still counts as under way, so that what the callback asks for waits its turn.
            queuedRequests.Peek().Callback(done);
        }
        finally
        {
            done.Dispose();
            queuedRequests.Dequeue();
            sent = queuedRequests.TryPeek(out var next) ? next.Send() : null;
        }
    }
}
