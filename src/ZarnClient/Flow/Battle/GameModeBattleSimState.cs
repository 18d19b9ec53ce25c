using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The base of modes in which a battle runs. It updates the battle every frame and keeps the time.</summary>
public abstract class GameModeBattleSimState : ModeComponent
{
    CombatTimerModel turnTimer = null!;

    public string TimerText => turnTimer.TimerText;
    public Action<string>? OnTimerTextUpdateEvent
    {
        get => turnTimer.OnTimerTextUpdateEvent;
        set => turnTimer.OnTimerTextUpdateEvent = value;
    }
    public Action? OnNearEndEvent { get => turnTimer.OnNearEndEvent; set => turnTimer.OnNearEndEvent = value; }

    public override void Create()
    {
        base.Create();
        turnTimer = new(GameModeCombatBaseState.Instance!.Config.LastTurn);
        CombatEventsTurnUpdated.AddListener(this, turnTimer.UpdateTimeText);
    }

    protected override void Update(float seconds) => GameModeCombatBaseState.Instance?.Update(seconds);
}

/// <summary>The raid party enters at the chosen portal and fights.</summary>
public sealed class GameModeAttackState : GameModeBattleSimState
{
    public override void Create()
    {
        var portals = PortalPlacementRegister.Instance;
        if (portals.Count > 0) CombatExternalActionSpawnSquadAtPortal.SendMessage(portals.SelectedPortalIndex);
        base.Create();
        // at once, so that nobody loses what he has won if the game ends before he has seen it
        CombatEventsGameFinished.AddListener(this, _ => GameModeCombatBaseState.Instance!.ReportAttack());
    }
}
