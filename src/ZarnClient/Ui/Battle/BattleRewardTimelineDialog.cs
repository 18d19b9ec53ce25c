using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows which vaults the next victories will bring, the nearest first.</summary>
public sealed class BattleRewardTimelineDialog : Window
{
    /// <summary>Raids a player can't foresee.</summary>
    const int Unknown = -1;

    /// <summary>The vaults that everybody hopes for. They are always listed.</summary>
    static readonly int[] VaultTiers = [3, 4, 5, 6, 7];

    public required FluidViewPool<TimelineVault> pool;
    public required Engine.Transform itemParent;
    public required FluidButton close;

    /// <summary>Each kind of vault with the number of victories until the first one, also from the next league's sequence.</summary>
    public static IEnumerable<(int Tier, int Raids)> Upcoming(PlayerProfile player)
    {
        var next = player.RaidVaultSequence?.Next(player.LeagueLevel) ?? new();
        List<int> tiers = [.. next.Tiers.Skip(next.Progress)];
        foreach (var tier in Tables.RaidVaults.Find(player.LeagueLevel + 1)?.Tiers ?? [])
            if (VaultTiers.Except(tiers).Any()) tiers.Add(tier);
        return tiers.Distinct().Select(tier => (tier, tiers.IndexOf(tier) + 1))
            .Concat(VaultTiers.Except(tiers).Select(tier => (tier, Unknown)));
    }

    protected override void InitViews() => close.Clicked.Add(Close);

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        pool.ReleaseAll();
        foreach (var (tier, raids) in Upcoming(LocalPlayer.LocalProfile)) pool.Acquire(itemParent, vault => vault.Set(tier, raids));
    }
}

/// <summary>A vault that a coming victory brings. A press shows what is in it.</summary>
public sealed class TimelineVault : Engine.Component
{
    public required FluidText text;
    public required FluidImage image;
    public required FluidButton button;

    int vaultTier;

    public void Set(int tier, int raids)
    {
        vaultTier = tier;
        image.Sprite = VaultLooks.PictureOf(tier);
        text.Text = raids switch { < 0 => "?", < 2 => "$BTN_VAULT_NEXT", _ => $"{raids}" };
    }

    protected override void OnEnable() => button.Clicked.Add(this, ShowContents);

    void ShowContents()
    {
        var vault = new Vault { Type = VaultType.Raid, Tier = vaultTier, PlayerLeagueLevel = LocalPlayer.LocalProfile.LeagueLevel };
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        query.SetData(vault, TimeSpan.FromSeconds(Tables.Vaults[vaultTier].UnlockTimeIn(vault.PlayerLeagueLevel)));
        query.ShowWindow(image.RectTransform);
    }
}
