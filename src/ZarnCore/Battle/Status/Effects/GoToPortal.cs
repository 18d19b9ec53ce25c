using TolmCommon.Core;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnCore.StatusEffects;

/// <summary>
/// The bearer leaves the player's own fortress through the portal with the index in the first value. If he can't reach one, he is removed
/// after some time.
/// </summary>
public sealed class GoToPortal()
    : BaseStatusBehavior(StatusBehaviorID.GoToPortal, StatusTraits.Undispellable | StatusTraits.Order | StatusTraits.Unlimited)
{
    const int GoToPortalDuration = 120;

    static bool IsAtHome => GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeYourFortressState)) == true;

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (combatant.CombatStats.HasStatus(StatusBehaviorID.GuardPatrol)) effect.Data.End();
        else if (IsAtHome ? HasLeft(combatant, effect) : combatant.TargetPosition != combatant.Position) combatant.IsActive = false;
    }

    /// <summary>If there is no path to this portal, tries the next one a tick later.</summary>
    static bool HasLeft(Combatant combatant, StatusEffect effect)
    {
        if (++effect.UserData2 > GoToPortalDuration) return true;
        var portals = PortalPlacementRegister.Instance;
        if (combatant.Position != combatant.TargetPosition || portals.PortalByIndex(effect.UserData) is not { } portal) return false;
        var exit = GridSpaceConvertor.ToSpawnPosition(portal);
        if (combatant.Position == exit) return true;
        if (AStarInterface.PathIsPossible(combatant.Position, exit)) combatant.SetTarget(exit);
        else effect.UserData = (effect.UserData + 1) % portals.Count;
        return false;
    }
}
