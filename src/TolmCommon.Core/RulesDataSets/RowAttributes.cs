namespace TolmCommon.Core.RulesDataSets;

/// <summary>Marks the members that together tell a row from all others of its table.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RowKeyAttribute : Attribute;

/// <summary>Marks ids that have to stand in another table; 0 and an empty text are no ids.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RefersAttribute<TFacade> : Attribute, IRefers
{
    Type IRefers.Facade => typeof(TFacade);
}

public interface IRefers
{
    Type Facade { get; }
}
