using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// Covers the screen with clouds when a transition is requested, and tells the sender when it is covered. The next screen removes the
/// clouds.
/// </summary>
public sealed class CloudTransitionOverlayComponent : IGameComponent
{
    const int TurnDelayForClear = 3;

    public static CloudTransitionOverlayComponent? Instance { get; private set; }

    /// <summary>True from the request until the screen is covered.</summary>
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

    void OnRequest(ClientScreenTransitionOverlayEvent request)
    {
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

    /// <summary>Removes the clouds after the first turns of a battle.</summary>
    void OnTurnUpdated(int turn)
    {
        if (turn == TurnDelayForClear) Clear(ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent);
    }
}
