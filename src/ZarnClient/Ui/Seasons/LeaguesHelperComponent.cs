using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>How leagues are shown everywhere.</summary>
public static class LeaguesHelperComponent
{
    public static Sprite? GetLeagueBadge(int leagueLevel) => Sprites.Find("icons/" + GetLeagueBadgeName(leagueLevel));

    /// <summary>A laurel for what belongs to no league.</summary>
    public static string GetLeagueBadgeName(int leagueLevel)
    {
        var leagues = LeagueLevelDataFacade.Instance;
        return leagues.GetIndex(leagueLevel) is >= 0 and var row ? "league-" + leagues.GetInternalName(row).ToLowerInvariant() : "laurel";
    }

    public static string GetLocalizedLeagueName(int leagueLevel) => StringTableComponent.Instance!.Localize($"$LEAGUE_{leagueLevel}");
}
