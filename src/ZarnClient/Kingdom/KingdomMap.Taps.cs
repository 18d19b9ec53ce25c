/*
 * Turns a tap on the kingdom map into the menu or window for what was hit. OnTap drops taps that
 * are not meant for the map, finds building and hex, and hands both to SetTouchAreaUIInfo. That
 * shows the hex menu on empty ground, the player's own party where one is busy, and otherwise
 * calls Open, which decides by kind, owner and condition. What can be raided goes on to
 * ShowTarget, which can also be called with just a hex and its data.
 */
using Engine.Input;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

public sealed partial class KingdomMap
{
    /// <summary>Only buildings are on this layer.</summary>
    public const int BuildingLayer = 10;

    public required UIAudioClipID uiMapItemClick;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <summary>How far into the lands the player's guild has come.</summary>
    public static int GetCurrentBiomeRestrictionLevel() => Player.Guild?.UnlockedBiome ?? 1;

    /// <summary>The player's own party that waits or fights there.</summary>
    public static KingdomRaidParty? IsRaidPartyAtLocation(Int2 hex) => Player.KingdomMap?.RaidParties?.Find(party =>
        party is { Status: RaidPartyStatus.sieging or RaidPartyStatus.assaulting, Destination: { } target }
        && new Int2(target.X, target.Y) == hex);

    /// <summary>What a tap there does.</summary>
    public void SetTouchAreaUIInfo(KingdomMapBuilding? building, Int2 hex)
    {
        // While the move screen is open a building is treated like bare ground, so that HexInfo
        // can judge the hex as a place for the fortress.
        if (building is null || Menu.IsOpen<MoveScreen>())
        {
            hexInfo.SetCoords(hex);
            return;
        }
        AudioManager.Instance?.PlayUIAudio(uiMapItemClick);
        // The player's own party goes before the building it stands at. A query window that is
        // already open is left as it is.
        if (IsRaidPartyAtLocation(hex) is { } party)
        {
            if (!Menu.IsOpen<KingdomObjectQuery>()) Menu.Open<KingdomObjectQuery>().SetPlayerProfileParty(party);
        }
        else if (Map?.GetHexData(hex) is { } known) Open(building, hex, known);
        // Sent even if no window was opened, for instance when the data of the hex is not known.
        KingdomMapBuildingInstanceClicked.SendMessage(hex, building);
        hexInfo.CloseInfo();
    }

    /// <summary>Opens the window of whatever can be raided on a hex.</summary>
    /// <param name="opponent">What is known of its owner, when the player has searched for opponents.</param>
    public static void ShowTarget(Int2 hex, MapHexData? known, SearchForKingdomOpponentResult? opponent = null)
    {
        // The pattern fails for null as well, so known can be used freely below.
        if (known is not ({ Building: not null } or { Outpost: not null }))
        {
            GameMenu.Instance!.QueueToast("$ERROR_MSG_HEX_NOT_ATTACKABLE", duplicatesAllowed: false);
            return;
        }
        var isOnTheWay = Player.IsRaidPartyGoingToAttackLocation(hex.x, hex.y);
        // In biome 2 with level 1 unlocked this is false; the window opens all the same and is
        // told so.
        var isLandOpen = MapHexBinaryData.Instance.GetBiome(hex) <= GetCurrentBiomeRestrictionLevel();
        var window = Menu.Open<KingdomObjectQuery>();
        if (known.Building is { } fortress) window.SetFortressData(fortress, hex, known.Irp, isOnTheWay, isLandOpen, opponent);
        else if (known.Outpost is { } outpost) window.SetOutpostData(outpost, hex, known.Irp, isOnTheWay, isLandOpen);
    }

    static void Open(KingdomMapBuilding building, Int2 hex, MapHexData known)
    {
        // The order counts: friendly fortresses and gatekeepers are caught before the general
        // case, so they open their windows even while burning. Other fortresses and outposts that
        // burn, and cards of other players, match nothing, and the tap opens no window.
        switch (building.BuildingType)
        {
            case KingdomMapBuildingType.Fortress when IsFriend(known.Building):
                Menu.Open<KingdomObjectQuery>().SetRepairData(known.Building!, known.Irp, hex);
                break;
            case KingdomMapBuildingType.Outpost
                when known.Outpost is { Type: OutpostEncounter.gateKeeper or OutpostEncounter.gateKeeper2 } giant:
                BossQuery.Open(hex, giant.Type);
                break;
            case KingdomMapBuildingType.Fortress or KingdomMapBuildingType.Outpost when !building.IsBurning: ShowTarget(hex, known); break;
            case KingdomMapBuildingType.Card when building.BuildingOwnerId == Player.PlayerId && building.IsBurning:
                Menu.Open<KingdomCardQuery>().Init(known);
                break;
            case KingdomMapBuildingType.Card when building.BuildingOwnerId == Player.PlayerId:
                // Harvest returns true once its request is under way, so the effect doesn't wait
                // for the answer of the service.
                if (KingdomMapHelper.MapHexObjects?.GetHarvesterAtHex(hex)?.Harvest() == true) building.ShowHarvestVFX();
                break;
        }
    }

    /// <summary>Himself, and everybody in his guild.</summary>
    static bool IsFriend(Building? fortress) => fortress is not null
        && (fortress.OwnerId == Player.PlayerId || Player.Guild is { Hash.Length: > 0 } guild && guild.Hash == fortress.GldHash);

    /// <summary>The interface keeps its taps, and so do windows over the map.</summary>
    void OnTap(Finger finger)
    {
        if (CardPlacementActive || !Initialized || finger is not { Index: 0, BeganOverInterface: false, OverInterface: false }
            || Menu.Screen is not (KingdomMapScreen or MoveScreen)) return;
        // A sign goes before the building that may lie behind it at the same point.
        var building = KingdomMapHelper.MapHexObjects?.BuildingOfSignAt(finger.Position) ?? KingdomMapHelper.BuildingAt(finger.Position);
        // For a building the hex comes from where it stands, not from the point touched, which may
        // lie over a neighbouring hex.
        SetTouchAreaUIInfo(building, building is null
            ? KingdomMapHelper.GetTappedHex(KingdomMapHelper.GroundAt(finger.Position), MapHexBinaryData.Instance.IsHexWater)
            : KingdomMapHelper.GetHexPosFromWorldPos(building.Transform.Position));
    }
}
