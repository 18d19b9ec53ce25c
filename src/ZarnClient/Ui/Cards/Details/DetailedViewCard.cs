/*
 * Fills the entry from one card and passes clicks on with the entry itself as argument. SetData
 * comes first, as it derives the lock, colours and copies bar from the card. SetUnlocked and
 * SetAbilityUpgrade then overrule parts of that, so they have to be called again after each
 * SetData.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>An ability beside its hero: its card, name and effect. The selected one has a ring.</summary>
public sealed class DetailedViewCard : DisplayCardContainer
{
    public required FluidButton button;
    public required ButtonLook look;
    public required FluidText cardName, description;

    public BaseEvent<DetailedViewCard> OnClicked { get; } = new();

    public bool Selected
    {
        get;
        set
        {
            field = value;
            (look.Chosen, look.Faces) = (value, Ui.Faces(value ? "blue" : "night"));
        }
    }

    public override void SetData(Card? card)
    {
        // Stores the card and its cost, which the setters below read.
        base.SetData(card);
        if (card is null) return;
        var owned = card.Level > 0;
        displayCard.ShowLevel = owned && card.CardStatus != CardStatus.NoDistributeVisible;
        // Reads back the badge's state just set, so without a level badge there is no copies bar
        // either.
        displayCard.ShowUpgradeOption = displayCard.ShowLevel && card.CardType != CardType.Ability;
        displayCard.ShowActionPoints = owned;
        cardName.Text = displayCard.DisplayName;
        description.Text = CardLooks.DescriptionOf(card.CardId);
        CTAHelperCards.Instance?.CardSeen(card);
    }

    /// <summary>Shows the card in full colour even if the player doesn't have it.</summary>
    public void SetUnlocked()
    {
        displayCard.ShowLockImage = false;
        displayCard.DisplayCardImageMode = DisplayCardImageMode.Color;
    }

    /// <summary>
    /// At the top level it does nothing, and the bar stays hidden as SetData left it.
    /// </summary>
    public void SetAbilityUpgrade()
    {
        if (Card is { CardType: CardType.Ability } card && card.NextLevel is not null)
            displayCard.SetNonCountUpgradeStatus(CardUtilities.CheckCanUpgrade(card), CardUtilities.CheckCanAfford(card));
    }

    protected override void OnEnable() => button.Clicked.Add(this, SendOnClicked);

    void SendOnClicked() => OnClicked.SendMessage(this);
}
