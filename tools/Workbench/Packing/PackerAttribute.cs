using System.Runtime.CompilerServices;

namespace Workbench.Packing;

/// <summary>
/// Marks a static method that turns sources into files that the game loads, in the packed folder of this name. It runs when one of the
/// files that it reads has changed, or its code: its own file and those in <see cref="Code"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class PackerAttribute(string name, [CallerFilePath] string file = "") : Attribute
{
    public string Name => name;
    public string File => file;

    /// <summary>Files and folders, relative to the repository.</summary>
    public required string[] Reads { get; init; }
    public string[] Code { get; init; } = [];
}
