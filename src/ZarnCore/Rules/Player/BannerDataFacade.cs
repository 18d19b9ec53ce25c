using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public enum BannerFacadeEntryType { Frame, Icon, Background }

/// <summary>The parts that guild banners are made of.</summary>
public sealed class BannerDataFacade : RulesDataFacade<BannerDataFacade, BannerDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.id);
    readonly RowIndex<MappedRows, string> byName = new(row => row.imageName);

    public int GetIndex(int id) => Find(byId, id);
    public int GetIndexByName(string name) => Find(byName, name);
    public void GetAllIndeciesByType(BannerFacadeEntryType type, out List<int> indexes) =>
        indexes = [.. Enumerable.Range(0, Count).Where(index => Rows[index].type == type)];

    public int GetId(int index) => Rows[index].id;
    public string GetImageName(int index) => Rows[index].imageName;
    public string GetMaskName(int index) => Rows[index].maskName;
    public BannerFacadeEntryType GetType(int index) => Rows[index].type;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int id;
        [Slot(1)] public string imageName = "";
        [Slot(2)] public string maskName = "";
        [Slot(3)] public BannerFacadeEntryType type;
    }
}
