/*
 * Frames a moving party of heroes by smoothing its position and extent over time. Battle events
 * maintain the list of heroes, and UpdateCamera turns it into a rectangle and a focal point, which
 * go into a ring buffer. There they are limited against the entry before and averaged by weight.
 * The result drives two springs, one for the point looked at and one for the eye, and it sets the
 * zoom. Activate must run before the first update, since it prepares the weights, the extents and
 * the spring constants. Dragging, pinching or a finger at the edge hands over to the combat
 * camera.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using ZarnClient.GameModes;

namespace ZarnClient;

/// <summary>
/// Follows the raid party: it looks a little ahead of it and towards its enemies. Whoever drags or zooms it gets the free view.
/// </summary>
public sealed class FollowCameraBehavior : Component, ICameraBehavior
{
    /// <summary>
    /// Loyalty is the extra worth of a hero already in view, and Strays is how many units he may
    /// stand outside the group's area on each side.
    /// </summary>
    const float DefaultSpringConstant = 10, Loyalty = 0.4f, Strays = 8;

    readonly List<FollowedHero> heroes = [];
    readonly DampedSpring eyeSpring = new(), deadZoneSpring = new();
    Vector2 minBoundsExtents, maxBoundsExtents;
    /// <summary>
    /// These two arrays form one ring buffer with a shared index. The weights are ordered by age
    /// instead, so entry 0 belongs to the current slot wherever that is.
    /// </summary>
    Bounds[] boundsBuffer = [];
    Vector2[] focalPositionBuffer = [];
    float[] positionWeights = [];
    int currentBufferIndex;
    Vector2 previousWindowMeanHeroPosition, lookAheadMultiplier;
    float previousZoomInterpolant, timeAccumulator;
    bool isTrackingHeroes, autoSwapToCombatCam, hearsOfHeroes;

    public string Id { get; set; } = "";
    public CameraTransform MinZoom { get; init; } = new() { Position = new(0, 0, -50), FieldOfView = 40 };
    public CameraTransform MaxZoom { get; init; } = new() { Position = new(0, 0, -500), FieldOfView = 30 };

    /// <summary>As many heroes as fit into an area of this size are kept in view. Others are left to themselves.</summary>
    public Vector2 GroupSize { get; init; } = new(float.MaxValue);

    /// <summary>Room around the party.</summary>
    public Vector2 MinBoundsBorder { get; init; }

    public Vector2 MaxBoundsBorder { get; init; }

    /// <summary>How far the party may get away from the middle before the view follows.</summary>
    public Vector2 DeadZoneSize { get; init; }

    /// <summary>Enemies within this distance are included in the view.</summary>
    public Vector2 TargetInclusionRange { get; init; }

    public float TargetLerp { get; init; } = 0.005f;
    public Vector2 PanningScreenBorder { get; init; }

    /// <summary>Units per second: horizontally, vertically, and in depth.</summary>
    public Vector3 MaxPositionDelta { get; init; } = new(20, 20, 50);

    /// <summary>How fast the visible area may get smaller.</summary>
    public Vector2 MaxBoundsReductionDelta { get; init; } = new(4, 2);

    /// <summary>The weight of earlier positions, from the current (0) to the oldest one (1).</summary>
    public Curve PositionWeightsCurve { get; init; } = Curve.Constant(1);

    public float EyeSpringConstant { get; init; } = DefaultSpringConstant;
    public float DeadZoneSpringConstant { get; init; } = DefaultSpringConstant;

    /// <summary>Horizontally, up and down.</summary>
    public Vector3 LookAheadDistance { get; init; }

    public float LookAheadLerp { get; init; } = 0.005f;
    public int UpdateHistorySize { get; init; } = 30;
    public float UpdateRate { get; init; } = 0.033f;

    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint => deadZoneSpring.Position;
    public CameraTransform CameraTransform { get; } = new();

    bool HasActiveHero => heroes.Exists(hero => hero.Active);

    static float Aspect => CameraControllerComponent.Instance!.WorldCamera.Aspect;

    public void Activate(ICameraBehavior? previous)
    {
        EnsureValidBuffers();
        // Each activation turns the swap on again, so a message that switched it off holds only
        // until then.
        autoSwapToCombatCam = true;
        lookAheadMultiplier = default;
        minBoundsExtents = ZoomFraming.CalculateBoundsExtents(MinZoom, Aspect);
        maxBoundsExtents = ZoomFraming.CalculateBoundsExtents(MaxZoom, Aspect);
        CalculateWeights();
        SafeSetSpringConstant(eyeSpring, EyeSpringConstant);
        SafeSetSpringConstant(deadZoneSpring, DeadZoneSpringConstant);
        timeAccumulator = 0;
        isTrackingHeroes = HasActiveHero;
        // With an active hero the view begins at the party without a transition. Otherwise it
        // waits at the last focal point, or at the first objective, until a hero becomes active.
        if (isTrackingHeroes)
        {
            InitializeBuffers(CalculatePartyGeometry());
            return;
        }
        var at = previous?.FocalPoint ?? CameraUtilities.GetFirstObjectivePosition();
        var point = new Vector3(at.X, at.Y, 0);
        InitializeBuffers(new(new(point, point), new(at.X, at.Y), new(at.X, at.Y)));
        // Must come after InitializeBuffers, which writes the nearest zoom into CameraTransform.
        // Copying last keeps the picture of the previous view until there is a party to follow.
        previous?.CameraTransform.CopyTo(CameraTransform);
    }

    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd)
    {
        if (autoSwapToCombatCam) SwapToCombatCamera()?.OnDragStart();
    }

    public void OnPinch(float amount)
    {
        if (autoSwapToCombatCam) SwapToCombatCamera()?.OnPinch(amount);
    }

    public void UpdateCamera()
    {
        timeAccumulator += GameTime.Delta;
        // Between full steps only the newest history entry is refreshed. The index, the look-ahead
        // and the heroes' target positions wait for the next step. While the game is paused
        // nothing moves.
        if (timeAccumulator <= UpdateRate)
        {
            if (GameTime.Scale > 0) FixedUpdateCamera(false);
            return;
        }
        // A long frame is caught up in several steps and the rest is kept. With a rate of 0.033, a
        // frame of 0.1 seconds makes three steps and leaves 0.001.
        for (; timeAccumulator > UpdateRate; timeAccumulator -= UpdateRate) FixedUpdateCamera(true);
    }

    public static ICameraBehavior? SwapToCombatCamera()
    {
        ICameraBehavior? combat = null;
        // The callback fills in the result while the message is being sent. If it hasn't run by
        // then the method returns null, which is why callers use a conditional call.
        CameraEventEnableCameraAndConfigure.SendMessage(CameraBehaviorID.Combat, true, true, active => combat = active);
        return combat;
    }

    protected override void OnWake()
    {
        EnteringCombatEvent.AddListener(this, CombatStarted);
        ExitingCombatEvent.AddListener(this, CombatEnded);
        CameraEventSetFollowCameraAutoSwapEnabled.AddListener(this, EnableAutoSwap);
    }

    protected override void OnDestroy() => CombatEnded();

    void CombatStarted()
    {
        if (Id != CameraBehaviorID.Follow) return;
        heroes.Clear();
        // The listeners stay registered until CombatEnded, so a second start without an end in
        // between only empties the list and doesn't register them twice.
        if (hearsOfHeroes) return;
        hearsOfHeroes = true;
        CombatRendererEventsHeroCreated.AddListener(HeroCreated);
        CombatRendererEventsHeroMoved.AddListener(HeroPositionUpdated);
        CombatRendererEventsHeroKilled.AddListener(HeroRemoved);
    }

    void CombatEnded()
    {
        if (!hearsOfHeroes) return;
        hearsOfHeroes = false;
        CombatRendererEventsHeroKilled.RemoveListener(HeroRemoved);
        CombatRendererEventsHeroMoved.RemoveListener(HeroPositionUpdated);
        CombatRendererEventsHeroCreated.RemoveListener(HeroCreated);
    }

    void EnableAutoSwap(bool on) => autoSwapToCombatCam = on;

    void HeroCreated(int combatantId) => heroes.Add(new(combatantId));

    void HeroPositionUpdated(int combatantId, Vector3 position)
    {
        if (FindHero(combatantId) is not { } hero) return;
        hero.MoveTo(position);
        // The first active hero starts the tracking and the view jumps to him. Later moves only
        // change his position, and the next update picks it up.
        if (isTrackingHeroes || !hero.Active) return;
        isTrackingHeroes = true;
        // Heroes can move before this view has ever been activated, and filling the history needs
        // the arrays.
        EnsureValidBuffers();
        InitializeBuffers(CalculatePartyGeometry());
    }

    /// <summary>The death of a hero must not look like a movement of the party.</summary>
    void HeroRemoved(int combatantId)
    {
        if (FindHero(combatantId) is not { } hero) return;
        heroes.Remove(hero);
        // Takes the mean of the survivors as the new starting point. If heroes stand at 0 and 10
        // and the first one dies, the mean goes from 5 to 10, which LookAhead would otherwise take
        // for a march to the right.
        if (HasActiveHero) previousWindowMeanHeroPosition = CalculatePartyGeometry().Mean;
    }

    FollowedHero? FindHero(int combatantId)
    {
        foreach (var hero in heroes)
            if (hero.CombatantId == combatantId) return hero;
        return null;
    }

    readonly record struct Party(Bounds Rectangle, Vector2 Focal, Vector2 Mean);

    /// <summary>Only if a hero is visible.</summary>
    Party CalculatePartyGeometry()
    {
        // Sets InView, which the loop below relies on. An active hero guarantees a group of at
        // least one, and without any the divisions by count would give NaN.
        ChooseGroup();
        var rectangle = Bounds.Nothing;
        var (focal, mean, count, lowest) = (Vector2.Zero, Vector2.Zero, 0, float.MaxValue);
        foreach (var hero in heroes)
        {
            if (!hero.InView) continue;
            Vector3 at = new(hero.Position.X, hero.Position.Y, 0), towards = new(hero.TargetPosition.X, hero.TargetPosition.Y, 0);
            rectangle = rectangle.With(new(Vector3.Min(at, towards), Vector3.Max(at, towards)));
            lowest = Math.Min(lowest, at.Y);
            focal += new Vector2(at.X + towards.X, at.Y + towards.Y);
            mean += new Vector2(at.X, at.Y);
            count++;
        }
        rectangle = new(rectangle.Min - new Vector3(MinBoundsBorder, 0), rectangle.Max + new Vector3(MaxBoundsBorder, 0));
        // Horizontally the focal point is the mean of heroes and their targets, hence twice the
        // count: a hero at 10 with a target at 20 gives 15. Vertically it is the lowest hero, so
        // the targets don't raise it.
        return new(rectangle, new(focal.X / (2 * count), lowest), mean / count);
    }

    /// <summary>
    /// The largest group. Whoever is in view counts a little more and may stray a little, so that the view doesn't go to and fro.
    /// </summary>
    void ChooseGroup()
    {
        var (best, from) = (0f, Vector2.Zero);
        foreach (var leftmost in heroes)
            foreach (var lowest in heroes)
            {
                // Any group that fits can be framed by an area whose left edge touches one hero
                // and whose lower edge touches another, so trying these corners is enough. The
                // cost grows with the cube of the number of heroes.
                var corner = new Vector2(leftmost.Position.X, lowest.Position.Y);
                var worth = 0f;
                foreach (var hero in heroes)
                    if (IsIn(hero, corner)) worth += hero.InView ? 1 + Loyalty : 1;
                if (worth > best) (best, from) = (worth, corner);
            }
        foreach (var hero in heroes) hero.InView = IsIn(hero, from);

        bool IsIn(FollowedHero hero, Vector2 corner)
        {
            if (!hero.Active) return false;
            var (at, slack) = (new Vector2(hero.Position.X, hero.Position.Y) - corner, hero.InView ? Strays : 0);
            return at.X >= -slack && at.Y >= -slack && at.X <= GroupSize.X + slack && at.Y <= GroupSize.Y + slack;
        }
    }

    void FixedUpdateCamera(bool step)
    {
        foreach (var hero in heroes) hero.SeeWhetherHeWaits();
        if (HasActiveHero) FollowParty(step);
        // A single finger near the edge of the screen swaps as well. This doesn't depend on
        // autoSwapToCombatCam, unlike dragging and pinching.
        if (EnableAutoPanning
            && Fingers.List.Count == 1
            && CameraUtilities.ScreenPositionToPanningDirection(Fingers.List[0].Position, PanningScreenBorder) != default)
        {
            SwapToCombatCamera();
        }
    }

    void FollowParty(bool step)
    {
        var party = CalculatePartyGeometry();
        if (step)
        {
            // Needs the mean of the step before, so it must run before that is overwritten.
            LookAhead(party.Mean - previousWindowMeanHeroPosition);
            previousWindowMeanHeroPosition = party.Mean;
            foreach (var hero in heroes)
                if (hero.Active) hero.UpdateTargetPosition(TargetInclusionRange, TargetLerp);
            currentBufferIndex = (currentBufferIndex + 1) % UpdateHistorySize;
        }
        boundsBuffer[currentBufferIndex] = party.Rectangle;
        focalPositionBuffer[currentBufferIndex] = party.Focal;
        // Both limits compare the current slot with the one before it, so refreshing the same slot
        // in several frames doesn't add up to a larger change. They must run before the average is
        // taken.
        ClampDelta();
        ClampReductionDelta();
        var (rectangle, focal) = CollapseBuffers();
        focal += lookAheadMultiplier
            * new Vector2(LookAheadDistance.X, lookAheadMultiplier.Y > 0 ? LookAheadDistance.Y : LookAheadDistance.Z);

        // Pulls the point to the edge of the dead zone at once, and the spring then draws it on.
        // With a focal point at 100 and a size of 5, a point at 80 goes to 95 first.
        var middle = Vector2.Clamp(new(deadZoneSpring.Position.X, deadZoneSpring.Position.Y), focal - DeadZoneSize, focal + DeadZoneSize);
        deadZoneSpring.Position = new(middle, deadZoneSpring.Position.Z);
        deadZoneSpring.Update(new(focal, 0), UpdateRate);
        UpdateCameraTransform(
            ZoomFraming.CalculateZoomInterpolant(minBoundsExtents, maxBoundsExtents, rectangle, middle), immediately: false);
    }

    /// <summary>When the party stops, the view continues to look ahead horizontally, but not vertically.</summary>
    void LookAhead(Vector2 travelled)
    {
        // Aiming at its own value leaves the multiplier unchanged. With the default factor of
        // 0.005 it takes about 139 steps, or 4.6 seconds, to get halfway from 0 to a full
        // look-ahead.
        var x = Maths.Nearly(travelled.X, 0) ? lookAheadMultiplier.X : MathF.Sign(travelled.X);
        var y = Maths.Nearly(travelled.Y, 0) ? 0 : MathF.Sign(travelled.Y);
        lookAheadMultiplier = new(Maths.Lerp(lookAheadMultiplier.X, x, LookAheadLerp), Maths.Lerp(lookAheadMultiplier.Y, y, LookAheadLerp));
    }

    /// <summary>
    /// Adding the size first keeps the remainder from being negative: in a history of 30, slot 0 is
    /// preceded by slot 29.
    /// </summary>
    int PreviousIndex => (currentBufferIndex + UpdateHistorySize - 1) % UpdateHistorySize;

    void ClampDelta()
    {
        var (limit, before) = (MaxPositionDelta * UpdateRate, focalPositionBuffer[PreviousIndex]);
        ref var now = ref focalPositionBuffer[currentBufferIndex];
        // X limits both horizontal directions, Y the way up and Z the way down. By default that is
        // 0.66 units to the side or up per step, and 1.65 down.
        now = new(Math.Clamp(now.X, before.X - limit.X, before.X + limit.X), Math.Clamp(now.Y, before.Y - limit.Z, before.Y + limit.Y));
    }

    void ClampReductionDelta()
    {
        var least = boundsBuffer[PreviousIndex].Size - new Vector3(MaxBoundsReductionDelta, 0) * UpdateRate;
        ref var now = ref boundsBuffer[currentBufferIndex];
        // The rectangle may grow at once but shrinks slowly, and its lower left corner stays where
        // it was measured. By default a width of 30 that drops to 20 becomes 29.868 in the first
        // step.
        now = now with { Max = now.Min + Vector3.Max(now.Size, least) };
    }

    (Bounds Rectangle, Vector2 Focal) CollapseBuffers()
    {
        var (low, high, focal) = (Vector3.Zero, Vector3.Zero, Vector2.Zero);
        for (var i = 0; i < UpdateHistorySize; i++)
        {
            var (weight, at) = (positionWeights[i], (currentBufferIndex - i + UpdateHistorySize) % UpdateHistorySize);
            low += boundsBuffer[at].Min * weight;
            high += boundsBuffer[at].Max * weight;
            focal += focalPositionBuffer[at] * weight;
        }
        return (new(low, high), focal);
    }

    void CalculateWeights()
    {
        for (var i = 0; i < positionWeights.Length; i++)
            positionWeights[i] = PositionWeightsCurve.Evaluate(i / (positionWeights.Length - 1f));
        // The weights have to add up to 1, or the average would be scaled away from the party. A
        // constant curve over 30 entries gives each 1/30. A sum of 0 is left as it is.
        if (positionWeights.Sum() is not 0 and var sum)
            for (var i = 0; i < positionWeights.Length; i++) positionWeights[i] /= sum;
    }

    void EnsureValidBuffers()
    {
        // The size can't change after construction, so the arrays are created once and kept for
        // later activations.
        if (boundsBuffer.Length > 0) return;
        boundsBuffer = new Bounds[UpdateHistorySize];
        focalPositionBuffer = new Vector2[UpdateHistorySize];
        positionWeights = new float[UpdateHistorySize];
    }

    void InitializeBuffers(Party party)
    {
        deadZoneSpring.Position = new(party.Focal, 0);
        deadZoneSpring.Velocity = default;
        // Fills the whole history, so that the first average equals the party's place and the
        // limits have an entry to compare with.
        Array.Fill(focalPositionBuffer, party.Focal);
        Array.Fill(boundsBuffer, party.Rectangle);
        previousWindowMeanHeroPosition = party.Mean;
        UpdateCameraTransform(0, immediately: true);
    }

    void UpdateCameraTransform(float zoomInterpolant, bool immediately)
    {
        // A shared scratch object that CameraUtilities.LeadTo also writes to, so its values are
        // used up here and not kept.
        var zoom = CameraTransform.Temp;
        CameraTransform.Lerp(MinZoom, MaxZoom, zoomInterpolant, zoom);
        // The position of a zoom level is an offset from the point looked at, not a place in the
        // world.
        var goal = deadZoneSpring.Position + zoom.Position;
        if (immediately) (eyeSpring.Position, eyeSpring.Velocity) = (goal, default);
        else eyeSpring.Update(goal, UpdateRate);

        CameraTransform.Position = eyeSpring.Position;
        CameraTransform.Rotation = zoom.Rotation * Maths.LookRotation(deadZoneSpring.Position - eyeSpring.Position);
        CameraTransform.FieldOfView = zoom.FieldOfView;
        // This is the length of the zoom's offset. The eye itself may be nearer or farther while
        // its spring is still moving.
        CameraTransform.FocalDistance = zoom.Position.Length();
        // The old value is replaced only when a message goes out, so small changes add up until
        // they are large enough to report.
        if (Maths.Nearly(zoomInterpolant, previousZoomInterpolant)) return;
        previousZoomInterpolant = zoomInterpolant;
        CameraZoomLevelChanged.SendMessage(zoomInterpolant);
    }

    static void SafeSetSpringConstant(DampedSpring spring, float value) =>
        spring.SetSpringConstant(value <= 0 ? DefaultSpringConstant : value, true);
}
