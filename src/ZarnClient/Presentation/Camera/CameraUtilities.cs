using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

public static class CameraUtilities
{
    const float HalfDegree = MathF.PI / 360, RoofHeight = 26, SecondsToPlace = 1;

    /// <summary>Half its width, and its height with the number above it.</summary>
    static readonly Vector3 PortalSize = new(11, 24, 0);

    /// <summary>The camera goes on while the game is paused.</summary>
    public static float DeltaTime => GameTime.Scale <= 0 ? GameTime.RealDelta : GameTime.Delta;

    /// <summary>Leads the view to a place in the fortress. From there it behaves as named.</summary>
    public static void LeadTo(Vector3 place, string behavior)
    {
        CameraTransform.Temp.Position = place with { Z = 0 };
        CameraEventStartTransition.SendMessage(CameraTransitionID.Default, CameraTransform.Temp, SecondsToPlace,
            _ => CameraEventEnableCamera.SendMessage(behavior, true, true));
    }

    /// <summary>The point of the plane behind a point of the screen. Its distance is limited.</summary>
    public static Vector3 ScreenPositionToPointOnPlane(Camera camera, Vector2 screenPosition, Plane plane, float maxDistance)
    {
        var (from, along) = camera.RayThrough(screenPosition);
        var slope = Vector3.Dot(plane.Normal, along);
        var distance = slope == 0 ? -1 : -Plane.DotCoordinate(plane, from) / slope;
        if (distance >= 0 && distance <= maxDistance) return from + along * distance;
        var far = from + along * maxDistance;
        return far - plane.Normal * Plane.DotCoordinate(plane, far);
    }

    /// <summary>The direction to the edges that are near the point. The border is a share of the screen's size.</summary>
    public static Vector2 ScreenPositionToPanningDirection(Vector2 screenPosition, Vector2 normalizedPanningBorder)
    {
        var fromMiddle = screenPosition / Screen.Size - new Vector2(0.5f);
        var direction = new Vector2(Along(fromMiddle.X, normalizedPanningBorder.X), Along(fromMiddle.Y, normalizedPanningBorder.Y));
        return direction == default ? default : Vector2.Normalize(direction);

        static float Along(float at, float border) => border <= 0.5f - MathF.Abs(at) ? 0 : at < 0 ? -1 : 1;
    }

    /// <summary>The fortress with a margin at its lower left and upper right.</summary>
    public static Bounds GetWorldLevelBounds(Vector2 borderBL, Vector2 borderTR)
    {
        var topRight = Grid.Instance is { IsDeserialized: true } grid
            ? (Vector3)ZarnCore.FortressMap.GridSpaceConvertor.ToWorldSpacePosition(new XnaGeometry.Int2(grid.Width - 1, grid.Height - 1))
            : default;
        return new(new(-borderBL, 0), topRight + new Vector3(borderTR, 0));
    }

    /// <summary>The bounds of all rooms with their roofs, or null.</summary>
    public static Bounds? GetHouseBounds() => RoomPlacementRegister.Initialized ? BoundsOf(RoomPlacementRegister.Instance) : null;

    /// <summary>
    /// The house without its cellars, or the cellars if they have more rooms. What can be harvested always belongs to it.
    /// </summary>
    public static Bounds? GetLivedInBounds()
    {
        if (!RoomPlacementRegister.Initialized) return null;
        var rooms = RoomPlacementRegister.Instance;
        var livesBelow = rooms.Count(IsBelowGround) > rooms.Count / 2;
        return BoundsOf(rooms.Where(room => room.IsHarvester || IsBelowGround(room) == livesBelow));

        static bool IsBelowGround(IRoom room) => Grid.Instance.Cell(room.GridPos).HasProperty(GridCell.PropertiesMasks.Underground);
    }

    /// <summary>The point of a room that lies nearest to this one, or null without rooms.</summary>
    public static Vector3? GetNearestInHouse(Vector3 point)
    {
        if (!RoomPlacementRegister.Initialized) return null;
        Vector3? nearest = null;
        foreach (var room in RoomPlacementRegister.Instance)
        {
            var bounds = BoundsOf(room);
            var here = Vector3.Clamp(point, bounds.Min, bounds.Max);
            if (nearest is not { } there || Vector3.DistanceSquared(point, here) < Vector3.DistanceSquared(point, there)) nearest = here;
        }
        return nearest;
    }

    static Bounds BoundsOf(IRoom room)
    {
        var corner = ZarnCore.FortressMap.GridSpaceConvertor.ToWorldSpacePosition(room);
        return new(corner, corner + GridSpaceConvertor.ToWorldSpaceScale(room));
    }

    static Bounds? BoundsOf(IEnumerable<IRoom> rooms)
    {
        var house = Bounds.Nothing;
        foreach (var room in rooms) house = house.With(BoundsOf(room));
        return house.IsEmpty ? null : new(house.Min, house.Max + new Vector3(0, RoofHeight, 0));
    }

    /// <summary>All portals that raiders can come through.</summary>
    public static Bounds GetPortalBounds()
    {
        var portals = Bounds.Nothing;
        foreach (var portal in PortalPlacementRegister.Instance)
            if (portal.Enabled)
            {
                var at = PortalRenderObject.StartPointOf(portal) with { Z = 0 };
                portals = portals.With(new(at - PortalSize with { Y = 0 }, at + PortalSize));
            }
        return portals;
    }

    /// <summary>None below the threshold.</summary>
    public static Vector3 GetVelocityFromTranslation(Vector3 translation, float thresholdSqr, float deltaTime)
    {
        var velocity = deltaTime <= 0 ? default : translation / deltaTime;
        return velocity.LengthSquared() > thresholdSqr ? velocity : default;
    }

    /// <summary>Turns directions on the screen into directions in the plane.</summary>
    public static Matrix4x4 CalculateBasisRotationAlongPlane(Camera camera, Plane plane)
    {
        var normal = Vector3.Normalize(plane.Normal);
        if (Vector3.Dot(normal, camera.Transform.Forward) <= 0) normal = -normal;
        var right = Vector3.Normalize(camera.Transform.Right - normal * Vector3.Dot(camera.Transform.Right, normal));
        var up = camera.Transform.Up;
        up = Vector3.Normalize(up - normal * Vector3.Dot(up, normal) - right * Vector3.Dot(up, right));
        return new(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, normal.X, normal.Y, normal.Z, 0, 0, 0, 0, 1);
    }

    public static Vector3 GetFirstObjectivePosition()
    {
        if (!RoomPlacementRegister.Initialized) return default;
        foreach (var room in RoomPlacementRegister.Instance)
            if (IsObjective(room)) return new(room.CentrePoint.x, room.CentrePoint.y, 0);
        return default;
    }

    /// <summary>Adds the positions of all objectives to the sum, and their number to the count.</summary>
    [Offered]
    public static void GetAllObjectivePositions(ref Vector3 allPositions, ref int numObjectives)
    {
        if (!RoomPlacementRegister.Initialized) return;
        foreach (var room in RoomPlacementRegister.Instance)
        {
            if (!IsObjective(room)) continue;
            allPositions += room.CentrePoint;
            numObjectives++;
        }
    }

    /// <summary>Half the visible height at that distance.</summary>
    public static float PerspectiveFovAndDistToOrthographicSize(float fieldOfView, float distance) =>
        MathF.Tan(fieldOfView * HalfDegree) * distance;

    public static float OrthographicSizeAndPerspectiveFovToDist(float size, float fieldOfView) =>
        size / MathF.Tan(fieldOfView * HalfDegree);

    [Offered]
    public static float OrthographicSizeAndPerspectiveDistToFov(float size, float distance) =>
        MathF.Max(MathF.Atan(size / distance) / HalfDegree, 1);

    static bool IsObjective(IRoom room) => room.Rules.IsObjective;
}
