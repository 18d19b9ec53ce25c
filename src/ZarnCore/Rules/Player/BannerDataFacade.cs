/*
 * Finds the parts of guild banners by Id, by image name through a second index, or by type.
 * Frames, icons and backgrounds share one table and one range of Ids.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public enum BannerFacadeEntryType { Frame, Icon, Background }

/// <summary>The parts that guild banners are made of.</summary>
public sealed class BannerDataFacade() : RulesDataFacade<BannerDataFacade, int, BannerPartRow>(new(part => part.Id))
{
    readonly RowIndex<BannerPartRow, string> byImage = new(part => part.Image);

    public BannerPartRow? Find(string image) => Table.Find(byImage, image);
    /// <summary>
    /// Goes through all rows at each call and gives a new array in table order, empty if no part
    /// has the type.
    /// </summary>
    public BannerPartRow[] Of(BannerFacadeEntryType type) => Array.FindAll(Rows, part => part.Type == type);
}

public sealed record BannerPartRow : RulesRow
{
    [Slot(0), RowKey] public int Id { get; init; }
    [Slot(1), Key("imageName")] public string Image { get; init; } = "";
    [Slot(2), Key("maskName")] public string Mask { get; init; } = "";
    [Slot(3)] public BannerFacadeEntryType Type { get; init; }
}
