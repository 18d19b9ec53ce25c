using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Nobody gives up by mistake: he is asked before. The question goes away when there is nothing to give up any more.</summary>
public static class Surrender
{
    public static bool IsFighting => Accessors.CombatGameMode is { EndState: false };

    public static async void AskInBattle()
    {
        if (IsFighting && await Ask(() => IsFighting)) SurrenderRaid.SendMessage(false);
    }

    /// <summary>For a battle that hasn't started. It ends without a result.</summary>
    /// <param name="screen">The player can only give up there as long as it is open.</param>
    public static async void AskBeforeBattle(FluidLayout screen)
    {
        if (await Ask(() => screen.LayoutStack is not null)) GiveUp();
    }

    /// <summary>At once, without the end of the fight being shown.</summary>
    public static void GiveUp()
    {
        var hasBegun = GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(GameModeAttackState));
        SurrenderRaid.SendMessage(!hasBegun);
        CombatExitEventAbortBattle.SendMessage(false);
    }

    /// <summary>For a fight against visitors.</summary>
    public static Task<bool> AskInDefence() =>
        Menu.Ask("$TEXT_LEAVE_DEFENCE_HEADER", "$TEXT_LEAVE_DEFENCE", "$TEXT_LEAVE_BATTLE", asLongAs: () => IsFighting);

    static Task<bool> Ask(Func<bool> asLongAs) =>
        Menu.Ask("$TEXT_SURRENDER_HEADER", "$TEXT_SURRENDER_CONFIRMATION", "$BTN_SURRENDER", asLongAs: asLongAs);
}
