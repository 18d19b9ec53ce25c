using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public static class CardLooks
{
    /// <summary>Shows the picture of a card. Does nothing if the rules don't have the card.</summary>
    public static void Show(this CardPicture picture, int cardId)
    {
        if (Tables.Cards.Find(cardId) is not { } card) return;
        picture.Show(card.Look.Image, ShapeOf(card.Type), (int)card.Rarity - 1);
    }

    public static CardShape ShapeOf(CardType type) => type switch
    {
        CardType.Ability => CardShape.Ability,
        CardType.Spell => CardShape.Spell,
        _ => CardShape.Hero,
    };

    /// <summary>The colour of a rarity.</summary>
    public static Color ColorOf(CardRarity rarity) => CardPicture.Tints[(int)rarity - 1];

    /// <summary>The key of its name.</summary>
    public static string NameOf(CardRarity rarity) => $"$RARITY_{rarity.ToString().ToUpperInvariant()}";

    /// <summary>The glow around a card that the pointer is on.</summary>
    public static Sprite? GlowOf(CardType type) => Sprites.Find("parts/glow-" + ShapeOf(type).ToString().ToLowerInvariant());

    /// <summary>The badge behind a card's level, which shows its type of damage.</summary>
    public static Sprite? SignOf(DamageType harm) =>
        Sprites.Find(harm == DamageType.None ? "parts/level" : $"icons/{harm.ToString().ToLowerInvariant()}");

    /// <summary>The name of the card's picture, such as "hero-marda-quill".</summary>
    public static string PictureOf(int cardId) => Tables.Cards.Find(cardId)?.Look.Image ?? "";

    /// <summary>The portrait of the card's hero.</summary>
    public static Sprite? PortraitOf(int cardId) =>
        Tables.Cards.Find(cardId) is { } card ? Sprites.Find("portraits/" + card.Look.Image.Replace("hero-", "")) : null;

    /// <summary>A player's chosen face, or a hood if he has chosen none; some rivals are people whom everybody knows.</summary>
    public static Sprite? Avatar(string name) =>
        name is "" or "DEFAULT" ? Avatar("UT_Avatar_Default")
            : Sprites.Find((Sprites.Names.Contains("avatars/" + name) ? "avatars/" : "portraits/") + name);

    public static string NameOf(int cardId) =>
        Tables.Cards.Find(cardId) is { } card ? StringTableComponent.Instance?.SafeLocalize(card.Look.Name) ?? "" : "";

    /// <summary>The league in which players can first get the card.</summary>
    public static int LeagueOf(Card card) => Tables.Cards[card.CardId].League;

    /// <summary>A sentence about the card's effect.</summary>
    public static string DescriptionOf(int cardId) =>
        Tables.Cards.Find(cardId) is { } card ? StringTableComponent.Instance?.SafeLocalize(card.Look.Description) ?? "" : "";

    public static string NameOfHero(int cardId) => Tables.Cards.Find(cardId) is { Type: CardType.Hero } ? NameOf(cardId) : "Hero";
}
