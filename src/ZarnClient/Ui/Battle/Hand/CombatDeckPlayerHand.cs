using System.Numerics;
using Engine;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The cards that the attacker holds, and the one that is being dragged onto the battlefield.</summary>
public sealed class CombatDeckPlayerHand : Component
{
    /// <summary>One place for a card.</summary>
    public required SceneObject playerHandCardTemplate;

    readonly List<CombatDeckPlayerHandCard> playerHandCards = [];
    readonly List<bool> shownCardIndexes = [];
    readonly List<int> pendingHideCardIndexes = [];
    readonly List<ICastItem> castItems = [];
    readonly List<Card> killedHeroCards = [];
    ICastItem? castingItem;
    Func<Vector2, bool>? checkForcedCastingFailure;

    /// <summary>Whatever is being cast goes back to the hand.</summary>
    public bool ForceCastingFailure { get; set; }

    public void OnPush()
    {
        CombatEventsCombatantRemoved.AddListener(OnCombatantRemoved);
        CombatExternalActionCastFailed.AddListener(ShowOtherItems);
        if (GameComponentFactory.Instance.ContainsComponent<GameModeAttackState>())
            foreach (var card in playerHandCards) AddCastItem(card);
        killedHeroCards.Clear();
    }

    public void OnPop()
    {
        CombatExternalActionCastFailed.RemoveListener(ShowOtherItems);
        CombatEventsCombatantRemoved.RemoveListener(OnCombatantRemoved);
        foreach (var card in playerHandCards)
        {
            card.SetData(null);
            card.CastItemAnimator.HideCard(immediate: true);
        }
        ClearCastItems();
        killedHeroCards.Clear();
        castingItem = null;
    }

    /// <returns>-1 when all places are taken.</returns>
    public int FindIndexOfEmptyCardSlot() => playerHandCards.FindIndex(slot => !slot.HasCardData);

    /// <summary>The place holds the card, but doesn't show it yet.</summary>
    public bool AddToHand(Card card, int index, bool force)
    {
        if (playerHandCards[index].HasCardData && !force) return false;
        playerHandCards[index].SetData(card);
        shownCardIndexes[index] = false;
        return true;
    }

    public bool ShowInHand(Card card)
    {
        if (IndexOf(card) is not (>= 0 and var index)) return false;
        playerHandCards[index].CastItemAnimator.ShowCard(immediate: true);
        shownCardIndexes[index] = true;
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
        playerHandCards[index].SetData(null);
        return true;
    }

    public RectTransform? GetSlotRect(Card card) => IndexOf(card) is >= 0 and var index ? GetSlotRect(index) : null;
    public RectTransform GetSlotRect(int index) => playerHandCards[index].RectTransform;

    /// <summary>A card that is being dragged goes back to its place.</summary>
    public void CancelIfCasting(Card? card)
    {
        if (castingItem is null || castingItem.Card != card) return;
        var forced = ForceCastingFailure;
        ForceCastingFailure = true;
        EndCasting(default);
        ForceCastingFailure = forced;
        StopAiming();
    }

    /// <summary>Lets somebody else decide where a cast would fail.</summary>
    public void SetForceCastingFailureCheck(Func<Vector2, bool>? check)
    {
        checkForcedCastingFailure = check;
        if (check is null) ForceCastingFailure = false;
    }

    public void AddCastItem(ICastItem? item)
    {
        if (item is null || castItems.Contains(item)) return;
        castItems.Add(item);
        item.DragBegin.AddListener(OnDragBegin);
        item.DragUpdate.AddListener(OnDragUpdate);
        item.DragEnd.AddListener(OnDragEnd);
        item.HoldEvent.AddListener(OnHold);
        item.CastItemAnimator.DragOverStateChanged.AddListener(OnDragOverStateChanged);
    }

    public void ClearCastItems()
    {
        foreach (var item in castItems)
        {
            item.DragBegin.RemoveListener(OnDragBegin);
            item.DragUpdate.RemoveListener(OnDragUpdate);
            item.DragEnd.RemoveListener(OnDragEnd);
            item.HoldEvent.RemoveListener(OnHold);
            item.CastItemAnimator.DragOverStateChanged.RemoveListener(OnDragOverStateChanged);
        }
        castItems.Clear();
    }

    protected override void OnWake()
    {
        var count = GameTuningDataFacade.Instance.GetIntValue(Constants.CombatDeckHandSizeKey);
        for (var i = 0; i < count; i++)
        {
            var slot = Templates.Copy(playerHandCardTemplate, Transform);
            slot.Name = $"hand-{i + 1}";
            var card = slot.Get<CombatDeckPlayerHandCard>()!;
            slot.RectTransform.AnchoredPosition += new Vector2(188 * i, 0);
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
        if (killedHeroCards.Count > 0 && FindIndexOfEmptyCardSlot() is >= 0 and var free)
        {
            var slot = playerHandCards[free];
            slot.SetData(killedHeroCards[0]);
            killedHeroCards.RemoveAt(0);
            slot.DisplayCard.ShowActionPoints = slot.DisplayCard.ShowLevel = slot.DisplayCard.ShowCount = false;
            slot.CastItemAnimator.ShowCard(immediate: false);
            slot.DisplayCard.DisplayCardImageMode = DisplayCardImageMode.Greyscale;
        }
        if (pendingHideCardIndexes.Count == 0) return;
        if (castingItem is not null)
            foreach (var index in pendingHideCardIndexes)
                if (playerHandCards[index] != castingItem) playerHandCards[index].CastItemAnimator.HideCard(immediate: false);
        pendingHideCardIndexes.Clear();
    }

    int IndexOf(Card card) => playerHandCards.FindIndex(slot => slot.Card == card);

    void OnDragBegin(ICastItem item, Vector2 at)
    {
        if (castingItem is not null || item is not { HasCardData: true, Card.CardType: not CardType.Hero }) return;
        castingItem = item;
        EventManager.Instance.SendEvent(new UICardCastingEvent(true, item.ActionPointCost));
        foreach (var one in castItems)
            if (one == item) one.CastItemAnimator.BeginCastingAnimation();
            else one.CastItemAnimator.HideCard(immediate: false);
    }

    void OnDragUpdate(ICastItem item, Vector2 at)
    {
        if (item != castingItem) return;
        RefreshForcedFailure(at);
        if (item.CastItemAnimator.CastingLocked) CancelIfCasting(item.Card);
        else item.CastItemAnimator.UpdateCastingAnimation(at);
    }

    void OnDragEnd(ICastItem item, Vector2 at)
    {
        if (item != castingItem) return;
        RefreshForcedFailure(at);
        EndCasting(at);
        StopAiming();
    }

    void OnDragOverStateChanged(ICastItem item, Vector2 at, bool inside)
    {
        if (item.Card is { CardType: CardType.Hero }) return;
        if (inside) StopAiming();
        else OnHold(item, false);
    }

    void OnHold(ICastItem item, bool held) => item.ShowStats(held && item is { HasCardData: true, Card.CardType: not CardType.Hero });

    void EndCasting(Vector2 at)
    {
        if (castingItem is { } item)
        {
            var wasCast = !ForceCastingFailure && item.Cast(at);
            item.CastItemAnimator.EndCastingAnimation(wasCast);
        }
        ShowOtherItems();
        castingItem = null;
        EventManager.Instance.SendEvent(new UICardCastingEvent(false, 0));
    }

    void StopAiming() { }

    void RefreshForcedFailure(Vector2 at)
    {
        if (checkForcedCastingFailure is { } check) ForceCastingFailure = check(at);
    }

    /// <summary>All that hold a card which has arrived, except for the one that is being dragged.</summary>
    void ShowOtherItems()
    {
        foreach (var item in castItems)
            if (item != castingItem && item.HasCardData && (item is not CombatDeckPlayerHandCard card || shownCardIndexes[playerHandCards.IndexOf(card)]))
                item.CastItemAnimator.ShowCard(immediate: false);
    }

    void OnCombatantRemoved(Combatant combatant)
    {
        if (!combatant.IsHero) return;
        var hero = CharacterSimDataFacade.Instance.IDFromIndex(combatant.DataSetIndex);
        killedHeroCards.AddRange(AttackingPlayer.Instance!.Profile!.CurrentRaidParty!.Cards
            .OfType<Card>().Where(card => card.CardType == CardType.Hero && card.TargetId == hero));
    }
}
