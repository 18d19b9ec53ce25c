using ZarnCore.Backend.Model;

namespace ZarnCore.Seasons;

/// <summary>How titles change after a weekly tour, and the prizes of its ranks.</summary>
public static class TourRules
{
    /// <summary>How many players of a group get a higher title, and how many a lower one.</summary>
    public static (int Rise, int Fall) MoversIn(int players)
    {
        return (Share(Tuning.Game.TourRisePercent), Share(Tuning.Game.TourFallPercent));

        int Share(int percent) => (int)Math.Round(players * percent / 100f);
    }

    /// <summary>The title that follows from a rank.</summary>
    public static int CalculateBracketChange(int rank, int title, int players)
    {
        if (Tables.Titles.Find(title) is not { } own) return title;
        var (rise, fall) = MoversIn(players);
        return rank <= rise ? own.Next.Tier : rank > players - fall ? own.Previous.Tier : title;
    }

    public static List<RankGroupRewardConfig> PrizesOf(Season season, int title) => season.PrizeData.FindAll(prize => prize.Title == title);
    public static int CardsOf(RankGroupRewardConfig prize) =>
        prize.CommonCardCount + prize.RareCardCount + prize.EpicCardCount + prize.LegendaryCardCount;
}
