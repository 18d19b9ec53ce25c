using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player looks at the defences, which are already on the move, and chooses a portal. Nothing that happens here counts.</summary>
public sealed class GameModeAttackPlanningState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        SimInitializationComplete.AddListener(this, LetNobodyWin);
        if (GameModeCombatBaseState.Instance is null) GameComponentFactory.Instance.CreateComponent<GameModeCombatBaseState>();
    }

    public override void Destroy()
    {
        if (ZarnCore.Accessors.CombatSim is { } sim)
        {
            sim.ClearPendingActions();
            // An outpost keeps what it has lost so far.
            if (KingdomBattleInfo.IsAgainstOutpost) sim.SoftReset();
            else sim.Reset();
        }
        base.Destroy();
    }

    protected override void Update(float seconds) => GameModeCombatBaseState.Instance?.Update(seconds);

    static void LetNobodyWin() => ZarnCore.Accessors.CombatSim!.VictoryConditions.EnforceVictoryConditions = false;
}
