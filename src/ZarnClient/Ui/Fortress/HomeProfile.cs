using System.Globalization;
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the player's name, avatar, level, experience, medals and league.</summary>
public sealed class HomeProfile : Component
{
    public required FluidText playerName, level, experience, medals;
    public required FluidImage avatar, experienceFill, league;

    public void Show(PlayerProfile profile)
    {
        var (levels, leagues) = (PlayerLevelProgressionDataFacade.Instance, LeagueLevelDataFacade.Instance);
        playerName.Text = profile.PlayerName ?? "";
        avatar.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        level.Text = Number(profile.Level);
        medals.Text = Number(profile.Medals);
        var needed = levels.GetXpToNextLevel(levels.GetIndex(profile.Level, nameof(HomeProfile)));
        experience.Text = needed > 0 ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", profile.NextLevelXp, needed) : "";
        experienceFill.FillAmount = needed > 0 ? (float)profile.NextLevelXp / needed : 1;
        if (leagues.GetIndex(profile.LeagueLevel) is >= 0 and var row)
            league.Sprite = Sprites.Find("icons/league-" + leagues.GetInternalName(row).ToLowerInvariant());
    }

    static string Number(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
