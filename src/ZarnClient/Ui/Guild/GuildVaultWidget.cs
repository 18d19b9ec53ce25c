using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows how full the guild's vault is, and how much time is left to fill it.</summary>
public sealed class GuildVaultWidget : Component
{
    public required FluidText tierText, timeText, pointsText;
    public required FluidImage fill;
    public required SceneObject time, points;
    public required FluidButton giveButton;

    GuildVault? vault;
    float untilTick;

    /// <param name="running">Null if no vault can be filled at the moment.</param>
    public void SetData(GuildVault? running)
    {
        vault = running;
        var (isOpen, tier) = (vault is not null, vault?.Tier ?? 0);
        time.SetActive(isOpen);
        points.SetActive(isOpen);
        giveButton.SceneObject.SetActive(isOpen && tier < GuildUtilities.MaxGuildVaultTier);
        tierText.Text = isOpen
            ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_GUILD_TIER", tier)
            : StringTableComponent.Instance!.LocalizeFormat(
                "$TEXT_GUILD_VAULT_OPENS", Utility.FormatTimerText(GuildUtilities.TimeUntilGuildVaulStart, animating: true));
        if (vault is null) return;
        var isFull = tier >= GuildUtilities.MaxGuildVaultTier;
        var wanted = isFull ? 0 : GuildUtilities.VaultTierRequirements(tier);
        pointsText.Text = isFull
            ? "$GUILD_WALL_MSG_GUILD_VAULT_TIER_MAXED_OUT"
            : $"{GuildUIUtilities.Number(vault.DonatedPoints)}/{GuildUIUtilities.Number(wanted)}";
        fill.FillAmount = isFull ? 1 : vault.DonatedPoints / (float)wanted;
        ShowTime();
    }

    protected override void OnEnable() => giveButton.Clicked.Add(this, GuildDonationDialog.Open);

    protected override void OnUpdate()
    {
        if ((untilTick -= GameTime.Delta) <= 0) ShowTime();
    }

    void ShowTime()
    {
        untilTick = 1;
        if (vault is not null)
        {
            timeText.Text = Utility.FormatTimerText(
                BackendManager.ServerTimestampToDateTime(vault.EndTs) - BackendManager.UtcNowServerAdjusted, animating: true);
        }
    }
}
