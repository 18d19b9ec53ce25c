/*
 * Listens for transition requests between Create and Destroy and passes each request's completion
 * callback, if it has one, to its LaterCalls instead of invoking it inside the event.
 */
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>Covers the screen while the game changes behind it, and tells when it may.</summary>
public sealed class CloudTransitionOverlayComponent : IGameComponent
{
    readonly LaterCalls later = new();

    public static CloudTransitionOverlayComponent? Instance { get; private set; }

    public void Create()
    {
        later.Begin();
        EventManager.Instance.AddListener<ClientScreenTransitionOverlayEvent>(OnRequest);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        EventManager.Instance.RemoveListener<ClientScreenTransitionOverlayEvent>(OnRequest);
        later.End();
    }

    void OnRequest(object? sender, EventArgs arguments)
    {
        // The event object itself arrives as the sender, so the arguments go unused.
        if (((ClientScreenTransitionOverlayEvent)sender!).OnComplete is { } covered) later.Add(covered);
    }
}
