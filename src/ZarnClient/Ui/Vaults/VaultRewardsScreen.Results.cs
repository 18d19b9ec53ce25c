/*
 * Runs the part of the vault screen that follows the last reveal. OfferJuicing lays out the cards
 * and shows the offer; declining leads through CompleteOpen to FlyAway, while buying leads to
 * BeginJuiced, whose queue RevealJuiced empties over several frames before ShowFinalResults.
 * Without an offer, ShowFinalResults comes straight after CompleteOpen. A press there starts
 * FlyAway, and Fly then moves the cards each frame until it calls Exit. The timed steps share
 * state and delayTimer with OnUpdate, so a step that waits sets both as it begins.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The last part: shows all cards side by side, offers additional ones for crystals, and lets them fly to the collection.
/// </summary>
public sealed partial class VaultRewardsScreen
{
    const int CrystalsIcon = 25;
    const float InitialJuiceResultDelay = 0.8f, JuiceResultIntervalDelay = 0.35f, AnimateToOffsetTime = 0.35f;
    const float FlyAwayDuration = 0.9f, FlyAwayTargetScale = 0.25f, FlyAwayDegreesRotation = -90, AttractFlyAwayOffset = 0.75f;

    /// <summary>The distance from the middle of the screen upwards.</summary>
    public const float RevealHeight = 195;

    /// <summary>The size of a card's place, and the space for all cards: the margin at their sides and their total height.</summary>
    static readonly Vector2 Cell = new(326, 480), Room = new(120, 590);

    /// <summary>
    /// The cap matters for few cards: a single one would otherwise be scaled to 590 / 480 = 1.23.
    /// </summary>
    const float CardsHeight = 40, LargestCard = 1.12f;

    /// <summary>How long the offer only shows itself. Whoever presses so soon still means the last reward.</summary>
    const float OfferComes = 1;

    public required SceneObject juicingOffer;
    public required FluidButton skipButton;
    public required FluidText skipButtonText;
    public required UpgradeButton juiceItButton;
    public required TopLevelCurrencyWidget topLevelCurrency;

    /// <summary>
    /// Filled by BeginJuiced and emptied by RevealJuiced. Extra is the number of copies beyond
    /// those already shown.
    /// </summary>
    readonly Queue<(VaultReward Card, int Extra)> juicedVaultRewards = [];
    readonly FloatTween flyAwayTween = new();
    readonly List<(VaultReward Card, Vector3 From, Vector3 Scale)> flying = [];
    List<Reward> finalRewards = [];
    CollectionsHUDWidget? collectionsWidget;
    float delayTimer;
    int juicingCost, juicedCards;

    public bool CanJuice => state == State.ShowJuicingOption && juiceItButton.Showing;

    /// <summary>
    /// Runs anew on each enumeration, so it follows the pool. Play boosts count as cards here too:
    /// they are laid out and fly along, but never enter the juiced queue.
    /// </summary>
    IEnumerable<VaultReward> Cards => vaultRewardPool.Allocated.Where(reward => reward.IsCard);

    /// <summary>
    /// Calculates the places of cards around the middle of the room. Uses the number of rows with which the cards are largest.
    /// </summary>
    public static (Vector2[] Places, float Scale) Arrange(int count, Vector2 room)
    {
        var (rows, scale) = (1, 0f);
        // Ten cards in a room of 1800 x 590 get 0.55 in one row (width limits), 0.61 in two and
        // 0.41 in three (height limits), so two rows win. On a tie the fewer rows stay, because
        // only a larger scale replaces the best one.
        for (var tried = 1; tried <= Math.Max(1, Math.Min(count, 4)); tried++)
        {
            var fits = Math.Min(room.X / (Cell.X * Across(tried)), room.Y / (Cell.Y * tried));
            if (fits > scale) (rows, scale) = (tried, fits);
        }
        scale = Math.Min(scale, LargestCard);
        var (places, across) = (new Vector2[count], Across(rows));
        for (var i = 0; i < count; i++)
        {
            var (row, column) = (i / across, i % across);
            // The last row may be shorter and is centred by its own length: five cards in two rows
            // stand at columns -1, 0, 1 and then at -0.5, 0.5.
            var inRow = Math.Min(across, count - row * across);
            places[i] = new Vector2(column - (inRow - 1) / 2f, (rows - 1) / 2f - row) * Cell * scale;
        }
        return (places, scale);

        int Across(int rows) => Math.Max(1, (count + rows - 1) / rows);
    }

    void LayOutCards()
    {
        VaultReward[] cards = [.. Cards];
        // Places are centred, so the 120 taken from the width leaves 60 free on either side.
        var (places, scale) = Arrange(cards.Length, new(RectTransform.Size.X - Room.X, Room.Y));
        for (var i = 0; i < cards.Length; i++) cards[i].SetOffset(places[i] + new Vector2(0, CardsHeight), scale, AnimateToOffsetTime);
    }

    /// <summary>
    /// Also the way back when a purchase fails: it ends the shaking and the effect, and makes the
    /// offer again with the same cost and number, which OnAllRevealed has set.
    /// </summary>
    void OfferJuicing()
    {
        (state, delayTimer) = (State.ShowJuicingOption, 0);
        sequence.juicingVfx.DestroyEffect();
        sequence.worldVault.Hide();
        LayOutCards();
        foreach (var card in Cards) card.State = VaultReward.AnimationState.Present;
        juiceItButton.Title = StringTableComponent.Instance!.LocalizeFormat("$VAULT_JUICE_COUNT", juicedCards);
        juiceItButton.SetData(juicingCost, Profile.Crystals >= juicingCost, RewardType.Crystals);
        var purse = topLevelCurrency.CurrencyResources;
        // Everything goes off first, so that only the crystals remain visible.
        purse.TurnOffAllCurrencyDisplay();
        purse.SetCurrencyVisibility(RewardType.Crystals, true);
        ShowOffer(true);
        // The buttons stay hidden until OnUpdate has counted OfferComes seconds from the timer
        // reset above.
        ShowAnswers(false);
    }

    void ShowAnswers(bool on)
    {
        // CanJuice reads this flag, so it also tells OnUpdate to stop counting and the back button
        // that skipping is possible.
        juiceItButton.Showing = on;
        skipButton.SceneObject.SetActive(on);
    }

    void ShowOffer(bool on)
    {
        juicingOffer.SetActive(on);
        vaultName.SceneObject.SetActive(!on);
    }

    void OnSkipButtonClicked()
    {
        ShowOffer(false);
        CompleteOpen(juiced: false, FlyAway, Exit);
    }

    void OnJuiceItButtonClicked()
    {
        ShowOffer(false);
        foreach (var card in Cards) card.State = VaultReward.AnimationState.Shake;
        sequence.juicingVfx.CreateEffect();
        // An error leads back to the offer instead of closing the screen, so the player can still
        // skip or try again.
        CompleteOpen(juiced: true, BeginJuiced, OfferJuicing);
    }

    /// <summary>
    /// Starts the timer at 0.35 - 0.8 = -0.45, so the first card waits 0.8 seconds and each later
    /// one 0.35. Final rewards that match no shown card, or add no copies to it, are left out.
    /// </summary>
    void BeginJuiced()
    {
        (state, delayTimer) = (State.RevealJuicedRewards, JuiceResultIntervalDelay - InitialJuiceResultDelay);
        juicedVaultRewards.Clear();
        foreach (var final in finalRewards.Where(reward => reward.Type == RewardType.Card))
            if (Cards.FirstOrDefault(card => card.Reward.Type == final.Type && card.Reward.TypeId == final.TypeId) is { } card
                && final.Count > card.Reward.Count)
            {
                juicedVaultRewards.Enqueue((card, final.Count - card.Reward.Count));
            }
    }

    void RevealJuiced()
    {
        delayTimer += GameTime.RealDelta;
        // A loop rather than a single step, so that a long frame or HurryJuiced can release
        // several cards at once. Subtracting the interval keeps the remainder for the next card.
        while (delayTimer > JuiceResultIntervalDelay && juicedVaultRewards.TryDequeue(out var next))
        {
            delayTimer -= JuiceResultIntervalDelay;
            next.Card.JuicedCount = next.Extra;
            next.Card.State = VaultReward.AnimationState.Juiced;
            sequence.SendSparks(next.Card.Transform.Position, next.Extra / (float)juicedCards);
        }
        // Cards that got nothing extra are still in Shake and don't hold up the end. With an empty
        // queue this is true on the first update.
        if (juicedVaultRewards.Count == 0 && Cards.All(card => card.State != VaultReward.AnimationState.Juiced || card.AnimationFinished))
            ShowFinalResults();
    }

    /// <summary>
    /// One interval more than there are cards, since the loop needs more than a full interval for
    /// each: with three left, 1.4 falls to 1.05, 0.7 and 0.35, and all three come out in the next
    /// update.
    /// </summary>
    void HurryJuiced() => delayTimer = JuiceResultIntervalDelay * (juicedVaultRewards.Count + 1);

    void ShowFinalResults()
    {
        state = State.ShowFinalResults;
        sequence.juicingVfx.DestroyEffect();
        LayOutCards();
        // Juiced cards keep their state, as setting it would play the animation again. Shake means
        // that a purchase brought this card nothing; otherwise there was no offer and the card was
        // last dismissed.
        foreach (var card in Cards)
            if (card.State != VaultReward.AnimationState.Juiced)
            {
                card.State = card.State == VaultReward.AnimationState.Shake
                    ? VaultReward.AnimationState.Unjuiced
                    : VaultReward.AnimationState.Present;
            }
        nextButton.SetText("$BTN_CONTINUE");
        nextButton.SceneObject.SetActive(true);
    }

    void FlyAway()
    {
        state = State.FinalResultsFlyAway;
        nextButton.SceneObject.SetActive(false);
        collectionsWidget = Menu.Open<CollectionsHUDWidget>();
        collectionsWidget.DisableInput();
        flyAwayTween.Start(0, 1, FlyAwayDuration, Easings.QuadraticInOut);
        flying.Clear();
        // The starting values are kept because Fly calculates each frame from them; scaling the
        // current size again and again would shrink the cards too fast.
        flying.AddRange(Cards.Select(card => (card, card.Transform.Position, card.Transform.LocalScale)));
    }

    void Fly()
    {
        flyAwayTween.Advance(GameTime.RealDelta);
        var (share, target) = (flyAwayTween.Value, collectionsWidget!.button.Transform.Position);
        foreach (var (card, from, scale) in flying)
        {
            // The arc adds nothing at either end and a fifth of the screen's height halfway.
            card.Transform.Position = EvalParabola(from, target, share, Screen.Height * 0.2f);
            card.Transform.LocalScale = Vector3.Lerp(scale, scale * FlyAwayTargetScale, share);
            card.Transform.LocalEulerAngles = new(0, 0, FlyAwayDegreesRotation * share);
        }
        // The share is eased, so 0.75 is reached after about 0.58 of the 0.9 seconds.
        if (share >= AttractFlyAwayOffset && collectionsWidget.AttractElapsed == 0 && flyAwayTween.IsRunning)
            collectionsWidget.TriggerAttractAnimation();
        // Waits for the flight and for a started attract animation. If one long frame ended the
        // tween before the trigger, AttractElapsed is still 0 and the screen closes at once.
        if (flyAwayTween.IsRunning || collectionsWidget.AttractElapsed is > 0 and < 0.95f) return;
        collectionsWidget.Close();
        Exit();
    }

    /// <summary>A point on an arc between two places.</summary>
    public static Vector3 EvalParabola(Vector3 start, Vector3 end, float share, float height) =>
        Vector3.Lerp(start, end, share) + new Vector3(0, height * (1 - (2 * share - 1) * (2 * share - 1)), 0);
}
