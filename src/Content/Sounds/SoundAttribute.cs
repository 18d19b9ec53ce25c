using System.Reflection;

namespace Content.Sounds;

/// <summary>Marks a method that makes a sound. The sound has the method's name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SoundAttribute : Attribute;

/// <summary>All sounds of the game. They are computed, not recorded.</summary>
public static class AllSounds
{
    public static IEnumerable<(string Name, Func<Wave> Make)> All =>
        from type in typeof(AllSounds).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(SoundAttribute))
        select (method.Name, method.CreateDelegate<Func<Wave>>());
}
