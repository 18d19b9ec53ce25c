using System.Reflection;

namespace Content.World;

/// <summary>Finds the methods that build the pieces of the world, by their attributes.</summary>
public static class Pieces
{
    public static IEnumerable<(T Attribute, Action<TBuilder> Build)> Of<T, TBuilder>() where T : Attribute =>
        from type in typeof(Pieces).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
        let attribute = method.GetCustomAttribute<T>()
        where attribute is not null
        select (attribute, method.CreateDelegate<Action<TBuilder>>());
}
