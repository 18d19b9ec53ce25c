using System.Numerics;
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;

namespace ZarnClient;

/// <summary>Finds the position in the fortress for a point of the screen.</summary>
public static class ScreenInputTransform
{
    /// <summary>The layer of the surface that rays from the screen hit.</summary>
    public const int NavigationLayer = 8;

    /// <summary>The point on the plane of the fortress.</summary>
    public static Vector3 GetTouchWorldPosition(Vector2 screenPosition)
    {
        var (from, along) = World.Camera!.RayThrough(screenPosition);
        return along.Z == 0 ? from : from - along * (from.Z / along.Z);
    }

    /// <summary>The position at that depth that appears at the same place on the screen.</summary>
    public static Vector3 BringTo(float depth, Vector3 point)
    {
        if (World.Camera is not { Orthographic: false, Transform.Position: var eye }) return point with { Z = depth };
        return Vector3.Lerp(point, eye, (depth - point.Z) / (eye.Z - point.Z));
    }

    /// <summary>The cell of the fortress.</summary>
    [Offered]
    public static Int2 GetTouchGridPosition(Vector2 screenPosition) =>
        GridSpaceConvertor.GridPosFromWorldSpace(GetTouchWorldPosition(screenPosition));

    /// <summary>The place to stand that is nearest to what is under that point. Returns false if nothing is.</summary>
    [Offered]
    public static bool GetClosestNavigableNodeFromScreen(Vector2 screenPosition, out GraphNode? navigationPosition)
    {
        navigationPosition = Colliders.Cast(World.Camera!.RayThrough(screenPosition), 1u << NavigationLayer) is { } hit
            ? AStarInterface.GetClosestNavigableNode((Int3)hit.Point)
            : null;
        return navigationPosition is not null;
    }
}
