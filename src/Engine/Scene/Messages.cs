using System.Reflection;
using Engine.Animation;
using TolmCommon.Core;

namespace Engine;

/// <summary>Calls methods by name, for events of clips and for controls that are wired by name.</summary>
public static class Messages
{
    /// <param name="Wanted">What the method takes, or null for nothing.</param>
    readonly record struct Operation(MethodInvoker? Method, Type? Wanted);

    static readonly Dictionary<(Type, string), Operation> Known = [];

    /// <summary>Calls the operation on every component of the object that has a method of that name. There may be none.</summary>
    public static void Send(this SceneObject target, string operation, object? argument = null)
    {
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (!Known.TryGetValue((component.GetType(), operation), out var known)) known = Find(component.GetType(), operation);
            if (known.Method is not { } method) continue;
            try
            {
                if (known.Wanted is null) method.Invoke(component);
                else method.Invoke(component, ArgumentFor(known.Wanted, argument));
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{operation} of {component}");
            }
        }
    }

    static Operation Find(Type type, string operation)
    {
        MethodInfo? found = null;
        for (var at = type; found is null && at is not null && at != typeof(Component); at = at.BaseType)
            found = at.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .FirstOrDefault(method => method.Name == operation && method.GetParameters().Length <= 1);
        return Known[(type, operation)] = found is null
            ? default
            : new(MethodInvoker.Create(found), found.GetParameters().SingleOrDefault()?.ParameterType);
    }

    /// <summary>Passes the clip's event itself, or the one of its values that the method takes.</summary>
    static object? ArgumentFor(Type wanted, object? argument)
    {
        if (argument is not ClipEvent told || wanted == typeof(ClipEvent)) return argument;
        return wanted == typeof(string) ? told.Text
            : wanted == typeof(int) ? told.Number
            : wanted == typeof(float) ? told.Amount
            : wanted == typeof(bool) ? told.Number != 0
            : wanted.IsEnum ? Enum.ToObject(wanted, told.Number)
            : told.Thing;
    }
}
