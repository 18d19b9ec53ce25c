using FSMHelper;

namespace TolmCommon.Core;

/// <summary>A mode of the game. It makes way for whichever mode is asked for.</summary>
public abstract class GameModeBaseState : BaseFSMState
{
    public override void SetNextState(Type nextState) => DoTransition(nextState);
}
