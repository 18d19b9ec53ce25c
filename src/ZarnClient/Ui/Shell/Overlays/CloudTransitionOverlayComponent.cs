using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Covers the screen for whoever asks, and tells them when it is covered. Where they arrive the cover is lifted.</summary>
public sealed class CloudTransitionOverlayComponent : IGameComponent
{
    const int TurnDelayForClear = 3;

    public static CloudTransitionOverlayComponent? Instance { get; private set; }

    /// <summary>From a request until its sender has gone on.</summary>
    public bool TransitionStarted { get; private set; }

    public void Create()
    {
        EventManager.Instance.AddListener<ClientScreenTransitionOverlayEvent>(this, OnRequest);
        CombatEventsTurnUpdated.AddListener(this, OnTurnUpdated);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    public void Clear(ScreenTransitionType transitions)
    {
        if (!TransitionStarted) GameMenu.Instance?.CloseTransitionOverlayWidget(transitions);
    }

    void OnRequest(object? sender, EventArgs arguments)
    {
        var request = (ClientScreenTransitionOverlayEvent)sender!;
        TransitionStarted = true;
        var isCovered = GameMenu.Instance is not { } menu || menu.HasLayout<LoadingScreen>()
            || menu.TryGetLayout<TransitionOverlayWidget>(out var shown) && shown.CurrentTransition != ScreenTransitionType.None;
        if (isCovered)
        {
            Finish(request);
            return;
        }
        Breadcrumbs.Add("CloudTransition:Start");
        var overlay = GameMenu.Instance!.OpenTransitionOverlayWidget(request.Transition);
        overlay.KingdomsFortressSwapText.Text = request.StringToken ?? "";
        overlay.DoOnNextTransitionCompleted(() => Finish(request));
    }

    void Finish(ClientScreenTransitionOverlayEvent request)
    {
        Breadcrumbs.Add("CloudTransition:End");
        TransitionStarted = false;
        request.OnComplete?.Invoke();
    }

    /// <summary>A battle is worth seeing once a few turns have passed.</summary>
    void OnTurnUpdated(int turn)
    {
        if (turn == TurnDelayForClear) Clear(ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent);
    }
}
