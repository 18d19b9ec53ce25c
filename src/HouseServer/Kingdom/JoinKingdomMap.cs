/*
 * Gives a player without a hold one on the map, along with two building cards. Join first has
 * MapLog send the kept events, then creates the map record if it is missing, and stops there if a
 * hold exists. Otherwise BestPlot picks the place, and a new hold of level 1 with full walls goes
 * into the profile.
 */
using XnaGeometry;
using ZarnCore;

namespace HouseServer;

/// <summary>Gives the player a place on the kingdom map.</summary>
static class JoinKingdomMap
{
    public const int MapId = 1;

    const int Neighbourhood = 12;
    const int LevelsApart = 2;
    const int TerraceQuarry = 9001;
    const int WatchLamp = 9003;

    [Answers("JoinKingdomMap", ProfileShape.Core)]
    public static void Join(Visit visit, Fields request)
    {
        MapLog.TellAgain(visit);
        var kingdom = visit.Profile.KingdomMap ??= new() { KingdomGames = new() };
        if (kingdom.FortressInfo is not null) return;
        var plot = BestPlot(visit);
        kingdom.FortressInfo = new()
        {
            MapId = MapId,
            X = plot.x,
            Y = plot.y,
            PlacementDate = visit.Now,
            FortressLevel = 1,
            FortressHealth = Walls.FullHealth(1),
        };
        // A card that he owns already is skipped, so its level and count stay as they are.
        foreach (var building in new[] { TerraceQuarry, WatchLamp })
            if (visit.Profile.GetPlayerCard(building) is null) visit.GrantCard(building, 1);
    }

    /// <summary>His place is part of the profile, which goes with the answer.</summary>
    [Answers("GetPlayerKingdomMapData", ProfileShape.Core)]
    public static void GetPlayerKingdomMapData(Visit visit, Fields request) => MapLog.TellAgain(visit);

    /// <summary>The free place with the most neighbours near the player's level.</summary>
    public static Int2 BestPlot(Visit visit)
    {
        // With LevelsApart at 2, a player of level 10 is compared with neighbours of levels 8 to
        // 12.
        var alike = visit.Map.Neighbours.All(visit)
            .FindAll(neighbour => Math.Abs(neighbour.Rival.Level - visit.Profile.Level) <= LevelsApart);
        // Null while he has no hold, and then no plot is left out. With a hold, its own plot is
        // passed over, so the result is a different place.
        var own = visit.Profile.KingdomMap?.FortressInfo?.Position;
        return visit.Map.Places.Plots.Where(plot => plot != own)
            .MaxBy(plot => alike.Count(neighbour => HexGrid.Distance(plot, neighbour.Hex) <= Neighbourhood));
    }
}
