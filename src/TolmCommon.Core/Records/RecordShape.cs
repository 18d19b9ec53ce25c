using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace TolmCommon.Core.Records;

/// <summary>
/// Where the stored forms of a record have a member: its slot in FlatBuffers, and its key in JSON if that isn't its name. A member without
/// a slot exists only in JSON.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SlotAttribute(int number, string? key = null) : Attribute
{
    public SlotAttribute(string key) : this(-1, key) { }

    public int Number => number;
    public string? Key => key;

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
        (Slot, var key) = StoredAs(member);
        // the components of vectors have lower-case names
        Name = key ?? (member.DeclaringType!.Namespace == "System.Numerics" ? member.Name.ToLowerInvariant() : member.Name);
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

    /// <summary>Reads the metadata directly, because creating hundreds of attribute objects takes longer than reading all tables.</summary>
    static (SlotAttribute? slot, string? key) StoredAs(MemberInfo member)
    {
        var stored = member.CustomAttributes.FirstOrDefault(attribute => attribute.AttributeType == typeof(SlotAttribute));
        return stored?.ConstructorArguments switch
        {
            [{ Value: int number }, var key] => (new(number) { Whole = stored.NamedArguments.Count > 0 }, (string?)key.Value),
            [var key] => (null, (string?)key.Value),
            _ => (null, null),
        };
    }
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
