/*
 * Loads the packed tables, replaces some with rows that hold deliberate mistakes, runs the lint
 * over all tables and looks for one finding per mistake. The tables left alone supply what the
 * broken rows are checked against.
 */
using Workbench.Lint;
using ZarnCore;

namespace Client.Tests.Lint;

public class LintTests : CoreTest
{
    [Fact]
    public void EachMistakeIsNamedWithTableRowAndKey()
    {
        PackedAssets.Load();
        // Rows are counted from 0, so the repeated id 4 is found in row 2, not in row 0 where it
        // first stands.
        Tables.Avatars.OnLoadSet(
            """{"title":"avatars","data":{"rows":[{"avatarId":4},{"avatarId":5,"displayName":"$NOBODY"},{"avatarId":4}]}}""");
        Tables.Challenges.OnLoadSet(
            """{"title":"challenges","data":{"rows":[{"challengeId":8,"entries":[{"CombatantId":1001},{"CombatantId":77}]}]}}""");
        // These three rows replace the whole table, so an ability the game relies on is missing as
        // well. The cost of 250 would be two and a half points.
        Tables.Abilities.OnLoadSet(
            """
            {"title":"abilities","data":{"rows":[
              {"abilityid":0},{"abilityid":3,"spawning":3221225472,"spawnID":99},{"abilityid":4,"behaviors":53,"cost":250}]}}
            """);
        // The card rendering table keeps its packed rows, so its row 0 no longer matches card 9.
        Tables.Cards.OnLoadSet("""{"title":"cards","data":{"rows":[{"cardid":9,"targetid":66,"targettype":1}]}}""");
        SeasonImagesDataFacade.Instance.OnLoadSet("{}");
        var tuning = ClientGameTuningDataFacade.Instance.BasicTuningData;
        // One changed name gives two findings: a key that is read but absent, and one that is
        // present but not read.
        tuning.Replace([.. tuning.Rows.Where(row => row.key != "winStreakForRateUs"), new() { key = "winStreak" }]);

        var findings = LintCommand.Run(new AllTables()).ConvertAll(finding => finding.ToString());

        // Superset passes if all of these are among the findings; others may occur too.
        Assert.Superset(
            new HashSet<string>
            {
                "avatarData, row 2 (4): an earlier row has the same id, and only that one is ever found",
                "avatarData, row 1 (5), displayName: there is no English text $NOBODY",
                "challengeData, row 0 (8), entries[1].CombatantId: characterSimData has no 77",
                "abilitySimData, row 1 (3), spawnID: characterSimData has no 99",
                "abilitySimData, row 2 (4), spawning: Channeled has no second value, its period",
                "abilitySimData, row 2 (4), cost: 250 isn't a whole number of points, of 100 each",
                "cardSimData, row 0 (9), targetid: characterSimData has no 66 for a card of type Hero",
                "cardRenderingData, row 0 (71001): cardSimData has 9 in this row",
                "abilitySimData, (-1227843710): is missing; it carries reflected damage",
                "seasonImagesData: the table is missing",
                "clientGameTuning, winStreakForRateUs: the game reads it, but the table doesn't have it",
                "clientGameTuning, winStreak: no property of the table's record reads it",
            },
            findings.ToHashSet());
    }
}
