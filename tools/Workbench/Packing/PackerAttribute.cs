namespace Workbench.Packing;

/// <summary>
/// Marks a static method that turns sources into files that the game loads, in the folder of this name. It runs when one of the
/// files that it reads has changed, or any code that it uses. Packers run side by side, so none reads what another has written.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class PackerAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Files and folders, relative to the repository. Code needn't be named.</summary>
    public string[] Reads { get; init; } = [];
}
