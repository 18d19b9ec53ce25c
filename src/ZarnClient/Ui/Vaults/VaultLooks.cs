using Engine.Graphics;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>What vaults look like, how they are called, and how long they stay locked.</summary>
public static class VaultLooks
{
    const string Unknown = "free-closed";
    const int SeasonVault = 9;

    public static Sprite? PictureOf(int tier, bool open = false)
    {
        var vaults = VaultSimDataFacade.Instance;
        var picture = vaults.GetIndex(tier) is >= 0 and var row ? vaults.ImageName(row) : Unknown;
        return Sprites.Find("vaults/" + (open ? picture.Replace("-closed", "-open") : picture));
    }

    /// <summary>The key of its name. Season vaults are named after what they were won in.</summary>
    public static string NameOf(Vault vault)
    {
        if (vault.Tier != SeasonVault) return $"$VAULT_NAME_{vault.Tier}";
        var won = vault.AdditionalData ?? new();
        var forGuild = won.EventType == EventType.KingdomGames && won.PrizeDataKey == "guildPrizeData";
        return $"$VAULT_NAME_{SeasonVault}_{(int)won.EventType}{(forGuild ? "_GUILD" : "")}";
    }

    /// <summary>Until it is unlocked, or for one that nobody has started yet, how long that will take. A guild's vault waits for its start.</summary>
    public static TimeSpan CalcRemainingLockTime(Vault vault) => (VaultState)vault.State switch
    {
        VaultState.Locked when vault.Type != (int)VaultType.Guild => TimeSpan.FromSeconds(vault.UnlockDuration),
        VaultState.Locked or VaultState.Unlocking when BackendManager.Instance?.Communicator is not null =>
            BackendManager.ServerTimestampToDateTime(vault.ExpirationTimestamp) - BackendManager.UtcNowServerAdjusted,
        _ => TimeSpan.Zero,
    };

    /// <summary>Only one lock works at a time.</summary>
    public static bool HasUnlockingRaidVault() =>
        LocalPlayer.LocalProfile.Vaults.Exists(vault => vault.Type == (int)VaultType.Raid && vault.State == (int)VaultState.Unlocking);

    public static bool IsReady(Vault vault) => (VaultState)vault.State is VaultState.Unlocked or VaultState.Opened;
}
