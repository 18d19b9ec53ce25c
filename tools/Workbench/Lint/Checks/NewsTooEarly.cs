using HouseServer;
using ZarnClient;
using ZarnCore;

namespace Workbench.Lint.Checks;

/// <summary>News whose button leads to something that isn't open yet for all who read them.</summary>
static class NewsTooEarly
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) =>
        from news in NewsBook.Items
        where NewsFeedManager.Ways[news.Action].OpensAt is not null
        let opensAt = NewsFeedManager.Ways[news.Action].OpensAt!(Tuning.Unlocks)
        let comesAt = int.Parse(news.When?.Needs.GetValueOrDefault("userLevel")?.Split("..")[0] ?? "1")
        where comesAt < opensAt
        select new Finding(NewsBook.FileName, news.Name, "", $"comes at level {comesAt}, but its button leads to what opens at {opensAt}");
}
