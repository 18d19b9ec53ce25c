using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Shown while an opponent is searched. The player can cancel.</summary>
public sealed class FindOpponentScreen : GameScreen
{
    public required FluidButton cancelButton;

    protected override void InitViews() =>
        cancelButton.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
}
