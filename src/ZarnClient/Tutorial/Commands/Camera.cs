/*
 * Directs the camera from a tutorial script. Enabling a camera, shaking it and moving it to a
 * target are sent as messages from Do, and the base class then reports completion without waiting
 * for the movement. The last command instead shows a gesture, locks the other controls and tests
 * the view in Update until it fits. What its Run changes is undone by Abort, which Finish also
 * goes through, so both a stopped and a completed lesson give the controls back.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;
using SubCell = ZarnCore.FortressMap.GridSpaceConvertor.SubCellPositions;

namespace ZarnClient.FirstTimeUserExperience;

static class Looks
{
    /// <summary>Whoever skips a lesson that has led his look away gets the view back that belongs to where he is.</summary>
    public static void ResetWhenSkipped() => FTUETutorialRegisterSkipCleanupAction.SendMessage(CameraEventResetToStateDefault.SendMessage);
}

public sealed class FTUECommandEnableCamera : FTUEImmediateCommand
{
    public string CameraId { get; set; } = "";
    public bool MatchPrevious { get; set; }
    public bool SmoothTransition { get; set; }
    public bool RunAnimation { get; set; }
    public string AnimationId { get; set; } = "";
    public Vector3 AnimationPoint { get; set; }
    public Vector3 AnimationFocalPoint { get; set; }

    protected override void Do()
    {
        Looks.ResetWhenSkipped();
        CameraEventEnableCamera.SendMessage(CameraId, MatchPrevious, SmoothTransition);
        if (RunAnimation) AnimatedCameraPlayAnimationAtCenter.SendMessage(NameHasher.Of(AnimationId), AnimationPoint, AnimationFocalPoint);
    }
}

/// <summary>
/// Completes without waiting for Time to pass, and registers no view reset for a skip.
/// </summary>
public sealed class FTUECommandShakeCamera : FTUEImmediateCommand
{
    public string Id { get; set; } = "";
    public Vector3 Multipliers { get; set; }
    public float Rate { get; set; }
    public float Time { get; set; }

    protected override void Do() => CameraEventShake.SendMessage(Id, Multipliers, Rate, Time);
}

/// <summary>Moves the camera to something. The next commands run meanwhile.</summary>
public sealed class FTUECommandTransitionCamera : FTUEImmediateCommand
{
    public enum TransitionMode
    {
        Position, Room, Character, GridCell, KingdomCoordinates, KingdomFortress, KingdomOutpost, KingdomCard, PositionRotation,
    }

    [Flags]
    public enum KingdomFlags { OwnedByLocalPlayer = 1, IsDestroyed = 2, IsShielded = 4 }

    public TransitionMode Mode { get; set; }
    public string TransitionName { get; set; } = "";
    /// <summary>
    /// These three offsets take effect only if TransitionName yields an
    /// OffsetEasingCameraTransition.
    /// </summary>
    public Vector3 TransitionPositionOffsets { get; set; }
    public Vector3 TransitionRotationOffsets { get; set; }
    public float TransitionFovOffset { get; set; }

    /// <summary>
    /// For what stands on the kingdom map, its first two numbers are the lowest and the highest level, counted from the player's.
    /// </summary>
    public Vector3 TargetPoint { get; set; }

    /// <summary>The vector from the target to the camera, or the camera's rotation if only that is set.</summary>
    public Vector3 EyeOffset { get; set; }

    /// <summary>
    /// The id of a room or character, the sub-cell position for GridCell, or the id handed to the
    /// search for kingdom buildings.
    /// </summary>
    public int Id { get; set; }
    public float Fov { get; set; }
    public float Time { get; set; }

    /// <summary>Bits of <see cref="KingdomFlags"/>, for what stands on the kingdom map.</summary>
    public int Flags { get; set; }

    protected override void Do()
    {
        // Looked up before any message is sent, so a missing target leaves the view as it is. The
        // command still completes after Do returns.
        if (FindTarget() is not { } target)
        {
            Log.Error($"{nameof(FTUECommandTransitionCamera)}: there is no {Mode} {Id} to look at");
            return;
        }
        var pose = new CameraTransform { Position = target, FieldOfView = Fov };
        // Here the camera stands on TargetPoint itself and EyeOffset holds Euler angles.
        if (Mode == TransitionMode.PositionRotation) pose.Rotation = Maths.Euler(EyeOffset);
        else
        {
            // The camera looks back along the offset, straight at the target. With a target at
            // (10, 0, 0) and an EyeOffset of (0, 3, 4) it stands at (10, 3, 4), looks along (0,
            // -3, -4) and focuses at a distance of 5.
            pose.Position = target + EyeOffset;
            pose.Rotation = Maths.LookRotation(-EyeOffset, Vector3.UnitY);
            pose.FocalDistance = EyeOffset.Length();
        }
        Looks.ResetWhenSkipped();
        CameraEventStartTransition.SendMessage(TransitionName, pose, Time, transition =>
        {
            if (transition is OffsetEasingCameraTransition offset)
            {
                offset.PositionOffset = TransitionPositionOffsets;
                offset.RotationOffset = TransitionRotationOffsets;
                offset.FovOffset = TransitionFovOffset;
            }
        });
    }

    /// <summary>
    /// An arm whose guard fails ends in null, so Do reports a missing room, character or cell. The
    /// arm for the player's own fortress has to stand before the general one, which would take the
    /// case otherwise. For a room the depth of its centre is dropped: a centre of (12, 4, 2) and a
    /// TargetPoint of (0, 1, 0) give (12, 5, 0).
    /// </summary>
    Vector3? FindTarget() => Mode switch
    {
        TransitionMode.Position or TransitionMode.PositionRotation => TargetPoint,
        TransitionMode.Room when FTUEBattle.FindRoom(Id) is { } room => TargetPoint + (Vector3)room.CentrePoint with { Z = 0 },
        TransitionMode.Character when FTUEBattle.FindCharacter(Id) is { } character => TargetPoint + (Vector3)character.Position,
        TransitionMode.GridCell when Grid.Instance.CellVerified(Numbers.x, Numbers.y) is { } cell =>
            (Vector3)Nodes.ToWorldSpacePosition(cell.Pos, (SubCell)Id),
        TransitionMode.KingdomCoordinates => KingdomMapHelper.GetHexWorldPos(Numbers),
        TransitionMode.KingdomFortress when Has(KingdomFlags.OwnedByLocalPlayer) =>
            LocalPlayer.LocalProfile.KingdomMap?.FortressInfo is { } home ? KingdomMapHelper.GetHexWorldPos(home.Position) : null,
        TransitionMode.KingdomFortress => Find(KingdomMapBuildingType.Fortress),
        TransitionMode.KingdomOutpost => Find(KingdomMapBuildingType.Outpost),
        TransitionMode.KingdomCard => Find(KingdomMapBuildingType.Card),
        _ => null,
    };

    /// <summary>
    /// The first two numbers of TargetPoint as a cell, a hex or a range of levels, depending on
    /// Mode. MathF.Round takes halves to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    Int2 Numbers => new((int)MathF.Round(TargetPoint.X), (int)MathF.Round(TargetPoint.Y));

    bool Has(KingdomFlags flag) => ((KingdomFlags)Flags).HasFlag(flag);

    Vector3? Find(KingdomMapBuildingType type)
    {
        var wanted = new WantedBuilding(type, Id, Numbers.x, Numbers.y)
        {
            IsOwn = Has(KingdomFlags.OwnedByLocalPlayer), IsDestroyed = Has(KingdomFlags.IsDestroyed),
            IsShielded = Has(KingdomFlags.IsShielded),
        };
        return wanted.TryFind(out var hex, out _) ? KingdomMapHelper.GetHexWorldPos(hex) : null;
    }
}

/// <summary>Lets the player move the camera until he sees the target.</summary>
public sealed class FTUECommandInstructUseCamera : FTUELastingCommand
{
    public enum MovementMode { Pan, Zoom }
    public enum TargetingMode { GridPosition, WorldPosition, Room, Character }

    TutorialOverlayWidget? widget;
    /// <summary>
    /// Fixed when the command starts, so a character that walks on isn't followed. Zooming doesn't
    /// use it.
    /// </summary>
    Vector3 target;
    /// <summary>
    /// Lets Abort undo what Run has set up, and do so once.
    /// </summary>
    bool isRunning;

    public MovementMode Movement { get; set; }
    public TargetingMode Targeting { get; set; }
    public int Id { get; set; }
    public Vector2 Point { get; set; }

    /// <summary>The distance between the target and the edges, as shares of the screen, or the range of the camera's depth.</summary>
    public Vector2 ContextualData { get; set; }

    public Vector2 WorldPinScreenBorder { get; set; }

    public override void Run()
    {
        widget = GameMenu.Instance!.OpenTutorialOverlayWidget();
        widget.CrossfadeAlpha(0, 0);
        widget.PositionPointer(Screen.Size / 2, 0);
        if (Movement == MovementMode.Pan)
        {
            target = FindTarget();
            widget.SetPointerState(TutorialPointer.AnimState.Swipe);
            widget.ShowPointerToWorld(target, WorldPinScreenBorder);
        }
        StartUpdating();
        // Blocks the gesture that isn't being taught: the first argument is set for Zoom, the
        // second for Pan.
        CameraEventForceInputDisabled.SendMessage(Movement == MovementMode.Zoom, Movement == MovementMode.Pan);
        TolmCommon.Client.UI.Utility.MakeButtonsAndTogglesClickable(false);
        LessonHands.AreLent = true;
        isRunning = true;
    }

    public override void Abort()
    {
        base.Abort();
        if (!isRunning) return;
        isRunning = false;
        LessonHands.AreLent = false;
        GameMenu.Instance?.CloseTutorialOverlayWidget();
        CameraEventForceInputDisabled.SendMessage(false, false);
        TolmCommon.Client.UI.Utility.MakeButtonsAndTogglesClickable(true);
    }

    protected override void Update()
    {
        if (World.Camera is not { } camera) return;
        if (Movement == MovementMode.Zoom)
        {
            // Places the camera's depth within the range, 0 at X and 1 at Y. For a range of -30 to
            // -10, a depth of -20 gives 0.5 and finishes, -36 gives -0.3 and shows PinchClose, and
            // -5 gives 1.25 and shows PinchOpen.
            var near = (camera.Transform.Position.Z - ContextualData.X) / (ContextualData.Y - ContextualData.X);
            if (near is >= 0 and <= 1) Finish();
            else widget!.SetPointerState(near < 0 ? TutorialPointer.AnimState.PinchClose : TutorialPointer.AnimState.PinchOpen);
            return;
        }
        var seen = camera.ToPicture(target);
        // The pointer stays in the middle and turns towards the target. The aspect brings both
        // legs to the same unit: at an aspect of 2, a target seen at (0.75, 1) gives legs of 0.5
        // and 0.5, thus 45 degrees.
        widget!.PositionPointer(Screen.Size / 2, MathF.Atan2(seen.Y - 0.5f, (seen.X - 0.5f) * camera.Aspect) * 180 / MathF.PI);
        // With ContextualData of (0.2, 0.3) the target must lie between 0.2 and 0.8 across and
        // between 0.3 and 0.7 vertically. Shares above 0.5 would leave no area to reach.
        if (seen.X >= ContextualData.X && seen.X <= 1 - ContextualData.X && seen.Y >= ContextualData.Y && seen.Y <= 1 - ContextualData.Y)
            Finish();
    }

    /// <summary>
    /// A room or character that doesn't exist counts as the zero point, and the command goes on.
    /// </summary>
    Vector3 FindTarget() => Targeting switch
    {
        TargetingMode.GridPosition => (Vector3)Nodes.ToWorldSpacePosition(
            new Int2((int)MathF.Round(Point.X), (int)MathF.Round(Point.Y)), SubCell.MiddleVertical | SubCell.MiddleHoriz),
        TargetingMode.Room => (Vector3)(FTUEBattle.FindRoom(Id)?.CentrePoint ?? default(Int3)),
        TargetingMode.Character => (Vector3)(FTUEBattle.FindCharacter(Id)?.Position ?? default(Int3)),
        _ => new(Point, 0),
    };
}
