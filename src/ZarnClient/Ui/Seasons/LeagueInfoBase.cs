using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The base of windows that show the cards that a league unlocks.</summary>
public abstract class LeagueInfoBase : FluidLayout
{
    public required FluidViewPool<DisplayCard> displayCardPool;
    public required Transform displayCardRect;

    /// <summary>Shows the cards sorted by rarity, common ones first.</summary>
    public void DisplayRewardCards(int leagueLevel)
    {
        displayCardPool.ReleaseAll();
        var (cards, looks) = (CardSimDataFacade.Instance, CardRenderingDataFacade.Instance);
        var opened = from row in Enumerable.Range(0, cards.Count)
                     where cards.GetLeagueLevel(row) == leagueLevel
                         && cards.GetCardType(row) != CardType.Ability
                         && looks.GetImageName(row).Length > 0
                     let card = new Card { CardId = cards.GetCardID(row), Level = 1 }
                     where card.CardStatus == CardStatus.Normal
                     orderby card.Rarity
                     select card;
        foreach (var card in opened)
        {
            var face = displayCardPool.Acquire(displayCardRect, face => face.SetData(card));
            (face.ShowActionPoints, face.ShowLevel, face.ShowCount) = (false, false, false);
        }
    }
}
