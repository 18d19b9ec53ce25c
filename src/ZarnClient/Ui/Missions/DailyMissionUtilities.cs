using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Functions for the time that is left until midnight, when the missions change.</summary>
public static class DailyMissionUtilities
{
    static readonly Color Done = "#2ED9FF", Late = "#FF5A4E";

    /// <summary>The text is red if little time is left for unfinished missions.</summary>
    public static void SetTimerText(FluidText text, TimeSpan left)
    {
        text.Color = ColorOf(LocalPlayer.LocalProfile.MissionsPlus, left);
        text.Text = Utility.FormatTimerText(left, animating: true);
    }

    static Color ColorOf(List<PlusMission> missions, TimeSpan left)
    {
        if (missions.Count > 0 && missions.TrueForAll(mission => mission.Completed)) return Done;
        return left.TotalHours < Tuning.Game.MissionsWarningHours ? Late : Ui.Cream;
    }
}
