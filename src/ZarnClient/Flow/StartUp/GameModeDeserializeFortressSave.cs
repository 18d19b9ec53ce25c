/*
 * Reads the fortress from the profile's raw data, loads the assets it depends on, then goes on to
 * the kingdom map or straight to GameModeWaitingForEngageState. Update starts this once, and the
 * callback of the asset load changes the mode.
 */
using System.Text;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient.GameModes;

/// <summary>Builds the player's own fortress from the profile.</summary>
public sealed class GameModeDeserializeFortressSave : StartUpStep
{
    const string KnownLosses = "KnownLosses";

    bool begun;

    protected override void Update(float seconds)
    {
        if (begun) return;
        var player = LocalPlayer.LocalProfile;
        var layout = Encoding.UTF8.GetBytes(player.Fortress!.RawData!);
        FortressJSONSerialization.Deserialize(
            layout, true, player, 0,
            announce => OnDemandAssetLoadOp.Instance.LoadFortressDependencies(() =>
            {
                // The fortress is announced only when its assets are there, and before the next
                // mode is chosen.
                announce();
                if (KingdomUtilities.StartInKingdoms) GoTo<ZarnCore.GameModes.GameModeLoadKingdoms>();
                else GoTo<ZarnCore.GameModes.GameModeWaitingForEngageState>();
            }, player.LeagueLevel, player.Level),
            refused: reason => throw new InvalidDataException($"the plan of your hold can't be read: {reason}."));
        // Set only after Deserialize has returned. If it throws, a new try from the alert of
        // StartUpStep reads the layout again.
        begun = true;
        TellOfLosses(FortressJSONSerialization.LeftOut);
    }

    /// <summary>The same parts are missing at every start until the player has changed his hold. He is told once.</summary>
    static void TellOfLosses(int lost)
    {
        var known = Preferences.GetInt(KnownLosses);
        if (lost == known) return;
        // A smaller number is stored without an alert, so that a later rise counts as new: with 3
        // known, 1 lost is stored silently, and 2 at a later start are told.
        Preferences.SetInt(KnownLosses, lost);
        if (lost > known) Machine.Current.Alert("", StringTableComponent.Instance!.LocalizeFormat("$START_MSG_THINGS_LEFT_OUT", lost));
    }
}
