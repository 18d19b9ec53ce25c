/*
 * Creates vaults with their timers and puts them into the profile. New builds them both for
 * AddVault, which also reports the vault in the answer, and for StockFreeVaults, which adds the
 * two free ones without reporting them.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Adds vaults to the player's profile.</summary>
static class GiveVault
{
    public const int FreeVaultTier = 1;

    public static Vault AddVault(this Visit visit, VaultType type, int tier, VaultState state, int contextualData = 0)
    {
        var vault = New(visit, type, tier, state, contextualData);
        visit.Profile.Vaults.Add(vault);
        visit.Answer.Add(SyncElementType.vaults, vault);
        return vault;
    }

    /// <summary>There are always two free vaults: one is ready or unlocking while the other waits.</summary>
    public static void StockFreeVaults(this Visit visit)
    {
        for (var slot = 0; slot < 2; slot++)
        {
            // Slot 0 can be opened at once, while slot 1 starts its full unlock time now.
            var vault = New(visit, VaultType.Free, FreeVaultTier, slot == 0 ? VaultState.Unlocked : VaultState.Unlocking, 0);
            vault.Slot = slot;
            visit.Profile.Vaults.Add(vault);
        }
    }

    static Vault New(Visit visit, VaultType type, int tier, VaultState state, int contextualData)
    {
        var profile = visit.Profile;
        // A tier without a row gets 0 seconds, so its timer has run out as soon as it starts.
        var seconds = Tables.Vaults.Find(tier)?.UnlockTimeIn(profile.LeagueLevel) ?? 0;
        return new()
        {
            Id = $"v-{++visit.Notes.Records}",
            Type = type,
            Tier = tier,
            State = state,
            Slot = type == VaultType.Raid ? FreeSlot(profile) : 0,
            UnlockDuration = seconds,
            ExpirationTimestamp = visit.Now + (state == VaultState.Unlocking ? seconds * 1000L : 0),
            PlayerLeagueLevel = profile.LeagueLevel,
            ContextualData = contextualData,
        };
    }

    /// <summary>
    /// Gives the lowest number that no raid vault holds: 1 if 0 and 2 are taken, 0 if there are
    /// none.
    /// </summary>
    static int FreeSlot(PlayerProfile profile)
    {
        var taken = profile.Vaults.Where(vault => vault.Type == VaultType.Raid).Select(vault => vault.Slot).ToHashSet();
        return Enumerable.Range(0, int.MaxValue).First(slot => !taken.Contains(slot));
    }
}
