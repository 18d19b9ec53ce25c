/*
 * Stores the cards in one list for each pile, found by the numeric value of CombatDeckPile.
 */
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The piles of the attacker's cards. The first card of a pile is on top.</summary>
public sealed class CombatDeck
{
    readonly List<Card>[] piles = [new(16), new(16), new(16), new(16)];

    public void SetCardsInDeck(CombatDeckPile pile, IEnumerable<Card> cards)
    {
        // The cards must not come from one of these piles, since it would be empty before being
        // read.
        foreach (var other in piles) other.Clear();
        piles[(int)pile].AddRange(cards);
    }

    public List<Card> GetPile(CombatDeckPile pile) => piles[(int)pile];

    public void MoveCard(CombatDeckPile from, int index, CombatDeckPile to)
    {
        var card = piles[(int)from][index];
        piles[(int)from].RemoveAt(index);
        // Added at the bottom. With the same pile twice, this moves the card to its end.
        piles[(int)to].Add(card);
    }

    public void SwapCards(CombatDeckPile pile, int a, int b) => SwapCards(pile, a, pile, b);

    public void SwapCards(CombatDeckPile pileA, int a, CombatDeckPile pileB, int b) =>
        (piles[(int)pileA][a], piles[(int)pileB][b]) = (piles[(int)pileB][b], piles[(int)pileA][a]);

    /// <summary>
    /// Exchanges the lists themselves, so a list taken from GetPile earlier then belongs to the
    /// other pile.
    /// </summary>
    [Offered]
    public void SwapPiles(CombatDeckPile a, CombatDeckPile b) => (piles[(int)a], piles[(int)b]) = (piles[(int)b], piles[(int)a]);
}
