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
}
