/*
 * Tells the callback given to Init when the sign for waiting should appear or go. The event
 * handlers only set flags; OnUpdate measures the wait and calls back when the result differs from
 * the last one told.
 */
using Engine;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace TolmCommon.Client;

/// <summary>Shows a sign while a request takes long.</summary>
public sealed class ConnectionActivity : Component
{
    /// <summary>Shorter waits aren't shown.</summary>
    const float WorthTellingSeconds = 4;

    Action<bool>? onConnectionActiveStateChanged;
    float requestsWaitFor;
    bool requestsWait, contentIsFetched, showsError, told;

    /// <summary>
    /// A displayed connection error overrules all three reasons for waiting.
    /// </summary>
    bool IsActive =>
        (requestsWaitFor >= WorthTellingSeconds || contentIsFetched || Hands.Instance is { AreTiedForLong: true }) && !showsError;

    public void Init(Action<bool> stateChanged)
    {
        onConnectionActiveStateChanged = stateChanged;
        EventManager.Instance.AddListener<ConnectionErrorDisplayed>(this, OnErrorDisplayed);
        EventManager.Instance.AddListener<OnDemandAssetOpStarted>(this, () => contentIsFetched = true);
        EventManager.Instance.AddListener<OnDemandAssetOpCompleted>(this, () => contentIsFetched = false);
        EventManager.Instance.AddListener<GameSparksQueuedRequestCountUpdated>(this, OnRequestCount);
        // Reports the first state at once, so the receiver needn't wait for a change.
        onConnectionActiveStateChanged(told = IsActive);
    }

    protected override void OnUpdate()
    {
        // Measures how long the queue has not been empty, not the age of one request: three
        // requests of 1.5 seconds back to back reach the limit of 4.
        requestsWaitFor = requestsWait ? requestsWaitFor + GameTime.Delta : 0;
        if (told != IsActive) onConnectionActiveStateChanged?.Invoke(told = IsActive);
    }

    void OnErrorDisplayed(ConnectionErrorDisplayed shown) => showsError = shown.ShowingError;
    void OnRequestCount(GameSparksQueuedRequestCountUpdated update) => requestsWait = update.CurrentRequestCount > 0;
}
