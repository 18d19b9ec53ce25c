using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using TolmCommon.Core.RulesDataSets;

namespace TolmCommon.Core.Records;

/// <summary>The slot of a member in the FlatBuffers form of its record. A member without a slot exists only in the JSON form.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SlotAttribute(int number) : Attribute
{
    public int Number => number;

    /// <summary>The buffer stores the number without its fraction.</summary>
    public bool Whole { get; init; }
}

/// <summary>A text or buffer doesn't contain the expected record. The message names the place.</summary>
public sealed class RecordException(string message, Exception? cause = null) : Exception(message, cause)
{
    string place = "";

    public override string Message => place == "" ? base.Message : $"{place}: {base.Message}";

    internal void Within(string outer) => place = place == "" || place[0] == '[' ? outer + place : $"{outer}.{place}";
}

/// <summary>A member of a record, with what the stored forms call it.</summary>
public sealed class RecordMember
{
    readonly FieldInfo? field;
    readonly PropertyInfo? property;

    internal RecordMember(MemberInfo member)
    {
        Info = member;
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Type = field?.FieldType ?? property!.PropertyType;
        Slot = SlotOf(member);
        Name = KeyOf(member);
        JsonName = Encoding.UTF8.GetBytes(Name);
    }

    public MemberInfo Info { get; }
    public string Name { get; }
    public Type Type { get; }
    internal byte[] JsonName { get; }
    internal SlotAttribute? Slot { get; }

    public object? Get(object record) => field is not null ? field.GetValue(record) : property!.GetValue(record);

    public void Set(object record, object? value)
    {
        if (field is not null) field.SetValue(record, value);
        else property!.SetValue(record, value);
    }

    static SlotAttribute? SlotOf(MemberInfo member) => Find<SlotAttribute>(member) is { } slot
        ? new((int)slot.ConstructorArguments[0].Value!) { Whole = slot.NamedArguments.Count > 0 }
        : null;

    /// <summary>The members of tables and of vectors begin with a small letter there.</summary>
    static string KeyOf(MemberInfo member) =>
        Find<KeyAttribute>(member) is { } key ? (string)key.ConstructorArguments[0].Value!
        : member.DeclaringType is { } type && (type.IsSubclassOf(typeof(RulesRecord)) || type.Namespace == "System.Numerics")
            ? char.ToLowerInvariant(member.Name[0]) + member.Name[1..]
        : member.Name;

    /// <summary>Reads the metadata directly, because creating hundreds of attribute objects takes longer than reading all tables.</summary>
    static CustomAttributeData? Find<T>(MemberInfo member) =>
        member.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType == typeof(T));
}

/// <summary>The members of a record: its public fields and properties that can be set, in the order of declaration.</summary>
public sealed class RecordShape
{
    static readonly ConcurrentDictionary<Type, RecordShape> Known = [];

    readonly Type type;

    RecordShape(Type type)
    {
        this.type = type;
        Members =
        [
            .. from member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public)
               where member is FieldInfo
                   || member is PropertyInfo { SetMethod.IsPublic: true } property && property.GetIndexParameters() is []
               orderby member.MetadataToken
               select new RecordMember(member),
        ];
    }

    public static RecordShape Of(Type type) => Known.GetOrAdd(type, static type => new(type));

    public RecordMember[] Members { get; }

    public object New() => Activator.CreateInstance(type)!;
}
