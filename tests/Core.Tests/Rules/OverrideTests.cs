/*
 * Plays the service with canned JSON answers and checks what the client then holds in its tables
 * or sends. Requests only go out and get answered while frames run, so the tests transmit, let
 * frames pass and then assert. One test covers overridden values, the other when the version
 * report is repeated.
 */
using Core.Tests.Backend;
using ZarnCore;

namespace Core.Tests.Rules;

/// <summary>Tests what client and service exchange about the versions and values of the tables.</summary>
public class OverrideTests : BackendTest
{
    [Fact]
    public void TheServiceChangesKnownNumbersAndAddsTexts()
    {
        var (game, map) = (GameTuningDataFacade.Instance, KingdomMapTuningDataFacade.Instance);
        game.LoadWith(("combatTurnLimit", 1), ("guildMaxMembers", 5));
        map.LoadWith(("mapWidth", 1));
        Assert.Equal((1, 1), (Tuning.Game.CombatTurnLimit, Tuning.Kingdom.MapWidth));
        // Both events share this one handler, so the request's name picks the form of the answer:
        // an object of keys, or a list of rows.
        TheService.Answers = request => request.Name.StartsWith("Rules", StringComparison.Ordinal)
            ? """
                {"scriptData":{"overrides":{"_GameTuning":
                {"combatTurnLimit":12.5,"preAttackTimer":13.5,"playBoostUnlockLevels":[2,3],
                "guildMaxMembers":true,"nobody":7,"word":"spoken"}}}}
                """
            : """
                {"scriptData":{"abTestRuleOverrides":{"playBoostsData":[],
                "kingdomMapTuning":[{"key":"mapWidth","value":4,"arrayValue":[9]},{"key":"mapHeight","arrayValue":[5]}]}}}
                """;
        Tables.Boosts.OnLoadSet("""{"data":{"rows":[{"boostId":3}]}}""");

        GameTuningOverrideEvent.Instance.Transmit();
        ABTestOverrideEvent.Instance.Transmit();
        Frames(6);

        // Halves round to the even neighbour, 12.5 to 12 and 13.5 to 14, and true is no number, so
        // guildMaxMembers keeps its 5.
        Assert.Equal((12, 14, 5), (Tuning.Game.CombatTurnLimit, Tuning.Game.SecondsToPlan, Tuning.Game.GuildMaxMembers));
        Assert.Equal([2, 3], Tuning.Game.PlayBoostUnlockLevels);
        // An unknown key with a number adds no row, while one with a text does.
        Assert.Null(game.BasicTuningData.Row("nobody"));
        Assert.Equal("spoken", game.BasicTuningData.Row("word")?.stringValue);
        Assert.Equal(4, Tuning.Kingdom.MapWidth);
        // A row with both a value and an array takes only the value; mapHeight, with an array
        // alone, takes that.
        Assert.Null(map.BasicTuningData.Row("mapWidth")?.arrayValue);
        Assert.Equal([5], map.BasicTuningData.Row("mapHeight")!.arrayValue!);
        // The empty list for playBoostsData must not clear the rows loaded before.
        Assert.NotNull(Tables.Boosts.Find(3));
    }

    [Fact]
    public void TheVersionReportIsSentOncePerPlayerAndAgainAfterAnError()
    {
        // Without this, the logged BUSY error would itself fail the test.
        ExpectError("BUSY");
        ZarnRulesDataKeysRegistry.Instance.RegisterKeys();
        LocalPlayer.Instance!.Profile = new() { PlayerId = "one" };

        // Returns the total of requests so far, so an unchanged number means that nothing was
        // sent.
        int SentAfter(string answer)
        {
            TheService.Answers = _ => answer;
            GameRuleVersionInfoEvent.Instance.Transmit();
            Frames(4);
            return TheService.Received.Count;
        }

        Assert.Equal(1, SentAfter("""{"error":{"code":"BUSY"}}"""));
        Assert.False(GameRuleVersionInfoEvent.Instance.Completed);
        Assert.Equal(2, SentAfter("""{"scriptData":{}}"""));
        Assert.Equal(2, SentAfter("""{"scriptData":{}}"""));
        Assert.True(GameRuleVersionInfoEvent.Instance.Completed);

        LocalPlayer.Instance.Profile = new() { PlayerId = "two" };
        Assert.Equal(3, SentAfter("""{"scriptData":{}}"""));

        // The same id with another creation time counts as another player.
        LocalPlayer.Instance.Profile = new() { PlayerId = "two", CreatedTs = 1 };
        Assert.Equal(4, SentAfter("""{"scriptData":{}}"""));
    }
}
