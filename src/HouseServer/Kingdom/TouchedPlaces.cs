using XnaGeometry;
using ZarnCore;

namespace HouseServer;

/// <summary>What the player has done to a place on the map, or a raid that he has heard of. The rest of the world is computed.</summary>
/// <param name="Damage">What the walls lacked at that time.</param>
/// <param name="Shield">Until when a hold is protected after his attack.</param>
/// <param name="Defeated">When he last burned down an outpost, or others broke the first building beside a hold.</param>
sealed record PlaceState(int Damage, long At, long Shield, long Defeated)
{
    public static readonly PlaceState Untouched = new(0, 0, 0, 0);
}

static class TouchedPlaces
{
    public static Dictionary<Int2, PlaceState> Touched(this Visit visit) =>
        visit.Database.Rows(
                "SELECT hex, damage, at, shield, defeated FROM map_place WHERE player = ?1",
                row => (Hex: HexGrid.HexOf(row.GetInt32(0)),
                    State: new PlaceState(row.GetInt32(1), row.GetInt64(2), row.GetInt64(3), row.GetInt64(4))),
                visit.Player.Id)
            .ToDictionary(place => place.Hex, place => place.State);

    public static PlaceState StateOf(this Visit visit, Int2 hex) => visit.Touched().GetValueOrDefault(hex, PlaceState.Untouched);

    public static void Touch(this Visit visit, Int2 hex, PlaceState state) =>
        visit.Database.Execute(
            "INSERT OR REPLACE INTO map_place(player, hex, damage, at, shield, defeated) VALUES(?1, ?2, ?3, ?4, ?5, ?6)",
            visit.Player.Id, HexGrid.IdOf(hex), state.Damage, state.At, state.Shield, state.Defeated);
}
