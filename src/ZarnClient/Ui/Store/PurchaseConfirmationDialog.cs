using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Asks the player to confirm a purchase. For a vault, also shows its contents.</summary>
public sealed class PurchaseConfirmationDialog : Dialog
{
    /// <summary>The store's category for each currency that the player can have too little of.</summary>
    static readonly Dictionary<RewardType, string> Shelves = new()
    {
        [RewardType.Crowns] = "Crowns", [RewardType.Gold] = "Gold", [RewardType.Crystals] = "Crystals",
    };

    /// <summary>Where the ware stands. For a vault, the booth's counter is higher, because its contents are shown below.</summary>
    const float BesideVaultContents = -226, Alone = -352, Among = -376, AloneSize = 1.4f, CounterUp = 129;

    public required FluidText titleText, infoText;
    public required FluidImage leagueBadge;

    /// <summary>What is bought, if the product has a name of its own, and what it is good for.</summary>
    public required FluidText namesText, saleText;

    public required FluidButton cancelButton, closeButton, confirmButton;
    public required ProductContents contents;

    /// <summary>Gold, cards, guaranteed rare cards and guaranteed epic cards.</summary>
    public required DisplayReward[] vaultContents;

    public required SceneObject vaultRow;

    /// <summary>The market's booth, and the darkness behind a vault's contents.</summary>
    public required SceneObject booth, dusk;

    Product product = null!;

    public static void Ask(Product product) => Menu.Open<PurchaseConfirmationDialog>(dialog => dialog.SetData(product));

    public void SetData(Product wanted)
    {
        product = wanted;
        titleText.Text = product.Name ?? "";
        contents.SetData(product.Rewards ?? [], DisplayProduct.OwnPictureOf(product));
        confirmButton.SetText(StoreManagerComponent.GetSoftCurrencyDisplayPrice(product));
        confirmButton.SceneObject.Text.Color = Ui.PriceColor(StoreManagerComponent.CanPay(product));
        var vault = product.Rewards?.Find(RewardLooks.IsVault);
        var isAlone = vault is null && product.Rewards is not [_, _, ..];
        vaultRow.SetActive(vault is not null);
        contents.RectTransform.AnchoredPosition = contents.RectTransform.AnchoredPosition with
        {
            Y = vault is not null ? BesideVaultContents : isAlone ? Alone : Among,
        };
        contents.Transform.LocalScale = new(isAlone ? AloneSize : 1);
        booth.At(0, vault is null ? 0 : -CounterUp);
        dusk.SetActive(vault is not null);
        var league = LocalPlayer.LocalProfile.LeagueLevel;
        infoText.Text = vault is null ? "" : product.Label ?? $"$LEAGUE_FULL_{league}";
        infoText.SceneObject.SetActive(vault is not null);
        leagueBadge.Sprite = LeaguesHelperComponent.GetLeagueBadge(league);
        leagueBadge.SceneObject.SetActive(vault is not null && product.Label is null);
        namesText.Text = vault is not null || StringTableComponent.Instance is not { } texts ? ""
            : string.Join(", ", (product.Rewards ?? []).Select(reward => texts.SafeLocalize(RewardLooks.NameOf(reward))));
        saleText.Text = DisplayProduct.DescriptionOf(product);
        if (vault is not null) ShowContents(vault.TypeId, league);
    }

    protected override void InitViews()
    {
        cancelButton.Clicked.Add(Close);
        closeButton.Clicked.Add(Close);
        confirmButton.Clicked.Add(() => Buy(product));
    }

    /// <summary>New products may have new prices, so the dialog closes when the store is refreshed.</summary>
    protected override void OnShowBegin() => StoreRefreshed.AddListener(this, Close);

    void ShowContents(int tier, int league)
    {
        var cards = Tables.VaultContents.GetGuaranteedCardCounts(tier, league);
        Show(0, DisplayReward.DisplayType.Gold, Tables.VaultContents[(tier, league)].Gold);
        Show(1, DisplayReward.DisplayType.RandomCards, cards.Total);
        Show(2, DisplayReward.DisplayType.RandomCardRarity1, cards.Rares);
        Show(3, DisplayReward.DisplayType.RandomCardRarity2, cards.Epics);

        void Show(int place, DisplayReward.DisplayType type, int count)
        {
            vaultContents[place].SceneObject.SetActive(count > 0);
            if (count > 0) vaultContents[place].SetData(type, count);
        }
    }

    /// <summary>Buys without another question, or tells the player what he lacks.</summary>
    public static void Buy(Product product)
    {
        var isFree = StoreManagerComponent.IsFreeGift(product);
        if (!isFree && StoreManagerComponent.AdditionalCurrencyNeededToPurchase(product.Cost!) is > 0 and var missing)
        {
            OfferWhatIsMissing(product.Cost!.Type, missing);
            return;
        }
        Menu.Close<PurchaseConfirmationDialog>();
        StoreManagerComponent.Instance!.Purchase(product);
    }

    static async void OfferWhatIsMissing(RewardType currency, int missing)
    {
        var (key, shelf) = (currency.ToString().ToUpperInvariant(), Shelves.GetValueOrDefault(currency, ""));
        var title = $"$NOT_ENOUGH_FUNDS_TITLE_{key}";
        var message = StringTableComponent.Instance!.LocalizeFormat($"$NOT_ENOUGH_FUNDS_MSG_{key}", missing);
        if (!StoreManagerComponent.Instance!.TryGetProducts(shelf, out _)) await Menu.Tell(title, message);
        else if (await Menu.Ask(title, message, $"$NOT_ENOUGH_FUNDS_BTN_{key}"))
        {
            GameMenu.Instance!.Dialogs.PopAllLayouts();
            if (StoreScreen.IsOpen) GameMenu.Instance.GetLayout<StoreScreen>().ScrollToCategory(shelf);
            else SpecialOfferDialog.Open(shelf);
        }
    }
}
