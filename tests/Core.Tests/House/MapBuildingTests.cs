/*
 * Covers what a player builds and moves on the map: placing and collecting from a quarry, moving
 * the hold, and paying for its walls. Place, Move and Stone wrap the requests, and positions are
 * given relative to the hold through At. Since At reads the hold's present position, the same
 * offset means another hex after a move. Most tests set the stone in the service's profile first
 * and end by comparing both sides.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class MapBuildingTests : MapTest
{
    const int Quarry = 9001;

    /// <summary>While the player signs in, the client doesn't know yet how far the service's clock is ahead.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void ABuildingBringsStoneAndKeepsItWhileItIsPutAway(int hoursBehind)
    {
        Join();
        var (first, second) = (At(2, 0), At(-2, 0));
        // The hex right beside the hold is refused; two hexes away is accepted.
        Place(At(1, 0));
        Assert.Empty(Hold.KingdomCardsPlaced);
        Place(first);
        Assert.Equal(Quarry, HexAt(first).Building!.CardId);

        PassTime(TimeSpan.FromHours(5));
        Ask(Backend.MoveKingdomCard(Quarry, first.x, first.y, second.x, second.y));
        Assert.Null(HexAt(first).Building);
        // Sets the client's clock back by whole hours, 3,600,000 milliseconds each; with 8 that
        // makes 28,800,000. The yield below must be the same in both cases, so it can't depend on
        // the client's idea of the time.
        Backend.ServerTimeDiff -= hoursBehind * 3_600_000;
        Ask(Backend.RemoveKingdomCard(second.x, second.y));
        Assert.Equal(ErrorCode.KingdommapNoCardOnHex,
            Ask(Backend.RemoveKingdomCard(second.x, second.y)).BaseResponse.ErrorContainer.ErrorCode);
        Place(first);
        Ask(Backend.CollectFromKingdomMapHarvester(Quarry, first.x, first.y));
        // 180 stone for the five hours, although the quarry was moved, put away and placed again
        // in between.
        Assert.Equal(5 * 6 * 6, Profile.Stone);
        AssertInStep();
    }

    [Fact]
    public void AHoldMovesWithItsBuildingsAndItsParties()
    {
        Join();
        House.Profile!.Stone = 2000;
        Place(At(2, 0));
        var (before, party) = (Hold.Position, Send(NearestCamp())!);
        // The new column is odd if the old one was even, and the other way round. Offsets that fit
        // only one kind of column would put the buildings at a wrong distance, which the last
        // check notices. The request for a free hex comes last, so that only hexes at a fitting
        // distance are asked for.
        var free = Land().First(hex => HexGrid.Distance(hex, before) is > 3 and < 30 && (hex.x & 1) != (before.x & 1) && IsFree(hex));
        Assert.Equal(ErrorCode.KingdommapNotValidSpotForFortress, Move(free));
        // The same hex that was refused just after the party left is accepted an hour later.
        PassTime(TimeSpan.FromHours(1));
        Assert.Equal(ErrorCode.KingdommapNotValidSpotForFortress, Move(new(0, 0)));
        Assert.Equal(ErrorCode.KingdommapNotValidSpotForFortress, Move(before));
        Assert.Null(Move(free));

        Assert.Equal(free, Hold.Position);
        // One move for 500 was paid from 2000; the three refused ones cost nothing.
        Assert.Equal(1500, Profile.Stone);
        Assert.Null(HexAt(before)?.Building);
        Assert.Equal((free.x, free.y), (Kingdom.RaidParties!.Single().Origin!.X, Kingdom.RaidParties!.Single().Origin!.Y));
        Assert.All(Hold.KingdomCardsPlaced, placed =>
            Assert.Equal(2, HexGrid.Distance(free, free + new Int2(placed.Hex!.X, placed.Hex.Y))));
        AssertInStep();
    }

    [Theory]
    [InlineData(false, RaidPartyStatus.sieging)]
    [InlineData(true, RaidPartyStatus.returning)]
    public void ACampWaitsForThePartyBeforeItUnlessTheHoldTakesItsPlace(bool movesOntoIt, RaidPartyStatus expected)
    {
        SignIn();
        // Camps seen before joining are remembered, so that Except leaves those that came with the
        // player's hold.
        var wild = Camps();
        Join();
        House.Profile!.Stone = 2000;
        var (before, camp) = (Hold.Position, Camps().Except(wild).First());
        var party = Send(camp)!;
        Wait(TimeSpan.FromHours(1));
        // The hold moves either onto the camp itself or to a free place more than 15 hexes away.
        // Only the first removes the camp, and the party before it has to turn back.
        Assert.Null(Move(movesOntoIt ? camp : Land().First(hex => HexGrid.Distance(hex, before) is > 15 and < 30 && IsFree(hex))));

        Assert.Equal(expected, Kingdom.RaidParties!.Single().Status);
        AssertInStep();
        Assert.Equal(movesOntoIt, HexAt(camp).Outpost is null);
        if (!movesOntoIt) Assert.NotNull(Ask(Backend.AssaultOutpost(party.Id!)).PlayerProfile);
    }

    [Fact]
    public void WallsAreRaisedAndRepairedForStone()
    {
        Join();
        (House.Profile!.Stone, House.Profile.KingdomMap!.FortressInfo!.FortressHealth) = (400, 900);
        Ask(Backend.UpgradeKingdomMapFortress(Stone(150)));
        // The new level adds 200 health to the 900 and costs 150 of the 400 stone.
        Assert.Equal((2, 1100, 250), (Hold.FortressLevel, Hold.FortressHealth, Profile.Stone));
        // Offers 500 stone for 500 health, but only 100 are missing to the full 1200. Just those
        // are repaired and paid for, so 250 stone become 150.
        var repaired = Ask(Backend.HealKingdomMapFortress(1, Hold.X, Hold.Y, 500, Stone(500)));
        Assert.Equal((1200, 1200, 150), (repaired.NewFortressHealth, Hold.FortressHealth, Profile.Stone));
        AssertInStep();
    }

    static List<Reward> Stone(int count) => [new() { Type = RewardType.Stone, Count = count }];
    static Int2 At(int columns, int rows) => Hold.Position + new Int2(columns, rows);

    /// <summary>
    /// Hex ids begin at 1. The sequence is lazy, so a search with First stops at the first match.
    /// </summary>
    static IEnumerable<Int2> Land() => Enumerable.Range(1, HexGrid.Width * HexGrid.Height).Select(HexGrid.HexOf);

    List<Int2> Camps() =>
        [.. MapOf(0, 0, 300, 300).SelectMany(group => group.H).Where(hex => hex.Outpost is not null).Select(hex => HexGrid.HexOf(hex.Id))];

    bool IsFree(Int2 hex) => Ask(Backend.ValidFortressLocation(hex.x, hex.y)).ValidHex;

    void Place(Int2 hex) => Ask(Backend.PlaceKingdomCard(Quarry, hex.x, hex.y));

    /// <summary>
    /// Offers the price of 500 stone and gives null for success, or else the service's error code.
    /// </summary>
    ErrorCode? Move(Int2 hex)
    {
        var answer = Ask(Backend.MoveFortress(hex.x, hex.y, Stone(500))).BaseResponse;
        return answer.HasErrors ? answer.ErrorContainer.ErrorCode : null;
    }
}
