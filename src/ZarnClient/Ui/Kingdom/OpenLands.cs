/*
 * Compares the land level that is open now with the one last stored in the preferences, and offers
 * to show the player a special outpost in a newly opened land.
 */
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Tells the player once that his guild has opened another land of the map.</summary>
static class OpenLands
{
    const string SeenLands = "SeenLands";

    public static async void ShowNews()
    {
        var (now, before) = (KingdomMap.GetCurrentBiomeRestrictionLevel(), Preferences.GetInt(SeenLands, -1));
        if (now == before) return;
        Preferences.SetInt(SeenLands, now);
        // The first run, with -1, and a drop in level only store the value; 2 followed by 3 brings
        // the question.
        if (before < 0 || now < before) return;
        if (await Menu.Ask($"$TEXT_LAND_{now}_OPEN", "$TEXT_LAND_OPEN_INFO", "$PROG_TOAST_BUTTON_REDIRECT", no: null))
            CenterOnHexEvent.SendMessage(LandmarkOf(now));
    }

    static XnaGeometry.Int2 LandmarkOf(int land)
    {
        var home = LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position;
        // Takes the first kind, in enum order, whose outpost nearest to the fortress lies in that
        // land.
        return Enum.GetValues<OutpostEncounter>().Select(kind => Tables.SpecialOutposts.Nearest(kind, home)).OfType<SpecialOutpostRow>()
            .First(outpost => MapHexBinaryData.Instance.GetBiome(outpost.Hex) == land).Hex;
    }
}
