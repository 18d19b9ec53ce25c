/*
 * Checks the map that a joined player receives: his own hold, the holds and camps around him, and
 * whether the map can be built again alike. MapOf answers in groups of hexes, which the tests
 * flatten before they look at them. Standing turns the lasting content into text, so that two
 * states of the map can be compared.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

public class KingdomMapTests : MapTest
{
    [Fact]
    public void APlayerLivesAmongOthersAndFindsCampsNearHisHold()
    {
        Join();
        // A hex that came in two groups would throw here, as its key would be there twice.
        var map = MapOf(0, 0, 300, 300).SelectMany(group => group.H).ToDictionary(hex => HexGrid.HexOf(hex.Id));
        var (own, id) = (map[Hold.Position], Profile.PlayerId!);
        Assert.Equal((id, 5, 1000), (own.Building!.OwnerId, own.Building.Lvl, (int)own.Building.FortHlth!));
        // The land around a hold reaches two hexes far: 1 + 6 + 12 = 19.
        Assert.Equal(19, map.Values.Count(hex => hex.BordIds?.Contains(id) == true));

        var holds = map.Where(hex => hex.Value.Building?.TypeId == BuildingTypes.playerFortress).ToList();
        Assert.InRange(holds.Count, 150, 200);
        // No owner may have two holds.
        Assert.Equal(holds.Count, holds.Select(hold => hold.Value.Building!.OwnerId).Distinct().Count());
        Assert.Contains(holds, hold => HexGrid.Distance(hold.Key, Hold.Position) is > 0 and < 12 && hold.Value.Building!.Lvl <= 7);
        var camps = map.Where(hex => hex.Value.Outpost?.Type == OutpostEncounter.camp);
        Assert.True(camps.Count(camp => HexGrid.Distance(camp.Key, Hold.Position) <= 7) >= 3);
        Assert.Contains(map.Values, hex => hex.Irp is not null);
        AssertInStep();
    }

    /// <summary>Parties in the air are left out, because the service's clock never stands still.</summary>
    [Fact]
    public void TheSameSeedAndClockGiveTheSameMap()
    {
        Join();
        var before = Standing();
        Restart();
        SignIn();
        Assert.Equal(before, Standing());
        // After a month the map must have changed, which also proves that the comparison notices
        // differences.
        PassTime(TimeSpan.FromDays(30));
        Assert.NotEqual(before, Standing());
    }

    List<string> Standing() =>
    [
        .. from hex in MapOf(0, 0, 119, 119).SelectMany(part => part.H)
           where hex.Building is not null || hex.Outpost is not null
           select ModelJson.Write(new { hex.Id, hex.Building, hex.Outpost, hex.BordIds }),
    ];
}
