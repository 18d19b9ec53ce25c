using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Baking;

/// <summary>Finds the triangle that a ray hits.</summary>
public sealed class RayTree
{
    const int Bins = 12, Deepest = 40;

    readonly record struct Node(Vector3 Min, int First, Vector3 Max, int Count);

    struct Triangle
    {
        public Vector3 A, Ab, Ac;
        public int Index;
        public bool Glows;
    }

    public readonly record struct Hit(int Triangle, float U, float V, float Distance);

    readonly Triangle[] triangles;
    readonly Node[] nodes;

    public RayTree(Shape scene)
    {
        triangles = new Triangle[scene.Indices.Count / 3];
        for (var i = 0; i < triangles.Length; i++)
        {
            Corner a = scene.Corners[scene.Indices[i * 3]],
                b = scene.Corners[scene.Indices[i * 3 + 1]],
                c = scene.Corners[scene.Indices[i * 3 + 2]];
            triangles[i] = new()
            {
                A = a.Position,
                Ab = b.Position - a.Position,
                Ac = c.Position - a.Position,
                Index = i,
                Glows = a.Glow > 1.5f,
            };
        }
        List<Node> tree = [];
        if (triangles.Length > 0) Split(tree, 0, triangles.Length, 0);
        nodes = [.. tree];
    }

    /// <summary>Finds the nearest hit.</summary>
    public bool Find(Vector3 from, Vector3 along, float reach, out Hit hit) => Walk(from, along, reach, false, out hit);

    /// <summary>
    /// Whether anything stands between a point and a lamp. Glowing triangles don't count, so that a lamp shines through its own flame.
    /// </summary>
    public bool IsBlocked(Vector3 from, Vector3 along, float reach) => Walk(from, along, reach, true, out _);

    bool Walk(Vector3 from, Vector3 along, float reach, bool shadow, out Hit hit)
    {
        hit = new(-1, 0, 0, reach);
        if (nodes.Length == 0) return false;
        var inverse = Vector3.One / along;
        Span<int> waiting = stackalloc int[Deepest * 2];
        var top = 0;
        waiting[top++] = 0;
        while (top > 0)
        {
            var at = waiting[--top];
            ref readonly var node = ref nodes[at];
            if (Enter(node, from, inverse) >= hit.Distance) continue;
            if (node.Count == 0)
            {
                // the nearer half first: after a hit there, the other one can often be skipped
                var (near, far) = (at + 1, node.First);
                if (Enter(nodes[near], from, inverse) > Enter(nodes[far], from, inverse)) (near, far) = (far, near);
                waiting[top++] = far;
                waiting[top++] = near;
                continue;
            }
            for (var i = node.First; i < node.First + node.Count; i++)
            {
                ref readonly var t = ref triangles[i];
                if (shadow && t.Glows) continue;
                var p = Vector3.Cross(along, t.Ac);
                var determinant = Vector3.Dot(t.Ab, p);
                if (MathF.Abs(determinant) < 1e-9f) continue;
                var scale = 1 / determinant;
                var s = from - t.A;
                var u = Vector3.Dot(s, p) * scale;
                if (u is < 0 or > 1) continue;
                var q = Vector3.Cross(s, t.Ab);
                var v = Vector3.Dot(along, q) * scale;
                if (v < 0 || u + v > 1) continue;
                var distance = Vector3.Dot(t.Ac, q) * scale;
                if (distance <= 1e-4f || distance >= hit.Distance) continue;
                hit = new(t.Index, u, v, distance);
                if (shadow) return true;
            }
        }
        return hit.Triangle >= 0;
    }

    /// <summary>The distance along the ray at which the box begins, or infinity when the ray misses it.</summary>
    static float Enter(in Node node, Vector3 from, Vector3 inverse)
    {
        var a = (node.Min - from) * inverse;
        var b = (node.Max - from) * inverse;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        var enter = MathF.Max(MathF.Max(near.X, near.Y), near.Z);
        var leave = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
        return leave < 0 || enter > leave ? float.PositiveInfinity : enter;
    }

    int Split(List<Node> tree, int from, int count, int depth)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue), low = min, high = max;
        foreach (ref var t in triangles.AsSpan(from, count))
        {
            var (least, most, middle) = Reach(t);
            (min, max) = (Vector3.Min(min, least), Vector3.Max(max, most));
            (low, high) = (Vector3.Min(low, middle), Vector3.Max(high, middle));
        }
        var me = tree.Count;
        tree.Add(default);
        var size = high - low;
        var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        if (count <= 4 || depth > Deepest || size[axis] < 1e-5f)
        {
            tree[me] = new(min, from, max, count);
            return me;
        }
        var cut = from + Part(from, count, axis, low[axis], Bins * 0.9999f / size[axis]);
        Split(tree, from, cut - from, depth + 1);
        var second = Split(tree, cut, from + count - cut, depth + 1);
        tree[me] = new(min, second, max, 0);
        return me;
    }

    /// <summary>
    /// Splits the triangles where rays are cheapest (surface times number), sorts them to both sides, and returns the index of the split.
    /// </summary>
    int Part(int from, int count, int axis, float start, float scale)
    {
        Span<int> numbers = stackalloc int[Bins];
        Span<Vector3> mins = stackalloc Vector3[Bins], maxs = stackalloc Vector3[Bins];
        mins.Fill(new(float.MaxValue));
        maxs.Fill(new(float.MinValue));
        var all = triangles.AsSpan(from, count);
        foreach (ref var t in all)
        {
            var (least, most, middle) = Reach(t);
            var bin = (int)((middle[axis] - start) * scale);
            numbers[bin]++;
            (mins[bin], maxs[bin]) = (Vector3.Min(mins[bin], least), Vector3.Max(maxs[bin], most));
        }
        Span<float> right = stackalloc float[Bins];
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        var number = 0;
        for (var i = Bins - 1; i > 0; i--)
        {
            (min, max, number) = (Vector3.Min(min, mins[i]), Vector3.Max(max, maxs[i]), number + numbers[i]);
            right[i] = number == 0 ? 0 : number * Surface(min, max);
        }
        (min, max, number) = (new(float.MaxValue), new(float.MinValue), 0);
        var (best, cut) = (float.MaxValue, 0);
        for (var i = 0; i < Bins - 1; i++)
        {
            (min, max, number) = (Vector3.Min(min, mins[i]), Vector3.Max(max, maxs[i]), number + numbers[i]);
            if (number == 0 || number == count) continue;
            var cost = number * Surface(min, max) + right[i + 1];
            if (cost < best) (best, cut) = (cost, i);
        }
        var kept = 0;
        for (var i = 0; i < count; i++)
            if ((int)((Reach(all[i]).Middle[axis] - start) * scale) <= cut)
            {
                (all[kept], all[i]) = (all[i], all[kept]);
                kept++;
            }
        return kept == 0 || kept == count ? count / 2 : kept;

        static float Surface(Vector3 a, Vector3 b)
        {
            var size = b - a;
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }
    }

    static (Vector3 Min, Vector3 Max, Vector3 Middle) Reach(in Triangle t)
    {
        Vector3 b = t.A + t.Ab, c = t.A + t.Ac;
        return (Vector3.Min(t.A, Vector3.Min(b, c)), Vector3.Max(t.A, Vector3.Max(b, c)), (t.A + b + c) / 3);
    }
}
