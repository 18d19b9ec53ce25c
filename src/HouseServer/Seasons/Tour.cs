using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>One of the tours that designers describe in the rules.</summary>
public sealed class Tour
{
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Picture { get; set; } = "";
    public string Avatar { get; set; } = "";
}

/// <summary>The tours that take turns, and the prizes of each rank for players with the lowest title.</summary>
public sealed class TourBook
{
    public const string FileName = "tours";

    static readonly Lazy<TourBook> Packed = new(() => ModelJson.Read<TourBook>(File.ReadAllText(PackedContent.FileOf(FileName))));

    public static TourBook Instance => Packed.Value;

    public List<Tour> Tours { get; set; } = [];
    public List<RankGroupRewardConfig> Prizes { get; set; } = [];
}
