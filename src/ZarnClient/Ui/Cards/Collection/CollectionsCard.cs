using Engine;
using Engine.Input;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A card of the collection. Under the pointer it rises and tells its name; pressed, it opens its page.</summary>
public sealed class CollectionsCard : DisplayCardContainer, IPointerEnter, IPointerExit
{
    const float Rise = 10, RiseSeconds = 0.12f;

    public required RectTransform lifted;
    public required FluidImage glow;
    public required SceneObject nameTag;

    /// <summary>One of the hero's abilities could grow.</summary>
    public required SceneObject abilityCardUpgradeReminder;

    Card? parent;
    bool hovered;
    float risen;

    /// <param name="hero">Whose ability the card is.</param>
    public void SetData(Card card, Card hero)
    {
        parent = hero;
        SetData(card);
    }

    public override void SetData(Card? card)
    {
        base.SetData(card);
        if (card is null) return;
        var (owned, countable) = (card.Level > 0, card.CardStatus != CardStatus.NoDistributeVisible && card.CardType != CardType.Ability);
        displayCard.ShowCount = displayCard.ShowUpgradeOption = countable;
        displayCard.ShowLevel = countable && owned;
        displayCard.ShowActionPoints = owned;
        if (owned && !countable) displayCard.ShowTypeOnly();
        nameTag.Part<FluidText>().Text = displayCard.DisplayName;
        glow.Sprite = CardLooks.GlowOf(card.CardType);
        abilityCardUpgradeReminder.SetActive(card.CardType == CardType.Hero && AbilitiesOf(card).Exists(ability => CardUtilities.CheckCanUpgrade(ability) && CardUtilities.CheckCanAfford(ability)));
        SceneObject.Name = CardLooks.PictureOf(card.CardId);
    }

    public void Open()
    {
        var details = GameMenu.Instance!.GetLayout<CardDetailsScreen>();
        details.SetData(Card!, parent);
        GameMenu.Instance.GetStack(GameMenuLayoutCollectionID.Screen).PushLayout(details);
    }

    public void OnPointerEnter(PointerEvent pointer) => hovered = true;
    public void OnPointerExit(PointerEvent pointer) => hovered = false;

    protected override void OnEnable()
    {
        (hovered, risen) = (false, 0);
        ShowRisen();
        displayCard.OnClick.AddListener(Open);
    }

    protected override void OnDisable() => displayCard.OnClick.RemoveListener(Open);

    protected override void OnUpdate()
    {
        var wanted = hovered ? 1 : 0;
        if (risen == wanted) return;
        risen = Math.Clamp(risen + (hovered ? 1 : -1) * GameTime.RealDelta / RiseSeconds, 0, 1);
        ShowRisen();
    }

    void ShowRisen()
    {
        lifted.AnchoredPosition = lifted.AnchoredPosition with { Y = Rise * risen };
        glow.Color = glow.Color.WithAlpha(risen);
        nameTag.SetActive(hovered);
    }

    static List<Card> AbilitiesOf(Card hero)
    {
        List<Card> abilities = [];
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, hero.TargetId, abilities, hero.Level > 0 ? 1 : 0);
        return abilities;
    }
}
