/*
 * Builds each stored hold at its owner's level, checks it against the hold rules, then writes it,
 * builds it again from that text and compares.
 */
using System.Text;
using Workbench.Holds;
using ZarnCore.FortressMap;

namespace Client.Tests.Fortress;

public class StoredHoldTests : CoreTest
{
    public static TheoryData<string> Holds => [.. StoredHolds.Owners.Keys];

    [Theory]
    [MemberData(nameof(Holds))]
    public void EveryHoldOfTheGameKeepsTheRulesAndIsWrittenAsItWasRead(string name)
    {
        using var site = new HoldSite(StoredHolds.LevelOf(name));
        var layout = StoredHolds.Layout(name);
        Assert.Null(HoldSite.Build(layout));
        Assert.Empty(HoldRules.Missing(layout).Concat(HoldRules.Broken()));

        // Drawing and text are both taken before the second build replaces the hold they describe.
        var (drawn, written) = (HoldDrawing.Draw(), FortressJSONSerialization.Serialize(Grid.Instance.Title));
        Assert.Null(HoldSite.Build(Encoding.UTF8.GetBytes(written)));
        Assert.Equal((drawn, written), (HoldDrawing.Draw(), FortressJSONSerialization.Serialize(Grid.Instance.Title)));

        // Null means that 500 edits ran without a complaint; the fixed seed makes a failure
        // repeatable.
        Assert.Null(HoldEdits.Run(500, seed: 1, out _));
    }
}
