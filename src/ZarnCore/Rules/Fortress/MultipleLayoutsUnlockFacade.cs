using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>Additional layouts of the fortress that a player can buy.</summary>
public sealed class MultipleLayoutsUnlockFacade()
    : RulesDataFacade<MultipleLayoutsUnlockFacade, string, LayoutRow>(new(layout => layout.Key))
{
    public override bool Sim => true;

    public IEnumerable<LayoutRow> ByLevel => Rows.OrderBy(layout => layout.Level);

    /// <summary>The first one that the player doesn't have.</summary>
    public LayoutRow? Next(ICollection<string> ownedKeys) => ByLevel.FirstOrDefault(layout => !ownedKeys.Contains(layout.Key));
}

public sealed record LayoutRow : RulesRow
{
    [Slot(0)] public int Level { get; init; }
    [Slot(1)] public int Cost { get; init; }
    [Slot(2), RowKey] public string Key { get; init; } = "";
}
