/*
 * Stores the medal limits and wins of each league under its Level. The rows are plain numbers;
 * comparing a player's medals with them is left to the callers.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class LeagueLevelDataFacade() : RulesDataFacade<LeagueLevelDataFacade, int, LeagueRow>(new(row => row.Level))
{
    public override bool Sim => true;
}

public sealed record LeagueRow : RulesRow
{
    [Slot(0), RowKey] public int Level { get; init; }
    [Slot(1), Key("internalName")] public string Name { get; init; } = "";
    [Slot(2)] public int StartingMedals { get; init; }
    [Slot(3)] public int EndingMedals { get; init; }
    /// <summary>
    /// A separate number, so it can differ from StartingMedals.
    /// </summary>
    [Slot(4)] public int DemotionMedals { get; init; }
    [Slot(5)] public int Wins { get; init; }
}
