using TolmCommon.Core;
using ZarnCore;

namespace TolmCommon.Client.FirstTimeUserExperience;

public static class FTUEUtilities
{
    public static string Localize(string key, params object[] values) =>
        values.Length == 0 ? StringTableComponent.Instance!.Localize(key) : StringTableComponent.Instance!.LocalizeFormat(key, values);

    /// <summary>Finds the classes of game modes that scripts refer to.</summary>
    public static Type[] FindTypes(IEnumerable<string> fullNames) => [.. fullNames.Select(ProgramTypes.Find).OfType<Type>()];

    public static bool IsInMode(Type mode) => GameModeStateMachineContainer.Instance is { } modes && modes.StateMachine.IsInState(mode);
}
