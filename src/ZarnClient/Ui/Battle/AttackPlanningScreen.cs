using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player looks at the hold and chooses the way in.</summary>
public sealed class AttackPlanningScreen : GameScreen
{
    public required FluidToggle[] portals;
    public required FluidButton startAttack;

    protected override void InitViews()
    {
        startAttack.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeLoadCombatAssetsState)));
        for (var i = 0; i < portals.Length; i++)
        {
            var portal = i;
            portals[i].Changed.Add(on =>
            {
                if (on) PortalPlacementRegister.Instance.SelectedPortalIndex = portal;
            });
        }
    }
}
