using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Where the hexes of the kingdom map lie in the world, and those who show what is on it. The map lies flat at height 0: columns lead to
/// the right, rows towards the player.
/// </summary>
public static class KingdomMapHelper
{
    public const float HexWidth = 4, HexHeight = 3.4641016f, ColumnWidth = 3;

    /// <summary>Added to the arrival of parties, so that nobody is shown as late.</summary>
    public const int TravelTimeErrorMargin = 2;

    const float HalfHeight = HexHeight / 2, FarthestGround = 10000;

    static readonly Plane Ground = new(Vector3.UnitY, 0);

    /// <summary>
    /// The corners of a hex, from its middle. The edge in a direction leads from the corner of the same number to the next.
    /// </summary>
    public static readonly Vector3[] HexPoint =
    [
        new(1, 0, -HalfHeight), new(-1, 0, -HalfHeight), new(-2, 0, 0), new(-1, 0, HalfHeight), new(1, 0, HalfHeight), new(2, 0, 0),
    ];

    // Each is there while the map is shown. Whoever asks has to expect none.

    public static KingdomMap? KingdomMap { get; set; }
    public static MapDataHandler? MapDataHandler { get; set; }
    public static MapHexObjects? MapHexObjects { get; set; }
    public static MapBoundaries? MapBoundaries { get; set; }
    public static MapCardPlacement? MapCardPlacement { get; set; }
    public static RaidManager? RaidManager { get; set; }

    /// <summary>How players read and say it.</summary>
    public static string NameOf(Int2 hex) => $"{hex.x}, {hex.y}";

    public static Vector3 GetHexWorldPos(Int2 hex) =>
        new(ColumnWidth * hex.x + HexWidth / 2, 0, ((hex.x & 1) == 1 ? HalfHeight : 0) - HexHeight * hex.y);

    /// <summary>The hex whose middle is nearest; its height doesn't matter.</summary>
    public static Int2 GetHexPosFromWorldPos(Vector3 point)
    {
        var column = (int)MathF.Floor(point.X / ColumnWidth);
        var (left, right) = (InColumn(column - 1), InColumn(column));
        return Distance(left) < Distance(right) ? left : right;

        Int2 InColumn(int x) => new(x, (int)MathF.Round((((x & 1) == 1 ? HalfHeight : 0) - point.Z) / HexHeight));
        float Distance(Int2 hex) => Vector3.DistanceSquared(GetHexWorldPos(hex), point with { Y = 0 });
    }

    /// <summary>The shore is bent and reaches a little over the edge of its hexes: whoever taps a beach means the land behind it.</summary>
    public static Int2 GetTappedHex(Vector3 point, Predicate<Int2> isWater)
    {
        const float beach = 0.8f;
        var hex = GetHexPosFromWorldPos(point);
        if (!isWater(hex)) return hex;
        var land = HexGrid.Neighbours(hex).Where(near => !isWater(near) && Distance(near) < HalfHeight + beach).ToList();
        return land.Count == 0 ? hex : land.MinBy(Distance);

        float Distance(Int2 near) => Vector3.Distance(GetHexWorldPos(near), point with { Y = 0 });
    }

    /// <summary>False while a page covers the map, or the player looks through another camera, such as at an opened vault.</summary>
    public static bool IsInPicture => World.Camera is { } camera
        && (CameraControllerComponent.Instance is not { } controller
            || controller.WorldCamera == camera && controller.ActiveCameraBehavior.Id == CameraBehaviorID.Kingdoms);

    /// <summary>What lies on the ground behind a point of the screen.</summary>
    public static Vector3 GroundAt(Vector2 screenPoint) =>
        World.Camera is { } camera ? CameraUtilities.ScreenPositionToPointOnPlane(camera, screenPoint, Ground, FarthestGround) : default;

    /// <summary>What the camera has to look at to see something in the air in the middle of the picture.</summary>
    public static Vector3 GroundBehind(Vector3 place)
    {
        if (World.Camera is not { } camera) return place with { Y = 0 };
        var eye = camera.Transform.Position;
        return place + (GroundAt(Screen.Size / 2) - eye) * (place.Y / eye.Y);
    }

    public static KingdomMapBuilding? BuildingAt(Vector2 screenPoint) => World.Camera is { } camera
        ? Colliders.Cast(camera.RayThrough(screenPoint), 1u << KingdomMap.BuildingLayer)?.SceneObject.Get<KingdomMapBuilding>()
        : null;

    /// <summary>Bends the way through all points, which only the ends are sure to lie on, and gives it more points.</summary>
    public static Vector3[] MakeSmoothCurve(ReadOnlySpan<Vector3> points, float smoothness)
    {
        var curve = new Vector3[points.Length * (int)MathF.Round(Math.Max(smoothness, 1))];
        Span<Vector3> work = stackalloc Vector3[points.Length];
        for (var i = 0; i < curve.Length; i++)
        {
            var share = curve.Length == 1 ? 0 : i / (curve.Length - 1f);
            points.CopyTo(work);
            for (var last = points.Length - 1; last > 0; last--)
                for (var k = 0; k < last; k++) work[k] = Vector3.Lerp(work[k], work[k + 1], share);
            curve[i] = work[0];
        }
        return curve;
    }

    public static void SetCameraLocation(Int2 hex) => CameraSetFocalPoint.SendMessage(GetHexWorldPos(hex));
}
