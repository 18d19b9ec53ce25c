using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The button that opens the collection. Cards that the player wins fly to it.</summary>
public sealed class CollectionsHUDWidget : Window
{
    public const string Attract = "Attract";

    public required FluidButton button;

    /// <summary>How much of the animation that attracts attention has been played, from 0 to 1.</summary>
    public float AttractElapsed => Animator is { } animator && animator.IsIn(Attract) ? animator.NormalizedTime : 0;

    public void TriggerAttractAnimation() => Animator!.SetTrigger(Attract);

    /// <summary>The button works again when it is next shown.</summary>
    public void DisableInput() => button.Clicked.Remove(OpenCollection);

    protected override void OnEnable() => button.Clicked.Add(this, OpenCollection);

    /// <summary>It closes by itself when all cards have arrived.</summary>
    protected override bool OnBackButtonPressed() => true;

    static void OpenCollection() => GameModeStateMachineContainer.SetNextState(typeof(GameModeCollectionsState));
}
