using System.Text.Json;
using TolmCommon.Core;
using Workbench.Holds;

namespace Workbench.Lint.Checks;

/// <summary>Builds every hold as a player of its owner's level would have to: by the rules of building, and within the points of that level.</summary>
static class HoldsThatCantStand
{
    [LintCheck]
    public static IEnumerable<Finding> Find(Tables tables)
    {
        using var owners = JsonDocument.Parse(File.ReadAllBytes(PackedContent.PathOf("holds/owners.json")));
        return
        [
            .. from owner in owners.RootElement.EnumerateObject()
               from broken in BrokenRules(owner.Name, owner.Value.GetProperty("level").GetInt32())
               select new Finding("holds", owner.Name, "", broken),
        ];
    }

    static List<string> BrokenRules(string hold, int ownerLevel)
    {
        using var site = new HoldSite(ownerLevel);
        var layout = File.ReadAllBytes(PackedContent.PathOf($"holds/{hold}.json"));
        return HoldSite.Build(layout) is { } reason ? [reason] : [.. HoldRules.Missing(layout), .. HoldRules.Broken()];
    }
}
