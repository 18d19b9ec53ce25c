/*
 * Sets up the window for raiding an outpost: the shared start through Begin, the level lock on
 * crystal caves, the loot known from the map, and a request whose answer goes to ShowForecast.
 */
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>A camp, cave or citadel that can be raided.</summary>
public sealed class OutpostQuery : AttackQuery
{
    public void InitOutpost(Outpost outpost, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool attacking, bool isLandOpen)
    {
        Begin(hex, outpost.Lvl, inboundRaids, attacking, isLandOpen);
        if (outpost.Type == OutpostEncounter.crystalCave && Player.Level < Tuning.Unlocks.CrystalCaves)
            Forbid(AttackButtonState.CrystalCaveLocked);
        panels.Loot.InitOutpost(outpost);
        Ask(hex, ShowForecast);
    }
}
