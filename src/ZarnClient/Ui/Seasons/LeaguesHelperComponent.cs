using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The names and badges of leagues.</summary>
public static class LeaguesHelperComponent
{
    public static Sprite? GetLeagueBadge(int leagueLevel) => Sprites.Find("icons/" + GetLeagueBadgeName(leagueLevel));

    /// <summary>A laurel for cards and players without a league.</summary>
    public static string GetLeagueBadgeName(int leagueLevel) =>
        Tables.Leagues.Find(leagueLevel) is { } row ? "league-" + row.Name.ToLowerInvariant() : "laurel";

    /// <summary>The number of the league's badge among the icons in texts.</summary>
    [Offered]
    public static int GetLeagueSpriteNumber(int leagueLevel) => 46 + Math.Max(1, leagueLevel);

    public static string GetLocalizedLeagueName(int leagueLevel) => StringTableComponent.Instance!.Localize($"$LEAGUE_{leagueLevel}");

    /// <summary>The player's vault with the prize of a past season.</summary>
    public static Vault? GetSeasonVault(EventType eventType = EventType.Tour) =>
        LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Type == VaultType.League && vault.AdditionalData?.EventType == eventType);
}
