using TolmCommon.Client;
using XnaGeometry;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The window beside whatever the player looks at on the kingdom map: a fortress, an outpost or a party on its way. Open it first, then say
/// what it is about.
/// </summary>
public sealed class KingdomObjectQuery : KingdomWindow
{
    public required FluidText title, level;

    public static KingdomObjectQuery PushObjectQuery() => Push<KingdomObjectQuery>();

    /// <summary>Shows the player his own fortress.</summary>
    public static void OpenForSelfRepair()
    {
        if (LocalPlayer.LocalProfile.KingdomMap?.FortressInfo is not { } fortress
            || KingdomMapHelper.MapDataHandler?.GetHexData(fortress.Position) is not { Building: { } building } hex) return;
        PushObjectQuery().SetRepairData(building, hex.Irp, fortress.Position);
    }

    /// <summary>The player's own fortress, or that of a friend.</summary>
    public void SetRepairData(Building building, List<KingdomRaidParty>? inboundRaids, Int2 hex)
    {
        CenterOnHexEvent.SendMessage(hex);
        Show(building.OwnerId == LocalPlayer.LocalProfile.PlayerId ? "$KINGDOM_QUERY_TITLE_MYFORT" : building.Name, building.Lvl);
    }

    /// <param name="opponentResult">What was found out about the owner, when the player searched for opponents.</param>
    public void SetFortressData(
        Building building, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool destroyed, bool attacking, int biomeLevel,
        int playerBiomeLevel, SearchForKingdomOpponentResult? opponentResult)
    {
        CenterOnHexEvent.SendMessage(hex);
        Show(building.Name, building.Lvl);
    }

    /// <inheritdoc cref="SetFortressData"/>
    public void SetOutpostData(
        Outpost outpost, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool destroyed, bool attacking, int biomeLevel,
        int playerBiomeLevel, SearchForKingdomOpponentResult? opponentResult)
    {
        CenterOnHexEvent.SendMessage(hex);
        Show(KingdomMapBuildingDataFacade.Instance.GetLocString(outpost.Type.ToString()), outpost.Lvl);
    }

    /// <param name="departureTime">By the clock of the service, in milliseconds.</param>
    /// <param name="travelTime">In seconds.</param>
    /// <param name="friendly">It is the player's own.</param>
    public void SetRaidPartyData(
        string raidId, long departureTime, long travelTime, RaidPartyStatus raidStatus, string playerName, int[] heroIds, bool friendly) =>
        Show(playerName, null);

    /// <summary>One of the player's own.</summary>
    public void SetPlayerProfileParty(KingdomRaidParty party) => SetRaidPartyData(
        party.Id!, party.DepartTs, party.TravelTime, party.Status, LocalPlayer.LocalProfile.PlayerName ?? "", [.. party.HeroCards ?? []],
        friendly: true);

    void Show(string? name, int? number)
    {
        title.Text = name ?? "";
        level.Text = number?.ToString() ?? "";
        level.SceneObject.SetActive(number is not null);
    }
}
