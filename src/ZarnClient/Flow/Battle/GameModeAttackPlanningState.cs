/*
 * Lets a battle run while the player picks a portal, with the victory conditions switched off so
 * that it can't be decided. Create shares an existing GameModeCombatBaseState or makes one, Update
 * drives it, and Destroy resets the simulation but leaves that component to the modes that follow.
 */
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player looks at the fortress, whose guards already patrol, and chooses a portal. The battle is reset afterwards.</summary>
public sealed class GameModeAttackPlanningState : ModeComponent
{
    static PortalsRenderer Markers => GameComponentFactory.Instance.GetComponent<PortalsRenderer>();
    static PortalsColliders Touchable => GameComponentFactory.Instance.GetComponent<PortalsColliders>();

    public override void Create()
    {
        Touchable.Activate();
        Markers.Activate();
        base.Create();
        // Added before GameModeCombatBaseState is created, since that starts the battle at once if
        // the navigation is ready.
        SimInitializationComplete.AddListener(this, LetNobodyWin);
        if (GameModeCombatBaseState.Instance is null) GameComponentFactory.Instance.CreateComponent<GameModeCombatBaseState>();
        if (KingdomBattleInfo.Current is not { IsGateKeeper: true }) GameComponentFactory.Instance.CreateComponent<RaidWays>();
    }

    public override void Destroy()
    {
        GameComponentFactory.Instance.DestroyComponent<RaidWays>();
        if (ZarnCore.Accessors.CombatSim is { } sim)
        {
            // Actions still waiting are dropped first, so that they aren't carried over into the
            // reset battle.
            sim.ClearPendingActions();
            // An outpost keeps the damage from earlier attacks.
            if (KingdomBattleInfo.IsAgainstOutpost) sim.SoftReset();
            else sim.Reset();
        }
        Markers.Deactivate(leaveSelectedOn: true);
        Touchable.Deactivate();
        base.Destroy();
    }

    protected override void Update(float seconds) => GameModeCombatBaseState.Instance?.Update(seconds);

    static void LetNobodyWin() => ZarnCore.Accessors.CombatSim!.VictoryConditions.EnforceVictoryConditions = false;
}
