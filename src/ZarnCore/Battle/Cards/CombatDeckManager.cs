/*
 * Runs the attacker's hand and piles, which are stored in the CombatDeck of the combat state. Init
 * has to come before SetCardsInDeck, because it sets whether a new deck is shuffled. Apart from
 * that assignment, cards are moved through CombatEvents. The loops here read the piles again after
 * each move, so they depend on the move being done at once.
 */
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Draws, discards and shuffles cards, and removes the cards of heroes who have fallen.</summary>
public sealed class CombatDeckManager(CombatSim sim)
{
    bool shuffleOnAssignment;

    public int MaxPlayerHandSize { get; private set; }

    /// <summary>It is one smaller for each hero who has fallen.</summary>
    public int CurrentPlayerHandSize { get; private set; }

    public List<Card> PlayerHand => Pile(CombatDeckPile.Hand);

    public void Init(CombatConfig config)
    {
        MaxPlayerHandSize = CurrentPlayerHandSize = config.DeckHandSize;
        shuffleOnAssignment = config.ShuffleRaidDeck;
        CombatEventsCombatantRemoved.AddListener(sim, CombatantRemoved);
    }

    public void SetCardsInDeck(IEnumerable<Card> cards)
    {
        sim.CombatState.CombatDeck.SetCardsInDeck(CombatDeckPile.Draw, cards);
        if (shuffleOnAssignment) ShufflePile(CombatDeckPile.Draw);
    }

    [Offered] public bool Contains(Card card) => Enum.GetValues<CombatDeckPile>().Any(pile => Pile(pile).Contains(card));
    [Offered] public bool IsOutOfPlay(Card card) => Pile(CombatDeckPile.OutOfPlay).Contains(card);

    public Card? Peek => PeekAt(0);
    /// <summary>
    /// Gives null behind the end of the pile, which Draw takes as the sign of an empty pile.
    /// </summary>
    public Card? PeekAt(int index) => Pile(CombatDeckPile.Draw) is var pile && index < pile.Count ? pile[index] : null;

    public Card? Draw(bool refillDrawPileIfEmpty)
    {
        // The discarded cards return in the order in which they were discarded; they aren't
        // shuffled.
        if (refillDrawPileIfEmpty && Peek is null) ReturnDiscardedToDrawPile();
        if (Peek is not { } card || PlayerHand.Count >= MaxPlayerHandSize) return null;
        CombatEvents.MoveCard(CombatDeckPile.Draw, 0, CombatDeckPile.Hand);
        return card;
    }

    /// <summary>
    /// Ends early when no card is left or the hand is full, so the result can be smaller than the
    /// count.
    /// </summary>
    public int Draw(int count, bool refillDrawPileIfEmpty)
    {
        var drawn = 0;
        while (drawn < count && Draw(refillDrawPileIfEmpty) is not null) drawn++;
        return drawn;
    }

    public void Discard(Card card)
    {
        // A card that isn't in the hand is ignored.
        if (PlayerHand.IndexOf(card) is >= 0 and var index) CombatEvents.MoveCard(CombatDeckPile.Hand, index, CombatDeckPile.Discard);
    }

    public void Discard(int count)
    {
        // Index 0 each time, because the other cards move up. The cards that came first go first.
        for (var i = 0; i < count && PlayerHand.Count > 0; i++) CombatEvents.MoveCard(CombatDeckPile.Hand, 0, CombatDeckPile.Discard);
    }

    [Offered] public void DiscardDrawPile() => MoveFirstPileToSecondPile(CombatDeckPile.Draw, CombatDeckPile.Discard);
    public void DiscardPlayerHand() => MoveFirstPileToSecondPile(CombatDeckPile.Hand, CombatDeckPile.Discard);
    public void ReturnDiscardedToDrawPile() => MoveFirstPileToSecondPile(CombatDeckPile.Discard, CombatDeckPile.Draw);

    [Offered]
    public void MoveToBottomOfPile(Card card, CombatDeckPile pile)
    {
        if (Pile(pile).IndexOf(card) is >= 0 and var index) CombatEvents.MoveCard(pile, index, pile);
    }

    public int RemoveFromPlay<T>(T whose, Func<Card, T, bool> match)
    {
        var removed = 0;
        // Relies on the order of the enum: OutOfPlay must not lie between Draw and Discard. Each
        // pile is searched from its end, since removing a card shifts only those behind it.
        for (var pile = CombatDeckPile.Draw; pile <= CombatDeckPile.Discard; pile++)
            for (var i = Pile(pile).Count - 1; i >= 0; i--)
            {
                if (!match(Pile(pile)[i], whose)) continue;
                CombatEvents.MoveCard(pile, i, CombatDeckPile.OutOfPlay);
                removed++;
            }
        return removed;
    }

    /// <summary>Uses no random number for the last two cards; recorded battles depend on that.</summary>
    public void ShufflePile(CombatDeckPile pile)
    {
        // Five cards take three random numbers, for the indices 4, 3 and 2. A number is also used
        // when it equals i and nothing is swapped.
        for (var i = Pile(pile).Count - 1; i >= 2; i--)
            if (sim.Random.Next(i + 1) is var j && j != i) CombatEvents.SwapCards(pile, i, j);
    }

    void MoveFirstPileToSecondPile(CombatDeckPile from, CombatDeckPile to)
    {
        while (Pile(from).Count > 0) CombatEvents.MoveCard(from, 0, to);
    }

    void CombatantRemoved(Combatant combatant)
    {
        if (!combatant.IsHero) return;
        // Has to come before drawing. It also clears the draw and discard piles of the hero's
        // cards, so none of them can be drawn as a replacement.
        RemoveFromPlay(((CombatCharacter)combatant).Rules, BelongsToHero);
        CurrentPlayerHandSize--;
        // Example: the size falls from 5 to 4. If the hero had 2 of 5 cards in the hand, 3 are
        // left and one is drawn. If he had none, the result is -1 and the first card is discarded.
        var missing = CurrentPlayerHandSize - PlayerHand.Count;
        if (missing > 0) Draw(missing, true);
        else Discard(-missing);
    }

    static bool BelongsToHero(Card card, CharacterRow hero) =>
        card.CardType == CardType.Ability && hero.AbilityIds.Contains(card.TargetId);

    List<Card> Pile(CombatDeckPile pile) => sim.CombatState.CombatDeck.GetPile(pile);
}
