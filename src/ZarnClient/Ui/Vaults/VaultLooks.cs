using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The pictures, names and remaining times of vaults.</summary>
public static class VaultLooks
{
    const string Unknown = "free-closed";
    const int SeasonVault = 9;

    public static Sprite? PictureOf(int tier) => Sprites.Find("vaults/" + (Tables.Vaults.Find(tier)?.Image ?? Unknown));

    /// <summary>The key of the vault's name. Season vaults are named after their event.</summary>
    public static string NameOf(Vault vault)
    {
        if (vault.Tier != SeasonVault) return $"$VAULT_NAME_{vault.Tier}";
        var won = vault.AdditionalData ?? new();
        var forGuild = won.EventType == EventType.KingdomGames && won.PrizeDataKey == "guildPrizeData";
        return $"$VAULT_NAME_{SeasonVault}_{(int)won.EventType}{(forGuild ? "_GUILD" : "")}";
    }

    /// <summary>
    /// The time until the vault is unlocked. For a vault whose unlocking hasn't started, how long it will take. For a guild's vault, the
    /// time until it starts.
    /// </summary>
    public static TimeSpan CalcRemainingLockTime(Vault vault) => vault.State switch
    {
        VaultState.Locked when vault.Type != VaultType.Guild => TimeSpan.FromSeconds(vault.UnlockDuration),
        VaultState.Locked or VaultState.Unlocking when BackendManager.Instance?.Communicator is not null =>
            BackendManager.ServerTimestampToDateTime(vault.ExpirationTimestamp) - BackendManager.UtcNowServerAdjusted,
        _ => TimeSpan.Zero,
    };

    /// <summary>Only one vault can be unlocking at a time.</summary>
    public static bool HasUnlockingRaidVault() =>
        LocalPlayer.LocalProfile.Vaults.Exists(vault => vault.Type == VaultType.Raid && vault.State == VaultState.Unlocking);

    public static bool IsReady(Vault vault) => vault.State is VaultState.Unlocked or VaultState.Opened;
}
