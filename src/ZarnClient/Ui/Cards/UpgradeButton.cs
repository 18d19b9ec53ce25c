using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// A button with a price. If the player can't pay, a press shows him where to get the currency. The button is grey if the action isn't
/// possible at all. The second press of a double click buys nothing that wasn't there at the first.
/// </summary>
public class UpgradeButton : FluidButton
{
    const string Free = "$FREE_PURCHASE";
    const double SecondsToRead = 0.4;

    public FluidText goldCost = null!, upgradeText = null!;

    /// <summary>The line through the old price, and the new price. Buttons without them never show a discount.</summary>
    public SceneObject? discountSlash, discountPriceRoot;

    public FluidText? discountText;
    public Color availableColor = Ui.PriceColor(canPay: true), unavailableColor = Ui.PriceColor(canPay: false);

    /// <summary>The button's colour while the action is possible.</summary>
    public string color = "amber";

    double shownSince = double.NegativeInfinity;
    int cost, normalCost = -1;
    RewardType rewardType;

    public string Title { get; set; } = "";

    /// <summary>The number of the currency's icon in texts.</summary>
    public int SpriteNumber { get; set; }

    public bool CanAfford { get; private set; }

    /// <summary>Whether the action is possible, apart from its price.</summary>
    public bool CanUpgrade { get; set; } = true;

    public bool Showing
    {
        get;
        set
        {
            field = value;
            SceneObject.SetActive(value);
        }
    }

    public bool IsDiscounted => normalCost > 0 && cost < normalCost;

    /// <param name="baseCost">The price without a discount. Negative if there is no discount.</param>
    public void SetData(int actualCost, bool available, RewardType currency, int baseCost = -1)
    {
        if (cost != actualCost) shownSince = GameTime.RealNow;
        (cost, normalCost, rewardType) = (actualCost, baseCost, currency);
        discountPriceRoot?.SetActive(IsDiscounted);
        discountSlash?.SetActive(IsDiscounted);
        if (discountText is not null) discountText.Text = cost < 1 ? Free : Price(cost);
        var shown = baseCost < 0 ? actualCost : baseCost;
        goldCost.Text = shown == 0 ? Free : Price(shown);
        goldCost.Color = available ? availableColor : unavailableColor;
        upgradeText.Text = Title;
        SetUpgradeAvailable(actualCost > 0 && available);
    }

    /// <summary>For an action that can be free.</summary>
    public void SetPrice(int price, RewardType currency, bool isFree)
    {
        SetData(isFree ? 0 : price, isFree || LocalPlayer.LocalProfile.GetCurrencyAmount((CurrencyType)currency) >= price, currency, price);
        if (isFree || price == 0) SetUpgradeAvailable(true);
    }

    public void SetUpgradeAvailable(bool on)
    {
        CanAfford = on;
        Interactable = true;
        var faces = Ui.Faces(color);
        SceneObject.Get<ButtonLook>()?.Faces = CanUpgrade ? faces : [faces[^1], faces[^1], faces[^1], faces[^1]];
        upgradeText.Color = upgradeText.Color.WithAlpha(CanUpgrade ? 1 : 0.7f);
    }

    public void ForceShowDiscount()
    {
        discountPriceRoot?.SetActive(true);
        discountSlash?.SetActive(true);
        (cost, goldCost.Text) = (0, Price(0));
        SetUpgradeAvailable(true);
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.IsDoubleClick && GameTime.RealNow - shownSince < SecondsToRead) return;
        if (CanAfford || IsDiscounted) base.OnPointerClick(pointer);
        else if (cost > 0 && CanUpgrade) LeadToFunds();
        else if (ToolTipMsg.Length > 0)
            FluidButtonToolTipEvent.SendMessage(Transform.Position.X, Transform.Position.Y, Transform.Position.Z, ToolTipMsg);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        shownSince = GameTime.RealNow;
    }

    protected override void OnClick() => AudioManager.Instance?.PlayUIAudio(UIAudioClipID.ButtonClick5);

    /// <summary>Crowns can be bought or spent while the price is shown.</summary>
    protected override void OnUpdate()
    {
        if (rewardType != RewardType.Crowns || CanAfford == LocalPlayer.LocalProfile.Crowns >= cost) return;
        SetUpgradeAvailable(!CanAfford);
        goldCost.Color = CanAfford ? availableColor : unavailableColor;
    }

    void LeadToFunds()
    {
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.ButtonClickDeepLinkedCrowns);
        if (rewardType == RewardType.Crowns) SpecialOfferDialog.OfferCrowns(cost);
        else Menu.Open<DeepLinkDialog>(dialog => dialog.SetData(rewardType, cost, this));
    }

    string Price(int amount) => string.Create(StringTableComponent.CultureInfo, $"<sprite={SpriteNumber}>{amount:N0}");
}
