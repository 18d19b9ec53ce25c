using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The titles of the weekly tour, lowest first. The best players move to the next row, the last ones to the row before.</summary>
public sealed class WeeklyTourDataFacade() : RulesDataFacade<WeeklyTourDataFacade, int, TitleRow>(new(title => title.Tier));

public sealed record TitleRow : RulesRow
{
    [Slot(0), Key("title"), RowKey] public int Tier { get; init; }
    [Slot(1), Key("titleString"), Localize] public string Name { get; init; } = "";
    [Slot(2), Key("imageName")] public string Image { get; init; } = "";
    [Slot(3)] public int InLineSpriteId { get; init; }
    [Slot(4)] public int RaidPercent { get; init; }
    [Slot(5)] public int KingdomsPercent { get; init; }
    [Slot(6)] public int TrialsPercent { get; init; }

    public float RaidsBoost => RaidPercent / 100f;
    public float KingdomsBoost => KingdomsPercent / 100f;
    public float TrialsBoost => TrialsPercent / 100f;

    /// <summary>The highest and the lowest title are their own neighbours.</summary>
    public TitleRow Next => Tables.Titles.Rows[Math.Min(Index + 1, Tables.Titles.Count - 1)];

    public TitleRow Previous => Tables.Titles.Rows[Math.Max(Index - 1, 0)];
}
