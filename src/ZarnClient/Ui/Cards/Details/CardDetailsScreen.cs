/*
 * Shows a page for a parent card, with one selected card that is either the parent itself or one
 * of its abilities. SetData fills the slots, then the parent's details, then the selection, and
 * later clicks only change the selection. Two detail groups share one place: the primary one for
 * the parent and another for a selected ability. The upgrade code runs the same SetParent and
 * SetSelected again with the upgraded card.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Shows the details of one card. A hero's abilities are shown beside him, and a selected ability covers his values with its own.
/// </summary>
public sealed partial class CardDetailsScreen : FluidLayout
{
    public required FluidText title;
    public required FluidButton exitButton, abilityCloseButton;

    /// <summary>Back to what a gatekeeper gives. The cross leaves him altogether.</summary>
    public required FluidButton backButton;

    /// <summary>In the place of that button wherever there is no such difference.</summary>
    public required SceneObject sign;
    public required TopLevelCurrencyWidget currencyTray;
    public required CardMainInfo mainInfo;

    /// <summary>The details of the card itself, and of the selected ability.</summary>
    public required CardDetailGroup primary, ability;

    public required SecondaryStatsPopup secondaryStatsPopup;
    public required SceneObject cardsContainer;

    /// <summary>Points from the ability's details to its card.</summary>
    public required RectTransform cardPointer;
    public required DetailedViewCard[] secondaryCards;
    public required CardSurroundings surroundings;

    /// <summary>
    /// Null until SetData has run, which Open does for each page. They are equal while no ability
    /// is selected.
    /// </summary>
    Card parentCard = null!, selectedCard = null!;

    /// <summary>Shows a card's page over whatever is shown.</summary>
    public static void Open(Card card, Card? hero = null, bool forceAbilitiesUnlocked = false) =>
        Menu.Open<CardDetailsScreen>(details => details.SetData(card, hero, forceAbilitiesUnlocked));

    /// <param name="hero">Whose page is shown, if the card is one of his abilities.</param>
    /// <param name="forceAbilitiesUnlocked">Whether to show abilities in full colour even if the player doesn't have them.</param>
    public void SetData(Card card, Card? hero = null, bool forceAbilitiesUnlocked = false)
    {
        var parent = hero ?? card;
        OnDemandAssetLoadOp.Instance?.Load3DUI(parent, () =>
        {
            // Loading can end after the page has moved on to another card, whose model must not be
            // replaced by this one.
            if (parentCard == parent) mainInfo.ShowModel(parent);
        });
        mainInfo.ResetDisplay();
        // The slots must be filled before SetSelected, which marks the chosen one and points to
        // it.
        SetDisplay(parent, forceAbilitiesUnlocked);
        SetParent(parent);
        SetSelected(card);
    }

    protected override void InitViews()
    {
        backButton.Clicked.Add(Close);
        exitButton.Clicked.Add(Leave);
        abilityCloseButton.Clicked.Add(DeselectAbility);
        primary.descriptionButton.Clicked.Add(ShowDescriptionPopup);
        ability.descriptionButton.Clicked.Add(ShowDescriptionPopup);
        // Both buttons can share a handler, because it works on the selected card and not on the
        // button.
        primary.upgradeButton.Clicked.Add(UpgradeSelected);
        ability.upgradeButton.Clicked.Add(UpgradeSelected);
        foreach (var slot in secondaryCards) slot.OnClicked.AddListener(OnCardClicked);
        foreach (var group in (CardDetailGroup[])[primary, ability]) group.stats.OnClicked.AddListener(OnStatClicked);
    }

    protected override void OnShowBegin()
    {
        backButton.SceneObject.SetActive(IsOfGatekeeper);
        sign.SetActive(!IsOfGatekeeper);
        var purse = currencyTray.CurrencyResources;
        purse.TurnOffAllCurrencyDisplay();
        purse.SetCurrencyVisibility(RewardType.Gold, true);
        purse.SetCurrencyVisibility(RewardType.PEP, LocalPlayer.LocalProfile.PEPUnlocked);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnProfileUpdated);
    }

    protected override void OnRemoved() => OnDemandAssetLoadOp.Instance?.Unload3DUI();

    /// <summary>
    /// Goes back one step at a time: first the popup closes, then the ability is deselected, and
    /// only then does the page itself react.
    /// </summary>
    protected override bool OnBackButtonPressed()
    {
        if (secondaryStatsPopup.IsShowingStats) secondaryStatsPopup.HideStats();
        else if (selectedCard != parentCard) DeselectAbility();
        else return base.OnBackButtonPressed();
        return true;
    }

    static bool IsOfGatekeeper => Menu.IsOpen<BossRewardInfoScreen>();

    void Leave()
    {
        if (IsOfGatekeeper) Menu.GoBackTo<KingdomMapScreen>();
        else Close();
    }

    /// <summary>
    /// A hero gets his abilities in the slots, and another card gets the surroundings instead.
    /// </summary>
    void SetDisplay(Card parent, bool showAsUnlocked)
    {
        var isHero = parent.CardType == CardType.Hero;
        cardsContainer.SetActive(isHero);
        surroundings.SetData(isHero ? null : parent);
        if (!isHero) return;
        List<Card> abilities = [];
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, parent.TargetId, abilities, parent.Level > 0 ? 1 : 0);
        for (var i = 0; i < secondaryCards.Length; i++)
        {
            // With two abilities, the third slot and those after it are hidden. Abilities beyond
            // the number of slots aren't shown.
            secondaryCards[i].SceneObject.SetActive(i < abilities.Count);
            if (i >= abilities.Count) continue;
            secondaryCards[i].SetData(abilities[i]);
            if (showAsUnlocked) secondaryCards[i].SetUnlocked();
            secondaryCards[i].SetAbilityUpgrade();
        }
    }

    void SetParent(Card parent, bool fromUpgrade = false)
    {
        parentCard = parent;
        title.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_CARDINFO", CardLooks.NameOf(parent.CardId));
        mainInfo.SetData(parent);
        primary.SetData(parent, parent, fromUpgrade);
        // Reads whether the next level is shown, which primary.SetData has just decided, so it
        // must stay after that call.
        xpBar.SceneObject.SetActive(primary.nextLevel.SceneObject.ActiveSelf && !LocalPlayer.LocalProfile.IsAtMaxLevel);
        xpBar.SetXpIncreaseAmount(parent.NextLevel?.Experience ?? 0);
    }

    void SetSelected(Card selected, bool fromUpgrade = false)
    {
        selectedCard = selected;
        mainInfo.ShowRarity(selected);
        // During an upgrade the popup stays open, because Celebrate updates its values afterwards.
        if (!fromUpgrade) secondaryStatsPopup.HideStats();
        // Compares numbers and not objects, since an upgrade can bring another object for the same
        // card. An empty slot is never selected.
        foreach (var slot in secondaryCards) slot.Selected = slot.Card?.CardId == selected.CardId;
        var isAbility = selected.CardId != parentCard.CardId;
        primary.SceneObject.SetActive(!isAbility);
        ability.SceneObject.SetActive(isAbility);
        // The parent's group needs no filling here, as SetParent has done it.
        if (!isAbility) return;
        ability.SetData(selected, parentCard, fromUpgrade);
        // Moves the pointer only up or down, level with the middle of the chosen slot.
        if (Array.Find(secondaryCards, slot => slot.Selected) is { } chosen)
            cardPointer.Position = cardPointer.Position with { Y = chosen.RectTransform.ScreenRect.Center.Y };
    }

    /// <summary>
    /// A second click on the selected ability returns to its hero.
    /// </summary>
    void OnCardClicked(DetailedViewCard slot) => SetSelected(slot.Selected ? parentCard : slot.Card!);
    void DeselectAbility() => SetSelected(parentCard);
    void ShowDescriptionPopup() => InfoDialogueFullScreen.Show(selectedCard.CardId);

    /// <summary>
    /// A click on the stat whose popup is open closes it. Another stat opens the popup only if it
    /// is a parent; otherwise nothing changes.
    /// </summary>
    void OnStatClicked(StatsContainer stat)
    {
        if (secondaryStatsPopup.ActiveStat == stat) secondaryStatsPopup.HideStats();
        else if (stat.IsParent)
        {
            // The flag comes from the group that shows the selected card, so the popup offers a
            // preview just when that group's button is showing.
            secondaryStatsPopup.ShowStats(
                stat, selectedCard, (selectedCard == parentCard ? primary : ability).upgradeButton.Showing);
        }
    }
}
