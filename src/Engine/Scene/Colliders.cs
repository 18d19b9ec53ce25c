using System.Numerics;
using Engine.Graphics;

namespace Engine;

public readonly record struct RayHit(SceneObject SceneObject, Vector3 Point, float Distance);

/// <summary>Shapes that rays can hit. There is no physics.</summary>
public static class Colliders
{
    static readonly List<Collider> All = [];

    /// <summary>The nearest hit among active objects whose layer is in the mask, at any distance.</summary>
    public static RayHit? Cast((Vector3 From, Vector3 Along) ray, uint layers = uint.MaxValue)
    {
        var along = Vector3.Normalize(ray.Along);
        RayHit? nearest = null;
        foreach (var collider in All)
        {
            var thing = collider.SceneObject;
            if ((layers & 1u << thing.Layer) == 0) continue;
            if (collider.Meet(collider.Transform.PointToLocal(ray.From), collider.Transform.VectorToLocal(along)) is { } distance
                && distance >= 0 && !(distance >= nearest?.Distance))
                nearest = new(thing, ray.From + along * distance, distance);
        }
        return nearest;
    }

    public static (Vector3 From, Vector3 Along) RayThrough(this Camera camera, Vector2 screenPoint) =>
        camera.Ray(screenPoint / Screen.Size);

    internal static void Join(Collider collider) => All.Add(collider);
    internal static void Leave(Collider collider) => All.Remove(collider);
}

public abstract class Collider : Component
{
    public Vector3 Center { get; set; }

    /// <summary>
    /// How many times the direction leads from the start to the surface, both in the object's own space. Null if the ray misses.
    /// </summary>
    internal abstract float? Meet(Vector3 from, Vector3 along);

    internal override void Joined() => Colliders.Join(this);
    internal override void Left() => Colliders.Leave(this);
}

/// <summary>A box, which may be flat.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    internal override float? Meet(Vector3 from, Vector3 along)
    {
        var (enter, leave) = (0f, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            var (low, high) = (Center[axis] - Size[axis] / 2 - from[axis], Center[axis] + Size[axis] / 2 - from[axis]);
            if (along[axis] == 0)
            {
                if (low > 0 || high < 0) return null;
                continue;
            }
            var (a, b) = (low / along[axis], high / along[axis]);
            (enter, leave) = (Math.Max(enter, Math.Min(a, b)), Math.Min(leave, Math.Max(a, b)));
        }
        return enter <= leave ? enter : null;
    }
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    internal override float? Meet(Vector3 from, Vector3 along)
    {
        var way = from - Center;
        var (a, b, c) = (along.LengthSquared(), Vector3.Dot(way, along), way.LengthSquared() - Radius * Radius);
        var inside = b * b - a * c;
        if (inside < 0 || a == 0) return null;
        var near = (-b - MathF.Sqrt(inside)) / a;
        return near >= 0 ? near : c <= 0 ? 0 : null;
    }
}

/// <summary>The layers with a fixed meaning.</summary>
public static class Layers
{
    public const int Default = 0, Ui = 5, Ui3D = 6;
}
