using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Core;
using ZarnClient;

namespace TolmCommon.Client;

/// <summary>A model in the interface is ready to be shown.</summary>
public sealed class Fluid3DObjectInitialised : StaticBaseEvent<Fluid3DObjectInitialised, Fluid3DObject>;

/// <summary>Settings of a model that replace those of the widget.</summary>
public sealed class Fluid3DObjectOverrides : Component
{
    public Vector2 RotationMax { get; init; }
    public Vector2 InitialRotation { get; init; }
    public Vector3 Offset { get; init; }
    public bool WrapRotationX { get; init; }
    public bool WrapRotationY { get; init; }
}

/// <summary>
/// Shows a model among the widgets, as large as possible. The player can turn it with a finger. Angles are in degrees: the first about the
/// horizontal axis, the second about the vertical one.
/// </summary>
public sealed class Fluid3DObject : Component
{
    /// <summary>The distance between the models, so that each camera sees only its own.</summary>
    const float Apart = 5000;

    static int cameras;

    readonly List<MeshRenderer> renderers = [];
    readonly List<ParticleSystem> particles = [];
    Fluid3DObjectOverrides look = null!;
    Camera? uiCamera3D;
    Vector3 center, offset, currVector, prevVector;
    Vector2 direction;
    bool raytestHit, updateRotation, enableRendering;

    // set by templates
    public required CameraImage picture;
    public required SceneObject cameraTemplate;
    public Vector2 initialRotation, rotationMax;
    public Vector3 objectOffsets;
    public bool wrapRotationX, wrapRotationY, addCollider;

    /// <summary>Another one replaces the model that is shown.</summary>
    public SceneObject? RenderTemplate
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            DeInitRenderObject();
            InitRenderObject();
        }
    }

    public SceneObject? UiCamera3D => uiCamera3D?.SceneObject;
    public SceneObject? RootObject { get; private set; }
    public SceneObject? RenderObject { get; private set; }
    public Vector2 Rotation { get; private set; }

    /// <summary>Whether the model is drawn.</summary>
    [Offered]
    public bool EnableRendering
    {
        get => enableRendering;
        set
        {
            if (RenderObject is null) return;
            enableRendering = value;
            foreach (var renderer in renderers) renderer.Enabled = value;
            foreach (var system in particles) system.Enabled = value;
        }
    }

    public void InitRenderObject()
    {
        if (RenderObject is not null || RenderTemplate is not { } template || uiCamera3D is null) return;
        RootObject = new SceneObject("3D UI Root Object");
        RootObject.Transform.SetParent(uiCamera3D.Transform);
        RenderObject = Templates.Copy(template, RootObject.Transform);
        // whoever poses here can be heard, but has no effects around him
        RenderObject.Add(new AnimationEventHandler { VfxEnabled = false });
        RenderObject.SetLayerBelow(Layers.Ui3D);
        look = RenderObject.Get<Fluid3DObjectOverrides>()
            ?? new()
            {
                RotationMax = rotationMax,
                InitialRotation = initialRotation,
                Offset = objectOffsets,
                WrapRotationX = wrapRotationX,
                WrapRotationY = wrapRotationY,
            };
        Rotation = look.InitialRotation;
        CacheRenderers();
        if (addCollider && renderers.Find(renderer => renderer.Mesh is not null) is { Mesh: { } mesh } body)
        {
            body.SceneObject.Add(new SphereCollider
            {
                Center = mesh.Bounds.Centre,
                Radius = Math.Max(mesh.Bounds.Extents.X, Math.Max(mesh.Bounds.Extents.Y, mesh.Bounds.Extents.Z)),
            });
        }
        CalculateAutoZoom(template);
        enableRendering = true;
        Place();
        Fluid3DObjectInitialised.SendMessage(this);
    }

    public void DeInitRenderObject()
    {
        Scene.Destroy(RootObject);
        RootObject = RenderObject = null;
        renderers.Clear();
        particles.Clear();
        enableRendering = false;
    }

    /// <summary>Finds the distance at which a sphere around the model fills the picture.</summary>
    public void CalculateAutoZoom(SceneObject model)
    {
        var bounds = model.GetAllBelow<MeshRenderer>(inactiveToo: true)
            .Aggregate(Bounds.Nothing, (all, renderer) => all.With(renderer.Bounds));
        var radius = bounds.Extents.Length();
        (center, offset) = (bounds.Centre, new(0, 0, radius / MathF.Tan(uiCamera3D!.FieldOfView * MathF.PI / 360) + radius));
    }

    public void CacheRenderers()
    {
        renderers.Clear();
        particles.Clear();
        RootObject?.GetAllBelow(renderers);
        RootObject?.GetAllBelow(particles);
    }

    protected override void OnEnable()
    {
        Fingers.Down.Add(this, OnFingerDown);
        Fingers.Held.Add(this, OnFingerSet);
        Fingers.Up.Add(this, OnFingerUp);
        Start(EndOfFrameInit());
    }

    protected override void OnDisable()
    {
        DeInitRenderObject();
        Scene.Destroy(UiCamera3D);
        picture.Camera = uiCamera3D = null;
        raytestHit = updateRotation = false;
    }

    protected override void OnLateUpdate() => Place();

    /// <summary>Waits until the end of the frame, because the model may still be changed after the widget was shown.</summary>
    IEnumerator<Wait> EndOfFrameInit()
    {
        yield return Wait.FrameEnd;
        uiCamera3D = Templates.Copy(cameraTemplate).Get<Camera>()!;
        uiCamera3D.Transform.Position = new(Apart * (1 + cameras++ % 100), 0, -500);
        picture.Camera = uiCamera3D;
        InitRenderObject();
    }

    void Place()
    {
        if (RenderObject is null) return;
        var (x, y) = (Rotation.X, Rotation.Y);
        if (updateRotation)
        {
            x += Swept(Vector3.UnitX, direction.X);
            y += Swept(Vector3.UnitY, direction.Y);
            prevVector = currVector;
        }
        Rotation = new(
            WrapOrClampRotation(x, look.RotationMax.X, look.WrapRotationX), WrapOrClampRotation(y, look.RotationMax.Y, look.WrapRotationY));
        var root = RootObject!.Transform;
        root.LocalRotation = Quaternion.Identity;
        root.Turn(Vector3.UnitY, Rotation.Y);
        root.Turn(Vector3.UnitX, Rotation.X);
        root.LocalPosition = offset + look.Offset - Vector3.Transform(center, root.LocalRotation);
    }

    /// <summary>How far the finger has turned about an axis since the last call.</summary>
    float Swept(Vector3 axis, float direction) =>
        Maths.Angle(prevVector * (Vector3.One - axis), currVector * (Vector3.One - axis)) * (direction < 0 ? -1 : 1);

    static float WrapOrClampRotation(float angle, float most, bool wraps) =>
        !wraps ? Math.Clamp(angle, -most, most) : angle > 360 ? angle - 360 : angle < 0 ? angle + 360 : angle;

    void OnFingerDown(Finger finger)
    {
        if (finger.Index != 0 || Touch(finger) is not { } touched) return;
        (prevVector, raytestHit) = (touched, true);
    }

    void OnFingerSet(Finger finger)
    {
        if (!raytestHit) return;
        direction = new(finger.Delta.Y, -finger.Delta.X);
        updateRotation = false;
        if (Touch(finger) is not { } touched) return;
        (currVector, updateRotation) = (touched, true);
    }

    void OnFingerUp(Finger finger) => raytestHit = updateRotation = false;

    /// <summary>The vector from the middle of the sphere around the model to the point that the finger touches.</summary>
    Vector3? Touch(Finger finger)
    {
        if (uiCamera3D is null || RootObject?.GetBelow<SphereCollider>() is not { } ball) return null;
        var inPicture = (picture.RectTransform.ScreenToLocal(finger.Position) - picture.RectTransform.Rect.Min)
            / picture.RectTransform.Size;
        if (Colliders.Cast(uiCamera3D.Ray(inPicture), 1u << Layers.Ui3D) is not { } hit) return null;
        return Vector3.Normalize(hit.Point - ball.Transform.PointToWorld(ball.Center));
    }
}
