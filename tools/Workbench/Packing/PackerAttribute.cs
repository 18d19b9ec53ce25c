using System.Runtime.CompilerServices;

namespace Workbench.Packing;

/// <summary>
/// A static method that turns sources into what the game loads, in the packed folder of its name. It runs when a file that it
/// reads has changed, or its code: the file it stands in and those named in <see cref="Code"/>. Packers are found by this attribute.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class PackerAttribute(string name, [CallerFilePath] string file = "") : Attribute
{
    public string Name => name;
    public string File => file;

    /// <summary>Files and folders, from the top of the repository.</summary>
    public required string[] Reads { get; init; }
    public string[] Code { get; init; } = [];
}
