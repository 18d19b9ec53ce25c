using System.Numerics;
using Engine;
using Engine.Graphics;
using XnaGeometry;
using ZarnCore;

namespace ZarnClient;

/// <summary>What lies in the fortress under a point of the screen.</summary>
public static class ScreenInputTransform
{
    /// <summary>Where rays from the screen meet the battlefield.</summary>
    public const int NavigationLayer = 8;

    /// <summary>The point on the plane in which the fortress stands.</summary>
    public static Vector3 GetTouchWorldPosition(Vector2 screenPosition)
    {
        var (from, along) = World.Camera!.RayThrough(screenPosition);
        return along.Z == 0 ? from : from - along * (from.Z / along.Z);
    }

    /// <summary>Where something at that depth is seen in the same place as the point.</summary>
    public static Vector3 BringTo(float depth, Vector3 point)
    {
        if (World.Camera is not { Orthographic: false, Transform.Position: var eye }) return point with { Z = depth };
        return Vector3.Lerp(point, eye, (depth - point.Z) / (eye.Z - point.Z));
    }

    public static Int2 GetTouchGridPosition(Vector2 screenPosition)
    {
        var at = GetTouchWorldPosition(screenPosition);
        return ZarnCore.FortressMap.GridSpaceConvertor.FromNavNodeSpace(new Vector2(at.X, at.Y) / AStarInterface.NodeDistance);
    }

    public static bool GetClosestNavigableNodeFromScreen(Vector2 screenPosition, out GraphNode? navigationPosition)
    {
        navigationPosition = Colliders.Cast(World.Camera!.RayThrough(screenPosition), 1u << NavigationLayer) is { } hit
            ? AStarInterface.GetClosestNavigableNode((Int3)hit.Point)
            : null;
        return navigationPosition is not null;
    }
}
