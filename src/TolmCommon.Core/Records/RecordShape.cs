using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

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

sealed class RecordMember(MemberInfo member)
{
    readonly FieldInfo? field = member as FieldInfo;
    readonly PropertyInfo? property = member as PropertyInfo;

    public string Name { get; } = member.Name;

    /// <summary>The components of vectors have lower-case names.</summary>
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

    /// <summary>Reads the metadata directly, because creating hundreds of attribute objects takes longer than reading all tables.</summary>
    static SlotAttribute? SlotOf(MemberInfo member) =>
        member.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType == typeof(SlotAttribute)) is { } slot
            ? new((int)slot.ConstructorArguments[0].Value!) { Whole = slot.NamedArguments.Count > 0 }
            : null;
}

/// <summary>The members of a record: its public fields and writable properties, in the order of declaration.</summary>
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
