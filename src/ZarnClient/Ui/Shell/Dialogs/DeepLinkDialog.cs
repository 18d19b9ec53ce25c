/*
 * Converts a shortfall into a price in crowns and stands between a button that the player can't
 * afford and its action. SetData remembers the currency, amount and button and computes the price;
 * OnShowBegin runs it again with the same inputs. When the spend button is pressed, a player with
 * enough crowns has the remembered button clicked for him and the purchase reported; otherwise, or
 * if crowns themselves are short, crowns are offered instead.
 */
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Closes the dialog that offers to pay with crowns.</summary>
public sealed class CloseDeepLinkDialog : StaticBaseEvent<CloseDeepLinkDialog>;

/// <summary>
/// Opens when the player can't pay for something. He can replace the missing amount with crowns. The dialog then presses the original
/// button for him.
/// </summary>
public sealed class DeepLinkDialog : Dialog
{
    const int CrownsIcon = 21;

    static readonly Dictionary<RewardType, (int Icon, string Picture)> Looks = new()
    {
        [RewardType.Crowns] = (21, "art/crowns-3"),
        [RewardType.Gold] = (23, "icons/gold"),
        [RewardType.Crystals] = (25, "icons/crystals"),
        [RewardType.Stone] = (31, "icons/stone"),
        [RewardType.PEP] = (32, "icons/spirit"),
    };

    public required FluidButton closeButton, invisibleCloseButton;
    public required UpgradeButton spendButton;
    public required FluidImage purchaseImage;
    public required FluidText purchaseText;

    UpgradeButton? targetButton;
    RewardType rewardType;
    int cost, crownsCost, currencyCost;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    public void SetData(RewardType currency, int amount, UpgradeButton target)
    {
        (rewardType, cost, targetButton) = (currency, amount, target);
        // A currency without an entry in Looks counts as 0 owned, so the whole amount is missing.
        var owned = Looks.ContainsKey(currency) ? Profile.GetCurrencyAmount((CurrencyType)currency) : 0;
        // For crowns the price stays whole and only the shortfall goes to currencyCost: 500 with
        // 120 owned gives 500 and 380. For other currencies only the missing part is priced in
        // crowns.
        if (currency == RewardType.Crowns) (crownsCost, currencyCost) = (amount, amount - Profile.Crowns);
        else
        {
            crownsCost = Tables.Prices.GetCrownsValue(currency, amount - owned);
            // Converts back from the crowns to be paid, not from the missing amount; the telemetry
            // uses this figure.
            currencyCost = Tables.Prices.GetCrownsConversionValue(currency, crownsCost);
        }
        (spendButton.SpriteNumber, spendButton.Title) = (CrownsIcon, "$NOT_ENOUGH_FUNDS_BTN_PURCHASE");
        spendButton.SetData(crownsCost, Profile.Crowns >= crownsCost, RewardType.Crowns);
        var (icon, picture) = Looks.GetValueOrDefault(currency);
        var missing = string.Create(StringTableComponent.CultureInfo, $"{amount - owned:N0}<sprite={icon}>");
        purchaseText.Text = StringTableComponent.Instance!.LocalizeFormat("$NOT_ENOUGH_FUNDS_MISSING", missing);
        purchaseImage.Sprite = picture is null ? null : Sprites.Find(picture);
    }

    public void OnSpendButtonPressed()
    {
        // Crowns can't be replaced with crowns, so that case ends here whatever the player owns,
        // and the remembered button isn't clicked.
        if (rewardType == RewardType.Crowns || Profile.Crowns < crownsCost)
        {
            SpecialOfferDialog.OfferCrowns(crownsCost);
            return;
        }
        // what the button does may open a dialog itself
        Close();
        // Nothing is deducted here; the dialog only repeats the click.
        targetButton!.Clicked.Send();
        TelemetryDeepLinkPurchase.SendMessage(
            Tables.Prices.GetCrownsConversionAsList(rewardType, currencyCost), targetButton.upgradeText.Text);
    }

    protected override void InitViews()
    {
        closeButton.Clicked.Add(Close);
        invisibleCloseButton.Clicked.Add(Close);
        spendButton.Clicked.Add(OnSpendButtonPressed);
    }

    /// <summary>The player may have bought crowns since the dialog was last visible.</summary>
    protected override void OnShowBegin()
    {
        CloseDeepLinkDialog.AddListener(this, Close);
        // Before the first SetData there is no button, and so nothing to recompute.
        if (targetButton is not null) SetData(rewardType, cost, targetButton);
    }
}
