/*
 * Gives the map tests a player with a hold and short ways to ask about the map. Join comes first,
 * since Kingdom and Hold read map data that the profile needs to have by then. Send and Wait then
 * move parties and time, and HexAt shows what the service has on a hex.
 */
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.House;

/// <summary>A player with a place on the kingdom map.</summary>
public abstract class MapTest : HouseTest
{
    protected static PlayerProfile Profile => LocalPlayer.LocalProfile;
    protected static KingdomMapPlayerData Kingdom => Profile.KingdomMap!;
    protected static FortressInfo Hold => Kingdom.FortressInfo!;
    protected static int[] Deck => [.. Profile.CurrentCoreRaidParty.Cards.Select(card => card!.CardId)];

    protected void Join(int level = 5)
    {
        SignIn();
        // The level is set in House after signing in and before the map is joined.
        House.Profile!.Level = level;
        Ask(Backend.JoinKingdomMap());
    }

    protected List<MapData> MapOf(int x1, int y1, int x2, int y2) =>
        Ask(Backend.GetKingdomMapData(1, x1, y1, x2, y2)).MapDataRoot!.MapData;

    /// <summary>
    /// Asks for an area of one hex, which must come back as one group, and picks the hex by its id.
    /// </summary>
    protected MapHexData HexAt(Int2 hex) => MapOf(hex.x, hex.y, hex.x, hex.y).Single().H.Find(found => found.Id == HexGrid.IdOf(hex))!;

    protected Int2 NearestCamp() => Ask(Backend.SearchForNearbyOutpost()).OutpostPosition;

    protected KingdomRaidParty? Send(Int2 target, params int[] cards)
    {
        var sent = Ask(Backend.SendRaidParty(Profile.PlayerId!, cards.Length == 0 ? Deck : cards, target.x, target.y, false, []));
        // Hands back the party from the local profile, not from the answer, and null if the
        // service sent none.
        return Profile.GetKingdomRaidParty(sent.RaidParty?.Id ?? "");
    }

    /// <summary>Lets the service notice that time has passed.</summary>
    protected void Wait(TimeSpan time)
    {
        PassTime(time);
        Frames(5);
    }
}
