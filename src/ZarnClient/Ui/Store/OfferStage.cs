/*
 * Shows one of three views for a product: a hero model, a card or a plain picture. A hero anywhere
 * in the rewards wins; otherwise the first reward decides. SetData switches all three on each
 * call, so a view left on by an earlier product is hidden again, and without rewards none is
 * shown.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows what a large offer is about: its hero in person, or else the first thing that it contains.</summary>
public sealed class OfferStage : Component
{
    /// <summary>Currencies stand there in heaps.</summary>
    static readonly Dictionary<RewardType, string> Heaps = new()
    {
        [RewardType.Gold] = "art/gold-2", [RewardType.Crystals] = "art/crystals-2", [RewardType.Crowns] = "art/crowns-3",
    };

    public required Fluid3DObject hero;
    public required CardPicture card;
    public required FluidImage thing;

    public void SetData(Product product)
    {
        var rewards = product.Rewards ?? [];
        var person = rewards.Find(reward => reward.Type == RewardType.Card
            && Tables.Cards.Find(reward.TypeId) is { Type: CardType.Hero });
        hero.RenderTemplate = person is null ? null : Models.OfHero(person.TypeId);
        hero.SceneObject.SetActive(person is not null);
        hero.Transform.Parent!.SceneObject.SetActive(person is not null);
        // Stays null when a hero was found, which hides both the card and the picture.
        var first = person is null && rewards is [var reward, ..] ? reward : null;
        var isCard = first?.Type == RewardType.Card;
        card.SceneObject.SetActive(isCard);
        if (isCard) card.Show(first!.TypeId);
        thing.SceneObject.SetActive(first is not null && !isCard);
        if (first is null || isCard) return;
        // The product's own picture wins, then the heap of a listed currency, then the reward's
        // usual picture.
        thing.Sprite = DisplayProduct.OwnPictureOf(product)
            ?? (Heaps.GetValueOrDefault(first.Type) is { } heap ? Sprites.Find(heap) : RewardLooks.PictureOf(first));
    }
}
