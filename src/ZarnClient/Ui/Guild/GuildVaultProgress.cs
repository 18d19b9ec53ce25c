/*
 * Draws the current tier, the points and the remaining time of the guild's running vault.
 * UpdateProgress redraws everything when the component is enabled and after each GuildUpdated,
 * while OnUpdate renews only the time. Without a running vault the old contents stay.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows how full the guild's vault is, and how much time is left. A press on it shows what is in it for everybody.</summary>
public sealed class GuildVaultProgress : Component
{
    /// <summary>The kind of vault that members get, and the best of it.</summary>
    public const int Chest = 8, HighestChest = 8;

    public required FluidText tier, progress, timeRemaining;
    public required FluidImage fillProgress;
    public required FluidButton toolTipButton;

    float timeSinceLastUpdate;

    public void UpdateProgress()
    {
        if (GuildUtilities.LocalPlayerGuildVault is not { } vault) return;
        var tiers = GuildUtilities.MaxGuildVaultTier;
        // Tier counts from 0 and can reach the number of tiers, so the index is capped. With 5
        // tiers, a Tier of 5 uses requirement 4, shows "5" as the tier and counts as full.
        var requirement = GuildUtilities.VaultTierRequirements(Math.Min(tiers - 1, vault.Tier));
        var points = vault.Tier >= tiers ? requirement : vault.DonatedPoints;
        tier.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_GUILD_TIER", Math.Min(tiers, vault.Tier + 1));
        progress.Text = $"{GuildUIUtilities.Number(points)}/{GuildUIUtilities.Number(requirement)}";
        // The cast keeps the fraction: 50 of 200 points gives 0.25, where whole numbers would give
        // 0.
        fillProgress.FillAmount = points / (float)requirement;
        UpdateTimer();
    }

    protected override void OnEnable()
    {
        toolTipButton.Clicked.Add(this, ShowToolTip);
        EventManager.Instance.AddListener<GuildUpdated>(this, UpdateProgress);
        UpdateProgress();
    }

    protected override void OnUpdate()
    {
        if ((timeSinceLastUpdate += GameTime.Delta) >= 1) UpdateTimer();
    }

    void UpdateTimer()
    {
        timeSinceLastUpdate = 0;
        if (GuildUtilities.TimeUntilGuildVaultEnd is { } left) timeRemaining.Text = Utility.FormatTimerText(left, animating: true);
    }

    void ShowToolTip()
    {
        if (GuildUtilities.LocalPlayerGuildVault is not { } vault) return;
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        // Tier is the fixed kind of chest here. The guild's progress goes into PlayerLeagueLevel
        // instead: a vault Tier of 2 gives 3, and nothing goes above 8.
        var prize = new Vault { Type = VaultType.Guild, Tier = Chest, PlayerLeagueLevel = Math.Min(vault.Tier + 1, HighestChest) };
        query.SetData(prize, TimeSpan.Zero);
        query.ShowWindow(toolTipButton.RectTransform);
    }
}
