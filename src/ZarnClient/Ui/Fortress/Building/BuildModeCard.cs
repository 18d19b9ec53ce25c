/*
 * Shows a deck card with its price and placed copies, and reports presses on it. SetData fills the
 * card and calls SetCost, which works out the price; ShowAffordability then compares that price
 * with the points left, so it must come after SetCost. CanTap, set by RestrictBuildableCards,
 * silences the preview here and stops CardDrawing from drawing the card out.
 */
using System.Globalization;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>A card of the deck was pressed (true) or released (false).</summary>
public sealed class BuildModeCardPreviewToggled : StaticBaseEvent<BuildModeCardPreviewToggled, Card, bool>;

/// <summary>A card of the deck, with the cost of placing another copy and the number of copies in the fortress.</summary>
public sealed class BuildModeCard : DisplayCardContainer, IPointerDown, IPointerUp
{
    public static readonly Color TooDear = "#FF6A5A";

    public required SceneObject infoContainer, roomCostIcon, spellCostIcon, countBadge;
    public required Odometer cost;
    public required FluidText count;

    /// <summary>Plays "CostChanged".</summary>
    public required Animator animator;

    public int CostValue => cost.Value;

    /// <summary>False while a tutorial asks the player to use another card.</summary>
    public bool CanTap { get; private set; } = true;

    public override void SetData(Card? card)
    {
        base.SetData(card);
        if (card is null) return;
        displayCard.ShowActionPoints = displayCard.ShowCount = false;
        displayCard.ShowLevel = card.CardStatus != CardStatus.NoDistributeVisible;
        if (!displayCard.ShowLevel) displayCard.ShowTypeOnly();
        SetCost(immediate: true);
    }

    public void SetCost(bool immediate)
    {
        var placed = CardUtilities.Count(Card!);
        var price = CardUtilities.GetDynamicBuildModeCost(Card!, placed);
        countBadge.SetActive(placed > 0);
        count.Text = placed.ToString(CultureInfo.InvariantCulture);
        infoContainer.SetActive(price != 0 && !CardUtilities.IsComplete(Card!));
        var isSpell = Card!.CardType == CardType.Spell;
        roomCostIcon.SetActive(!isSpell);
        spellCostIcon.SetActive(isSpell);
        // SetValue must stay on the left: it stores the price and returns whether it changed, and
        // behind !immediate it would be skipped for immediate updates.
        if (cost.SetValue(price, immediate || price == 0) && !immediate) animator.SetTrigger("CostChanged");
    }

    public void ShowAffordability(int pointsLeft)
    {
        // With 30 points left, a cost of 30 is affordable and 31 isn't. With -5 left, even a free
        // card turns grey.
        var affordable = pointsLeft >= CostValue && !CardUtilities.IsComplete(Card!);
        displayCard.DisplayCardImageMode = affordable ? DisplayCardImageMode.Color : DisplayCardImageMode.Greyscale;
        cost.Text.Color = affordable ? Ui.Cream : TooDear;
    }

    public void OnPointerDown(PointerEvent pointer) => Preview(true);
    public void OnPointerUp(PointerEvent pointer) => Preview(false);

    protected override void OnEnable()
    {
        // A restriction doesn't outlast the card being enabled again.
        CanTap = true;
        EventManager.Instance.AddListener<RestrictBuildableCards>(this, OnRestrict);
    }

    void Preview(bool on)
    {
        if (CanTap && Card is { } card) BuildModeCardPreviewToggled.SendMessage(card, on);
    }

    void OnRestrict(RestrictBuildableCards restriction)
    {
        var allowed = restriction.CardIds;
        // An empty list lifts the restriction. With 7 and 9 allowed, card 7 can be tapped, while
        // card 8 or a container without a card can't.
        CanTap = allowed.Count == 0 || Card is { } card && allowed.Contains(card.CardId);
    }
}
