using FSMHelper;

namespace TolmCommon.Core;

/// <summary>A mode of the game. It accepts every request for another mode.</summary>
public abstract class GameModeBaseState : BaseFSMState
{
    public override void SetNextState(Type nextState)
    {
        if (!DoTransition(nextState)) Log.Error($"{Name()}: there is no mode {nextState}");
    }
}
