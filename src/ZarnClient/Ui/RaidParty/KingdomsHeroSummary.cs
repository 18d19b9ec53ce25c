/*
 * Fills one hero's place in the raid party. SetData draws what stays fixed for a hero (picture,
 * level, name, abilities) and hands him to the health bar; ShowHealth draws what changes while he
 * recovers, and runs again from OnLateUpdate. The two events only renew the bar's data, which the
 * next ShowHealth then reads. The flag isForKingdomRaid, kept from the last SetData, decides
 * whether health counts at all.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A hero of the raid party with his abilities. In the party for the kingdom map, he can be tired.</summary>
public sealed class KingdomsHeroSummary : Component
{
    /// <summary>The animation for a new hero in this place.</summary>
    public const string NewHero = "NewHeroAddedPlump";

    const float SmallAbilities = 0.8f;

    public required FluidButton heroButton;
    public required FluidImage heroImage, frame, damageType;
    public required FluidText heroLevel, heroName;
    public required DisplayCard[] abilityCards;
    public required Animator animator;

    /// <summary>Holds the abilities, and gives way to the bar of the hero's health.</summary>
    public required Transform abilityPlaces;

    public required HealthRegenerationBar regenBar;
    public required HealHeroButton healHeroButton;

    /// <summary>Shown over a hero who is too weak to fight.</summary>
    public required SceneObject koStateOverlay;

    bool isForKingdomRaid;

    public Card? Hero { get; private set; }

    /// <summary>
    /// The bar keeps its last hero's data while it is hidden, so the flag is asked first; otherwise
    /// a numbered party could show him as tired.
    /// </summary>
    public KingdomsCoreHelper.CardHealthRegenerationInfo? RegenerationInfo => isForKingdomRaid ? regenBar.RegenerationInfo : null;

    public bool IsKnockedOut => isForKingdomRaid && regenBar.IsKnockedOut;

    public void SetData(Card hero, bool showAnimation, bool isForKingdomRaid)
    {
        this.isForKingdomRaid = isForKingdomRaid;
        // Compares with the hero of the previous call, so this must come before Hero is
        // overwritten. The first hero in an empty place and a redraw of the same one stay still.
        if (showAnimation && Hero is { } before && before.CardId != hero.CardId) animator.Play(NewHero);
        Hero = hero;
        // Rarities count from 1 and tints from 0: rarity 1 takes Tints[0].
        frame.Color = CardPicture.Tints[(int)hero.Rarity - 1];
        heroImage.Sprite = Sprites.Find("art/" + hero.Look.Image);
        damageType.Sprite = CardLooks.SignOf(Utility.GetDamageType(hero));
        heroLevel.Text = $"{hero.DisplayLevel}";
        heroName.Text = CardLooks.NameOf(hero.CardId);

        var abilities = new List<Card>();
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, hero.TargetId, abilities, 0);
        for (var i = 0; i < abilityCards.Length; i++)
        {
            abilityCards[i].SceneObject.SetActive(i < abilities.Count);
            // With two abilities and three places, the place at index 2 is hidden and skipped.
            // Abilities beyond the last place aren't shown.
            if (i >= abilities.Count) continue;
            abilityCards[i].SetData(abilities[i]);
            (abilityCards[i].ShowActionPoints, abilityCards[i].ShowLevel, abilityCards[i].ShowName) = (true, true, !isForKingdomRaid);
        }

        regenBar.SceneObject.SetActive(isForKingdomRaid);
        abilityPlaces.LocalScale = new(isForKingdomRaid ? SmallAbilities : 1);
        // Has to come before ShowHealth, which reads the bar's new data.
        if (isForKingdomRaid) regenBar.SetData(hero);
        ShowHealth();
    }

    protected override void OnEnable()
    {
        EventManager.Instance.AddListener<KingdomMapSync>(this, OnHealthChanged);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnHealthChanged);
    }

    protected override void OnLateUpdate() => ShowHealth();

    void OnHealthChanged()
    {
        // The events can arrive before the first SetData, when there is no hero yet.
        if (isForKingdomRaid && Hero is not null) regenBar.SetData(Hero);
    }

    void ShowHealth()
    {
        // False for missing data as well as for full health, so the button below gets a hero and
        // his data only when both exist.
        var isTired = RegenerationInfo is { IsFull: false };
        healHeroButton.SceneObject.SetActive(isTired);
        if (isTired) healHeroButton.SetData(Hero!, RegenerationInfo!);
        koStateOverlay.SetActive(IsKnockedOut);
        heroImage.Material = IsKnockedOut ? Ui.Greyed : null;
        foreach (var ability in abilityCards)
            ability.DisplayCardImageMode = IsKnockedOut ? DisplayCardImageMode.Greyscale : DisplayCardImageMode.Color;
    }
}
