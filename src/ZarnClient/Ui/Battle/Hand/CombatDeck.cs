/*
 * Turns the card moves reported by the battle into animations of the draw pile, the hand and
 * burning cards. OnCardMoved looks up an action by the pair of piles; the action either runs at
 * once or enters eventQueue, whose entries wait for their own condition. Deals and flips wait
 * until no card is being turned over or burned, and cards burning on the draw pile wait until they
 * are on top. OnPush must come before any move is handled, and OnPop ends the subscriptions and
 * empties the views.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Animates cards that move between the piles of the battle. Animations that must not overlap are queued.</summary>
public sealed class CombatDeck : Component
{
    /// <summary>
    /// The card is kept with the entry so that waiting animations can be withdrawn when the card
    /// leaves the hand.
    /// </summary>
    sealed class QueuedEvent(Card? card, Func<bool> ready, Action action) : IFluidQueuedEvent
    {
        public Card? Card => card;
        public bool ReadyToInvoke => ready();
        public void Invoke() => action();
    }

    const int OpeningTurn = 1;

    public required CombatDeckPlayerHand playerHand;
    public required CombatDeckDrawPile drawPile;
    public required CombatDeckBurnCard burnCardTemplate;
    public required CombatPlayBoostSlotGroup boosts;

    readonly FluidEventQueue<QueuedEvent> eventQueue = new();
    Dictionary<(CombatDeckPile From, CombatDeckPile To), Action<Card>> cardMoveActions = [];
    FluidViewPool<CombatDeckBurnCard> burnCardPool = null!;

    static CombatSim Sim => ZarnCore.Accessors.CombatSim!;

    /// <summary>A card is dealt only when no other card is being turned over or burned.</summary>
    bool CanDeal => !drawPile.IsFlipping && burnCardPool.NumAllocated == 0;

    public void OnPush()
    {
        playerHand.OnPush();
        boosts.OnPush();
        CombatEventsCombatDeckCardMoved.AddListener(this, OnCardMoved);
        // A move between two piles that aren't paired here has no animation and is ignored. A card
        // that goes from the discard pile out of play burns over the draw pile.
        cardMoveActions = new()
        {
            [(CombatDeckPile.Draw, CombatDeckPile.Hand)] = AddToPlayerHandAndRefreshDrawPileNextUp,
            [(CombatDeckPile.Draw, CombatDeckPile.OutOfPlay)] = BurnFromDrawPileAndRefreshDrawPileNextUp,
            [(CombatDeckPile.Hand, CombatDeckPile.Discard)] = RemoveFromPlayerHand,
            [(CombatDeckPile.Hand, CombatDeckPile.OutOfPlay)] = BurnFromPlayerHand,
            [(CombatDeckPile.Discard, CombatDeckPile.Draw)] = _ => RefreshDrawPileNextUp(immediate: false),
            [(CombatDeckPile.Discard, CombatDeckPile.OutOfPlay)] = BurnFromDrawPileAndRefreshDrawPileNextUp,
        };
        eventQueue.Enable();
    }

    public void OnPop()
    {
        Listening.End(this);
        burnCardPool.ReleaseAll(burning => burning.SetData(null));
        eventQueue.Disable();
        playerHand.OnPop();
        drawPile.OnPop();
    }

    public void OnCardMoved(CombatDeckPile from, CombatDeckPile to, int index)
    {
        // The index belongs to the pile the card has moved to, so the card is read from there.
        if (cardMoveActions.TryGetValue((from, to), out var action)) action(Sim.CombatState.CombatDeck.GetPile(to)[index]);
    }

    protected override void OnWake() => burnCardPool = new(burnCardTemplate);

    /// <summary>The first hand appears without an animation.</summary>
    void AddToPlayerHandAndRefreshDrawPileNextUp(Card card)
    {
        var immediate = Sim.Turn == OpeningTurn;
        AddToPlayerHand(card, immediate);
        RefreshDrawPileNextUp(immediate);
    }

    void AddToPlayerHand(Card card, bool immediate)
    {
        if (immediate)
        {
            playerHand.AddToHand(card, playerHand.FindIndexOfEmptyCardSlot());
            playerHand.ShowInHand(card);
        }
        else Enqueue(card, () => CanDeal, () =>
        {
            // The place is looked up when the entry runs, because places may be filled or freed
            // while it waits. If none is free, nothing is dealt.
            if (playerHand.FindIndexOfEmptyCardSlot() is not (>= 0 and var free)) return;
            // Reserves the place before the flight, so that the next deal can't choose the same
            // one while this card is in the air.
            playerHand.AddToHand(card, free);
            drawPile.Deal(card, playerHand.GetSlotRect(free), () => playerHand.ShowInHand(card));
        });
    }

    void RefreshDrawPileNextUp(bool immediate)
    {
        // Read now and not when the entry runs, so that queued flips show the cards in the order
        // in which they came up.
        var next = Sim.CombatDeckManager.Peek;
        if (immediate) drawPile.Flip(next);
        else Enqueue(next, () => CanDeal, () => drawPile.Flip(next));
    }

    void RemoveFromPlayerHand(Card card)
    {
        // Cancelling and hiding find the card by its place in the hand, so both must come before
        // RemoveFromHand empties that place.
        playerHand.CancelIfCasting(card);
        playerHand.HideInHand(card);
        playerHand.RemoveFromHand(card);
        // A deal that is still waiting would otherwise put the card back into the hand.
        eventQueue.RemoveAll(waiting => waiting.Card == card);
        // CancelDraw still runs the landing callback, but as the card has already left its place,
        // ShowInHand finds nothing to show.
        if (drawPile.GetInFlightRect(card) is not null) drawPile.CancelDraw(card);
    }

    void BurnFromDrawPileAndRefreshDrawPileNextUp(Card card)
    {
        BurnFromDrawPile(card);
        RefreshDrawPileNextUp(immediate: false);
    }

    /// <summary>Several cards can lie on the pile. They burn one after another, the top one first.</summary>
    void BurnFromDrawPile(Card card)
    {
        // The burn enters the queue only after the card's own queueing animation has ended. With
        // three cards on the pile, the last one added lies on top and burns first; the others wait
        // in IsOnTop.
        var burning = BurnOver(drawPile.DisplayCard.RectTransform, card);
        burning.Transform.SetAsLastSibling();
        burning.QueueFromDeck(() => Enqueue(card, () => IsOnTop(burning), () => burning.BurnFromQueue(() => Release(burning))));
        if (drawPile.Card == card) drawPile.HideNextCard();
    }

    void BurnFromPlayerHand(Card card)
    {
        // A withdrawn deal means that the card hadn't left the pile yet, so it burns there.
        // Otherwise it burns where its copy is flying or, if none is, at its place in the hand.
        var waited = eventQueue.RemoveAll(waiting => waiting.Card == card) > 0;
        var flying = drawPile.GetInFlightRect(card);
        if (waited && flying is null)
        {
            BurnFromDrawPile(card);
            return;
        }
        var burning = BurnOver(flying ?? playerHand.GetSlotRect(card)!, card);
        // Only now, since the burning card was just placed over the flying copy that this call
        // gives back. The landing callback may show the card in the hand, and RemoveFromPlayerHand
        // below hides it again.
        if (flying is not null) drawPile.CancelDraw(card);
        // Below its siblings it can't hold up the cards on the draw pile, which wait to be the top
        // one.
        burning.Transform.SetAsFirstSibling();
        burning.BurnFromHand(() => Release(burning));
        playerHand.CancelIfCasting(card);
        RemoveFromPlayerHand(card);
    }

    CombatDeckBurnCard BurnOver(RectTransform place, Card card)
    {
        var burning = burnCardPool.Acquire(Transform);
        burning.Reposition(place);
        burning.SetData(card);
        return burning;
    }

    void Release(CombatDeckBurnCard burning) => burnCardPool.Release(burning, one => one.SetData(null));

    /// <summary>
    /// Inactive siblings don't count. If no child is active, the card counts as being on top.
    /// </summary>
    static bool IsOnTop(CombatDeckBurnCard burning) =>
        burning.Transform.Parent!.Children.LastOrDefault(child => child.SceneObject.ActiveSelf) is not { } top || top == burning.Transform;

    void Enqueue(Card? card, Func<bool> ready, Action action) => eventQueue.Enqueue(new(card, ready, action));
}
