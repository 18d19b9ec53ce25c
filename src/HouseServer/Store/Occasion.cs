namespace HouseServer;

/// <summary>
/// A point of the game at which something is shown to the player by itself, and what must be known there, such as
/// <c>userLevel: 3..9</c>.
/// </summary>
public sealed class Occasion
{
    /// <summary>What the game asks at, and what it tells the service there.</summary>
    public static readonly IReadOnlyDictionary<string, string[]> Points = new Dictionary<string, string[]>
    {
        ["BattleComplete"] = ["eventName", "outcome", "userLeague", "userLevel"],
        ["GameStarted"] = ["userLeague", "userLevel"],
        ["LeagueUpSpecialOffer"] = ["userLeague"],
        ["LevelUpSpecialOffer"] = ["userLevel"],
        ["NewsfeedRequest"] = ["userLevel", "userLeague", "openChapter"],
    };

    public string Point { get; set; } = "";

    /// <summary>A word, a number, or a range that can be open at its end.</summary>
    public Dictionary<string, string> Needs { get; set; } = [];

    internal bool Fits(string point, Fields known) =>
        point == Point && Needs.All(need => known.Has(need.Key) && Fits(known.Raw(need.Key).Trim('"'), need.Value));

    static bool Fits(string known, string needed)
    {
        if (needed.Split("..") is not [var least, var most]) return known == needed;
        return int.TryParse(known, out var number)
            && number >= int.Parse(least)
            && (most == "" || number <= int.Parse(most));
    }
}
