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
        playerName.Text = profile.PlayerName ?? "";
        avatar.Sprite = CardLooks.Avatar(profile.Avatar ?? "");
        level.Text = Number(profile.Level);
        medals.Text = Number(profile.Medals);
        var needed = Tables.PlayerLevels[profile.Level].XpToNextLevel;
        experience.Text = needed > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", profile.NextLevelXp, needed)
            : "$TEXT_MAXLEVEL";
        Fill(needed > 0 ? (float)profile.NextLevelXp / needed : 1);
        if (Tables.Leagues.Find(profile.LeagueLevel) is { } row)
            league.Sprite = Sprites.Find("icons/league-" + row.Name.ToLowerInvariant());
    }

    void Fill(float value)
    {
        if (share == value) return;
        experienceFill.SetFillAmountTimed(value, share is null ? 0 : FillSeconds, Easings.QuarticInOut);
        share = value;
    }

    static string Number(int amount) => amount.ToString("N0", StringTableComponent.CultureInfo);
}
