/*
 * Fills one card of the collection from a Card; whether the card is owned and whether its copies
 * are counted decide which figures show. Pointer events only set a flag, and the update then moves
 * the card and its glow towards the wanted state frame by frame. A press tells the CTA helper and
 * opens the details page, on the hero's page if a hero was given.
 */
using Engine;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A card of the collection. It rises while the pointer is on it, and a press opens its details.</summary>
public sealed class CollectionsCard : DisplayCardContainer, IPointerEnter, IPointerExit
{
    const float Rise = 10, RiseSeconds = 0.12f;

    public required RectTransform lifted;
    public required FluidImage glow;
    public required FluidText nameText;

    public required CTADisplayCollectionsCard cardCTA;

    /// <summary>Shown if an ability of the hero can be upgraded. The second one is for upgrades that the player hasn't seen yet.</summary>
    public required SceneObject abilityCardUpgradeReminder, abilityCardUpgradeReminderUnseen;

    Card? hero;
    bool hovered;
    float risen;

    /// <summary>Shows an ability, which opens its hero's page.</summary>
    [Offered]
    public void SetData(Card ability, Card itsHero)
    {
        // This call clears the hero, so the field is set after it. In the other order an ability
        // would open as a page of its own.
        SetData(ability);
        hero = itsHero;
    }

    public override void SetData(Card? card)
    {
        base.SetData(card);
        hero = null;
        if (card is null) return;
        cardCTA.SetData(card);
        // Level 0 means not owned. An owned ability gives (true, false): count, upgrade option and
        // level are switched off, and ShowTypeOnly is called instead.
        var (owned, countable) = (card.Level > 0, card.CardStatus != CardStatus.NoDistributeVisible && card.CardType != CardType.Ability);
        displayCard.ShowCount = displayCard.ShowUpgradeOption = countable;
        displayCard.ShowLevel = countable && owned;
        displayCard.ShowActionPoints = owned;
        if (owned && !countable) displayCard.ShowTypeOnly();
        nameText.Text = displayCard.DisplayName;
        glow.Sprite = CardLooks.GlowOf(card.CardType);
        if (card.CardType == CardType.Hero) RemindOfAbilities(card);
        SceneObject.Name = CardLooks.PictureOf(card.CardId);
    }

    public void Open()
    {
        CTAHelperCards.Instance?.CardTouched(Card!);
        CardDetailsScreen.Open(Card!, hero);
    }

    public void OnPointerEnter(PointerEvent pointer) => hovered = true;
    public void OnPointerExit(PointerEvent pointer) => hovered = false;

    protected override void OnEnable()
    {
        (hovered, risen) = (false, 0);
        ShowRisen();
        displayCard.OnClick.AddListener(this, Open);
    }

    protected override void OnUpdate()
    {
        var wanted = hovered ? 1 : 0;
        if (risen == wanted) return;
        // If 0.03 s have passed, risen changes by 0.03 / 0.12 = 0.25, which is 2.5 units of
        // height. The clamp ends at exactly 0 or 1, so the comparison above can stop the work.
        risen = Math.Clamp(risen + (hovered ? 1 : -1) * GameTime.RealDelta / RiseSeconds, 0, 1);
        ShowRisen();
    }

    void ShowRisen()
    {
        lifted.AnchoredPosition = lifted.AnchoredPosition with { Y = Rise * risen };
        glow.Color = glow.Color.WithAlpha(risen);
    }

    void RemindOfAbilities(Card hero)
    {
        List<Card> abilities = [];
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, hero.TargetId, abilities, hero.Level > 0 ? 1 : 0);
        // Keeps only abilities that can be upgraded and also paid for. One of them is enough for
        // the first reminder; the second needs one whose key hasn't been seen.
        abilities.RemoveAll(ability => !CardUtilities.CheckCanUpgrade(ability) || !CardUtilities.CheckCanAfford(ability));
        abilityCardUpgradeReminder.SetActive(abilities.Count > 0);
        abilityCardUpgradeReminderUnseen.SetActive(
            CTAComponent.Instance is not null
            && abilities.Exists(ability => !CTAHelperCards.HasThisCardsUpgradabilityBeenSeen(CTAHelperCards.CreateKey(ability))));
    }
}
