using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>While somebody to raid is looked for, the player can stay at home after all.</summary>
public sealed class FindOpponentScreen : GameScreen
{
    public required FluidButton cancelButton;

    protected override void InitViews() => cancelButton.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
}
