/*
 * Lets the player pick a card and give copies of it to his guild. A DonationCard announces its
 * card through DonationCardSelected, and DonationCardPopup, which listens while enabled, shows
 * that card with its rewards. The popup works out how many copies may be given, and its two
 * buttons send DonateToGuildVault with one copy or with that maximum.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player has chosen a card to give to his guild.</summary>
public sealed class DonationCardSelected : StaticBaseEvent<DonationCardSelected, Card>;

/// <summary>A card of the player, with the points that one copy of it is worth to his guild.</summary>
public sealed class DonationCard : Component
{
    public required DisplayCard displayCard;
    public required FluidText pointValueText;
    public required FluidButton button;

    public Card Card { get; private set; } = new();

    /// <summary>
    /// Can be called again for another card: the press handler reads Card at the time of the press,
    /// so it needs no new wiring.
    /// </summary>
    public void SetData(Card card, int pointsRemaining)
    {
        Card = card;
        displayCard.SetData(card);
        (displayCard.ShowActionPoints, displayCard.ShowLevel, displayCard.ShowUpgradeOption) = (false, true, true);
        pointValueText.Text = $"+{Tables.Donations[card.Rarity].Points}";
        button.Interactable = GuildUtilities.CanLocalPlayerDonate(card, pointsRemaining);
        displayCard.DisplayCardImageMode = button.Interactable ? DisplayCardImageMode.Color : DisplayCardImageMode.Greyscale;
    }

    protected override void OnEnable() => button.Clicked.Add(this, () => DonationCardSelected.SendMessage(Card));
}

/// <summary>The chosen card, with what its donor gets for it. He gives one copy, or as many as he has and may.</summary>
public sealed class DonationCardPopup : Component
{
    public const string Given = "Given";

    public required SceneObject container, hint;
    public required DisplayCard displayCard;
    public required FluidText cardName, copies, xpAmount, goldAmount;
    public required FluidButton donateButton, donateAllButton, closeButton;

    /// <summary>Lets the amounts hop with each gift.</summary>
    public required Animator rewardAnimation;

    /// <summary>
    /// Set by SetData and read when the button for all copies is pressed.
    /// </summary>
    int maxCanDonate;

    public Card? CurrentCard { get; private set; }
    public bool IsVisible => container.ActiveSelf;

    public void SetData(Card card)
    {
        CurrentCard = card;
        displayCard.SetData(card);
        (displayCard.ShowActionPoints, displayCard.ShowLevel) = (false, true);
        cardName.Text = displayCard.DisplayName;
        copies.Text = StringTableComponent.Instance!.LocalizeFormat("$GUILD_DONATION_COPIES", card.Count);
        var points = Tables.Donations[card.Rarity].Points;
        // The division drops the remainder: with 25 points left, 10 points a copy and 4 copies
        // owned, 2 can be given. The outer Max turns a negative rest into 0.
        maxCanDonate = Math.Max(0, Math.Min(GuildUtilities.PointsRemainingToDonate / points, card.Count));
        // Min(1, maxCanDonate) is 0 when nothing can be given, which makes the offer 0 points and
        // so disables the button in Offer.
        Offer(donateButton, "$BTN_DONATE", Math.Min(1, maxCanDonate) * points);
        Offer(donateAllButton, "$BTN_DONATE_ALL", maxCanDonate * points);
        ShowReward(1);
        container.SetActive(true);
        hint.SetActive(false);
    }

    /// <summary>
    /// Container and hint swap places here and in SetData, so one of them is active at a time.
    /// </summary>
    public void Hide()
    {
        CurrentCard = null;
        container.SetActive(false);
        hint.SetActive(true);
    }

    protected override void OnEnable()
    {
        DonationCardSelected.AddListener(this, SetData);
        donateButton.Clicked.Add(this, () => Donate(1));
        donateAllButton.Clicked.Add(this, () => Donate(maxCanDonate));
        closeButton.Clicked.Add(this, Hide);
    }

    static void Offer(FluidButton button, string words, int points)
    {
        var texts = StringTableComponent.Instance!;
        button.SetText(texts.LocalizeFormat("$GUILD_DONATION_OFFER", texts.Localize(words), points));
        button.Interactable = points > 0;
    }

    /// <summary>
    /// Shows the reward for this count and plays the animation before sending, without waiting for
    /// an answer.
    /// </summary>
    void Donate(int count)
    {
        ShowReward(count);
        rewardAnimation.Play(Given);
        DonateToGuildVault.SendMessage(CurrentCard!, count);
    }

    /// <summary>
    /// Needs CurrentCard, so SetData assigns it before calling this. With 3 copies worth 20 gold
    /// each it shows the number 60.
    /// </summary>
    void ShowReward(int count)
    {
        var worth = Tables.Donations[CurrentCard!.Rarity];
        goldAmount.Text = $"+{GuildUIUtilities.Number(count * worth.Gold)}";
        xpAmount.Text = $"+{GuildUIUtilities.Number(count * worth.Experience)}";
    }
}
