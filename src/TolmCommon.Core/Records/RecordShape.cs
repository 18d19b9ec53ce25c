using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace TolmCommon.Core.Records;

/// <summary>Where a member stands in the FlatBuffers form of its record. A member without a slot exists in the JSON form only.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SlotAttribute(int number) : Attribute
{
    public int Number => number;

    /// <summary>The buffer keeps the number without its fraction.</summary>
    public bool Whole { get; init; }
}

/// <summary>A text or buffer that does not hold the record it should; the message names the place.</summary>
public sealed class RecordException(string message, Exception? cause = null) : Exception(message, cause)
{
    string place = "";

    public override string Message => place == "" ? base.Message : $"{place}: {base.Message}";

    internal void Within(string outer) => place = place == "" || place[0] == '[' ? outer + place : $"{outer}.{place}";
}

sealed class RecordMember(MemberInfo member)
{
    readonly FieldInfo? field = member as FieldInfo;
    readonly PropertyInfo? property = member as PropertyInfo;

    public string Name { get; } = member.Name;

    /// <summary>The axes of vectors are written small.</summary>
    public byte[] JsonName { get; } = Encoding.UTF8.GetBytes(
        member.DeclaringType!.Namespace == "System.Numerics" ? member.Name.ToLowerInvariant() : member.Name);

    public Type Type { get; } = (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;
    public SlotAttribute? Slot { get; } = SlotOf(member);

    public object? Get(object record) => field is not null ? field.GetValue(record) : property!.GetValue(record);

    public void Set(object record, object? value)
    {
        if (field is not null) field.SetValue(record, value);
        else property!.SetValue(record, value);
    }

    /// <summary>Read from the metadata: to have hundreds of attributes made takes longer than to read all tables.</summary>
    static SlotAttribute? SlotOf(MemberInfo member) =>
        member.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType == typeof(SlotAttribute)) is { } slot
            ? new((int)slot.ConstructorArguments[0].Value!) { Whole = slot.NamedArguments.Count > 0 }
            : null;
}

/// <summary>What a record consists of: its public fields and writable properties, in the order they are declared.</summary>
sealed class RecordShape(Type type)
{
    static readonly ConcurrentDictionary<Type, RecordShape> Known = [];

    public static RecordShape Of(Type type) => Known.GetOrAdd(type, static type => new(type));

    public RecordMember[] Members { get; } =
    [
        .. from member in type.GetMembers(BindingFlags.Instance | BindingFlags.Public)
           where member is FieldInfo || member is PropertyInfo { CanWrite: true } property && property.GetIndexParameters().Length == 0
           orderby member.MetadataToken
           select new RecordMember(member),
    ];

    public object New() => Activator.CreateInstance(type)!;
}
