using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The titles of the weekly tour, lowest first. The best players move to the next row, the last ones to the row before.</summary>
public sealed class WeeklyTourDataFacade : RulesDataFacade<WeeklyTourDataFacade, WeeklyTourDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byTier = new(row => row.title);
    readonly RowIndex<MappedRows, string> byTitle = new(row => row.titleString);

    public int GetIndex(int tier) => Find(byTier, tier);
    public int GetIndex(string title) => Find(byTitle, title);
    public int GetTier(int index) => Rows[index].title;
    public string GetTitleString(int index) => Rows[index].titleString;
    public string GetImageName(int index) => Rows[index].imageName;
    public int GetInLineSpriteId(int index) => Rows[index].inLineSpriteId;
    public float GetRaidsBoost(int index) => Rows[index].raidPercent / 100f;
    public float GetKingdomsBoost(int index) => Rows[index].kingdomsPercent / 100f;
    public float GetTrialsBoost(int index) => Rows[index].trialsPercent / 100f;
    public int GetPromoteTier(int index) => Rows[Math.Min(index + 1, Count - 1)].title;
    public int GetDemoteTier(int index) => Rows[Math.Max(index - 1, 0)].title;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int title;
        [Slot(1), Localize] public string titleString = "";
        [Slot(2)] public string imageName = "";
        [Slot(3)] public int inLineSpriteId;
        [Slot(4)] public int raidPercent;
        [Slot(5)] public int kingdomsPercent;
        [Slot(6)] public int trialsPercent;
    }
}
