using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace ZarnClient;

/// <summary>
/// The player's free view of a fortress. He drags it with one finger and zooms with two or the wheel; after a fast drag it continues to
/// move. A spring moves the camera to its position.
/// </summary>
public sealed class PanZoomCameraBehavior : Component, ICameraBehavior
{
    const float DefaultSpringConstant = 500, LongestSpringStep = 0.033f, FarthestTouch = 10000, WeakestPinch = 0.2f, SpringBackShare = 0.1f;

    /// <summary>In a high window, this share of the picture at most is earth below the house. What else is free is sky.</summary>
    const float MostEarth = 0.04f;

    /// <summary>The size at which screens are drawn.</summary>
    static readonly Vector2 Board = new(1920, 1080);

    static readonly Plane PanningPlane = new(Vector3.UnitZ, 0);

    readonly DampedSpring eyeSpring = new();
    Matrix4x4 screenToPanningMatrix;
    Bounds levelBounds;
    float currentZoomInterpolant, conscutiveDragTime;
    int lastDragFrameNumber;

    /// <summary>The shape of the window in which the view shows the whole house, or 0 after the view was moved.</summary>
    float shapeWithHouse;

    public string Id { get; set; } = "";
    public bool Orthographic { get; init; }

    /// <summary>The nearest view, relative to the point that the camera looks at.</summary>
    public CameraTransform MinZoom { get; init; } = new() { Position = new(0, 0, -50), FieldOfView = 40 };

    public CameraTransform MaxZoom { get; init; } = new() { Position = new(0, 0, -500), FieldOfView = 30 };

    /// <summary>How far a pinch can zoom beyond the limits before the view springs back.</summary>
    public float MinZoomSlack { get; init; }

    public float MaxZoomSlack { get; init; }
    public float PinchZoomMultiplier { get; init; } = 1;
    public float PinchZoomLimits { get; init; } = 0.1f;
    public float InitialZoomInterpolant { get; init; } = 0.2f;

    /// <summary>
    /// The margins that buttons and cards cover, in shares of a screen as it was drawn. If they are set, the view begins with the whole
    /// house between them, and never loses sight of it.
    /// </summary>
    public Padding? AroundHouse { get; init; }

    /// <summary>
    /// The share of the picture in which some of the house is seen, however far the player has dragged the view. A room that can't stay has
    /// room there for the answers below it.
    /// </summary>
    public float LastGlimpse { get; init; }

    /// <summary>Portals belong to the house, because the player has to choose one, or to see where the path of raiders begins.</summary>
    public bool ShowsPortals { get; init; }

    /// <summary>The view begins nearer, without the cellars.</summary>
    public bool LeavesOutCellars { get; init; }

    /// <summary>The ground ends there, so the picture never goes beyond it. <see cref="LandEnds"/> may know it better.</summary>
    public Bounds? Land { get; init; }

    public Vector2 LevelBorderBottomLeft { get; init; } = new(10);
    public Vector2 LevelBorderTopRight { get; init; } = new(10);
    public Vector2 PanningScreenBorder { get; init; }
    public float PanningSpeed { get; init; }
    public bool Inertia { get; init; }

    /// <summary>The share of its speed that the view keeps each second after a drag.</summary>
    public float DecelerationRate { get; init; } = 0.135f;

    public float VelocityThresholdSqr { get; init; }

    /// <summary>A drag must last this long for the view to continue to move.</summary>
    public float DragTimeThreshold { get; init; }

    public Curve EyeSpringConstant { get; init; } = Curve.Linear(0, 1000, 1, 500);

    /// <summary>How far the camera may be behind its goal at each zoom; 0 for not at all.</summary>
    public Curve EyeSpringMaxDistance { get; init; } = Curve.Linear(0, 0, 1, 0);

    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint { get; set; }
    public Vector3 Velocity { get; set; }
    public CameraTransform CameraTransform { get; } = new();

    static CameraControllerComponent Controller => CameraControllerComponent.Instance!;

    public void Activate(ICameraBehavior? previous)
    {
        (shapeWithHouse, Velocity) = (0, default);
        levelBounds = CameraUtilities.GetWorldLevelBounds(LevelBorderBottomLeft, LevelBorderTopRight);
        screenToPanningMatrix = CameraUtilities.CalculateBasisRotationAlongPlane(Controller.WorldCamera, PanningPlane);
        if (previous is not null)
        {
            TranslateCamera(previous.FocalPoint - FocalPoint, 0);
            previous.CameraTransform.CopyTo(CameraTransform);
            currentZoomInterpolant = Maths.InverseLerp(MinZoom.Position.Z, MaxZoom.Position.Z, CameraTransform.Position.Z);
        }
        else if (!ShowHouse())
        {
            FocalPoint = CameraUtilities.GetFirstObjectivePosition();
            currentZoomInterpolant = InitialZoomInterpolant;
        }
        UpdateSpringConstant();
        UpdateCameraTransformImmediate();
        CameraZoomLevelChanged.SendMessage(currentZoomInterpolant);
    }

    public void OnDragStart() => (Velocity, conscutiveDragTime) = (default, 0);

    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd)
    {
        conscutiveDragTime = GameTime.Frame == lastDragFrameNumber + 1 ? conscutiveDragTime + GameTime.Delta : 0;
        lastDragFrameNumber = GameTime.Frame;
        TranslateCamera(OnPlane(dragScreenPositionStart) - OnPlane(dragScreenPositionEnd), CameraUtilities.DeltaTime);
    }

    public void OnDragStop()
    {
        if (lastDragFrameNumber < GameTime.Frame - 1 || conscutiveDragTime < DragTimeThreshold) Velocity = default;
    }

    public void OnPinch(float amount)
    {
        if (amount <= WeakestPinch) return;
        var multiplier = PinchZoomMultiplier;
        if (currentZoomInterpolant < 0 && amount > 1) multiplier *= 1 - Math.Clamp(-currentZoomInterpolant / MinZoomSlack, 0, 1);
        else if (currentZoomInterpolant > 1 && amount < 1) multiplier *= 1 - Math.Clamp((currentZoomInterpolant - 1) / MaxZoomSlack, 0, 1);
        var step = Math.Clamp((1 - amount) * multiplier, -PinchZoomLimits, PinchZoomLimits);
        var before = currentZoomInterpolant;
        currentZoomInterpolant = Math.Clamp(currentZoomInterpolant + step, -MinZoomSlack, Math.Min(MaxZoomSlack + 1, ZoomWithAllLand));
        if (Maths.Nearly(before, currentZoomInterpolant)) return;
        KeepBelowPointer(before);
        UpdateSpringConstant();
        CameraZoomLevelChanged.SendMessage(currentZoomInterpolant);
    }

    public void UpdateCamera()
    {
        if (shapeWithHouse > 0 && shapeWithHouse != Controller.WorldCamera.Aspect) ShowHouse();
        UpdateAutoPanning();
        UpdateTranslationIntertia();
        UpdateZoomRubberBanding();
        StayWithHouse();
        StayOnLand();
        UpdateCameraTransform();
    }

    /// <summary>What the player points at while he zooms stays where it is on the screen.</summary>
    void KeepBelowPointer(float zoomBefore)
    {
        var fromMiddle = Fingers.PinchCenter / Screen.Size - new Vector2(0.5f);
        var shift = (VisibleAt(zoomBefore) - VisibleAt(currentZoomInterpolant)) * fromMiddle;
        TranslateCamera(new(shift, 0), 0);
    }

    /// <summary>How much of the plane of the fortress the player sees.</summary>
    Vector2 VisibleAt(float zoom)
    {
        CameraTransform.Lerp(MinZoom, MaxZoom, zoom, CameraTransform.Temp);
        return ZoomFraming.CalculateBoundsExtents(CameraTransform.Temp, Controller.WorldCamera.Aspect);
    }

    void StayWithHouse()
    {
        var refused = BuildItemPlacerComponent.Instance is { CanReturnToDeck: true } placer ? placer : null;
        var nearest = refused?.BuildItemCenterWorldPos ?? CameraUtilities.GetNearestInHouse(FocalPoint with { Z = 0 });
        if (AroundHouse is null || nearest is not { } house) return;
        var (seen, covered) = (VisibleAt(currentZoomInterpolant), Margins);
        FocalPoint = new(
            Within(FocalPoint.X, house.X - Beyond(covered.Right) * seen.X, house.X + Beyond(covered.Left) * seen.X),
            Within(FocalPoint.Y, house.Y - Beyond(covered.Top) * seen.Y, house.Y + Beyond(covered.Bottom) * seen.Y), FocalPoint.Z);

        float Beyond(float margin) => Math.Max(0, 0.5f - LastGlimpse - margin);
    }

    Bounds? LandHere => Land is { } land && LandEnds.Here is { } ends
        ? new(land.Min with { X = ends.Left }, land.Max with { X = ends.Right })
        : Land;

    /// <summary>Where the picture is as wide as the land.</summary>
    float ZoomWithAllLand
    {
        get
        {
            if (LandHere is not { } land) return float.MaxValue;
            var (nearest, farthest) = (VisibleAt(0).X, VisibleAt(1).X);
            return Math.Max(0, (land.Size.X - nearest) / (farthest - nearest));
        }
    }

    void StayOnLand()
    {
        if (LandHere is not { } land) return;
        var half = VisibleAt(currentZoomInterpolant) / 2;
        FocalPoint = new(
            Within(FocalPoint.X, land.Min.X + half.X, land.Max.X - half.X),
            Within(FocalPoint.Y, land.Min.Y + half.Y, land.Max.Y - half.Y), FocalPoint.Z);
    }

    static float Within(float at, float least, float most) => least > most ? (least + most) / 2 : Math.Clamp(at, least, most);

    void TranslateCamera(Vector3 translation, float velocityTimeStep)
    {
        shapeWithHouse = 0;
        FocalPoint = Vector3.Clamp(FocalPoint + translation, levelBounds.Min, levelBounds.Max);
        if (velocityTimeStep > 0)
            Velocity = CameraUtilities.GetVelocityFromTranslation(translation, VelocityThresholdSqr, velocityTimeStep);
    }

    Vector3 OnPlane(Vector2 screenPosition) =>
        CameraUtilities.ScreenPositionToPointOnPlane(Controller.WorldCamera, screenPosition, PanningPlane, FarthestTouch);

    void UpdateAutoPanning()
    {
        if (!EnableAutoPanning || Fingers.List.Count != 1) return;
        var direction = CameraUtilities.ScreenPositionToPanningDirection(Fingers.List[0].Position, PanningScreenBorder) * PanningSpeed;
        TranslateCamera(Vector3.TransformNormal(new(direction, 0), screenToPanningMatrix) * GameTime.RealDelta, GameTime.RealDelta);
    }

    void UpdateTranslationIntertia()
    {
        if (!Inertia || Controller.IsDragging) return;
        var dt = CameraUtilities.DeltaTime;
        Velocity *= MathF.Pow(DecelerationRate, dt);
        if (Velocity.LengthSquared() >= VelocityThresholdSqr) TranslateCamera(Velocity * dt, 0);
    }

    void UpdateZoomRubberBanding()
    {
        var allowed = Math.Clamp(currentZoomInterpolant, 0, Math.Min(1, ZoomWithAllLand));
        if (Controller.IsPinching || Maths.Nearly(currentZoomInterpolant, allowed)) return;
        currentZoomInterpolant = Maths.Lerp(currentZoomInterpolant, allowed, SpringBackShare);
        CameraZoomLevelChanged.SendMessage(currentZoomInterpolant);
    }

    void UpdateCameraTransform()
    {
        var maxDistance = EyeSpringMaxDistance.Evaluate(Math.Clamp(currentZoomInterpolant, 0, 1));
        if (maxDistance <= 0)
        {
            UpdateCameraTransformImmediate();
            return;
        }
        var zoom = Zoom();
        var goal = FocalPoint + zoom.Position;
        ClampEyePosition(goal, maxDistance);
        eyeSpring.Update(goal, Math.Clamp(CameraUtilities.DeltaTime, 0, LongestSpringStep));
        SetCameraTransform(zoom);
    }

    void UpdateCameraTransformImmediate()
    {
        var zoom = Zoom();
        eyeSpring.Position = FocalPoint + zoom.Position;
        eyeSpring.Velocity = default;
        SetCameraTransform(zoom);
    }

    CameraTransform Zoom()
    {
        CameraTransform.Lerp(MinZoom, MaxZoom, currentZoomInterpolant, CameraTransform.Temp);
        return CameraTransform.Temp;
    }

    void ClampEyePosition(Vector3 goal, float maxDistance)
    {
        var distance = Vector3.Distance(eyeSpring.Position, goal);
        if (distance <= maxDistance) return;
        eyeSpring.Position = goal + (eyeSpring.Position - goal) / distance * maxDistance;
        eyeSpring.Velocity *= maxDistance / distance;
    }

    void SetCameraTransform(CameraTransform zoom)
    {
        CameraTransform.Position = eyeSpring.Position;
        CameraTransform.Rotation = zoom.Rotation * Maths.LookRotation(FocalPoint - eyeSpring.Position);
        CameraTransform.FieldOfView = zoom.FieldOfView;
        CameraTransform.FocalDistance = zoom.Position.Length();
    }

    void UpdateSpringConstant()
    {
        var force = EyeSpringConstant.Evaluate(currentZoomInterpolant);
        eyeSpring.SetSpringConstant(force <= 0 ? DefaultSpringConstant : force, true);
    }

    bool ShowHouse()
    {
        if (AroundHouse is null) return false;
        if ((LeavesOutCellars ? CameraUtilities.GetLivedInBounds() : CameraUtilities.GetHouseBounds()) is not { } house) return false;
        var withPortals = house.With(CameraUtilities.GetPortalBounds());
        ShowAll(ShowsPortals ? withPortals : house);
        TakeIn(withPortals);
        shapeWithHouse = Controller.WorldCamera.Aspect;
        return true;
    }

    /// <summary>Moves the view aside, as far as that brings all of it into the picture.</summary>
    void TakeIn(Bounds all)
    {
        var (margins, seen) = (Margins, VisibleAt(currentZoomInterpolant).X);
        var (least, most) = (all.Max.X - (0.5f - margins.Right) * seen, all.Min.X + (0.5f - margins.Left) * seen);
        if (least <= most) FocalPoint = FocalPoint with { X = Math.Clamp(FocalPoint.X, least, most) };
    }

    /// <summary>In shares of the picture.</summary>
    Padding Margins
    {
        get
        {
            var (side, drawn) = (SafeArea.Margin, AroundHouse!.Value);
            var scale = GameMenu.Instance is { } menu ? menu.GetCanvas(GameMenuCanvasID.Default).ScaleFactor : 1;
            var (wide, high) = (Board.X * scale / Screen.Width, Board.Y * scale / Screen.Height);
            return new(side + drawn.Left * wide, drawn.Top * high, side + drawn.Right * wide, drawn.Bottom * high);
        }
    }

    void ShowAll(Bounds house)
    {
        var margins = Margins;
        var (middle, free) = ((house.Min + house.Max) / 2, new Vector3(1 - margins.Horizontal, 1 - margins.Vertical, 1));
        var half = (house.Max - house.Min) / free / 2;
        currentZoomInterpolant = Math.Clamp(
            ZoomFraming.InterpolantFor(
                MinZoom, MaxZoom, Controller.WorldCamera.Aspect, new(middle - half, middle + half), new(middle.X, middle.Y)),
            0, 1);
        var seen = ZoomFraming.CalculateBoundsExtents(Zoom(), Controller.WorldCamera.Aspect);
        var below = (seen.Y * free.Y - (house.Max.Y - house.Min.Y)) / 2;
        FocalPoint = middle with { Z = 0 }
            - new Vector3(seen.X * (margins.Left - margins.Right), seen.Y * (margins.Bottom - margins.Top), 0) / 2
            + new Vector3(0, Math.Max(0, below - seen.Y * MostEarth), 0);
    }
}
