using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.KingdomBattleInfo;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>Begins battles on the kingdom map.</summary>
public static class KingdomUtilities
{
    /// <summary>Whether the game begins on the map and not at home.</summary>
    public static bool StartInKingdoms =>
        GameFeatures.Instance?.IsFeatureEnabled("startInKingdoms") == true && KingdomsHUDWidget.HasWayToKingdoms;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>Lets one of the player's parties attack what it has reached. One that is still on its way does nothing yet.</summary>
    /// <param name="onGone">Called instead if a gatekeeper has gone home meanwhile.</param>
    /// <returns>The party, or null if the player has none with that id.</returns>
    public static KingdomRaidParty? BeginRaid(string raidId, Action? onGone = null)
    {
        if (Player.GetKingdomRaidParty(raidId) is not { Destination: { } destination } party) return null;
        Player.SetActiveKingdomRaidParty(party.Cards);
        if (party.Status == RaidPartyStatus.attacking) return party;
        var hex = new Int2(destination.X, destination.Y);
        KingdomMapHelper.MapDataHandler?.WhenKnown(hex, known => Begin(party, hex, known, onGone));
        return party;
    }

    static void Begin(KingdomRaidParty party, Int2 hex, MapHexData? known, Action? onGone)
    {
        var arrival = BackendManager.ServerTimestampToDateTime(party.DepartTs).AddSeconds(party.TravelTime);
        var target = new KingdomBattleInfo
        {
            RaidPartyId = party.Id,
            AttackCoord = hex,
            AttackType = (KingdomAttackType?)known?.Outpost?.Type ?? KingdomAttackType.Fortress,
            OutpostLevel = known?.Outpost?.Lvl ?? -1,
            OutpostLeaderId = known?.Outpost?.LdrId ?? -1,
            OutpostAvatar = known?.Outpost is { } outpost ? Tables.Avatars.Find(outpost.AvId)?.Texture ?? "" : null,
            CardAttackingId = known?.Outpost is null ? known?.Building?.CardId ?? 0 : 0,
            BattleStartTime = (int)(BackendManager.UtcNowServerAdjusted - arrival).TotalSeconds,
        };
        KingdomRaidPartyWillReturn.SendMessage(party.Id!);
        if (target.IsGateKeeper)
        {
            var keeper = target.AttackType == KingdomAttackType.GateKeeper2 ? EventType.GateKeeper2 : EventType.GateKeeper1;
            target.BattleCardMaxLevels = KingdomMapCachedMetadata.Instance?.GetGateKeeperInfo(keeper)?.RaidLevelCaps;
            if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, keeper) is null)
            {
                onGone?.Invoke();
                return;
            }
        }
        GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().StartKingdomBattle(target);
    }
}
