/*
 * Lets one place in the hand show a card, be dragged and ask the battle to play it. Init links the
 * animator to the drag area and SetData fills in the card; pointer input then goes out through the
 * drag and hold events, and Cast or ApplyCard sends the request. Each frame OnUpdate works out
 * whether the card's hero can act and stores the answer in castItemAnimator.CastingLocked, which
 * OnBeginDrag reads. The fill follows cachedPointValue, an estimate that OnPointsChanged corrects,
 * while CanCast uses the simulation's own points.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A place in the hand. The player drags its card onto the battlefield to use it.</summary>
public sealed class CombatDeckPlayerHandCard
    : DisplayCardContainer, ICastItem, IBeginDrag, IDrag, IEndDrag, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>
    /// Converts the collection rate, which is per turn, into one per second for OnUpdate: a rate of
    /// 25 becomes 100 a second.
    /// </summary>
    const int TurnsPerSecond = 4;

    public required CastItemAnimator castItemAnimator;

    /// <summary>Shows the card's name and effect above it while the pointer is on it.</summary>
    public required SceneObject statsParent;

    public required FluidText cardName, description;
    public required StatLine[] statsContainers;

    /// <summary>The player's points, counted on smoothly between two turns.</summary>
    float cachedPointValue;

    /// <summary>
    /// Follows enter and exit even when CanTell keeps the stats hidden, so OnPointerUp knows
    /// whether to bring them back.
    /// </summary>
    bool isPointedAt;

    public CastItemAnimator CastItemAnimator => castItemAnimator;
    public BaseEvent<ICastItem, Vector2> DragBegin { get; } = new();
    public BaseEvent<ICastItem, Vector2> DragUpdate { get; } = new();
    public BaseEvent<ICastItem, Vector2> DragEnd { get; } = new();
    public BaseEvent<ICastItem, bool> HoldEvent { get; } = new();
    public int ActionPointCost => displayCard.ActionPointCost;
    public string DisplayName => displayCard.DisplayName;

    /// <summary>False while the card is being dealt, or after it was played.</summary>
    public bool ShowsFace { set => displayCard.SceneObject.SetActive(value); }

    public bool CanCast => HasCardData && Points.ActionPoints >= ActionPointCost && CombatantCanCast;

    /// <summary>
    /// True for an empty place and for cards other than abilities. An ability needs its hero to be
    /// found, and then either alive and able to activate it, or with MindShield above 0.
    /// </summary>
    public bool CombatantCanCast => Card is not { CardType: CardType.Ability } card
        || CombatUtilities.AttackingCombatantFromAbilityCard(card) is { } hero
        && (hero is { Dead: false, CanActivateAbility: true } || hero.CombatStats.Status.StatusAmount(BodyStatus.MindShield) > 0);

    static ActionPointManager Points => ZarnCore.Accessors.CombatSim!.ActionPointManager;

    bool HoldsPlayableCard => Card is { CardType: not CardType.Hero };

    public void Init(RectTransform dragRect) => castItemAnimator.Init(this, dragRect);

    public override void SetData(Card? card)
    {
        // Goes first because HoldsPlayableCard below reads Card, not the parameter.
        base.SetData(card);
        displayCard.ShowCount = false;
        displayCard.ShowTypeOnly();
        displayCard.ShowActionPoints = HoldsPlayableCard;
        // An emptied place keeps its old name, description and stat texts; only the lines above
        // run for null.
        if (card is null) return;
        cardName.Text = displayCard.DisplayName;
        description.Text = CardLooks.DescriptionOf(card.CardId);
        StatLine.Show(statsContainers, card);
    }

    public bool ShowsStats => statsParent.ActiveSelf;

    public void ShowStats(bool show)
    {
        castItemAnimator.ShowInfo(show);
        statsParent.SetActive(show);
    }

    public bool Cast(Vector2 screenPosition) =>
        CanCast && Card is { CardType: CardType.Spell or CardType.Ability } && ApplyCard(screenPosition);

    /// <summary>
    /// Unlike Cast, this looks at neither CanCast nor the card type, so those checks are up to the
    /// caller. True means that the request was sent, not that the battle accepted it.
    /// </summary>
    public bool ApplyCard(Vector2 screenPosition)
    {
        if (Card is not { CardId: not 0 } card || castItemAnimator.IsScreenPositionInDragRect(screenPosition)) return false;
        CombatExternalActionPlayCard.SendMessage(card, (Int3)ScreenInputTransform.GetTouchWorldPosition(screenPosition));
        return true;
    }

    protected override void OnEnable()
    {
        displayCard.DisplayCardImageMode = DisplayCardImageMode.Fillable;
        cachedPointValue = ZarnCore.Accessors.CombatSim?.ActionPointManager.ActionPoints ?? 0;
        CombatEventsActionPointCountChanged.AddListener(this, OnPointsChanged);
    }

    protected override void OnDisable()
    {
        ShowStats(false);
        displayCard.DisplayCardImageMode = DisplayCardImageMode.Color;
    }

    protected override void OnUpdate()
    {
        if (!HoldsPlayableCard || ZarnCore.Accessors.CombatSim is not { } sim) return;
        var rate = Points.GetCollectionRate(sim.Turn + 1);
        var castable = CombatantCanCast;
        displayCard.DisplayCardImageMode = castable ? DisplayCardImageMode.Fillable : DisplayCardImageMode.Greyscale;
        if (castable) displayCard.GreyOverride = Points.ActionPoints < ActionPointCost;
        // Lets the estimate run about one turn ahead and then wait: with 300 points and a rate of
        // 25 it stops once it reaches 325, until the next count arrives.
        if (cachedPointValue < Points.ActionPoints + rate)
        {
            cachedPointValue += rate * TurnsPerSecond * GameTime.Delta;
            // An estimate of 300 against a cost of 400 fills 0.75. The minimum of 1 avoids
            // dividing by zero for a free card.
            if (castable) displayCard.Fill = cachedPointValue / Math.Max(1, ActionPointCost);
        }
        // The frame loses its grey only in the Stunned state and gains it only while the item is
        // showing; otherwise it keeps its last look. The state is read before CastingLocked is
        // written below.
        if (castable ? castItemAnimator.AnimationState == CastItemAnimator.AnimState.Stunned : castItemAnimator.IsShowing)
            displayCard.FrameGreyscale = !castable;
        castItemAnimator.CastingLocked = !castable;
    }

    /// <summary>
    /// Takes over the true count whether it rose or fell, so errors in the estimate don't add up.
    /// </summary>
    void OnPointsChanged(int points, int maximum) => cachedPointValue = points;

    public void OnBeginDrag(PointerEvent pointer)
    {
        // The lock holds back only the start. OnDrag and OnEndDrag send regardless, so their
        // listeners can't rely on a DragBegin having come first.
        if (!castItemAnimator.CastingLocked) DragBegin.SendMessage(this, pointer.Position);
    }

    public void OnDrag(PointerEvent pointer) => DragUpdate.SendMessage(this, pointer.Position);
    public void OnEndDrag(PointerEvent pointer) => DragEnd.SendMessage(this, pointer.Position);
    public void OnPointerDown(PointerEvent pointer) => HoldEvent.SendMessage(this, true);

    /// <summary>After the press, the stats are shown again if the pointer is still on the card.</summary>
    public void OnPointerUp(PointerEvent pointer)
    {
        HoldEvent.SendMessage(this, false);
        ShowStats(isPointedAt && CanTell);
    }

    public void OnPointerEnter(PointerEvent pointer)
    {
        isPointedAt = true;
        ShowStats(CanTell);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        isPointedAt = false;
        ShowStats(false);
    }

    /// <summary>
    /// Keeps the stats hidden for empty places and hero cards, and while the card is hidden, pulled
    /// or aimed.
    /// </summary>
    bool CanTell =>
        HoldsPlayableCard
        && castItemAnimator.AnimationState is not (CastItemAnimator.AnimState.Hide or CastItemAnimator.AnimState.CastingPulling
            or CastItemAnimator.AnimState.CastingTargeting);
}
