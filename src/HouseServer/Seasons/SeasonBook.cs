using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>One of the competitions that designers describe in the rules. Those of a kind take turns.</summary>
public sealed class Competition
{
    public EventType Kind { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public string Picture { get; set; } = "";

    /// <summary>The avatar for the best; empty for none.</summary>
    public string Avatar { get; set; } = "";
}

/// <summary>What the ranks of a kind of competition win, in the lowest league and with the lowest title.</summary>
public sealed class PrizeList
{
    public EventType Kind { get; set; }
    public bool IsForGuilds { get; set; }
    public List<RankGroupRewardConfig> Ranks { get; set; } = [];
}

public sealed class SeasonBook
{
    public const string FileName = "competitions";

    static readonly Lazy<SeasonBook> Packed = new(() => ModelJson.Read<SeasonBook>(PackedContent.ReadText(FileName)));

    public static SeasonBook Instance => Packed.Value;

    public List<Competition> Competitions { get; set; } = [];
    public List<PrizeList> Prizes { get; set; } = [];
}
