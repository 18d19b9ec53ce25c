using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The way to the collection, beside whatever is shown. Cards that are won fly there.</summary>
public sealed class CollectionsHUDWidget : FluidLayout
{
    public const string Attract = "Attract";

    public required FluidButton button;

    /// <summary>How far it has come with calling attention to itself.</summary>
    public float AttractElapsed => Animator is { } animator && animator.IsIn(Attract) ? animator.NormalizedTime() : 0;

    public void TriggerAttractAnimation() => Animator!.SetTrigger(Attract);

    /// <summary>Until it is shown again.</summary>
    public void DisableInput() => button.Clicked.Remove(OpenCollection);

    protected override void OnEnable() => button.Clicked.Add(this, OpenCollection);

    static void OpenCollection() => GameModeStateMachineContainer.SetNextState(typeof(GameModeCollectionsState));
}
