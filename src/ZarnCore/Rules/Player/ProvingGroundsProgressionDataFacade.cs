using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The opponent at each step of the proving grounds.</summary>
public sealed class ProvingGroundsProgressionDataFacade()
    : JsonRulesDataFacade<ProvingGroundsProgressionDataFacade, string, OpponentRow>(new(row => row.OpponentName))
{
    public override bool Sim => true;

    /// <summary>Gives an opponent another place in the order.</summary>
    [Offered]
    public void MoveRecord(int from, int to)
    {
        if (from < 0 || from >= Count) return;
        var rows = Rows.ToList();
        rows.RemoveAt(from);
        rows.Insert(Math.Clamp(to, 0, Count - 1), Rows[from]);
        Table.Replace([.. rows]);
    }
}

public sealed record OpponentRow : RulesRow
{
    public string OpponentName { get; init; } = "";
}
