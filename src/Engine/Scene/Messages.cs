using System.Reflection;
using Engine.Animation;
using TolmCommon.Core;

namespace Engine;

/// <summary>Calls methods by name, for events of clips and for controls that are wired by name.</summary>
public static class Messages
{
    static readonly Dictionary<(Type, string), MethodInfo?> Known = [];

    /// <summary>Calls the operation on every component of the object that has a method of that name. There may be none.</summary>
    public static void Send(this SceneObject target, string operation, object? argument = null)
    {
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (Find(component.GetType(), operation) is not { } method) continue;
            try
            {
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, ArgumentsFor(method, argument), null);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{operation} of {component}");
            }
        }
    }

    static MethodInfo? Find(Type type, string operation)
    {
        if (Known.TryGetValue((type, operation), out var known)) return known;
        MethodInfo? found = null;
        for (var at = type; found is null && at is not null && at != typeof(Component); at = at.BaseType)
            found = at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(method => method.Name == operation && method.GetParameters().Length <= 1);
        return Known[(type, operation)] = found;
    }

    /// <summary>Passes the clip's event itself, or the one of its values that the method takes.</summary>
    static object?[] ArgumentsFor(MethodInfo method, object? argument)
    {
        if (method.GetParameters() is not [{ ParameterType: var wanted }]) return [];
        if (argument is not ClipEvent told || wanted == typeof(ClipEvent)) return [argument];
        return
        [
            wanted == typeof(string) ? told.Text
                : wanted == typeof(int) ? told.Number
                : wanted == typeof(float) ? told.Amount
                : wanted == typeof(bool) ? told.Number != 0
                : wanted.IsEnum ? Enum.ToObject(wanted, told.Number)
                : told.Thing,
        ];
    }
}
