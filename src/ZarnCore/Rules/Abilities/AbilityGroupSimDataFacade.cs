using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// Lists of abilities that belong to another ability and have its id: those from which it chooses at random, or the three of a stance
/// (primary, secondary, and the one that runs when the stance begins).
/// </summary>
public sealed class AbilityGroupSimDataFacade()
    : RulesDataFacade<AbilityGroupSimDataFacade, int, AbilityGroupRow>(new(group => group.Id))
{
    public override bool Sim => true;
}

public sealed record AbilityGroupRow : RulesRow
{
    [Slot(0), Key("abilitygroupid"), RowKey, Refers<AbilitySimDataFacade>] public int Id { get; init; }
    [Slot(1), Key("abilityids"), Refers<AbilitySimDataFacade>] public int[] AbilityIds { get; init; } = [];
}
