using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Core.Tests.House;

public class MapRaidTests : MapTest
{
    readonly List<KingdomEventTicker> heard = [];

    protected override void Start()
    {
        base.Start();
        EventManager.Instance.AddListener<KingdomLogUpdated>(Listen);
        GameComponentFactory.Instance.CreateComponent<RecentActivityComponent>();
    }

    protected override void End()
    {
        EventManager.Instance.RemoveListener<KingdomLogUpdated>(Listen);
        base.End();
    }

    [Theory]
    [InlineData(7)]
    [InlineData(365)]
    public void WhoeverStaysAwayLosesAtMostThreeRaidsAndFindsThemInTheLog(int days)
    {
        Join(level: 6);
        LeaveWalls(200);
        var place = Hold.Position;
        PassTime(TimeSpan.FromDays(days));
        Restart();
        SignIn();
        Ask(Backend.GetPlayerKingdomMapData());
        var raids = Ask(Backend.GetActivityLog()).DefenseLog;
        Assert.Equal(3, raids.Count);
        AssertReplaysAgree(raids);
        Assert.Equal(
            raids.Count(raid => raid.AttackerStars > 0),
            heard.Count(line => line.BattleResults == KingdomBattleResults.attackerWin));
        Assert.Equal((place, 1), (Hold.Position, Hold.FortressHealth));
        Assert.Empty(House.Mistakes());
        AssertInStep();
    }

    [Fact]
    public void AHoldWithoutWallsFindsANewPlaceAndPeaceForADay()
    {
        Join(level: 9);
        LeaveWalls(1);
        var place = Hold.Position;
        PassTime(TimeSpan.FromDays(2));
        Restart();
        SignIn();
        Assert.NotEqual(place, Hold.Position);
        Assert.Equal(1000, Hold.FortressHealth);
        Assert.Equal(Profile.PlayerId, HexAt(Hold.Position).Building!.OwnerId);
    }

    [Fact]
    public void OnceADayANeighbourComesWhileThePlayerIsThere()
    {
        Join(level: 9);
        PassTime(TimeSpan.FromHours(1));
        SignIn();
        Ask(Backend.GetPlayerKingdomMapData());
        Assert.Empty(heard);
        for (var minute = 0; minute < 40; minute++)
        {
            Wait(TimeSpan.FromMinutes(1));
            if (heard.Count == 1 && HexAt(Hold.Position).Irp is { } coming)
                Assert.Contains(coming, party => party.Id == heard[0].RaidPartyId);
        }
        Assert.Equal(
            [KingdomEventType.self_RaidPartyInboundToFortress, KingdomEventType.self_DefenseBattleReportFortress],
            heard.Select(line => line.EventType));
        Wait(TimeSpan.FromSeconds(5));
        AssertInStep();
        SignIn();
        Wait(TimeSpan.FromMinutes(40));
        Assert.Equal(2, heard.Count);
    }

    void LeaveWalls(int health)
    {
        House.Profile!.KingdomMap!.FortressInfo!.FortressHealth = health;
        Ask(Backend.SyncCompleteProfile("test"));
    }

    void Listen(KingdomLogUpdated update) => heard.Add(update.KingdomEvent);
}
