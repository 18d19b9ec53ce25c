/*
 * Teaches the player to drag one card from the hand. Run finds the card and the target, installs a
 * check that makes casting fail outside the drop area, opens the overlay and listens to the card
 * and to removed combatants. Update then redraws the highlight and the pointer's path from the
 * card to its goal, while the drag events change what the overlay shows. The command finishes when
 * the card was cast or the target was removed, depending on Wait, and Abort takes back the check,
 * the overlay and the camera lock.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Shows how to drag a card from the hand to its target. If it is dropped elsewhere, it returns to the hand.</summary>
public sealed class FTUECommandInstructPlayCard : FTUELastingCommand
{
    public enum TargetingMode { Room, Character, CardOffset }
    public enum WaitingMode { CardPlayed, TargetDestroyed }

    /// <summary>Offsets in the world are in nodes.</summary>
    const float Node = AStarInterface.NodeDistance;

    TutorialOverlayWidget? widget;
    CombatDeckPlayerHand? playerHand;
    CombatDeckPlayerHandCard? playerHandCard;
    /// <summary>
    /// The combatant whose removal can end the wait: the character, or the heart of the room. It
    /// stays null for CardOffset, which has no target.
    /// </summary>
    Combatant? target;
    Vector3 worldEnd;
    bool isRunning;

    public TargetingMode Mode { get; set; }
    public WaitingMode Wait { get; set; }
    public int HandIndex { get; set; }

    /// <summary>The id of the target room or character.</summary>
    public int Id { get; set; }

    /// <summary>
    /// In nodes from the target; for CardOffset the first two numbers are canvas units from the
    /// card.
    /// </summary>
    public Vector3 TargetOffset { get; set; }

    /// <summary>The area in which the card has to be dropped, relative to the target.</summary>
    public Vector2 CastingAreaOffset { get; set; }

    /// <summary>
    /// Half of the width and height, so (2, 1) allows an area of four by two nodes.
    /// </summary>
    public Vector2 CastingAreaHalfExtents { get; set; }
    public float SourceAreaExponent { get; set; }
    public float SourceAreaFalloff { get; set; }
    public float CastingAreaExponent { get; set; }
    public float CastingAreaFalloff { get; set; }
    public float AnimationTime { get; set; }
    public float PointerRotationStart { get; set; }
    public float PointerRotationEnd { get; set; }
    public float CrossfadeValue { get; set; }
    public float CrossfadeTime { get; set; }
    public bool ShowDottedArea { get; set; }

    bool HasArea => Mode != TargetingMode.CardOffset;

    public override void Run()
    {
        var hand = Menu.Screen?.SceneObject.GetBelow<CombatDeckPlayerHand>();
        // FindTarget also sets target and worldEnd, which the later steps rely on. CardOffset
        // skips it.
        if (hand?.CardAt(HandIndex) is not { } card || HasArea && FindTarget() is not { } || hand is null)
        {
            Log.Warning($"{nameof(FTUECommandInstructPlayCard)}: there is no card {HandIndex} in the hand, or no {Mode} {Id}");
            Complete();
            return;
        }
        isRunning = true;
        (playerHand, playerHandCard) = (hand, card);
        hand.SetForceCastingFailureCheck(HasArea ? FailsAt : null);
        widget = GameMenu.Instance!.OpenTutorialOverlayWidget();
        widget.SetDottedAreaState(TutorialDottedArea.AnimState.Hidden);
        widget.SetPointerState(TutorialPointer.AnimState.ShownHand);
        // Sets both ends of the path before the animation starts, instead of a frame later.
        Update();
        widget.StartAnimation(AnimationTime);
        widget.CrossfadeAlpha(CrossfadeValue, CrossfadeTime);
        StartUpdating();
        CombatEventsCombatantRemoved.AddListener(this, OnCombatantRemoved);
        card.DragUpdate.AddListener(this, OnDragUpdate);
        card.DragEnd.AddListener(this, OnDragEnd);
        card.CastItemAnimator.DragOverStateChanged.AddListener(this, OnDragOverStateChanged);
        card.CastItemAnimator.CastingEnd.AddListener(this, OnCastingEnd);
        CameraEventForceInputDisabled.SendMessage(true, true);
        LessonHands.AreLent = true;
    }

    public override void Abort()
    {
        base.Abort();
        if (!isRunning) return;
        isRunning = false;
        widget!.SetIsFailing(false);
        GameMenu.Instance?.CloseTutorialOverlayWidget();
        LessonHands.AreLent = false;
        CameraEventForceInputDisabled.SendMessage(false, false);
        // The hand can be gone along with its screen; then there is no check or cast to take back.
        if (!playerHand.IsAlive()) return;
        playerHand.SetForceCastingFailureCheck(null);
        playerHand.CancelIfCasting(playerHandCard!.Card);
    }

    protected override void Update()
    {
        // While the command waits for TargetDestroyed the card may be gone already; the overlay
        // then stays as it was.
        if (!playerHandCard.IsAlive()) return;
        var (overlay, source) = (widget!, playerHandCard.RectTransform.ScreenRect);
        overlay.HighlightWidget.HighlightScreenRect(source, SourceAreaExponent, SourceAreaFalloff);
        if (!HasArea)
        {
            var end = source.Center
                + new Vector2(TargetOffset.X, TargetOffset.Y) * GameMenu.Instance!.GetCanvas(GameMenuCanvasID.Default).ScaleFactor;
            overlay.ConfigureLinearAnimation(source.Center, PointerRotationStart, end, PointerRotationEnd);
            overlay.HighlightWidget.HideTargetRect();
            return;
        }
        var (area, goal) = (DropArea, FTUEBattle.OnScreen(worldEnd) ?? default);
        // An area from x 800 to 1200 on a screen 1000 wide shows 200 of its 400 pixels, so the
        // hand goes to x 900.
        var seen = area.Shared(new(Vector2.Zero, Screen.Size));
        // a narrow window may show only a part of the room
        if (seen.Width < area.Width) goal.X = seen.Center.X;
        overlay.ConfigureParabolicAnimation(source.Center, PointerRotationStart, goal, PointerRotationEnd);
        overlay.HighlightWidget.SetTargetRect(area, CastingAreaExponent, CastingAreaFalloff);
        overlay.SetDottedAreaRect(area);
    }

    Rect DropArea
    {
        get
        {
            // Projected anew at each call, so the area follows the camera.
            var (middle, half) = (worldEnd + Node * new Vector3(CastingAreaOffset, 0), Node * new Vector3(CastingAreaHalfExtents, 0));
            return FTUEBattle.OnScreen(middle - half, middle + half) ?? default;
        }
    }

    bool FailsAt(Vector2 place)
    {
        // Measures the distance from the middle in half sizes and tests it against a superellipse.
        // At (0.8, 0.8) an exponent of 2 gives 1.28, outside the ellipse, while 4 gives about
        // 0.82, inside a shape closer to a rectangle.
        var away = Vector2.Abs((place - DropArea.Center) / (DropArea.Size / 2));
        return MathF.Pow(away.X, CastingAreaExponent) + MathF.Pow(away.Y, CastingAreaExponent) > 1;
    }

    /// <returns>The target position, or null if the target doesn't exist.</returns>
    Vector3? FindTarget()
    {
        target = null;
        Vector3? place = null;
        if (Mode == TargetingMode.Character) place = (target = FTUEBattle.FindCharacter(Id))?.Position;
        else if (FTUEBattle.FindRoom(Id) is { } room)
        {
            target = CombatLevelSetup.GetHeart(room);
            place = Nodes.ToWorldSpacePosition(room.GridPos, (Nodes.SubCellPositions)5);
        }
        if (place is { } found) worldEnd = found + Node * TargetOffset;
        return place;
    }

    void OnDragUpdate(ICastItem item, Vector2 at) => widget!.SetIsFailing(playerHand!.ForceCastingFailure);

    void OnDragEnd(ICastItem item, Vector2 at)
    {
        widget!.SetIsFailing(false);
        widget.CrossfadeAlpha(CrossfadeValue, CrossfadeTime);
    }

    void OnDragOverStateChanged(ICastItem item, Vector2 at, bool overHand)
    {
        if (overHand || !HasArea) widget!.SetIsFailing(false);
        // For CardOffset the overlay fades out while the card is away from the hand and comes back
        // with it.
        if (!HasArea) widget!.CrossfadeAlpha(overHand ? CrossfadeValue : 0, CrossfadeTime);
        widget!.SetDottedAreaState(
            !HasArea || !ShowDottedArea ? TutorialDottedArea.AnimState.Hidden
                : overHand ? TutorialDottedArea.AnimState.Idle
                : TutorialDottedArea.AnimState.Bounce);
    }

    void OnCastingEnd(ICastItem item, bool wasCast)
    {
        // A drag that ends without a cast leaves the lesson running.
        if (wasCast && Wait == WaitingMode.CardPlayed) Finish();
    }

    void OnCombatantRemoved(Combatant removed)
    {
        // Whatever caused the removal counts, not just the card that was played.
        if (removed == target && Wait == WaitingMode.TargetDestroyed) Finish();
    }
}
