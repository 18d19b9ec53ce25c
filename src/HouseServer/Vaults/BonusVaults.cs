using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Which rewards fill the bonus vault.</summary>
enum BonusKind { Mission, Challenge }

/// <summary>
/// Missions and challenges fill one vault each. While a full one waits to be opened, the points for the next are counted.
/// </summary>
static class BonusVaults
{
    const int Tier = 12;

    public static void AddBonusPoints(this Visit visit, BonusKind kind, int points)
    {
        ItemOf(visit.Profile, kind).Points += points;
        visit.FillBonusVault(kind);
    }

    /// <summary>Gives the vault when it is full. Also called after the previous one has been opened.</summary>
    public static void FillBonusVault(this Visit visit, BonusKind kind)
    {
        var (item, full) = (ItemOf(visit.Profile, kind), Tuning.Game.BonusPointsPerVault);
        if (item.Points < full
            || visit.Profile.Vaults.Exists(vault => vault.Type == VaultType.Bonus && vault.ContextualData == (int)kind))
        {
            return;
        }
        item.Points -= full;
        visit.AddVault(VaultType.Bonus, Tier, VaultState.Unlocked, (int)kind);
    }

    static BonusItem ItemOf(PlayerProfile profile, BonusKind kind)
    {
        var vault = profile.BonusVault ??= new();
        return kind == BonusKind.Mission ? vault.Mission ??= new() : vault.GoddessChallenge ??= new();
    }
}
