using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the player's name, avatar, level, experience, medals and league.</summary>
public sealed class HomeProfile : Component
{
    const float FillSeconds = 1;

    public required FluidText playerName, level, experience, medals;
    public required FluidImage avatar, experienceFill, league;

    /// <summary>How full the bar is, or will be when it has stopped gliding. Null until the first profile is shown.</summary>
    float? share;

    public void Show(PlayerProfile profile)
    {
        var (levels, leagues) = (PlayerLevelProgressionDataFacade.Instance, LeagueLevelDataFacade.Instance);
        playerName.Text = profile.PlayerName ?? "";
        avatar.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        level.Text = Number(profile.Level);
        medals.Text = Number(profile.Medals);
        var needed = levels.GetXpToNextLevel(levels.GetIndex(profile.Level, nameof(HomeProfile)));
        experience.Text = needed > 0 ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", profile.NextLevelXp, needed) : "";
        Fill(needed > 0 ? (float)profile.NextLevelXp / needed : 1);
        if (leagues.GetIndex(profile.LeagueLevel) is >= 0 and var row)
            league.Sprite = Sprites.Find("icons/league-" + leagues.GetInternalName(row).ToLowerInvariant());
    }

    void Fill(float value)
    {
        if (share == value) return;
        experienceFill.SetFillAmountTimed(value, share is null ? 0 : FillSeconds, Easings.QuarticInOut);
        share = value;
    }

    static string Number(int amount) => amount.ToString("N0", StringTableComponent.CultureInfo);
}
