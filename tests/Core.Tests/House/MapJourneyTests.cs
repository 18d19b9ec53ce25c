/*
 * Sends raid parties over the kingdom map and checks where the player's own profile says they are.
 * The tests join the map, send a party, move the clock and read Kingdom.RaidParties. An arrived
 * party lays siege, then travels home, and leaves the list when it gets there. Paying crowns or
 * turning round early shortens the trip, and the search for opponents must promise what a location
 * query confirms.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class MapJourneyTests : MapTest
{
    [Fact]
    public void APartyArrivesWaitsLosesPatienceAndComesHome()
    {
        Join();
        var camp = NearestCamp();
        var party = Send(camp)!;
        Assert.Equal(RaidPartyStatus.attacking, party.Status);
        // Each hex of distance costs 20 seconds, so a camp three hexes away is reached after 60.
        Assert.Equal(20 * HexGrid.Distance(Hold.Position, camp), party.TravelTime);
        Assert.Equal(party.Id, HexAt(camp).Irp!.Single().Id);
        // A second party is refused while the first is out. The last line of the test sends one
        // again to show that the way is free once the first is home.
        Assert.Null(Send(NearestCamp()));

        foreach (var status in new[] { RaidPartyStatus.sieging, RaidPartyStatus.returning })
        {
            // The travel time ends in a siege. Eight hours later the siege has ended by itself,
            // and the party is still on its way back, which takes the travel time once more.
            Wait(status == RaidPartyStatus.sieging ? TimeSpan.FromSeconds(party.TravelTime) : TimeSpan.FromHours(8));
            Assert.Equal(status, Kingdom.RaidParties!.Single().Status);
            AssertInStep();
        }
        Wait(TimeSpan.FromSeconds(party.TravelTime));
        Assert.Empty(Kingdom.RaidParties!);
        Assert.NotNull(Send(camp));
    }

    [Fact]
    public void APartyArrivesInTimeThoughTheMachinesClockIsPutBackOnItsWay()
    {
        Join();
        var party = Send(NearestCamp())!;
        Wait(TimeSpan.FromSeconds(2));
        var before = BackendManager.UtcNowServerAdjusted;
        Wait(TimeSpan.FromHours(-2));
        // Two hours back on the machine's clock may shift the adjusted time by ten seconds at
        // most, so the party still needs no more than its travel time.
        Assert.Equal(before, BackendManager.UtcNowServerAdjusted, TimeSpan.FromSeconds(10));
        Wait(TimeSpan.FromSeconds(party.TravelTime));
        Assert.Equal(RaidPartyStatus.sieging, Kingdom.RaidParties!.Single().Status);
        AssertInStep();
    }

    [Fact]
    public void ArrivingAtOnceCostsCrownsAndTurningRoundTakesTheTimeThatHasPassed()
    {
        Join();
        var party = Send(NearestCamp())!;
        var crowns = Profile.Crowns;
        Ask(Backend.BuyKingdomToken(Profile.PlayerId!, party, true, 10));
        Assert.Equal(RaidPartyStatus.sieging, Kingdom.RaidParties!.Single().Status);
        Assert.InRange(crowns - Profile.Crowns, 1, 3);
        Ask(Backend.ReturnRaidParty(party.Id!));
        // Read again so that the second purchase, which skips the way home, is measured alone.
        crowns = Profile.Crowns;
        Ask(Backend.BuyKingdomToken(Profile.PlayerId!, party, true, 10));
        Assert.Empty(Kingdom.RaidParties!);
        Assert.InRange(crowns - Profile.Crowns, 1, 3);

        var second = Send(NearestCamp())!;
        Wait(TimeSpan.FromSeconds(30));
        Ask(Backend.ReturnRaidParty(second.Id!));
        Assert.Equal(RaidPartyStatus.returning, Kingdom.RaidParties!.Single().Status);
        // Turned round after 30 seconds, the party needs about 30 seconds back and not the full
        // travel time. The other two are a margin.
        Wait(TimeSpan.FromSeconds(32));
        Assert.Empty(Kingdom.RaidParties!);
        AssertInStep();
    }

    [Fact]
    public void WhoeverIsAwayForAYearFindsHisPartyAtHome()
    {
        Join();
        Send(NearestCamp());
        PassTime(TimeSpan.FromDays(365));
        Restart();
        SignIn();
        Frames(5);
        Assert.Empty(Kingdom.RaidParties!);
        AssertInStep();
    }

    [Fact]
    public void TheSearchFindsHoldsThatCanBeAttacked()
    {
        Join();
        var results = Ask(Backend.SearchForNearbyOpponent()).Results;
        Assert.Equal(5, results.Count);
        foreach (var result in results)
        {
            var place = result.DefenderProfile!.KingdomMap!.FortressInfo!;
            Assert.Equal(result.DefenderProfile.PlayerId, HexAt(place.Position).Building!.OwnerId);
            var forecast = Ask(Backend.KingdomLocationQuery(1, Hold.X, Hold.Y, place.X, place.Y));
            // The search and the location query must agree on travel time and medals for the same
            // hold.
            Assert.Equal((result.TravelTime, result.Medals), (forecast.TravelTime!.Value, forecast.PotentialMedals!.Value));
            Assert.Equal(150, result.FortressDamage);
            Assert.NotEmpty(forecast.PlayerProfile!.FortressDeck!);
        }
        Assert.NotNull(Send(results[0].DefenderProfile!.KingdomMap!.FortressInfo!.Position));
    }
}
