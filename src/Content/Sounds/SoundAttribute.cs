using System.Reflection;

namespace Content.Sounds;

/// <summary>A sound that is called like the method that makes it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SoundAttribute : Attribute;

/// <summary>Every sound of the game; none of them is a recording.</summary>
public static class AllSounds
{
    public static IEnumerable<(string Name, Func<Wave> Make)> All =>
        from type in typeof(AllSounds).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(SoundAttribute))
        select (method.Name, method.CreateDelegate<Func<Wave>>());
}
