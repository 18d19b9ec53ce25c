using TolmCommon.Core;

namespace TolmCommon.Client.FirstTimeUserExperience;

public static class FTUEUtilities
{
    /// <summary>Finds the classes of game modes that scripts refer to.</summary>
    public static Type[] FindTypes(IEnumerable<string> fullNames) => [.. fullNames.Select(ProgramTypes.Find).OfType<Type>()];

    public static bool IsInMode(Type mode) => GameModeStateMachineContainer.Instance is { } modes && modes.StateMachine.IsInState(mode);
}
