using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The free vaults as a product, so that they lie in the store among those for sale.</summary>
public static class FreeVaults
{
    /// <summary>The category that has them.</summary>
    public const string CategoryId = "Vaults";

    /// <summary>What the product shows. It has no rewards of its own, because nobody buys it.</summary>
    public static readonly IReadOnlyList<Reward> Picture = [new() { Type = RewardType.UnlockedVault, TypeId = Tier }];

    const int Tier = 1;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>When the next one is ready. Plays bring that moment nearer.</summary>
    public static long NextTimestamp =>
        Profile.Vaults.Where(vault => vault.Type == VaultType.Free).Select(vault => vault.ExpirationTimestamp).DefaultIfEmpty().Min();

    /// <summary>Its value is the number of vaults that can be opened. If there is none, it expires when the next one is ready.</summary>
    public static Product ToProduct()
    {
        var ready = Profile.UnlockedOrOpenFreeVaults.Count;
        return new()
        {
            ProductId = "freeVault",
            Name = $"$VAULT_NAME_{Tier}",
            Description = StringTableComponent.Instance!.LocalizeFormat("$FREE_VAULT_AVAILABLE", ready),
            ProductType = ProductType.Free,
            Value = ready,
            ExpirationTs = ready > 0 ? 0 : NextTimestamp,
        };
    }

    /// <summary>Opens a vault that is ready, or shows what the next one will contain.</summary>
    public static void Open(RectTransform shownBy)
    {
        if (Profile.UnlockedOrOpenFreeVaults is [var vault, ..])
        {
            VaultRewardsScreen.BeginOpenVault(vault);
            return;
        }
        var query = GameMenu.Instance!.GetLayout<VaultQueryWidget>();
        query.SetFreeVault();
        query.ShowWindow(shownBy);
    }
}

/// <summary>
/// The button that leads to the store. It shows how many free vaults can be opened there, and the offer that ends first.
/// </summary>
public sealed class StoreHUDWidget : Component
{
    public required SceneObject freeVaults, offer;
    public required EventTimerView timer;

    /// <summary>Only home has room for the offer's name, and for how many there are.</summary>
    public FluidText? offerName, offerCount;

    float untilNextLook;

    protected override void OnEnable() => untilNextLook = 0;

    protected override void OnUpdate()
    {
        if ((untilNextLook -= GameTime.RealDelta) > 0 || LocalPlayer.Instance?.Profile is not { } player) return;
        untilNextLook = 1;
        var ready = player.UnlockedOrOpenFreeVaults.Count;
        freeVaults.SetActive(ready > 0);
        freeVaults.Text.Text = $"{ready}";
        List<Product>? offers = null;
        StoreManagerComponent.Instance?.TryGetProducts(SpecialOffers.CategoryId, out offers);
        offer.SetActive(offers is not null);
        if (offers is not null) Show(offers);
    }

    void Show(List<Product> offers)
    {
        var first = offers.MinBy(product => product.ExpirationTs)!;
        timer.SetTimer(BackendManager.ServerTimestampToDateTime(first.ExpirationTs));
        offerName?.Text = first.Name ?? "";
        offerCount?.Text = offers.Count > 1 ? $"1/{offers.Count}" : "";
    }
}
