/*
 * Computes the pose of the world camera once per late step. UpdateCamera asks the active behaviour
 * for its pose, works on a copy, and applies the transition, the change of projection, shakes and
 * the field of view delta in this order before writing to the camera. SwitchCamera and
 * TransitionTo replace the behaviour and start the tweeners that these steps advance. Create must
 * run first, as it loads the cameras and fills the dictionaries of behaviours and transitions by
 * id.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>
/// Owns the cameras of the game. One behaviour at a time determines the view. Changes between behaviours are smooth, and shakes are added
/// to the result.
/// </summary>
public sealed partial class CameraControllerComponent : IGameComponent
{
    readonly Dictionary<string, ICameraBehavior> cameraBehaviors = [];
    readonly Dictionary<string, ICameraTransition> cameraTransitions = [];
    /// <summary>
    /// The three run independently, so a change of position, projection and field of view can
    /// overlap.
    /// </summary>
    readonly FloatTween cameraTransformTweener = new(), orthographicTransitionTweener = new(), fieldOfViewDeltaTweener = new();
    readonly ActiveCameraShakes shakes = new();
    CameraControllerConfiguration configuration = null!;
    SceneObject cameraControlSceneObject = null!;
    (float Near, float Far) worldCameraClipDistances;
    /// <summary>
    /// Set while cameraTransformTweener runs; both are started and stopped together.
    /// </summary>
    ICameraTransition? activeCameraTransition;

    public static CameraControllerComponent? Instance { get; private set; }

    public Camera WorldCamera { get; private set; } = null!;
    public Camera UiCamera { get; private set; } = null!;
    public uint WorldCameraDefaultCullingMask { get; private set; }
    [Offered] public uint UiCameraDefaultCullingMask { get; private set; }
    public ICameraBehavior ActiveCameraBehavior { get; private set; } = null!;

    /// <summary>Setting it to false ends all shakes.</summary>
    public bool CameraShakeEnabled
    {
        // False at first, so shakes are ignored until somebody enables them.
        get;
        set
        {
            if (!value) shakes.Cancel();
            field = value;
        }
    }

    public void Create()
    {
        WorldCamera = Load<Camera>("Cameras/WorldCamera");
        WorldCameraDefaultCullingMask = WorldCamera.Layers;
        // Kept because MoveClipDistances adds its offset to these and not to the current values,
        // which would pile up from frame to frame.
        worldCameraClipDistances = (WorldCamera.Near, WorldCamera.Far);
        UiCamera = Load<Camera>("Cameras/UiCamera");
        UiCameraDefaultCullingMask = UiCamera.Layers;
        configuration = Load<CameraControllerConfiguration>("Cameras/CameraController");
        cameraControlSceneObject = configuration.SceneObject;
        // The defaults are added before the loop below collects the components, since other code
        // indexes the dictionaries with the default ids without checking.
        if (cameraControlSceneObject.Components.All(component => component is not ICameraBehavior { Id: CameraBehaviorID.Default }))
            cameraControlSceneObject.Add(new BasicCameraBehavior { Id = CameraBehaviorID.Default });
        if (cameraControlSceneObject.Components.All(component => component is not ICameraTransition { Id: CameraTransitionID.Default }))
            cameraControlSceneObject.Add(new EasingCameraTransition { Id = CameraTransitionID.Default });
        foreach (var component in cameraControlSceneObject.Components)
        {
            // Add throws if two behaviours share an id, so a wrong configuration shows up at the
            // start.
            if (component is ICameraBehavior behavior) cameraBehaviors.Add(behavior.Id, behavior);
            if (component is ICameraTransition transition) cameraTransitions.Add(transition.Id, transition);
        }
        Instance = this;
        ListenToFingers();
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.LateStep, OnLateUpdate);
        ActiveCameraBehavior = cameraBehaviors[CameraBehaviorID.Default];
        ActiveCameraBehavior.Activate(null);
        WorldCamera.Orthographic = ActiveCameraBehavior.Orthographic;
    }

    public void Destroy()
    {
        Scene.Destroy(cameraControlSceneObject);
        Scene.Destroy(UiCamera.SceneObject);
        Scene.Destroy(WorldCamera.SceneObject);
        cameraBehaviors.Clear();
        cameraTransitions.Clear();
        Instance = null;
    }

    /// <summary>
    /// Changes the view. It can begin where the previous one ends, and the change can be smooth; without a given time, that depends on the
    /// distance. Returns null for an unknown view.
    /// </summary>
    public ICameraBehavior? SwitchCamera(string id, bool matchPrevious, bool smoothTransition, float transitionTime = -1)
    {
        // An unknown id gives null. A view that is active already is returned as it is, and a
        // transition under way goes on.
        if (!cameraBehaviors.TryGetValue(id, out var next) || next == ActiveCameraBehavior) return next;
        // Must happen while the old behaviour is still active: for a smooth change it receives the
        // pose that the interrupted transition had reached, and the new transition starts from
        // there. Otherwise the view would jump.
        StopTransformTransition(smoothTransition);
        var previous = ActiveCameraBehavior;
        ActiveCameraBehavior = next;
        next.EnableAutoPanning = previous.EnableAutoPanning;
        // Given null, the behaviour chooses its own starting place.
        next.Activate(matchPrevious ? previous : null);
        StartOrthographicTransition(previous.Orthographic, next.Orthographic, configuration.OrthographicTransitionTime);
        // Comes after Activate, which may still read the previous behaviour.
        previous.Deactivate();
        if (!smoothTransition) return next;
        var time = transitionTime > 0 ? transitionTime : CalculateTransformTransitionTime(previous.CameraTransform, next.CameraTransform);
        StartTransformTransition(CameraTransitionID.Default, previous.CameraTransform, next.CameraTransform, time);
        return next;
    }

    /// <summary>Moves the view to a fixed position and keeps it there.</summary>
    public ICameraTransition TransitionTo(string id, CameraTransform target, float time)
    {
        StopTransformTransition(true);
        // Needs its own copy: if the default behaviour is active already, writing the target into
        // it below would overwrite the origin.
        var origin = new CameraTransform();
        ActiveCameraBehavior.CameraTransform.CopyTo(origin);
        // The default behaviour has to be a BasicCameraBehavior, or the cast throws.
        var parked = (BasicCameraBehavior)cameraBehaviors[CameraBehaviorID.Default];
        parked.Orthographic = ActiveCameraBehavior.Orthographic;
        target.CopyTo(parked.CameraTransform);
        // One unit ahead of the camera in its direction of view.
        parked.FocalPoint = target.Position + Vector3.Transform(Vector3.UnitZ, target.Rotation);
        // Activate isn't called, because it would replace the target pose just stored.
        ActiveCameraBehavior = parked;
        // A time of 0 or less starts no transition, so the view is at the target with the next
        // update.
        return StartTransformTransition(id, origin, target, time);
    }

    public void StopTransition() => StopTransformTransition(true);

    public void ShakeCamera(string id, Vector3 multipliers, float rate, float time)
    {
        // An id without parameters in the configuration is ignored.
        if (CameraShakeEnabled && configuration.ShakeParameters(id) is { } parameters) shakes.Add(parameters, multipliers, rate, time);
    }

    public void OnAnimateFieldOfViewDelta(float start, float end, float duration, Easing easing) =>
        fieldOfViewDeltaTweener.Start(start, end, duration, easing);

    public void SetAutoPanningEnabled(bool enabled) => ActiveCameraBehavior.EnableAutoPanning = enabled;

    static T Load<T>(string template) where T : Component =>
        Templates.Copy(Templates.Find(template) ?? throw new InvalidOperationException($"There is no template {template}")).Get<T>()!;

    void OnLateUpdate()
    {
        UpdateCamera();
        CountInterfaceFingers();
    }

    void UpdateCamera()
    {
        var (dt, pose) = (CameraUtilities.DeltaTime, CameraTransform.Temp);
        ActiveCameraBehavior.UpdateCamera();
        // The later steps change this copy. Otherwise shakes and field of view changes would add
        // up in the behaviour's own pose.
        ActiveCameraBehavior.CameraTransform.CopyTo(pose);
        // Replaces the whole pose while a transition runs, so it has to come before the steps that
        // add to it.
        BlendTransition(dt, pose);
        BlendProjection(dt, pose);
        if (CameraShakeEnabled) pose.Position += shakes.Update(dt);
        if (fieldOfViewDeltaTweener.IsRunning)
        {
            fieldOfViewDeltaTweener.Advance(dt);
            pose.FieldOfView += fieldOfViewDeltaTweener.Value;
        }
        SetConfiguration(pose);
    }

    void BlendTransition(float dt, CameraTransform pose)
    {
        if (!cameraTransformTweener.IsRunning) return;
        cameraTransformTweener.Advance(dt);
        // The last step leaves the pose of the active behaviour in place, which takes over from
        // here on.
        if (!cameraTransformTweener.IsRunning)
        {
            StopTransformTransition(false);
            return;
        }
        activeCameraTransition!.SetTransitionProgress(cameraTransformTweener.Value);
        activeCameraTransition.CameraTransform.CopyTo(pose);
    }

    /// <summary>
    /// Moves the camera back while its angle gets smaller, so that the size of things doesn't change, until perspective and orthographic
    /// projection look the same.
    /// </summary>
    void BlendProjection(float dt, CameraTransform pose)
    {
        if (!orthographicTransitionTweener.IsRunning) return;
        orthographicTransitionTweener.Advance(dt);
        if (!orthographicTransitionTweener.IsRunning)
        {
            // The camera stays in perspective during the change and gets its final projection
            // here, together with its normal clip distances.
            WorldCamera.Orthographic = ActiveCameraBehavior.Orthographic;
            MoveClipDistances(0);
            return;
        }
        // Taken before the angle shrinks, as this is the size that must be kept.
        var size = CameraUtilities.PerspectiveFovAndDistToOrthographicSize(pose.FieldOfView, pose.FocalDistance);
        // Halfway, with a value of 0.5, an angle of 60 becomes 30. At 0.01 it would be 0.6 and is
        // raised to 1, since the distance needed grows without limit as the angle nears 0.
        pose.FieldOfView = Math.Max(orthographicTransitionTweener.Value * pose.FieldOfView, 1);
        var back = CameraUtilities.OrthographicSizeAndPerspectiveFovToDist(size, pose.FieldOfView) - pose.FocalDistance;
        pose.Position += Vector3.Transform(new(0, 0, -back), pose.Rotation);
        pose.FocalDistance += back;
        // The clip planes move by the same length as the camera, so the same part of the scene
        // stays between them.
        MoveClipDistances(back);
    }

    void SetConfiguration(CameraTransform pose)
    {
        WorldCamera.Transform.Position = pose.Position;
        WorldCamera.Transform.Rotation = pose.Rotation;
        WorldCamera.FieldOfView = pose.FieldOfView;
        // Derived from the same pose as the perspective view, so that things keep their size when
        // the projection changes.
        if (WorldCamera.Orthographic)
            WorldCamera.OrthographicSize = CameraUtilities.PerspectiveFovAndDistToOrthographicSize(pose.FieldOfView, pose.FocalDistance);
    }

    /// <summary>
    /// Distances of 1 and 500 with an offset of 20 become 21 and 520; an offset of 0 restores them.
    /// </summary>
    void MoveClipDistances(float offset) =>
        (WorldCamera.Near, WorldCamera.Far) = (worldCameraClipDistances.Near + offset, worldCameraClipDistances.Far + offset);

    void StartOrthographicTransition(bool from, bool to, float time)
    {
        if (from == to) return;
        // An orthographic camera has no angle to animate, so both directions are shown in
        // perspective. Towards orthographic the angle shrinks to almost nothing, and the other way
        // it opens up from there.
        WorldCamera.Orthographic = false;
        if (to) orthographicTransitionTweener.Start(1, 0, time, Easings.QuinticIn);
        else orthographicTransitionTweener.Start(0, 1, time, Easings.QuinticOut);
    }

    ICameraTransition StartTransformTransition(string id, CameraTransform origin, CameraTransform target, float time)
    {
        // An unknown id uses the default transition.
        var transition = cameraTransitions.GetValueOrDefault(id) ?? cameraTransitions[CameraTransitionID.Default];
        // Returned without being started, so callers get an object even for an immediate change.
        if (time <= 0) return transition;
        activeCameraTransition = transition;
        transition.OriginTransform = origin;
        transition.TargetTransform = target;
        // Gives the transition a valid pose at once, because StopTransformTransition may copy it
        // before the first update.
        transition.SetTransitionProgress(0);
        cameraTransformTweener.Start(0, 1, time);
        return transition;
    }

    /// <summary>Stops the transition. If forced, the active behaviour continues from the current position.</summary>
    void StopTransformTransition(bool forceCameraToLocation)
    {
        if (activeCameraTransition is null) return;
        // While a transition runs, the visible pose is in the transition and not in the behaviour,
        // so it has to be handed over before the transition is dropped.
        if (forceCameraToLocation) activeCameraTransition.CameraTransform.CopyTo(ActiveCameraBehavior.CameraTransform);
        cameraTransformTweener.Stop();
        activeCameraTransition = null;
    }

    float CalculateTransformTransitionTime(CameraTransform start, CameraTransform end)
    {
        var way = end.Position - start.Position;
        // The slowest of the three movements decides. A way of (30, 40, 20) at speeds of 100 and
        // 50 takes 0.5 and 0.4, and a turn of 90 at 90 takes 1, so the result is 1. Equal poses
        // give 0, and then no transition starts.
        return Math.Max(
            Math.Max(
                new Vector2(way.X, way.Y).Length() / configuration.TransformPositionTransitionSpeed,
                MathF.Abs(way.Z) / configuration.TransformZoomTransitionSpeed),
            Maths.Angle(start.Rotation, end.Rotation) / configuration.TransformRotationTransitionSpeed);
    }
}
