using System.Collections;
using System.Reflection;

namespace ZarnCore.Backend.Model;

/// <summary>
/// Marks a member of the profile that keeps its value when an answer doesn't include it or has only an empty list. Such lists get shorter
/// only through sync elements.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SurvivesAttribute : Attribute
{
    /// <summary>Only full answers include the member. Other copies would overwrite what the player has edited meanwhile.</summary>
    public bool OnlyInFull { get; init; }

    /// <summary>The value from the sign-in is kept until the next one, whatever later answers include.</summary>
    public bool FromSignIn { get; init; }
}

public static class Survival
{
    static readonly Func<object, object> Copy =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!.CreateDelegate<Func<object, object>>();

    static readonly Dictionary<Type, (PropertyInfo Member, SurvivesAttribute Mark)[]> Marked = [];

    /// <summary>Members of records inside the profile have their own marks.</summary>
    public static void CarryOver(object current, object previous)
    {
        foreach (var (member, mark) in MarkedIn(current.GetType()))
        {
            var (now, before) = (member.GetValue(current), member.GetValue(previous));
            if (before is null) continue;
            if (mark.FromSignIn || now is null or ICollection { Count: 0 }) member.SetValue(current, CopyOf(before));
            else if (now is not ICollection) CarryOver(now, before);
        }
    }

    public static bool IsOnlyInFull(PropertyInfo member) => member.GetCustomAttribute<SurvivesAttribute>() is { OnlyInFull: true };

    static (PropertyInfo, SurvivesAttribute)[] MarkedIn(Type type) => Marked.TryGetValue(type, out var known) ? known : Marked[type] =
    [
        .. from member in type.GetProperties()
           let mark = member.GetCustomAttribute<SurvivesAttribute>()
           where mark is not null
           select (member, mark),
    ];

    static object CopyOf(object value) => value switch
    {
        ICollection => Activator.CreateInstance(value.GetType(), value)!,
        string or ValueType => value,
        _ => Copy(value),
    };
}
