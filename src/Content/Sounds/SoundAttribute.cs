using System.Reflection;

namespace Content.Sounds;

/// <summary>Marks a method that makes a sound. The sound has the method's name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SoundAttribute : Attribute;

/// <summary>Marks a method that makes several sounds with names of their own.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SoundFamilyAttribute : Attribute;

/// <summary>All sounds of the game. They are computed, not recorded.</summary>
public static class AllSounds
{
    public static IEnumerable<(string Name, Func<Wave> Make)> All =>
    [
        .. MarkedWith<SoundAttribute>().Select(method => (method.Name, method.CreateDelegate<Func<Wave>>())),
        .. MarkedWith<SoundFamilyAttribute>().SelectMany(method => method.CreateDelegate<Func<IEnumerable<(string, Func<Wave>)>>>()()),
    ];

    static IEnumerable<MethodInfo> MarkedWith<T>() where T : Attribute =>
        from type in typeof(AllSounds).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(T))
        select method;
}
