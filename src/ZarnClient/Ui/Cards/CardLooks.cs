using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public static class CardLooks
{
    /// <summary>Shows a card of the rules; an unknown one changes nothing.</summary>
    public static void Show(this CardPicture picture, int cardId)
    {
        var cards = CardSimDataFacade.Instance;
        if (cards.GetIndex(cardId) is not (>= 0 and var row)) return;
        var shape = cards.GetCardType(row) switch
        {
            CardType.Ability => CardShape.Ability,
            CardType.Spell => CardShape.Spell,
            _ => CardShape.Hero,
        };
        picture.Show(CardRenderingDataFacade.Instance.GetImageName(row), shape, (int)cards.GetRarity(row) - 1);
    }

    /// <summary>The face of the hero on that card.</summary>
    public static Sprite? PortraitOf(int cardId) =>
        CardSimDataFacade.Instance.GetIndex(cardId) is >= 0 and var row
            ? Sprites.Find("portraits/" + CardRenderingDataFacade.Instance.GetImageName(row).Replace("hero-", ""))
            : null;

    /// <summary>A player's chosen face; some rivals are people whom everybody knows.</summary>
    public static Sprite? Avatar(string name) => Sprites.Find((Sprites.Names.Contains("avatars/" + name) ? "avatars/" : "portraits/") + name);

    public static string NameOf(int cardId) =>
        CardSimDataFacade.Instance.GetIndex(cardId) is >= 0 and var row
            ? StringTableComponent.Instance?.SafeLocalize(CardRenderingDataFacade.Instance.GetDisplayNameStringToken(row)) ?? ""
            : "";

    /// <summary>The league from which on it can be had.</summary>
    public static int LeagueOf(Card card) => CardSimDataFacade.Instance.GetLeagueLevel(CardSimDataFacade.Instance.GetIndex(card.CardId));

    /// <summary>A sentence about what it does.</summary>
    public static string DescriptionOf(int cardId) =>
        CardSimDataFacade.Instance.GetIndex(cardId) is >= 0 and var row
            ? StringTableComponent.Instance?.SafeLocalize(CardRenderingDataFacade.Instance.GetDescription(row)) ?? ""
            : "";

    public static string NameOfHero(int cardId) =>
        CardSimDataFacade.Instance.GetIndex(cardId) is >= 0 and var row && CardSimDataFacade.Instance.GetCardType(row) == CardType.Hero ? NameOf(cardId) : "Hero";
}
