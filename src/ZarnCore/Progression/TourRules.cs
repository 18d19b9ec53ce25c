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
        var titles = WeeklyTourDataFacade.Instance;
        if (titles.GetIndex(title) is not (>= 0 and var row)) return title;
        var (rise, fall) = MoversIn(players);
        return rank <= rise ? titles.GetPromoteTier(row) : rank > players - fall ? titles.GetDemoteTier(row) : title;
    }

    public static List<RankGroupRewardConfig> PrizesOf(Season season, int title) => season.PrizeData.FindAll(prize => prize.Title == title);
    public static int CardsOf(RankGroupRewardConfig prize) =>
        prize.CommonCardCount + prize.RareCardCount + prize.EpicCardCount + prize.LegendaryCardCount;
}
