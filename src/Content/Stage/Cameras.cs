using System.Numerics;
using Content.World.Land;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using ZarnClient;

namespace Content.Stage;

/// <summary>The cameras and the views of each game mode. The camera always stands a little above the point that it looks at.</summary>
static class Cameras
{
    const float Rise = 0.035f;

    /// <summary>The camera looks this far above the raid party: it stands right above the hand, and what is to come lies over it.</summary>
    const float LooksUp = 8.5f;

    public const string InCavernHall = "CrystalCavesHall";

    /// <summary>The hall with the seat of the crystal cavern and the stairs before it, where the last fight takes place.</summary>
    public static readonly Bounds CavernHall = new(new(116, Site.Ground + 20, -30), new(200, Site.Ground + 40, 30));

    /// <summary>The cut through the earth under a fortress. The sky has no end.</summary>
    static readonly Bounds Country = new(
        new(Ground.FarLeft + 16, Site.Ground + Ground.Deepest + 8, 0), new(Ground.Right - 16, 10000, 0));

    /// <summary>At home the view shows only as much earth below the lowest cellar as the buttons cover.</summary>
    static readonly Bounds Property = Country with { Min = Country.Min with { Y = -80 } };

    static readonly Vector2 EdgeBands = new(0.06f, 0.08f);

    [Template("Cameras/WorldCamera")]
    public static SceneObject WorldCamera() => new SceneObject("WorldCamera").With(new Camera { Near = 10, Far = 2500 });

    [Template("Cameras/UiCamera")]
    public static SceneObject UiCamera() =>
        new SceneObject("UiCamera").With(
            new Camera { Main = false, Orthographic = true, Layers = 1u << Layers.Ui }, new PostProcessCopyAndBlur());

    [Template("Cameras/CameraController")]
    public static SceneObject CameraController() => new SceneObject("CameraController").With(
        new CameraControllerConfiguration(Shake("Hit", 0.6f), Shake("Blast", 2)),
        Free("FrontEnd", near: 70, far: 560, around: new(0.125f, 0.1f, 0.125f, 0.25f), cellars: false, glimpse: 0.4f),
        Free("BuildMode", near: 90, far: 700, around: new(0.06f, 0.11f, 0.06f, 0.31f), portals: true, cellars: false),
        Free("GenericCombat", near: 60, far: 420, around: new(0.04f, 0.2f, 0.04f, 0.32f)),
        Free("GenericStrategy", near: 70, far: 700, around: new(0.02f, 0.15f, 0.02f, 0.24f), portals: true),
        Free("VisitorsStrategy", near: 70, far: 950, around: new(0.29f, 0.08f, 0.02f, 0.24f), portals: true),
        Free("CrystalCavesCombat", near: 60, far: 420, at: 0.3f),
        Free("CrystalCavesStrategy", near: 70, far: 460, around: new(0.02f, 0.15f, 0.02f, 0.24f), portals: true),
        Free("GateKeeperCombat", near: 60, far: 105, at: 0.5f, land: false),
        Free("GateKeeperStrategy", near: 70, far: 105, at: 0.5f, land: false),
        Free("CampsiteStrategy", near: 70, far: 460, around: new(0.02f, 0.15f, 0.02f, 0.24f), portals: true),
        Follow("GenericFollow"), Follow("CrystalCavesFollow"), GatekeeperFlights.Duel, Hall,
        new AnimatedCamera(), Flights(), Kingdoms, KingdomsInventory, CampaignMap, Detour);

    /// <summary>The camera's flight from the portal to the fortress at the beginning, and along the heroes at the end.</summary>
    static Animator Flights() => new(
        [new AnimatorState("Rest"),
        Flight(
            "AttackIntroLeft", 4.4f, [(0, 9), (2, 8), (4.4f, 34)], [(0, 8), (2, 7), (4.4f, 11)], [(0, -46), (2, -50), (4.4f, -82)],
            [(0, 3), (4.4f, 2)]),
        Flight(
            "AttackIntroRight", 4.4f, [(0, -9), (2, -8), (4.4f, -34)], [(0, 8), (2, 7), (4.4f, 11)], [(0, -46), (2, -50), (4.4f, -82)],
            [(0, 3), (4.4f, 2)]),
        // the heroes end up above the prizes, between the boards of both players
        Flight(
            "EndOfBattle", 12, [(0, -4), (3, -1), (12, 0.5f)], [(0, 8), (3, 4.4f), (12, 4.2f)], [(0, -80), (3, -66), (12, -62)],
            [(0, 3), (12, 3)]),
        .. GatekeeperFlights.All]);

    /// <summary>The position (x, y, z) and the angle down, at seconds of the flight.</summary>
    static AnimatorState Flight(
        string name, float seconds, (float, float)[] x, (float, float)[] y, (float, float)[] z, (float, float)[] down) =>
        new(
            name,
            new Clip(seconds)
                .Set<AnimatedCamera>("", static (camera, value) => camera.Position = camera.Position with { X = value }, Smooth(x))
                .Set<AnimatedCamera>("", static (camera, value) => camera.Position = camera.Position with { Y = value }, Smooth(y))
                .Set<AnimatedCamera>("", static (camera, value) => camera.Position = camera.Position with { Z = value }, Smooth(z))
                .Set<AnimatedCamera>("", static (camera, value) => camera.Rotation = new(value, 0, 0), Smooth(down)))
        {
            Tag = name,
            Ways = [new("Rest") { AtEnd = true }],
        };

    static Curve Smooth((float Time, float Value)[] points) => new([.. points.Select(point => new CurveKey(point.Time, point.Value))]);

    /// <summary>A camera that the player drags and zooms.</summary>
    static PanZoomCameraBehavior Free(
        string id, float near, float far, float at = 0, Padding? around = null, bool portals = false, bool cellars = true,
        bool land = true, float glimpse = 0.25f) => new()
        {
            Id = id,
            MinZoom = From(near), MaxZoom = From(far),
            MinZoomSlack = 0.12f, MaxZoomSlack = 0.15f,
            PinchZoomMultiplier = 0.55f,
            InitialZoomInterpolant = at,
            Land = !land ? null : cellars ? Country : Property,
            AroundHouse = around, LastGlimpse = glimpse, ShowsPortals = portals, LeavesOutCellars = !cellars,
            PanningScreenBorder = EdgeBands, PanningSpeed = 90,
            Inertia = true, VelocityThresholdSqr = 4, DragTimeThreshold = 0.05f,
            EyeSpringMaxDistance = Curve.Linear(0, 30, 1, 120),
        };

    /// <summary>The player's free view of the kingdom map, looking north.</summary>
    static KingdomCameraBehaviour Kingdoms => new()
    {
        Id = CameraBehaviorID.Kingdoms,
        MinZoom = Above(distance: 150, pitch: 52), MaxZoom = Above(distance: 35, pitch: 39),
        MinZoomSlack = 0.08f, MaxZoomSlack = 0.12f,
        PinchZoomMultiplier = 0.55f,
        InitialZoomInterpolant = 0.7f,
        Inertia = true,
    };

    static KingdomsInventoryCameraBehaviour KingdomsInventory => new()
    {
        Id = CameraBehaviorID.KingdomsInventory, MinZoom = 50, MaxZoom = 120, FieldOfView = 30, Covered = 0.3f,
    };

    /// <summary>The way that lessons and endings take to what they show: farthest from the straight one in its middle.</summary>
    static OffsetEasingCameraTransition Detour => new()
    {
        Id = "FTUE", EasingPositionOffset = There, EasingRotationOffset = There, EasingFovOffset = There,
    };

    static Curve There => Smooth([(0, 0), (0.5f, 1), (1, 0)]);

    static CampaignMapCameraBehavior CampaignMap => new()
    {
        Id = CameraBehaviorID.CampaignMap, Inertia = true, VelocityThresholdSqr = 1, DragTimeThreshold = 0.05f,
    };

    /// <summary>The whole hall from a little below, as if from a seat in a theatre.</summary>
    static DuelCameraBehavior Hall => new()
    {
        Id = InCavernHall,
        Eye = (CavernHall.Min + CavernHall.Max) / 2 + new Vector3(0, -1, -88),
        Goal = (CavernHall.Min + CavernHall.Max) / 2 + new Vector3(0, -5, 0),
        LongestWay = 0,
        HalfWidth = 0,
    };

    /// <summary>A camera that follows the raid party.</summary>
    static FollowCameraBehavior Follow(string id) => new()
    {
        Id = id,
        MinZoom = From(76, LooksUp), MaxZoom = From(118, LooksUp),
        MinBoundsBorder = new(17, 6), MaxBoundsBorder = new(17, 16),
        GroupSize = new(100, 28),
        MaxPositionDelta = new(45, 45, 50), MaxBoundsReductionDelta = new(18, 10),
        DeadZoneSize = new(4, 3),
        TargetInclusionRange = new(48, 24),
        PanningScreenBorder = EdgeBands,
        PositionWeightsCurve = Curve.Linear(0, 1, 1, 0.1f),
        LookAheadDistance = new(10, 2, -8),
    };

    static CameraTransform From(float distance, float looksUp = 0) => new()
    {
        Position = new(0, distance * Rise, -distance), Rotation = Maths.Euler(new(-looksUp, 0, 0)), FieldOfView = 40,
    };

    /// <summary>The behaviour looks at the middle by itself, so that the pose needs no turn of its own.</summary>
    static CameraTransform Above(float distance, float pitch)
    {
        var (rise, back) = MathF.SinCos(pitch * MathF.PI / 180);
        return new() { Position = new Vector3(0, rise, -back) * distance, FieldOfView = 30 };
    }

    static CameraShakeParameters Shake(string id, float strength)
    {
        var fading = Curve.EaseInOut(0, strength, 1, 0);
        return new(id, fading, fading, Curve.Constant(0));
    }
}
