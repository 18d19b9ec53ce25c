/*
 * Fills a pool of card views with the cards of one league, for the windows that derive from it.
 * Each call first gives back the views of the call before, so a window can show one league after
 * another without piling up cards.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The base of windows that show the cards that a league unlocks.</summary>
public abstract class LeagueInfoBase : Window
{
    public required FluidViewPool<DisplayCard> displayCardPool;
    public required Transform displayCardRect;

    /// <summary>Shows the cards sorted by rarity, common ones first.</summary>
    public void DisplayRewardCards(int leagueLevel)
    {
        displayCardPool.ReleaseAll();
        // Abilities, cards whose status isn't Normal and cards without an image are left out. If
        // nothing matches, the list stays empty.
        var opened = from card in Tables.Cards.Rows
                     where card.League == leagueLevel
                         && card.Type != CardType.Ability
                         && card.Status == CardStatus.Normal
                         && card.Look.Image.Length > 0
                     orderby card.Rarity
                     select new Card { CardId = card.Id, Level = 1 };
        foreach (var card in opened)
        {
            var face = displayCardPool.Acquire(displayCardRect, face => face.SetData(card));
            (face.ShowActionPoints, face.ShowLevel, face.ShowCount) = (false, false, false);
        }
    }
}
