using Core.Tests.Backend;
using TolmCommon.Core;
using ZarnCore;

namespace Core.Tests.Rules;

/// <summary>Tests what client and service exchange about the versions and values of the tables.</summary>
public class OverrideTests : BackendTest
{
    static readonly GameTuningDataFacade Tuning = GameTuningDataFacade.Instance;

    [Fact]
    public void TheServiceChangesKnownNumbersAndAddsTexts()
    {
        ExpectError("no match for: nobody");
        const string rows = """
            {"data":{"rows":[{"key":"turns","value":1},{"key":"more","value":1},{"key":"tiers","arrayValue":[1]},{"key":"flag","value":5}]}}
            """;
        Tuning.BasicTuningData.OnLoadSet(rows);
        KingdomMapTuningDataFacade.Instance.BasicTuningData.OnLoadSet(rows);
        TheService.Answers = request => request.Name.StartsWith("Rules", StringComparison.Ordinal)
            ? """
                {"scriptData":{"overrides":{"_GameTuning":
                {"turns":12.5,"more":13.5,"tiers":[2,3],"flag":true,"nobody":7,"word":"spoken"}}}}
                """
            : """
                {"scriptData":{"abTestRuleOverrides":{"playBoostsData":[],
                "kingdomMapTuning":[{"key":"turns","value":4,"arrayValue":[9]},{"key":"tiers","arrayValue":[5]}]}}}
                """;
        PlayBoostsDataFacade.Instance.OnLoadSet("""{"data":{"rows":[{"boostId":3}]}}""");

        GameTuningOverrideEvent.Instance.Transmit();
        ABTestOverrideEvent.Instance.Transmit();
        Frames(6);

        Assert.True(GameTuningOverrideEvent.Instance.Completed && ABTestOverrideEvent.Instance.Completed);
        Assert.Equal([12, 14, 5, -1], new[] { "turns", "more", "flag", "nobody" }.Select(Tuning.GetIntValue));
        Assert.Equal([2, 3], Tuning.GetIntArrayValue("tiers")!);
        Assert.Equal(("spoken", 0), (Tuning.GetStringValue("word"), Tuning.GetIntValue("word")));
        Assert.Equal(4, KingdomMapTuningDataFacade.Instance.GetIntValue("turns"));
        Assert.Equal([5], KingdomMapTuningDataFacade.Instance.GetIntArrayValue("tiers")!);
        Assert.Equal(0, PlayBoostsDataFacade.Instance.GetIndex(3));
    }

    [Fact]
    public void TheVersionReportIsSentOncePerPlayerAndAgainAfterAnError()
    {
        ExpectError("BUSY");
        ZarnRulesDataKeysRegistry.Instance.RegisterKeys();
        LocalPlayer.Instance!.Profile = new() { PlayerId = "one" };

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

        LocalPlayer.Instance.Profile = new() { PlayerId = "two", CreatedTs = 1 };
        Assert.Equal(4, SentAfter("""{"scriptData":{}}"""));
    }
}
