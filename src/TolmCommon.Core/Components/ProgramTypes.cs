using System.Reflection;

namespace TolmCommon.Core;

/// <summary>The program's own assemblies and the classes in them, found by full name or by attribute.</summary>
public static class ProgramTypes
{
    static readonly Lazy<Assembly[]> OwnAssemblies = new(() => [.. Reachable()]);
    static readonly Lazy<Dictionary<string, Type>> ByFullName = new(() =>
        OwnAssemblies.Value.SelectMany(assembly => assembly.GetTypes()).DistinctBy(type => type.FullName).ToDictionary(type => type.FullName!));

    public static IReadOnlyList<Assembly> Assemblies => OwnAssemblies.Value;

    public static IEnumerable<Type> All => ByFullName.Value.Values;

    public static Type? Find(string fullName) => ByFullName.Value.GetValueOrDefault(fullName);

    static IEnumerable<Assembly> Reachable()
    {
        var open = new Queue<Assembly>(AppDomain.CurrentDomain.GetAssemblies().Where(IsOwn));
        var seen = open.Select(assembly => assembly.GetName().Name).ToHashSet();
        while (open.TryDequeue(out var assembly))
        {
            yield return assembly;
            foreach (var name in assembly.GetReferencedAssemblies())
            {
                if (!File.Exists(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) || !seen.Add(name.Name)) continue;
                var referenced = Assembly.Load(name);
                if (IsOwn(referenced)) open.Enqueue(referenced);
            }
        }
    }

    static bool IsOwn(Assembly assembly) => assembly.GetCustomAttribute<AssemblyCompanyAttribute>()?.Company == "Halvane";
}
