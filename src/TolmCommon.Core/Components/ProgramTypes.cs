using System.Diagnostics;
using System.Reflection;

namespace TolmCommon.Core;

/// <summary>Marks a kind of class that is found by its kind or by a name in the content, so that no code has to name it.</summary>
[AttributeUsage(AttributeTargets.Interface)]
public sealed class FoundByKindAttribute : Attribute;

/// <summary>Marks what is offered to whoever makes screens, rules or tools, and needn't have a user yet.</summary>
[AttributeUsage(AttributeTargets.All, Inherited = false)]
public sealed class OfferedAttribute : Attribute;

/// <summary>The program's own assemblies, and their classes by full name or by attribute.</summary>
public static class ProgramTypes
{
    static readonly Lazy<Assembly[]> OwnAssemblies = new(() => [.. Beside()]);
    static readonly Lazy<Dictionary<string, Type>> ByFullName = new(() =>
        OwnAssemblies.Value.SelectMany(assembly => assembly.GetTypes())
            .DistinctBy(type => type.FullName)
            .ToDictionary(type => type.FullName!));

    public static IReadOnlyList<Assembly> Assemblies => OwnAssemblies.Value;

    public static IEnumerable<Type> All => ByFullName.Value.Values;

    public static Type? Find(string fullName) => ByFullName.Value.GetValueOrDefault(fullName);

    /// <summary>
    /// The assemblies in the program's folder, because some of them, such as the content, aren't referred to by any code.
    /// </summary>
    static IEnumerable<Assembly> Beside() =>
        from file in Directory.EnumerateFiles(AppContext.BaseDirectory, "*.dll").Order(StringComparer.Ordinal)
        where FileVersionInfo.GetVersionInfo(file).CompanyName == "Halvane"
        select Assembly.Load(Path.GetFileNameWithoutExtension(file));
}
