using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Where a raid begins: the player chooses whom to visit.</summary>
public sealed class BattleHUBScreen : GameScreen
{
    public required FluidButton close;
    public required FluidButton[] levels;

    protected override void InitViews()
    {
        close.Clicked.Add(Leave);
        for (var i = 0; i < levels.Length; i++)
        {
            var level = i;
            levels[i].Clicked.Add(() => CombatEntryEventStartCampaignBattle.SendMessage(0, level));
        }
    }

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    static void Leave() => GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));
}
