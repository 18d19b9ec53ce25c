/*
 * Draws the draw pile with its face-up card, the copies that fly from it to the hand, and the
 * cards that burn. Flip shows the next card and Deal sends a pooled copy along an arc; both report
 * their end through a callback. These callbacks run through Finish, whether the animation ends by
 * itself, is cancelled or is cut short because the object is disabled. CombatDeck relies on that,
 * since it deals nothing while IsFlipping is true.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The pile that cards are dealt from, with the next one face up.</summary>
public sealed class CombatDeckDrawPile : DisplayCardContainer
{
    public const string FlipCard = "FlipCard", ShowCard = "ShowCard", HasNextCard = "HasNextCard";

    public required Animator animator;
    public required CombatDeckDrawPileCard flyingTemplate;
    public required FluidText countText;
    public float drawCardArcHeight = 60, drawCardTime = 0.35f;

    FluidViewPool<CombatDeckDrawPileCard> drawPileCardPool = null!;
    /// <summary>
    /// True once a flip has completed and until the card is hidden; tells OnEnable whether to show
    /// the card again.
    /// </summary>
    bool cachedIsShowing;
    Action? onFlipCompleted;

    /// <summary>
    /// True from the flip of a card until the animation's event, HideNextCard or the disabling of
    /// the pile.
    /// </summary>
    public bool IsFlipping { get; private set; }

    public override void SetData(Card? card)
    {
        base.SetData(card);
        displayCard.SceneObject.SetActive(card is not null);
        if (card is null) return;
        displayCard.ShowTypeOnly();
        (displayCard.ShowActionPoints, displayCard.ShowCount) = (true, false);
    }

    /// <param name="force">Whether a card that is already shown is turned again.</param>
    public void Flip(Card? card, Action? onCompleted = null, bool force = false)
    {
        // If the card is already shown, onCompleted isn't called either.
        if (card == Card && !force) return;
        (onFlipCompleted, IsFlipping) = (onCompleted, card is not null);
        SetData(card);
        // The callback and IsFlipping must be set by now, because TriggerAndShow completes the
        // flip at once if the animator isn't running.
        if (card is not null) TriggerAndShow(FlipCard);
        else
        {
            // With no card there is nothing to animate, so the flip ends immediately.
            HideNextCard();
            Finish(ref onFlipCompleted);
        }
    }

    public void HideNextCard()
    {
        // Card keeps its value and the callback isn't called; callers that want it called use
        // Finish afterwards.
        cachedIsShowing = IsFlipping = false;
        animator.SetBool(HasNextCard, false);
    }

    /// <summary>A copy of the card flies to its place in the hand.</summary>
    public void Deal(Card card, RectTransform target, Action? onCompleted)
    {
        var flying = drawPileCardPool.Acquire(Transform);
        // The flight starts exactly over the face-up card, so the copy seems to leave the pile.
        flying.Reposition(displayCard.RectTransform);
        flying.ArcHeight = drawCardArcHeight;
        flying.SetData(card);
        flying.Deal(target, drawCardTime, () =>
        {
            // The copy is given back before the callback shows the card in the hand, so the two
            // aren't seen together.
            Release(flying);
            onCompleted?.Invoke();
        });
    }

    public void CancelDraw(Card card)
    {
        // The face-up card has no flight to stop, so its flip is ended instead. The waiting
        // callback runs in either case.
        if (Card == card)
        {
            HideNextCard();
            Finish(ref onFlipCompleted);
        }
        else if (Flying(card) is { } flying)
        {
            flying.CancelDeal();
            Release(flying);
        }
    }

    /// <summary>
    /// The face-up card is tested first, so a card that is still shown on the pile gives the pile's
    /// rectangle even if a copy is flying. Null means neither.
    /// </summary>
    public RectTransform? GetInFlightRect(Card card) => Card == card ? displayCard.RectTransform : Flying(card)?.RectTransform;

    public void OnPop() => drawPileCardPool.ReleaseAll(flying => flying.SetData(null));

    public void OnFlipCompletedAnimEvent()
    {
        // Called by the animation, by OnDisable and by TriggerAndShow. The test ignores an event
        // that comes after the flip was completed or hidden.
        if (!IsFlipping) return;
        (cachedIsShowing, IsFlipping) = (true, false);
        Finish(ref onFlipCompleted);
    }

    protected override void OnWake() => drawPileCardPool = new(flyingTemplate);

    protected override void OnEnable()
    {
        if (cachedIsShowing) TriggerAndShow(ShowCard);
    }

    /// <summary>
    /// A disabled pile gets no event from its animation; without this call IsFlipping would stay
    /// true and hold up the deals.
    /// </summary>
    protected override void OnDisable() => OnFlipCompletedAnimEvent();

    protected override void OnUpdate() =>
        countText.Text = $"{ZarnCore.Accessors.CombatSim?.CombatState.CombatDeck.GetPile(ZarnCore.CombatDeckPile.Draw).Count ?? 0}";

    CombatDeckDrawPileCard? Flying(Card card) => drawPileCardPool.Allocated.FirstOrDefault(flying => flying.Card == card);

    void Release(CombatDeckDrawPileCard flying) => drawPileCardPool.Release(flying, one => one.SetData(null));

    void TriggerAndShow(string trigger)
    {
        // An animator that isn't running would send no event, so a flip counts as completed. When
        // OnEnable asks for ShowCard, no flip is under way and the call does nothing.
        if (animator.IsRunning)
        {
            animator.SetTrigger(trigger);
            animator.SetBool(HasNextCard, true);
        }
        else OnFlipCompletedAnimEvent();
    }

    /// <summary>Clears the callback before calling it, so that it runs once and can set another one.</summary>
    internal static void Finish(ref Action? callback)
    {
        var called = callback;
        callback = null;
        called?.Invoke();
    }
}

/// <summary>A card on its way from the pile to the hand.</summary>
public sealed class CombatDeckDrawPileCard : DisplayCardContainer
{
    /// <summary>
    /// A snapshot of a rectangle, taken by value so that the flight doesn't depend on later changes
    /// of the layout.
    /// </summary>
    readonly record struct RectData(Vector3 Position, Quaternion Rotation, Vector3 Scale, Vector2 Size)
    {
        public static RectData Of(RectTransform rect) => new(rect.Position, rect.Rotation, rect.LocalScale, rect.Size);

        public static RectData Lerp(in RectData a, in RectData b, float t) => new(
            Vector3.Lerp(a.Position, b.Position, t),
            Quaternion.Lerp(a.Rotation, b.Rotation, t),
            Vector3.Lerp(a.Scale, b.Scale, t),
            Vector2.Lerp(a.Size, b.Size, t));

        /// <summary>The card keeps the size that it was drawn in and is scaled to the rectangle.</summary>
        public void AssignTo(RectTransform rect) =>
            (rect.Position, rect.Rotation, rect.LocalScale) = (Position, Rotation, Scale * (Size.X / rect.Size.X));
    }

    readonly FloatTween tweener = new();
    RectData origin, target;
    /// <summary>
    /// Set while a deal is under way and null otherwise, which is how OnUpdate knows whether there
    /// is anything to move.
    /// </summary>
    Action? onCompleted;

    public float ArcHeight { get; set; }

    public override void SetData(Card? card)
    {
        base.SetData(card);
        if (card is null) return;
        displayCard.ShowTypeOnly();
        (displayCard.ShowActionPoints, displayCard.ShowCount) = (true, false);
    }

    /// <summary>If the target moves during the flight, the card still lands at the old place.</summary>
    public void Deal(RectTransform to, float seconds, Action landed)
    {
        (origin, target, onCompleted) = (RectData.Of(RectTransform), RectData.Of(to), landed);
        // Without updates the tween wouldn't advance, so the card lands at once. Otherwise it
        // speeds up over the first half and slows down over the second: a share of 0.25 gives
        // 0.125, 0.5 gives 0.5 and 0.75 gives 0.875.
        if (!IsRunning) FinishDeal();
        else tweener.Start(0, 1, seconds, static share => share < 0.5f ? 2 * share * share : 1 - 2 * (1 - share) * (1 - share));
    }

    public void CancelDeal()
    {
        // Leaves the card where it is, unlike FinishDeal, but still runs the landing callback.
        tweener.Stop();
        CombatDeckDrawPile.Finish(ref onCompleted);
    }

    protected override void OnUpdate()
    {
        if (onCompleted is null) return;
        tweener.Advance(GameTime.Delta);
        // The last step goes through FinishDeal, which puts the card exactly on the target.
        if (!tweener.IsRunning)
        {
            FinishDeal();
            return;
        }
        // The sine lifts the card by nothing at both ends and by the full ArcHeight halfway: with
        // 60, the lift is about 42 at 0.25 and 60 at 0.5.
        var at = RectData.Lerp(origin, target, tweener.Value);
        (at with { Position = at.Position + new Vector3(0, ArcHeight * MathF.Sin(tweener.Value * MathF.PI), 0) }).AssignTo(RectTransform);
    }

    protected override void OnDisable()
    {
        // A card disabled in flight lands now, as it gets no more updates and its callback would
        // be lost.
        if (!tweener.IsRunning) return;
        tweener.Finish();
        FinishDeal();
    }

    void FinishDeal()
    {
        // Placed before the callback, which may give this card back to the pool.
        target.AssignTo(RectTransform);
        CombatDeckDrawPile.Finish(ref onCompleted);
    }
}

/// <summary>A card that burns because its hero has fallen.</summary>
public sealed class CombatDeckBurnCard : DisplayCardContainer
{
    public const string Queue = "QueueFromDeck", QueueBlend = "QueueBlend", FromQueue = "BurnFromQueue", FromHand = "BurnFromHand";

    public required Animator animator;

    /// <summary>
    /// Kept apart because a card from the pile goes through both stages, while one from the hand
    /// only burns.
    /// </summary>
    Action? onQueueCompleted, onBurnCompleted;

    public override void SetData(Card? card)
    {
        base.SetData(card);
        (displayCard.ShowActionPoints, displayCard.ShowLevel, displayCard.ShowCount) = (true, false, false);
    }

    public void QueueFromDeck(Action onCompleted)
    {
        onQueueCompleted = onCompleted;
        animator.SetTrigger(Queue);
        // The random blend varies the animation from card to card.
        animator.SetFloat(QueueBlend, Luck.Dice.NextSingle());
    }

    public void BurnFromQueue(Action onCompleted) => Burn(FromQueue, onCompleted);
    public void BurnFromHand(Action onCompleted) => Burn(FromHand, onCompleted);
    public void OnQueueCompletedAnimEvent() => CombatDeckDrawPile.Finish(ref onQueueCompleted);
    public void OnBurnCompletedAnimEvent() => CombatDeckDrawPile.Finish(ref onBurnCompleted);

    /// <summary>
    /// A pooled card may come back in the state in which it last burned, so the animator starts
    /// afresh.
    /// </summary>
    protected override void OnEnable() => animator.Rebind();

    void Burn(string trigger, Action onCompleted)
    {
        onBurnCompleted = onCompleted;
        animator.SetTrigger(trigger);
    }
}
