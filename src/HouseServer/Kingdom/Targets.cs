using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>What the player may attack on the map.</summary>
static class Targets
{
    public const string NotAttackable = "KINGDOMMAP_HEX_NOT_ATTACKABLE";
    public const string Shielded = "KINGDOMMAP_SHIELDS_UP";

    /// <summary>The code of what forbids an attack, or null.</summary>
    public static string? Obstacle(Visit visit, Neighbour neighbour, PlaceState state) =>
        !IsOpen(visit, neighbour.Hex) || neighbour.Guild is { } guild && guild.Hash == visit.Profile.Guild?.Hash ? NotAttackable
        : ShieldedUntil(visit, neighbour, state) > visit.Now ? Shielded
        : null;

    /// <inheritdoc cref="Obstacle(Visit, Neighbour, PlaceState)"/>
    public static string? Obstacle(Visit visit, OutpostPlace outpost, PlaceState state) =>
        IsOpen(visit, outpost.Hex) && IsOldEnough(visit.Profile, outpost.Type) && Outposts.Stands(visit, outpost, state)
            ? null
            : NotAttackable;

    public static long ShieldedUntil(Visit visit, Neighbour neighbour, PlaceState state) =>
        Math.Max(state.Shield, visit.Map.Neighbours.ShieldedUntil(neighbour, visit.Now));

    /// <summary>A guild opens the lands one after the other for its members.</summary>
    public static bool IsOpen(Visit visit, Int2 hex) => Land.At(hex) <= (visit.Profile.Guild?.UnlockedBiome ?? 1);

    static bool IsOldEnough(PlayerProfile profile, OutpostEncounter type) => type switch
    {
        OutpostEncounter.crystalCave => profile.Level >= Tuning.Unlocks.CrystalCaves,
        OutpostEncounter.gateKeeper => profile.GatekeeperUnlocked,
        OutpostEncounter.gateKeeper2 => profile.Gatekeeper2Unlocked,
        _ => true,
    };
}
