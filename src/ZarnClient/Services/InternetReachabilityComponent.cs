/*
 * Repeats a request to the configured address until one ends without an error. BlockUntil stores
 * the callback and sends the first request. OnUpdate waits for it to finish, sends a
 * NetworkConnectivityError with the outcome, and then either hands the answer's text to the
 * callback or sends the next request at once.
 */
using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The start has received this answer, so there is a connection.</summary>
[Offered]
public sealed class StartupInternetConnectivityEstablished(string responseBody) : GameEvent
{
    public string ResponseBody => responseBody;
}

/// <summary>Sends requests to a configured address until it answers.</summary>
public sealed class InternetReachabilityComponent : Component
{
    const int AttemptSeconds = 6;
    static readonly TimeSpan Slow = TimeSpan.FromSeconds(10), WorthAnError = TimeSpan.FromSeconds(25);

    readonly string pingUri = ConfigIniDataFacade.Instance.GetStringValue("internetPingAddress");
    Action<string>? connectivityEstablished;
    DateTime startTime;
    HttpRequest? attempt;
    bool hasFailed, hasLoggedDisconnectionError;

    public void BlockUntil(Action<string> established)
    {
        connectivityEstablished = established;
        startTime = Clock.UtcNow;
        attempt = HttpRequest.Get(pingUri, AttemptSeconds);
    }

    protected override void OnUpdate()
    {
        if (attempt is not { IsDone: true } done) return;
        // Cleared first, so that a finished request is handled once. After a success it stays
        // null, and OnUpdate has nothing to do until BlockUntil is called again.
        attempt = null;
        var failed = done.Error != "";
        EventManager.Instance.SendEvent(new NetworkConnectivityError(failed, nameof(InternetReachabilityComponent)));
        if (failed)
        {
            Report(done.Error);
            attempt = HttpRequest.Get(pingUri, AttemptSeconds);
        }
        else connectivityEstablished?.Invoke(done.Text);
    }

    protected override void OnDestroy() => attempt?.Dispose();

    void Report(string error)
    {
        if (!hasFailed) Breadcrumbs.Add("Internet reachability error");
        hasFailed = true;
        var waited = Clock.UtcNow - startTime;
        if (waited >= Slow) Breadcrumbs.Add("Internet reachability slow");
        // A failure after 24 seconds leaves only breadcrumbs; the first one at 25 seconds or later
        // is logged, and later ones are not.
        if (waited < WorthAnError || hasLoggedDisconnectionError) return;
        hasLoggedDisconnectionError = true;
        Log.Error($"InternetReachability > 25s. {error}");
    }
}
