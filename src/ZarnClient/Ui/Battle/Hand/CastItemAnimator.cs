using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Animates an item of the hand: resting, moved aside for another one, or dragged to the battlefield.</summary>
public sealed class CastItemAnimator : Component
{
    public enum AnimState
    {
        /// <summary>The card of a hero who has fallen.</summary>
        Dead = -1,
        Hide,

        /// <summary>The player has too few points for it.</summary>
        Show,

        /// <summary>The player has enough points for it.</summary>
        Bounce,

        /// <summary>The player has enough points, and can't gain more until some are spent.</summary>
        APFull,

        /// <summary>Dragged, but still over the hand.</summary>
        CastingPulling,

        /// <summary>Dragged over the battlefield.</summary>
        CastingTargeting,

        /// <summary>No hero is able to use it.</summary>
        Stunned,
    }

    public const string State = "State", PullBlend = "PullBlend", Immediate = "Immediate", Info = "ShowInfo";

    static readonly int StateHash = NameHasher.Of(State),
        PullBlendHash = NameHasher.Of(PullBlend),
        ImmediateHash = NameHasher.Of(Immediate),
        InfoHash = NameHasher.Of(Info);

    public required Animator animator;

    ICastItem castItem = null!;
    RectTransform dragTarget = null!;

    public AnimState AnimationState { get; private set; }
    public bool CastingLocked { get; set; }
    public bool IsShowing => AnimationState is AnimState.Show or AnimState.Bounce or AnimState.APFull;

    /// <summary>The pointer has left the hand (false) or returned to it (true). The event also has the pointer's position.</summary>
    public BaseEvent<ICastItem, Vector2, bool> DragOverStateChanged { get; } = new();

    public BaseEvent<ICastItem, bool> CastingEnd { get; } = new();

    /// <param name="dragTarget">The area in which a dragged item still counts as being in the hand.</param>
    public void Init(ICastItem castItem, RectTransform dragTarget) => (this.castItem, this.dragTarget) = (castItem, dragTarget);

    public void ShowCard(bool immediate) =>
        SetAnimatorState(castItem.Card is { CardType: CardType.Hero } ? AnimState.Dead : Resting(), immediate);
    public void HideCard(bool immediate) => SetAnimatorState(AnimState.Hide, immediate);
    public void ShowInfo(bool show) => animator.SetBool(InfoHash, show);

    public void BeginCastingAnimation()
    {
        SetAnimatorState(AnimState.CastingPulling, immediate: false);
        SetAnimatorCastingBlend(0);
    }

    public void UpdateCastingAnimation(Vector2 dragPosition)
    {
        var hand = dragTarget.ScreenRect;
        SetAnimatorCastingBlend((dragPosition.Y - hand.Y) / hand.Height);
        var inside = IsScreenPositionInDragRect(dragPosition);
        var before = AnimationState;
        SetAnimatorState(inside ? AnimState.CastingPulling : AnimState.CastingTargeting, immediate: false);
        if (AnimationState != before) DragOverStateChanged.SendMessage(castItem, dragPosition, inside);
    }

    public void EndCastingAnimation(bool wasCast)
    {
        if (wasCast) HideCard(immediate: true);
        else ShowCard(immediate: false);
        CastingEnd.SendMessage(castItem, wasCast);
    }

    /// <summary>A position on the border counts as inside.</summary>
    public bool IsScreenPositionInDragRect(Vector2 position)
    {
        var hand = dragTarget.ScreenRect;
        return position.X >= hand.X && position.X <= hand.Max.X && position.Y >= hand.Y && position.Y <= hand.Max.Y;
    }

    public void SetAnimatorState(AnimState state, bool immediate)
    {
        AnimationState = state;
        animator.SetInteger(StateHash, (int)state);
        animator.SetBool(ImmediateHash, immediate);
    }

    public void SetAnimatorCastingBlend(float blend) => animator.SetFloat(PullBlendHash, Math.Clamp(blend, 0, 1));

    protected override void OnEnable()
    {
        CombatEventsActionPointCountChanged.AddListener(this, OnPointsChanged);
        SetAnimatorState(IsShowing ? Resting() : AnimationState, immediate: true);
    }

    protected override void OnUpdate()
    {
        if (CastingLocked && AnimationState is AnimState.Bounce or AnimState.APFull) SetAnimatorState(AnimState.Stunned, immediate: false);
        else if (AnimationState == AnimState.Stunned && (!CastingLocked || Resting() == AnimState.Show)) ShowCard(immediate: false);
    }

    AnimState Resting() =>
        ZarnCore.Accessors.CombatSim?.ActionPointManager is { } points
            ? Resting(points.ActionPoints, points.ActionPointsMax)
            : AnimState.APFull;

    AnimState Resting(int points, int maximum) =>
        points < castItem.ActionPointCost ? AnimState.Show : points == maximum ? AnimState.APFull : AnimState.Bounce;

    void OnPointsChanged(int points, int maximum)
    {
        if (IsShowing && Resting(points, maximum) is var state && state != AnimationState) SetAnimatorState(state, immediate: false);
    }
}
