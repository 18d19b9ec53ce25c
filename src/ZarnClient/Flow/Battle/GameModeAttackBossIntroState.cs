using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>A gatekeeper rises before the raiders, while the camera flies around him. The battle doesn't run yet.</summary>
public sealed class GameModeAttackBossIntroState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        SimInitializationComplete.AddListener(this, LetNobodyWin);
        AnimatedCameraFinished.AddListener(this, GoTo<ZarnCore.GameModes.GameModeAttackPlanningState>);
        GameComponentFactory.Instance.CreateComponent<GameModeCombatBaseState>();
        GameComponentFactory.Instance.GetComponent<PortalsRenderer>().Deactivate();
        GameComponentFactory.Instance.GetComponent<PortalsColliders>().Deactivate();
        CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.CloudsWithText);
    }

    static void LetNobodyWin() => ZarnCore.Accessors.CombatSim!.VictoryConditions.EnforceVictoryConditions = false;
}
