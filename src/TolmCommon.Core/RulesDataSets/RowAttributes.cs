namespace TolmCommon.Core.RulesDataSets;

/// <summary>The key of a member of a table, where that isn't just its name.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class KeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>Marks the members that identify a row of its table.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RowKeyAttribute : Attribute;

/// <summary>Marks ids that must exist in another table; 0 and an empty text mean that there is none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RefersAttribute<TFacade> : Attribute, IRefers
{
    Type IRefers.Facade => typeof(TFacade);
}

[FoundByKind]
public interface IRefers
{
    Type Facade { get; }
}
