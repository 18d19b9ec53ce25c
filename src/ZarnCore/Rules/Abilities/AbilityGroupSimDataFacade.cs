using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// Lists of abilities that belong to another ability and have its id: those from which it chooses at random, or the three of a stance
/// (primary, secondary, and the one that runs when the stance begins).
/// </summary>
public sealed class AbilityGroupSimDataFacade : RulesDataFacade<AbilityGroupSimDataFacade, AbilityGroupSimDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.abilitygroupid);

    public override bool Sim => true;

    public int GetIndexFromId(int groupId) => Find(byId, groupId);
    public int GetId(int index) => Rows[index].abilitygroupid;
    public int[] GetAbilities(int index) => Rows[index].abilityids;

    public sealed record MappedRows
    {
        [Slot(0), RowKey, Refers<AbilitySimDataFacade>] public int abilitygroupid;
        [Slot(1), Refers<AbilitySimDataFacade>] public int[] abilityids = [];
    }
}
