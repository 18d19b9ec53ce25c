using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>The first hand, before the heroes set out.</summary>
public sealed class MulliganScreen : GameScreen
{
    public required FluidButton ready;

    protected override void InitViews() => ready.Clicked.Add(CombatEntryExitComponent.EnterAttackModeIntro);
}
