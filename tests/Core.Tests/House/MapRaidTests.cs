/*
 * Lets time pass over a hold and checks the raids it suffers, both while the player is away and
 * while he watches. Raids come from the activity log and the announcements from KingdomLogUpdated
 * events collected in heard, and the two must tell the same story. LeaveWalls sets the health of
 * the walls beforehand, because it decides whether a hold stays or moves. Other tests place card
 * 9001 beside the hold and follow how it is broken and repaired.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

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
        var raids = Raids();
        // Three is the limit for a week as well as for a year.
        Assert.Equal(3, raids.Count);
        // The activity log runs in the opposite order to the events, hence Reverse. Raids of other
        // types have no fortress report and are left out.
        Assert.Equal(
            raids.Where(raid => raid.BattleType == BattleType.Fortress).Select(IsLost).Reverse(),
            heard.Where(line => line.EventType == KingdomEventType.self_DefenseBattleReportFortress)
                .Select(line => line.BattleResults == KingdomBattleResults.attackerWin));
        // The walls stop at 1 and the hold stays where it was.
        Assert.Equal((place, 1), (Hold.Position, Hold.FortressHealth));
        Assert.Empty(House.Mistakes());
        AssertInStep();
    }

    /// <summary>Some raiders live on the map and some elsewhere, where the player can find them and take revenge.</summary>
    [Fact]
    public void AllRaidsOfAMonthComeOutAgainAsTheyWereTold()
    {
        Join(level: 9);
        var all = new List<BattleSummary>();
        for (var day = 0; day < 30; day++)
        {
            PassTime(TimeSpan.FromHours(24));
            SignIn();
            // The log repeats earlier raids, so only unknown ids are added.
            all.AddRange(Raids().Where(raid => !all.Exists(known => known.Id == raid.Id)));
        }
        AssertReplaysAgree(all.TakeLast(25));
        var elsewhere = all.FindAll(raid => raid.BattleType == BattleType.Raid);
        // Between a quarter and just over half of the raids come from raiders elsewhere. With 40
        // raids in all, that is 10 to 22.
        Assert.InRange((double)elsewhere.Count / all.Count, 0.25, 0.55);
        // Some raid of this kind can be avenged exactly when some raid of this kind was lost.
        Assert.Equal(elsewhere.Exists(IsLost), elsewhere.Exists(raid => raid.Revengeable));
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
        // With walls at 1 before the raids, the hold moves and starts again with 1000 health, and
        // the map knows the player as owner of the new hex.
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
        // Minute by minute, so that the party can be seen on the hold's hex between its
        // announcement and the battle report.
        for (var minute = 0; minute < 40; minute++)
        {
            Wait(TimeSpan.FromMinutes(1));
            if (heard.Count == 1 && HexAt(Hold.Position).Irp is { } coming)
                Assert.Contains(coming, party => party.Id == heard[0].RaidPartyId);
            // whatever he does next, he knows what he has lost
            if (heard.Count == 2) AssertInStep();
        }
        Assert.Equal(
            [KingdomEventType.self_RaidPartyInboundToFortress, KingdomEventType.self_DefenseBattleReportFortress],
            heard.Select(line => line.EventType));
        SignIn();
        // Another 40 minutes bring no further visit, so the count stays at two.
        Wait(TimeSpan.FromMinutes(40));
        Assert.Equal(2, heard.Count);
    }

    /// <summary>A broken building brings nothing and can't be carried away. The price to have it at once falls with the time.</summary>
    [Fact]
    public void WhoeverTakesEverythingBreaksABuildingOnHisWayHome()
    {
        Join(level: 9);
        var hex = Hold.Position + new Int2(2, 0);
        Ask(Backend.PlaceKingdomCard(9001, hex.x, hex.y));
        BattleSummary? lost = null;
        // Walls are set to 1000 before each hour so that the hold survives until a raider wins all
        // three stars. The search gives up after 480 hours, which is 20 days, and lost is then
        // still null.
        for (var hour = 0; hour < 480 && lost is null; hour++)
        {
            // whoever loses his last walls moves, and finds everything whole at the new place
            LeaveWalls(1000);
            PassTime(TimeSpan.FromHours(1));
            SignIn();
            lost = Raids().Find(raid => raid is { BattleType: BattleType.Fortress, AttackerStars: 3 });
        }
        // The building's hex is stored relative to the hold. It is worked out anew because the
        // hold may have moved since the card was placed.
        hex = Hold.Position + new Int2(Quarry.Hex!.X, Quarry.Hex.Y);
        Assert.Equal(lost!.CompletedTs, HexAt(hex).LastDefeatedTs);
        // The broken building has no running time, and the next line shows that it can't be
        // removed either.
        Assert.Equal(0, CoreUtilities.HarvesterRunningTime(Quarry.Harvester!).TotalSeconds);
        Assert.True(Ask(Backend.RemoveKingdomCard(hex.x, hex.y)).BaseResponse.HasErrors);

        Ask(Backend.CollectFromKingdomMapHarvester(9001, hex.x, hex.y));
        // Moves the clock to exactly 75 minutes after the raid ended, however much has passed
        // already. The price depends on that time and is 31 stone here.
        PassTime(DateTime.UnixEpoch.AddMilliseconds(lost.CompletedTs).AddMinutes(75) - Clock.UtcNow);
        var stone = Profile.Stone;
        Ask(Backend.RepairKingdomCard(hex.x, hex.y, [new() { Type = RewardType.Stone, Count = 31 }]));
        Assert.Equal(stone - 31, Profile.Stone);
        PassTime(TimeSpan.FromMinutes(10));
        // Running time counts from the repair, so ten minutes give 600 seconds, with five to
        // spare.
        Assert.Equal(10 * 60, CoreUtilities.HarvesterRunningTime(Quarry.Harvester!).TotalSeconds, 5.0);
        AssertInStep();
    }

    [Fact]
    public void APartyThatComesForABuildingIsSeenThereAndBreaksItOnlyIfItWins()
    {
        Join(level: 9);
        var hex = Hold.Position + new Int2(2, 0);
        Ask(Backend.PlaceKingdomCard(9001, hex.x, hex.y));
        // Repeats the day until the only event heard is a party bound for the building. Events
        // from signing in are cleared first, so heard[0] belongs to the 26 minutes of waiting.
        for (var day = 0; day < 40 && heard is not [{ EventType: KingdomEventType.self_RaidPartyInboundToCard }]; day++)
        {
            PassTime(TimeSpan.FromDays(1));
            LeaveWalls(1000);
            SignIn();
            Ask(Backend.GetPlayerKingdomMapData());
            heard.Clear();
            Wait(TimeSpan.FromMinutes(26));
        }
        Assert.Contains(HexAt(hex).Irp!, party => party.Id == heard[0].RaidPartyId);
        for (var minute = 0; minute < 10; minute++) Wait(TimeSpan.FromMinutes(1));
        // Exactly one more event may follow the announcement, and it must be the report for this
        // card.
        var report = Assert.Single(heard.Skip(1));
        Assert.Equal((KingdomEventType.self_DefenseBattleReportCard, 9001), (report.EventType, report.CardId));
        // The building lies in ruins if the attacker won, and only then.
        Assert.Equal(report.BattleResults == KingdomBattleResults.attackerWin, HexAt(hex).IsInRuins());
    }

    /// <summary>
    /// Single demands exactly one placed card, so a test must place its card before it uses this.
    /// </summary>
    static KingdomCardsPlaced Quarry => Hold.KingdomCardsPlaced.Single();
    List<BattleSummary> Raids() => Ask(Backend.GetActivityLog()).DefenseLog;
    static bool IsLost(BattleSummary raid) => raid.Victor == raid.Attacker!.PlayerId;

    /// <summary>
    /// Changes the profile in House, not the player's local one, and then asks for a complete sync
    /// so that the local one follows.
    /// </summary>
    void LeaveWalls(int health)
    {
        House.Profile!.KingdomMap!.FortressInfo!.FortressHealth = health;
        Ask(Backend.SyncCompleteProfile("test"));
    }

    void Listen(KingdomLogUpdated update) => heard.Add(update.KingdomEvent);
}
