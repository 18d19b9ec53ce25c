namespace TolmCommon.Core;

/// <summary>
/// Names of components and templates whose feature is still being built. Every other name that leads nowhere is an error.
/// Lint demands that a name is taken off when its feature is there.
/// </summary>
public static class AwaitedNames
{
    public static IReadOnlySet<string> All { get; } = new HashSet<string>
    {
    };

    /// <summary>Logs a name that leads nowhere, unless its feature is still being built.</summary>
    public static void Miss(string kind, string name)
    {
        if (!All.Contains(name)) Log.Error($"There is no {kind} {name}");
    }
}
