/*
 * Fills the boost slots from the battle's state and makes each a castable item with its own use
 * count and cooldown. OnPush gives each slot its boost and, during an attack, adds the filled ones
 * to the hand. Cast only sends a request; the count and cooldown on screen change when the event
 * for a used boost reaches OnUsed. From then on OnUpdate runs the cooldown down and sets
 * castItemAnimator.CastingLocked, which OnBeginDrag reads.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The boosts that the attacker has brought, shown beside his cards.</summary>
public sealed class CombatPlayBoostSlotGroup : Component
{
    public required CombatPlayBoostSlotView[] slotViews;
    public required CombatDeckPlayerHand combatDeckPlayerHand;

    /// <summary>Call it after the hand has started to listen. In a replay, boosts can't be dragged.</summary>
    public void OnPush()
    {
        var isLive = GameComponentFactory.Instance.ContainsComponent<GameModeAttackState>();
        var boosts = ZarnCore.Accessors.CombatSim!.CombatState.PlayBoostManager;
        // Init has to stay on the left of isLive: a replay must still fill and show the slots, and
        // skips only adding them to the hand.
        for (var i = 0; i < slotViews.Length; i++)
            if (slotViews[i].Init(boosts.GetPlayBoost(i)) && isLive) combatDeckPlayerHand.AddCastItem(slotViews[i]);
    }
}

/// <summary>
/// A boost that can be dragged onto the battlefield. It costs no points, but after using one the player must wait before the next.
/// </summary>
public sealed class CombatPlayBoostSlotView
    : Component, ICastItem, IBeginDrag, IDrag, IEndDrag, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    public required CastItemAnimator castItemAnimator;
    public required FluidText nameText, countText;
    public required SceneObject namePanel, ring;
    public required FluidImage icon, cooldownShade;

    CombatPlayBoost? combatBoost;
    /// <summary>
    /// Time left until the next use, counted down here from the boost's Cooldown and held at 0 or
    /// above by OnUpdate.
    /// </summary>
    float cooldown;

    public Card? Card { get; private set; }
    public bool HasCardData => Card is not null;
    /// <summary>
    /// The local cooldown isn't consulted here; it blocks a new drag through CastingLocked instead.
    /// </summary>
    public bool CanCast => combatBoost is { CanUse: true };
    public int ActionPointCost => 0;
    /// <summary>
    /// Read back from the label, so it is the localized name only after Init has filled it.
    /// </summary>
    public string DisplayName => nameText.Text;
    public CastItemAnimator CastItemAnimator => castItemAnimator;
    public BaseEvent<ICastItem, Vector2> DragBegin { get; } = new();
    public BaseEvent<ICastItem, Vector2> DragUpdate { get; } = new();
    public BaseEvent<ICastItem, Vector2> DragEnd { get; } = new();
    public BaseEvent<ICastItem, bool> HoldEvent { get; } = new();
    public bool IsCoolingDown => cooldown > 0;

    /// <summary>
    /// Null hides the slot and returns false, which keeps it out of the hand. Otherwise combatBoost
    /// is set before RefreshUseCounters, which needs it.
    /// </summary>
    public bool Init(CombatPlayBoost? boost)
    {
        SceneObject.SetActive(boost is not null);
        if (boost is null) return false;
        (combatBoost, cooldown, Card) = (boost, 0, boost.Slot.Card);
        castItemAnimator.Init(this, RectTransform);
        var rules = Tables.Boosts[boost.Slot.BoostId];
        icon.Sprite = Sprites.Find("icons/" + rules.Icon);
        nameText.Text = StringTableComponent.Instance?.SafeLocalize(rules.Name) ?? "";
        RefreshUseCounters();
        castItemAnimator.ShowCard(immediate: true);
        return true;
    }

    public void RefreshUseCounters()
    {
        // With 3 uses allowed and 1 spent, the label shows 2.
        var left = combatBoost!.MaxUseCount - combatBoost.UseCount;
        countText.Text = $"{left}";
        // At zero the component is switched off, so OnDisable hides the name and ring, while the
        // greyed icon and the count remain.
        Enabled = left > 0;
        icon.Material = left > 0 ? null : Ui.Greyed;
    }

    public bool ShowsStats => namePanel.ActiveSelf;

    public void ShowStats(bool show)
    {
        castItemAnimator.ShowInfo(show);
        namePanel.SetActive(show);
    }

    public bool Cast(Vector2 screenPosition)
    {
        // A release inside the drag area sends nothing. The use count isn't touched here in either
        // case, since OnUsed refreshes it later.
        if (castItemAnimator.IsScreenPositionInDragRect(screenPosition)) return false;
        CombatExternalActionPlayPlayBoost.SendMessage(combatBoost!, (Int3)ScreenInputTransform.GetTouchWorldPosition(screenPosition));
        return true;
    }

    protected override void OnEnable() => CombatEventsPlayBoostUsed.AddListener(this, OnUsed);

    /// <summary>It no longer hears when the pointer lets go of it or leaves it.</summary>
    protected override void OnDisable()
    {
        ShowStats(false);
        ring.SetActive(false);
    }

    protected override void OnUpdate()
    {
        cooldown = Math.Max(0, cooldown - GameTime.Delta);
        // The shade shrinks as time passes: 2 left of a cooldown of 8 covers 0.25. Without a boost
        // it is empty.
        cooldownShade.FillAmount = combatBoost is null ? 0 : cooldown / combatBoost.Cooldown;
        castItemAnimator.CastingLocked = IsCoolingDown;
    }

    void OnUsed(CombatPlayBoost used)
    {
        // The event isn't meant for one slot, so each has to pick out its own boost.
        if (used != combatBoost) return;
        castItemAnimator.ShowCard(immediate: false);
        RefreshUseCounters();
        // Starts only while HasUse holds. A slot that RefreshUseCounters has just switched off
        // gets no OnUpdate to run a cooldown down.
        if (used.HasUse) cooldown = used.Cooldown;
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (!castItemAnimator.CastingLocked) DragBegin.SendMessage(this, pointer.Position);
    }

    public void OnDrag(PointerEvent pointer) => DragUpdate.SendMessage(this, pointer.Position);
    public void OnEndDrag(PointerEvent pointer) => DragEnd.SendMessage(this, pointer.Position);
    public void OnPointerDown(PointerEvent pointer) => Hold(true);
    public void OnPointerUp(PointerEvent pointer) => Hold(false);
    public void OnPointerEnter(PointerEvent pointer) => ShowStats(true);
    public void OnPointerExit(PointerEvent pointer) => ShowStats(false);

    /// <summary>
    /// Press and release share this so that the ring and the event agree. The lock isn't checked,
    /// so a cooling slot still reacts to a press, though no drag begins.
    /// </summary>
    void Hold(bool isHeld)
    {
        ring.SetActive(isHeld);
        HoldEvent.SendMessage(this, isHeld);
    }
}
