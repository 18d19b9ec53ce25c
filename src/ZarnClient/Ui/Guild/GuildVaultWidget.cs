using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The guild's vault on the page of the guild: the player's own chest if one waits for him, else the vault that is being filled, else the
/// time until the next one.
/// </summary>
public sealed class GuildVaultWidget : Component
{
    public required DisplayVault displayVault;
    public required GuildVaultProgress progress;
    public required SceneObject noGuildVaultInProgressParent, guildVaultInProgressParent;
    public required FluidText noGuildVaultText;
    public required FluidButton donateButton;

    /// <summary>In place of the button, for those who can't give anything now.</summary>
    public required FluidText donationNote;

    float timeSinceLastUpdate;

    bool IsInProgress => guildVaultInProgressParent.ActiveSelf;

    public void SetData(GuildVault? running)
    {
        var won = LocalPlayer.LocalProfile.Vaults.Find(vault => vault.Type == VaultType.Guild);
        var isInProgress = won is null && running is not null;
        guildVaultInProgressParent.SetActive(isInProgress);
        noGuildVaultInProgressParent.SetActive(!isInProgress);
        if (isInProgress)
        {
            progress.UpdateProgress();
            RefreshTimers();
            return;
        }
        noGuildVaultText.Text = won is null ? "$GUILD_VAULT_CLOSE_QUERY" : "$TEXT_GUILD_VAULT_READY";
        displayVault.SetData(won ?? Next(), onVaultOpen: Refresh);
    }

    protected override void OnEnable()
    {
        donateButton.Clicked.Add(this, GuildVaultScreen.Open);
        EventManager.Instance.AddListener<GuildUpdated>(this, Refresh);
    }

    protected override void OnUpdate()
    {
        if (IsInProgress && (timeSinceLastUpdate += GameTime.Delta) >= 1) RefreshTimers();
    }

    void Refresh() => SetData(GuildUtilities.LocalPlayerGuildVault);

    /// <summary>The vault of the next week, which isn't open yet.</summary>
    static Vault Next() => new()
    {
        Type = VaultType.Guild,
        State = VaultState.Locked,
        Tier = GuildVaultProgress.Chest,
        PlayerLeagueLevel = 1,
        ExpirationTimestamp = BackendManager.ToServerTimestamp(
            BackendManager.UtcNowServerAdjusted + GuildUtilities.TimeUntilGuildVaulStart),
    };

    void RefreshTimers()
    {
        timeSinceLastUpdate = 0;
        if (GuildUtilities.LocalPlayerGuildVault is not { } vault) return;
        var isExhausted = GuildUtilities.PointsRemainingToDonate < 1;
        donateButton.SceneObject.SetActive(!isExhausted);
        donationNote.SceneObject.SetActive(isExhausted);
        if (isExhausted) donationNote.Text = GuildVaultScreen.WhyNothingCanBeGiven(vault);
    }
}
