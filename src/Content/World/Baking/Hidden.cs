using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Baking;

/// <summary>Finds triangles that can't be seen: backs, and what is hidden from every position that the camera can take.</summary>
public static class Hidden
{
    /// <summary>Directions to the player: as far to the sides and up and down as the camera gets.</summary>
    public static readonly Vector3[] FromTheFront =
    [
        .. from x in (float[])[-0.8f, -0.45f, -0.15f, 0.15f, 0.45f, 0.8f]
           from y in (float[])[-0.35f, 0, 0.35f]
           select Vector3.Normalize(new(x, y, -1)),
    ];

    /// <summary>Twice the area of triangles that would leave a hole in a wall.</summary>
    const float Large = 4;

    static readonly (float U, float V)[] Corners =
        [(0.03f, 0.03f), (0.94f, 0.03f), (0.03f, 0.94f), (0.48f, 0.04f), (0.04f, 0.48f), (0.48f, 0.48f)];

    /// <summary>Tells of each triangle whether it can be seen.</summary>
    public static bool[] Seen(Shape shape, RayTree tree, Vector3[] towardsEyes)
    {
        var seen = new bool[shape.Indices.Count / 3];
        Parallel.For(0, seen.Length, t => seen[t] = IsSeen(shape, t * 3, tree, towardsEyes));
        return seen;
    }

    /// <summary>For figures with joints: each part hides only what lies inside it, whatever the pose.</summary>
    public static bool[] SeenByPart(Shape shape, Vector3[] directions) =>
        Seen(shape, directions, static (other, own) => other == own);

    /// <summary>For shapes whose later parts come and go: only earlier ones hide anything.</summary>
    public static bool[] SeenBehindLasting(Shape shape, Vector3[] towardsEyes) =>
        Seen(shape, towardsEyes, static (other, own) => other <= own);

    static bool[] Seen(Shape shape, Vector3[] directions, Func<int, int, bool> canHide)
    {
        var seen = new bool[shape.Indices.Count / 3];
        foreach (var joint in shape.Corners.Select(corner => corner.Joint).Distinct().ToArray())
        {
            var part = new Shape();
            part.Corners.AddRange(shape.Corners);
            part.Indices.AddRange(shape.Indices.Where((_, i) => canHide(shape.Corners[shape.Indices[i / 3 * 3]].Joint, joint)));
            var tree = new RayTree(part);
            Parallel.For(0, seen.Length, t =>
            {
                if (shape.Corners[shape.Indices[t * 3]].Joint == joint) seen[t] = IsSeen(shape, t * 3, tree, directions);
            });
        }
        return seen;
    }

    static bool IsSeen(Shape shape, int t, RayTree tree, Vector3[] towardsEyes)
    {
        Vector3 a = shape.Corners[shape.Indices[t]].Position,
            b = shape.Corners[shape.Indices[t + 1]].Position,
            c = shape.Corners[shape.Indices[t + 2]].Position;
        var facing = Vector3.Cross(c - a, b - a);
        var normal = Vector3.Normalize(facing);
        if (shape.Corners[shape.Indices[t]].Backdrop) return true;
        var points = Math.Clamp((int)facing.Length(), 4, 16);
        // of a large triangle, often only one corner looks out from behind something
        for (var i = facing.Length() > Large ? -Corners.Length : 0; i < points; i++)
        {
            var (u, v) = i < 0 ? Corners[^-i] : ((i + 0.5f) / points, i * 0.618034f % 1);
            if (u + v > 1) (u, v) = (1 - u, 1 - v);
            var point = a + (b - a) * u + (c - a) * v + normal * 0.01f;
            foreach (var ray in towardsEyes)
                if (Vector3.Dot(normal, ray) > 0.02f && !tree.IsBlocked(point, ray, 300)) return true;
        }
        return false;
    }
}
