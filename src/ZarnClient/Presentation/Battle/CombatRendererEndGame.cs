using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>The close of a battle: a breath, a fade, a last look, then the results.</summary>
public sealed class CombatRendererEndGame
{
    const float Breath = 0.5f, BreathAfterHeldOff = 1.5f, LastLook = 5;

    CombatCompleteCondition completeCondition;
    float gameEndWaitTimer, gameEndTimer;
    bool startedEndSequence;

    public void Init() => CombatEventsGameFinished.AddListener(GameFinished);

    public void DeInit()
    {
        CombatEventsGameFinished.RemoveListener(GameFinished);
        GameLoopEventInvoker.Instance.OnUpdateEvent -= Update;
    }

    void GameFinished(CombatOutcome outcome)
    {
        var machine = GameModeStateMachineContainer.Instance.StateMachine;
        if (machine.IsInState(typeof(GameModeAttackPlanningState)) || machine.IsInState(typeof(GameModeMulliganState))) return;
        completeCondition = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults.CompleteCondition;
        var heldOff = CombatMetadataComponent.Instance!.IsDefenseMode && completeCondition == CombatCompleteCondition.HeroesDead;
        gameEndWaitTimer = heldOff ? BreathAfterHeldOff : Breath;
        gameEndTimer = float.PositiveInfinity;
        startedEndSequence = false;
        GameLoopEventInvoker.Instance.OnUpdateEvent += Update;
    }

    void Update(object? sender, GameLoopEventArgs frame)
    {
        if ((gameEndWaitTimer -= frame.DeltaTimeMS) > 0) return;
        if (!startedEndSequence)
        {
            startedEndSequence = true;
            EventManager.Instance.SendEvent(
                new ClientScreenTransitionOverlayEvent(() => gameEndTimer = LastLook, "", ScreenTransitionType.Fade));
        }
        if ((gameEndTimer -= frame.DeltaTimeMS) > 0) return;
        GameLoopEventInvoker.Instance.OnUpdateEvent -= Update;
        Finish();
    }

    void Finish()
    {
        var battle = CombatMetadataComponent.Instance!;
        if (battle.IsReplay) CombatExitEventFinishBattle.SendMessage();
        else
        {
            GameModeStateMachineContainer.Instance.StateMachine.SetNextState(
                battle.IsDefenseMode ? typeof(GameModeDefenseResultsState) : typeof(GameModeAttackResultsState));
        }
        if (completeCondition == CombatCompleteCondition.Surrender) CombatExitEventAbortBattle.SendMessage(false);
    }
}
