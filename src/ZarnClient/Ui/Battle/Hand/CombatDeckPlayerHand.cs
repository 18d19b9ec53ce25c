/*
 * Holds the places of the hand and runs the drag of a card from its start to the cast or the
 * return. The drag events of the cast items lead through OnDragBegin, OnDragUpdate and OnDragEnd,
 * and castingItem names the one item they act on. When the pointer leaves the hand, slow motion,
 * markers and the ability preview start; StopAiming ends them together. CombatDeck fills a place
 * in two steps, AddToHand to reserve it and ShowInHand once the card has landed. OnPush and OnPop
 * enclose a battle.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The cards in the attacker's hand, including the one that is being dragged.</summary>
public sealed class CombatDeckPlayerHand : Component
{
    const string TimeDilationEnabledKey = "PlayerHandTimeDilationEnabled", TimeDriftID = "PlayerHandTimeDrift";

    /// <summary>The template of a card's place in the hand.</summary>
    public required SceneObject playerHandCardTemplate;

    public required CastingIndicator[] indicators;

    /// <summary>
    /// Time scales over real seconds: how the battle slows down when the player aims a card, and how it speeds up afterwards.
    /// </summary>
    public required Curve timeDilationEntryCurve, timeDilationExitCurve;

    /// <summary>The most game time (in seconds) that slow motion may take from one battle.</summary>
    public float maximumTimeDrift = 20;

    public required ClipData tapCardSfxData, dragCardSfxData, castCardSfxData, refuseCardSfxData;

    /// <summary>
    /// Filled once in OnWake. A place keeps its index, whatever card lies in it.
    /// </summary>
    readonly List<CombatDeckPlayerHandCard> playerHandCards = [];
    /// <summary>
    /// Parallel to playerHandCards: false from AddToHand until ShowInHand, so that ShowOtherItems
    /// doesn't reveal a card that is still flying.
    /// </summary>
    readonly List<bool> shownCardIndexes = [];
    /// <summary>
    /// Places whose card landed while another one was being dragged; OnUpdate hides them.
    /// </summary>
    readonly List<int> pendingHideCardIndexes = [];
    /// <summary>
    /// What can be dragged: the places of the hand during an attack, and whatever else is passed to
    /// AddCastItem.
    /// </summary>
    readonly List<ICastItem> castItems = [];
    /// <summary>
    /// Cards of fallen heroes, waiting in order for an empty place.
    /// </summary>
    readonly List<Card> killedHeroCards = [];
    CastingIndicators castingIndicators = null!;
    /// <summary>
    /// Null until the first slow motion. Reused until it has finished, then replaced by a new one.
    /// </summary>
    TimeManipulator? timeManipulator;
    /// <summary>
    /// Decided once in OnPush, so that the drift tracker is removed in OnPop exactly if it was
    /// added.
    /// </summary>
    bool timeDilationEnabled;
    /// <summary>
    /// Null when nothing is dragged. The drag handlers ignore other items, and also late events of
    /// a drag that was cancelled.
    /// </summary>
    ICastItem? castingItem;
    Func<Vector2, bool>? checkForcedCastingFailure;

    /// <summary>While true, a card that is dropped returns to the hand.</summary>
    public bool ForceCastingFailure { get; set; }

    static TimeManagerComponent? Time => TimeManagerComponent.Instance;
    static AbilityPreview? Preview => Accessors.CombatRenderer?.AbilityPreview;

    public void OnPush()
    {
        CombatEventsActionPointCountChanged.AddListener(this, OnPointsChanged);
        // Enabled unless the stored setting is 0; a missing setting counts as 1.
        timeDilationEnabled = Preferences.GetInt(TimeDilationEnabledKey, 1) != 0 && Time is not null;
        if (timeDilationEnabled) Time!.AddTimeDriftTracker(TimeDriftID);
        CombatEventsCombatantRemoved.AddListener(this, OnCombatantRemoved);
        // A card whose cast was accepted is already hidden and no longer castingItem, so
        // ShowOtherItems brings it back if the cast fails later.
        CombatExternalActionCastFailed.AddListener(this, ShowOtherItems);
        // whoever turns to another window lets go of the mouse there, and doesn't want to throw his card
        Host.Focused.Add(this, focused =>
        {
            if (!focused && castingItem is { } dragged) CancelIfCasting(dragged.Card);
        });
        // In other game modes the places of the hand aren't registered, so their cards can't be
        // dragged.
        if (GameComponentFactory.Instance.ContainsComponent<GameModeAttackState>())
            foreach (var card in playerHandCards) AddCastItem(card);
        killedHeroCards.Clear();
    }

    public void OnPop()
    {
        Listening.End(this);
        if (timeDilationEnabled) Time!.RemoveTimeDriftTracker(TimeDriftID);
        foreach (var card in playerHandCards)
        {
            card.SetData(null);
            card.CastItemAnimator.HideCard(immediate: true);
        }
        // The subscriptions to the items have ended, so the list must be emptied too; otherwise
        // AddCastItem would skip the items in the next battle.
        castItems.Clear();
        killedHeroCards.Clear();
        castingItem = null;
        // The battle can end in the middle of a drag, with slow motion and markers still on.
        StopAiming();
    }

    /// <returns>-1 if all places are taken.</returns>
    public int FindIndexOfEmptyCardSlot() => playerHandCards.FindIndex(slot => !slot.HasCardData);

    /// <summary>Reserves the place for the card. The card becomes visible later.</summary>
    /// <param name="force">Whether the card may replace another one.</param>
    public bool AddToHand(Card card, int index, bool force = false)
    {
        if (playerHandCards[index].HasCardData && !force) return false;
        playerHandCards[index].SetData(card);
        playerHandCards[index].ShowsFace = shownCardIndexes[index] = false;
        return true;
    }

    public bool ShowInHand(Card card)
    {
        // The card may have left the hand while it was flying; then nothing is shown.
        if (IndexOf(card) is not (>= 0 and var index)) return false;
        playerHandCards[index].ShowsFace = shownCardIndexes[index] = true;
        playerHandCards[index].CastItemAnimator.ShowCard(immediate: true);
        // The rest of the hand is hidden during a drag, so a card that lands meanwhile has to be
        // hidden as well.
        if (castingItem is not null && castingItem != playerHandCards[index]) pendingHideCardIndexes.Add(index);
        return true;
    }

    public bool HideInHand(Card card)
    {
        if (IndexOf(card) is not (>= 0 and var index)) return false;
        playerHandCards[index].CastItemAnimator.HideCard(immediate: true);
        return true;
    }

    public bool RemoveFromHand(Card card)
    {
        if (IndexOf(card) is not (>= 0 and var index)) return false;
        // Only empties the place. Hide the card first, because IndexOf can't find it afterwards.
        playerHandCards[index].SetData(null);
        return true;
    }

    public RectTransform? GetSlotRect(Card card) => IndexOf(card) is >= 0 and var index ? GetSlotRect(index) : null;
    public RectTransform GetSlotRect(int index) => playerHandCards[index].RectTransform;
    public CombatDeckPlayerHandCard? CardAt(int index) => playerHandCards.ElementAtOrDefault(index);

    /// <summary>If this card is being dragged, returns it to its place.</summary>
    public void CancelIfCasting(Card? card)
    {
        if (castingItem is null || castingItem.Card != card) return;
        // A forced failure keeps EndCasting from calling Cast, so the position passed to it
        // doesn't matter. The old value is put back, because it may be the answer of the check or
        // the choice of a caller.
        var forced = ForceCastingFailure;
        ForceCastingFailure = true;
        EndCasting(default);
        ForceCastingFailure = forced;
        StopAiming();
    }

    /// <summary>Lets go of a dragged card, or closes what is written over one.</summary>
    /// <returns>False if there was neither.</returns>
    public bool PutBack()
    {
        if (castingItem is { } dragged)
        {
            CancelIfCasting(dragged.Card);
            return true;
        }
        // A dragged card comes first, and one call does one thing: if a card was put back, open
        // stats stay until the next call.
        if (castItems.Find(item => item.ShowsStats) is not { } read) return false;
        read.ShowStats(false);
        return true;
    }

    /// <summary>Sets a function that decides at which screen positions a cast fails.</summary>
    public void SetForceCastingFailureCheck(Func<Vector2, bool>? check)
    {
        checkForcedCastingFailure = check;
        // Without a check nothing would work out the flag again, and its last answer would block
        // later casts.
        if (check is null) ForceCastingFailure = false;
        ShowWhetherCastingFails();
    }

    public void AddCastItem(ICastItem? item)
    {
        // An item registered twice would have its drag events handled twice.
        if (item is null || castItems.Contains(item)) return;
        castItems.Add(item);
        item.DragBegin.AddListener(this, OnDragBegin);
        item.DragUpdate.AddListener(this, OnDragUpdate);
        item.DragEnd.AddListener(this, OnDragEnd);
        item.HoldEvent.AddListener(this, OnHold);
        item.CastItemAnimator.DragOverStateChanged.AddListener(this, OnDragOverStateChanged);
    }

    protected override void OnWake()
    {
        castingIndicators = new(indicators);
        var count = Tuning.Game.HandSize;
        for (var i = 0; i < count; i++)
        {
            var slot = Templates.Copy(playerHandCardTemplate, Transform);
            slot.Name = $"hand-{i + 1}";
            var card = slot.Get<CombatDeckPlayerHandCard>()!;
            // Places are 175 units apart: the first stays at the template's position, the second
            // is moved by 175 and the third by 350.
            slot.RectTransform.AnchoredPosition += new Vector2(175 * i, 0);
            // The hand's own rectangle is the area in which a dragged card still counts as being
            // in the hand.
            card.Init(RectTransform);
            playerHandCards.Add(card);
            shownCardIndexes.Add(false);
        }
    }

    protected override void OnDisable()
    {
        if (castingItem is { } item) CancelIfCasting(item.Card);
    }

    protected override void OnUpdate()
    {
        // Needed in each frame, because the hero or the camera can move while the pointer rests.
        castingIndicators.Update();
        // At most one fallen hero's card is placed per frame, the one that has waited longest. It
        // then takes up its place like any other card, so nothing is dealt there.
        if (killedHeroCards.Count > 0 && FindIndexOfEmptyCardSlot() is >= 0 and var free)
        {
            var slot = playerHandCards[free];
            slot.SetData(killedHeroCards[0]);
            slot.ShowsFace = true;
            killedHeroCards.RemoveAt(0);
            slot.DisplayCard.ShowActionPoints = slot.DisplayCard.ShowLevel = slot.DisplayCard.ShowCount = false;
            slot.CastItemAnimator.ShowCard(immediate: false);
            slot.DisplayCard.DisplayCardImageMode = DisplayCardImageMode.Greyscale;
        }
        if (pendingHideCardIndexes.Count == 0) return;
        // If the drag has ended by now, the cards stay visible and only the list is emptied.
        if (castingItem is not null)
            foreach (var index in pendingHideCardIndexes)
                if (playerHandCards[index] != castingItem) playerHandCards[index].CastItemAnimator.HideCard(immediate: false);
        pendingHideCardIndexes.Clear();
    }

    int IndexOf(Card card) => playerHandCards.FindIndex(slot => slot.Card == card);

    void OnDragBegin(ICastItem item, Vector2 at)
    {
        // A second drag can't start during the first, and neither an empty place nor the card of a
        // fallen hero can be dragged.
        if (castingItem is not null || item is not { HasCardData: true, Card.CardType: not CardType.Hero }) return;
        castingItem = item;
        EventManager.Instance.SendEvent(new UICardCastingEvent(true, item.ActionPointCost));
        AudioManager.Instance?.PlayUIAudio(dragCardSfxData);
        foreach (var one in castItems)
            if (one == item) one.CastItemAnimator.BeginCastingAnimation();
            else one.CastItemAnimator.HideCard(immediate: false);
    }

    void OnDragUpdate(ICastItem item, Vector2 at)
    {
        if (item != castingItem) return;
        // Comes first, so that the preview already shows whether a cast would fail at the new
        // position.
        RefreshForcedFailure(at);
        // If casting becomes locked during the drag, the card returns to the hand without waiting
        // for the drop.
        if (item.CastItemAnimator.CastingLocked)
        {
            CancelIfCasting(item.Card);
            return;
        }
        // Comes before the markers are moved, because it may report through DragOverStateChanged
        // that the pointer has left the hand, and that starts the markers.
        item.CastItemAnimator.UpdateCastingAnimation(at);
        castingIndicators.UpdateCastingAnimations(at);
        if (Preview is { Enabled: true } preview) preview.ScreenPos = at;
    }

    void OnDragEnd(ICastItem item, Vector2 at)
    {
        if (item != castingItem) return;
        // The drop may be at another position than the last update, so the check is asked again.
        RefreshForcedFailure(at);
        // a card that is put back into the hand isn't refused
        if (!EndCasting(at) && !item.CastItemAnimator.IsScreenPositionInDragRect(at)) AudioManager.Instance?.PlayUIAudio(refuseCardSfxData);
        StopAiming();
    }

    void OnDragOverStateChanged(ICastItem item, Vector2 at, bool inside)
    {
        if (item.Card is { CardType: CardType.Hero }) return;
        if (inside)
        {
            // Only the aiming ends here. The drag goes on, and leaving the hand again restarts the
            // aiming.
            StopAiming();
            return;
        }
        StartTimeManipulation();
        castingIndicators.BeginCastingAnimations(item.Card!, item.DisplayName, at);
        ShowPreview(item.Card!, at);
        item.ShowStats(false);
    }

    void OnHold(ICastItem item, bool held)
    {
        // Letting go passes false and so closes the stats. Empty places and fallen heroes have
        // none to show.
        item.ShowStats(held && item is { HasCardData: true, Card.CardType: not CardType.Hero });
        if (held) AudioManager.Instance?.PlayUIAudio(tapCardSfxData);
    }

    /// <summary>Whether the card was played.</summary>
    bool EndCasting(Vector2 at)
    {
        var wasCast = false;
        if (castingItem is { } item)
        {
            // Cast isn't called at all when failure is forced. Otherwise its result decides
            // whether the card is hidden or returns to its place.
            wasCast = !ForceCastingFailure && item.Cast(at);
            item.CastItemAnimator.EndCastingAnimation(wasCast);
            if (item is CombatDeckPlayerHandCard card) card.ShowsFace = !wasCast;
            if (wasCast) AudioManager.Instance?.PlayUIAudio(castCardSfxData);
        }
        // castingItem must still be set here, so that ShowOtherItems skips this item; otherwise a
        // card that was just played would be shown again.
        ShowOtherItems();
        castingItem = null;
        EventManager.Instance.SendEvent(new UICardCastingEvent(false, 0));
        return wasCast;
    }

    void StopAiming()
    {
        if (timeManipulator is { Active: true }) timeManipulator.Active = false;
        castingIndicators.EndCastingAnimations();
        if (Preview is { Enabled: true } preview) preview.Disable();
    }

    void StartTimeManipulation()
    {
        // Lost time counts as negative drift. With a maximum of 20, a drift of -5 still allows
        // slow motion, while -21 doesn't.
        if (!timeDilationEnabled || maximumTimeDrift < -Time!.CheckTimeDrift(TimeDriftID)) return;
        if (timeManipulator is null or { Finished: true })
        {
            timeManipulator = Time.AddManipulator<TimeManipulator>();
            (timeManipulator.EntryCurve, timeManipulator.ExitCurve) = (timeDilationEntryCurve, timeDilationExitCurve);
        }
        else timeManipulator.Active = true;
    }

    /// <summary>Shows where the card will act and, for an ability, which hero will use it.</summary>
    void ShowPreview(Card card, Vector2 at)
    {
        if (Preview is not { } preview) return;
        // A spell names its ability through the table of spells; an ability card's TargetId is the
        // ability itself.
        var ability = Tables.Abilities[card.CardType == CardType.Spell ? Tables.Spells[card.TargetId].AbilityId : card.TargetId];
        // 0 means that the ability has no preview, so one left from an earlier card is switched
        // off.
        if (ability.Look.PreviewData is not (not 0 and var data))
        {
            preview.Disable();
            return;
        }
        // Stays 0 for a spell and for an ability whose hero isn't found.
        preview.CombatantId = 0;
        if (card.CardType == CardType.Ability && CombatUtilities.AttackingCombatantFromAbilityCard(card) is { } hero)
        {
            // Such an ability starts from the teammate that the hero owns, or from the hero if
            // there is none.
            var caster = ability.Has(AbilityOptions.TriggerOnPet)
                ? CombatUtilities.TeammateWithOwner(hero) ?? hero
                : hero;
            preview.CombatantId = caster.Id;
            // Null if the caster isn't drawn at the moment.
            preview.CasterTransform = Accessors.CombatRenderer!.GetSpawnedObject(caster.Id)?.RenderObject.Root.Transform;
        }
        preview.PreviewOffset = ability.Look.PreviewOffset;
        preview.AbilityType = card.CardType;
        preview.Ability = ability;
        preview.AbilityLevel = card.Level;
        (preview.ScreenPos, preview.Room) = (at, null);
        preview.SetData(data);
        ShowWhetherCastingFails();
    }

    void RefreshForcedFailure(Vector2 at)
    {
        // Without a check, the flag keeps the value that was set from outside.
        if (checkForcedCastingFailure is { } check) ForceCastingFailure = check(at);
        ShowWhetherCastingFails();
    }

    void ShowWhetherCastingFails()
    {
        // Also true if nothing is dragged or the item can't be cast at present.
        if (Preview is { Enabled: true } preview) preview.CastingWillFail = ForceCastingFailure || castingItem is not { CanCast: true };
    }

    /// <summary>
    /// A change of points can decide whether the dragged card is playable, so the preview must
    /// follow even if the pointer rests.
    /// </summary>
    void OnPointsChanged(int points, int maximum) => ShowWhetherCastingFails();

    /// <summary>Shows all items of the hand except the dragged one. Cards that are still being dealt stay hidden.</summary>
    void ShowOtherItems()
    {
        foreach (var item in castItems)
        {
            if (item == castingItem || !item.HasCardData) continue;
            if (item is CombatDeckPlayerHandCard card)
            {
                // Applies to places of the hand only; other cast items have no such flag and are
                // shown at once.
                if (!shownCardIndexes[playerHandCards.IndexOf(card)]) continue;
                card.ShowsFace = true;
            }
            item.CastItemAnimator.ShowCard(immediate: false);
        }
    }

    void OnCombatantRemoved(Combatant combatant)
    {
        if (!combatant.IsHero) return;
        var hero = combatant.Rules.Id;
        // The cards only join the waiting list here; OnUpdate places them when there is room.
        killedHeroCards.AddRange(AttackingPlayer.Instance!.Profile!.CurrentRaidParty!.Cards
            .OfType<Card>().Where(card => card.CardType == CardType.Hero && card.TargetId == hero));
    }
}
