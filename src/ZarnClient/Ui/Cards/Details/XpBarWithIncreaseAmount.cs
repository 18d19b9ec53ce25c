/*
 * Measures two fills against the experience needed for the next level: blue for what the player
 * has, green for that plus the pending increase. Profile updates redraw both, and the increase
 * stays in force until SetXpIncreaseAmount gets another amount.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>Shows the player's experience and, in another colour, what an upgrade would add.</summary>
public sealed class XpBarWithIncreaseAmount : Component
{
    const float FillSeconds = 1;

    public required FluidText playerLevelText, xpIncreaseText, xpCurrentText;
    public required FluidImage expBarGreenFill, expBarBlueFill;

    int increaseXp;

    public void SetXpIncreaseAmount(int amount)
    {
        increaseXp = amount;
        xpIncreaseText.Text = amount > 0 ? $"+{amount}" : "";
        UpdateXpBar(FillSeconds);
    }

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
        if (LocalPlayer.Instance?.Profile is not null) UpdateXpBar(0);
    }

    void OnProfileUpdated() => UpdateXpBar(FillSeconds);

    void UpdateXpBar(float seconds)
    {
        var player = LocalPlayer.LocalProfile;
        playerLevelText.Text = $"{player.Level}";
        // At the top level, 0 skips the table lookup and makes Share return 1, so both fills are
        // full.
        var needed = player.IsAtMaxLevel ? 0 : Tables.PlayerLevels[player.Level].XpToNextLevel;
        xpCurrentText.Text = needed > 0
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", player.NextLevelXp, needed)
            : "$TEXT_MAXLEVEL";
        expBarBlueFill.SetFillAmountTimed(Share(player.NextLevelXp), seconds, Easings.QuarticInOut);
        // With 150 of 200 and 100 to come, blue runs to 0.75 while green jumps to 1, clamped from
        // 1.25.
        expBarGreenFill.FillAmount = Share(player.NextLevelXp + increaseXp);

        float Share(int xp) => needed > 0 ? Math.Clamp(xp / (float)needed, 0, 1) : 1;
    }
}
