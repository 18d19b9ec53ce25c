using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Camps and caves burn down when they are defeated, by the player or by a neighbour, and come back some hours later. The others always
/// stand.
/// </summary>
static class Outposts
{
    const long Hour = 3_600_000;

    /// <summary>The hours between two raids of neighbours on the same outpost.</summary>
    const int FewestHours = 12;
    const int MostHours = 24;

    static long Absence => Tuning.Kingdom.OutpostRefreshSeconds * 1000L;

    /// <summary>Those of the world, and the camps near the player's hold.</summary>
    public static IEnumerable<OutpostPlace> All(Visit visit) => visit.Map.Places.Outposts.Concat(AtHome(visit));

    public static List<OutpostPlace> AtHome(Visit visit)
    {
        if (visit.Profile.KingdomMap?.FortressInfo is not { } hold) return [];
        var left = visit.Parties().Where(party => party.Status != RaidPartyStatus.returning && visit.Notes.CampsLeft.ContainsKey(party.Id!))
            .Select(party => Places.Camp(AssaultFortress.TargetOf(party), visit.Notes.CampsLeft[party.Id!])).ToList();
        return [.. left, .. visit.Map.Places.CampsNear(hold.Position, visit.Profile.Level, left)];
    }

    public static OutpostPlace? At(Visit visit, Int2 hex) => All(visit).FirstOrDefault(outpost => outpost.Hex == hex);

    public static bool Stands(Visit visit, OutpostPlace outpost, PlaceState state) => BurnedSince(visit, outpost, state) == 0;

    /// <summary>When it burned down; 0 while it stands. Neighbours leave the camps near the player's hold to him.</summary>
    public static long BurnedSince(Visit visit, OutpostPlace outpost, PlaceState state)
    {
        if (!outpost.Burns) return 0;
        var byNeighbours = IsAtHome(visit, outpost) ? 0 : FellAt(visit, HexGrid.IdOf(outpost.Hex));
        var defeated = byNeighbours < state.Defeated + Absence ? state.Defeated : byNeighbours;
        return visit.Now < defeated + Absence ? defeated : 0;
    }

    static bool IsAtHome(Visit visit, OutpostPlace outpost) => !visit.Map.Places.Outposts.Contains(outpost);

    static long FellAt(Visit visit, int id)
    {
        var pause = visit.Chance.For("outpost falls", id).Between(FewestHours * 60, MostHours * 60) * (Hour / 60);
        return visit.Now - (visit.Now + id * Hour) % pause;
    }
}
