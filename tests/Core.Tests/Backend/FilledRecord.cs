/*
 * Builds a record through reflection with its settable members given values that differ from the
 * defaults, so a test can tell a member that got lost from one that was kept. Of starts one
 * counter and Filled walks the type recursively, handing the same counter down. Numbers and
 * strings therefore differ from each other across the whole tree, which also shows up two members
 * that were swapped.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using ZarnCore.Backend.Model;

namespace Core.Tests.Backend;

/// <summary>Makes a record whose members all differ from those of a new one.</summary>
static class FilledRecord
{
    public static T Of<T>()
    {
        var last = 0;
        return (T)Filled(typeof(T), () => ++last);
    }

    static object Filled(Type type, Func<int> next)
    {
        if (Nullable.GetUnderlyingType(type) is { } underlying) return Filled(underlying, next);
        if (type == typeof(string)) return $"{next()}";
        if (type == typeof(bool)) return true;
        if (type == typeof(int)) return next();
        // Five billion is beyond the range of int, so a long that gets narrowed on its way doesn't
        // come back equal.
        if (type == typeof(long)) return 5_000_000_000 + next();
        if (type == typeof(float)) return 1f;
        if (type == typeof(JsonElement)) return JsonSerializer.SerializeToElement(next());
        // The second value in numeric order; an enum with one value would throw here.
        if (type.IsEnum) return Enum.GetValues(type).GetValue(1)!;
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, 1);
            array.SetValue(Filled(type.GetElementType()!, next), 0);
            return array;
        }
        var record = Activator.CreateInstance(type)!;
        if (record is IDictionary map) map.Add(Filled(type.GenericTypeArguments[0], next), Filled(type.GenericTypeArguments[1], next));
        else if (record is IList list) list.Add(Filled(type.GenericTypeArguments[0], next));
        else
        {
            // Id keeps its default. A type with a settable member of its own type would recurse
            // without end.
            foreach (var member in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
                if (member.CanWrite && member.Name != nameof(BaseModel.Id)) member.SetValue(record, Filled(member.PropertyType, next));
        }
        return record;
    }
}
