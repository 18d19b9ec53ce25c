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
    public required FluidButton cancelButton, closeButton, confirmButton;
    public required ProductContents contents;

    /// <summary>Gold, cards, guaranteed rare cards and guaranteed epic cards.</summary>
    public required DisplayReward[] vaultContents;

    public required SceneObject vaultRow;

    /// <summary>The market's booth, and the darkness behind a vault's contents.</summary>
    public required SceneObject booth, dusk;

    Product product = null!;

    static GameMenu Menu => GameMenu.Instance!;
    static FluidLayoutStack Dialogs => Menu.GetStack(GameMenuLayoutCollectionID.Dialog);

    public static void Ask(Product product)
    {
        var dialog = Menu.GetLayout<PurchaseConfirmationDialog>();
        dialog.SetData(product);
        Dialogs.PushLayout(dialog);
    }

    public void SetData(Product wanted)
    {
        product = wanted;
        titleText.Text = product.Name ?? "";
        contents.SetData(product.Rewards ?? [], DisplayProduct.OwnPictureOf(product));
        confirmButton.SetText(StoreManagerComponent.GetSoftCurrencyDisplayPrice(product));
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
        infoText.Text = vault is null ? "" : $"$LEAGUE_FULL_{LocalPlayer.LocalProfile.LeagueLevel}";
        infoText.SceneObject.SetActive(vault is not null);
        if (vault is not null) ShowContents(vault.TypeId, LocalPlayer.LocalProfile.LeagueLevel);
    }

    protected override void InitViews()
    {
        cancelButton.Clicked.Add(CancelPurchase);
        closeButton.Clicked.Add(CancelPurchase);
        confirmButton.Clicked.Add(ConfirmPurchase);
    }

    /// <summary>New products may have new prices, so the dialog closes when the store is refreshed.</summary>
    protected override void OnShowBegin() => StoreRefreshed.AddListener(this, CancelPurchase);

    protected override bool OnBackButtonPressed()
    {
        CancelPurchase();
        return true;
    }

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
            if (count > 0) vaultContents[place].SetData(type, count, countBelow: true);
        }
    }

    void CancelPurchase() => Close();

    void ConfirmPurchase() => Buy(product, Close);

    /// <summary>Buys without a question, or tells the player what he lacks.</summary>
    public static void Buy(Product product, Action? done = null)
    {
        if (!StoreManagerComponent.IsFreeGift(product)
            && StoreManagerComponent.AdditionalCurrencyNeededToPurchase(product.Cost!) is > 0 and var missing)
        {
            TellWhatIsMissing(product.Cost!.Type, missing);
            return;
        }
        var waiting = Menu.GetLayout<MultiOptionDialog>("WaitingDialog");
        waiting.SetData("$DLG_WAIT_TITLE", "");
        Dialogs.PushLayout(waiting, callHide: false);
        StoreManagerComponent.Instance!.Purchase(product, (_, _) =>
        {
            waiting.Close();
            done?.Invoke();
        });
    }

    static void TellWhatIsMissing(RewardType currency, int missing)
    {
        var (key, shelf) = (currency.ToString().ToUpperInvariant(), Shelves.GetValueOrDefault(currency, ""));
        var dialog = Menu.GetLayout<MultiOptionDialog>();
        var title = $"$NOT_ENOUGH_FUNDS_TITLE_{key}";
        var message = StringTableComponent.Instance!.LocalizeFormat($"$NOT_ENOUGH_FUNDS_MSG_{key}", missing);
        if (StoreManagerComponent.Instance!.TryGetProducts(shelf, out _))
            dialog.SetData(title, message, "$BTN_CANCEL", Back, $"$NOT_ENOUGH_FUNDS_BTN_{key}", GoToShelf);
        else dialog.SetData(title, message, "$BTN_OK", Back);
        Dialogs.PushLayout(dialog);

        void Back() => Dialogs.PopLayout();

        void GoToShelf()
        {
            Dialogs.PopAllLayouts();
            if (StoreScreen.IsOpen) Menu.GetLayout<StoreScreen>().ScrollToCategory(shelf);
            else SpecialOfferDialog.Open(shelf);
        }
    }
}
