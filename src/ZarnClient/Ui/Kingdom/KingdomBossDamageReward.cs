/*
 * Fills one damage milestone: its threshold, its contents and whether the player's vault for it
 * waits. SetData looks the vault up in the local profile and keeps it, and a click on
 * collectButton later opens that same one. Nothing here listens for profile changes, so the caller
 * runs SetData again to refresh the view.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A vault that the player's own damage to a gatekeeper brings.</summary>
public sealed class KingdomBossDamageReward : Component
{
    public required FluidButton collectButton;
    public required FluidText rewardText, damageText;
    public required FluidImage rewardImage;

    /// <summary>Lights up while the vault waits, and the dot on the bar when its damage is done.</summary>
    public required SceneObject glow, doneSign, reached;

    Vault? vault;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <param name="milestone">Its place, from 0.</param>
    public void SetData(int milestone, int damageNeeded, int damageDone, GateKeeperEventInfo info)
    {
        // For these vaults PlayerLeagueLevel holds the milestone's index, so milestone 2 finds the
        // vault with level 2.
        vault = Player.Vaults.Find(vault => vault.Type == info.MilestoneVaultType && vault.PlayerLeagueLevel == milestone);
        var isReached = damageDone >= damageNeeded;
        damageText.Text = damageNeeded.ToString("N0", StringTableComponent.CultureInfo);
        damageText.Color = isReached ? Ui.Cream : Ui.Quiet;
        collectButton.Interactable = vault is not null;
        glow.SetActive(vault is not null);
        reached.SetActive(isReached);
        // Reached with no vault waiting counts as done. The next line reads this state, so the
        // order matters.
        doneSign.SetActive(isReached && vault is null);
        rewardText.SceneObject.SetActive(!doneSign.ActiveSelf);
        ShowContents(info.MilestoneVaultTier, milestone);
    }

    protected override void OnWake() => collectButton.Clicked.Add(() => VaultRewardsScreen.BeginOpenVault(vault!));

    void ShowContents(int tier, int milestone)
    {
        // Gold takes precedence: only when the row is missing or its gold is 0 do icon and number
        // show the guaranteed cards.
        var gold = Tables.VaultContents.Find(tier, milestone)?.Gold ?? 0;
        var cards = Tables.VaultContents.GetGuaranteedCardCounts(tier, milestone).Total;
        rewardImage.Sprite = Sprites.Find(gold > 0 ? "icons/gold" : "icons/cards");
        rewardText.Text = (gold > 0 ? gold : cards).ToString("N0", StringTableComponent.CultureInfo);
    }
}
