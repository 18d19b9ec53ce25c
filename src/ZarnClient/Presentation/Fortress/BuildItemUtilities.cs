using TolmCommon.Core;
using ZarnCore.GameModes;

namespace ZarnClient;

public static class BuildItemUtilities
{
    public static bool InBuildMode => GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeBuildState)) == true;
}
