using XnaGeometry;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Short ways to what requests on the map ask for.</summary>
static class MapVisit
{
    /// <summary>Without a place on the map there is nothing to do there.</summary>
    public static FortressInfo Hold(this Visit visit) =>
        visit.Profile.KingdomMap?.FortressInfo ?? throw Refusal.BadData("he has no place on the map");

    public static List<KingdomRaidParty> Parties(this Visit visit) => visit.Profile.KingdomMap!.RaidParties ??= [];

    public static Neighbour? NeighbourAt(this Visit visit, Int2 hex) =>
        visit.Map.Neighbours.All(visit).Find(neighbour => neighbour.Hex == hex);

    public static Int2 Hex(this Fields request, string x, string y) => new(request.Number(x), request.Number(y));
}
