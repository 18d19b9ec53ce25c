using Workbench.Holds;
using ZarnCore.FortressMap;

namespace Workbench.Lint.Checks;

/// <summary>Fortresses that players couldn't build, for example because a room has nothing below it or they cost too much.</summary>
static class HoldsAgainstTheRules
{
    [LintCheck]
    public static IEnumerable<Finding> Find(AllTables tables) => StoredHolds.Owners.SelectMany(hold =>
    {
        using var site = new HoldSite(hold.Value.Level);
        var layout = StoredHolds.Layout(hold.Key);
        var broken = HoldSite.Build(layout) is { } reason ? [reason] : HoldRules.Missing(layout).Concat(HoldRules.Broken()).ToList();
        return broken.Select(rule => new Finding("holds", hold.Key, "", rule));
    });
}
