using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Client.UI;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A hero of the raid party with his abilities.</summary>
public sealed class KingdomsHeroSummary : Component
{
    /// <summary>The animation for a new hero in this place.</summary>
    public const string NewHero = "NewHeroAddedPlump";

    public required FluidButton heroButton;
    public required FluidImage heroImage, frame, damageType;
    public required FluidText heroLevel, heroName;
    public required DisplayCard[] abilityCards;
    public required Animator animator;

    public Card? Hero { get; private set; }

    public void SetData(Card hero, bool showAnimation)
    {
        if (showAnimation && Hero is { } before && before.CardId != hero.CardId) animator.Play(NewHero, 0, 0);
        Hero = hero;
        var row = CardSimDataFacade.Instance.GetIndex(hero.CardId);
        frame.Color = CardPicture.Tints[(int)CardSimDataFacade.Instance.GetRarity(row) - 1];
        heroImage.Sprite = Sprites.Find("art/" + CardRenderingDataFacade.Instance.GetImageName(row));
        damageType.Sprite = CardLooks.SignOf(Utility.GetDamageType(hero));
        heroLevel.Text = $"{hero.DisplayLevel}";
        heroName.Text = CardLooks.NameOf(hero.CardId);

        var abilities = new List<Card>();
        CombatDependencyBuilder.AddAbilityCardsForHero(LocalPlayer.LocalProfile, hero.TargetId, abilities, 0);
        for (var i = 0; i < abilityCards.Length; i++)
        {
            abilityCards[i].SceneObject.SetActive(i < abilities.Count);
            if (i >= abilities.Count) continue;
            abilityCards[i].SetData(abilities[i]);
            (abilityCards[i].ShowActionPoints, abilityCards[i].ShowLevel, abilityCards[i].ShowName) = (true, true, true);
        }
    }
}
