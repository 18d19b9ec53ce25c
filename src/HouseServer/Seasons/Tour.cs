using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A tour as designers wrote it down.</summary>
public sealed class Tour
{
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Picture { get; set; } = "";
    public string Avatar { get; set; } = "";
}

/// <summary>The tours that take turns, and what the ranks of a group win with the lowest title.</summary>
public sealed class TourBook
{
    public const string FileName = "tours";

    static readonly Lazy<TourBook> Packed = new(() => ModelJson.Read<TourBook>(File.ReadAllText(PackedContent.FileOf(FileName))));

    public static TourBook Instance => Packed.Value;

    public List<Tour> Tours { get; set; } = [];
    public List<RankGroupRewardConfig> Prizes { get; set; } = [];
}
