using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Baking;

/// <summary>
/// Computes static light once and stores it in the corners of a shape: lamps with soft shadows, light reflected by coloured surfaces, and
/// light from outside.
/// </summary>
public sealed class Baker
{
    /// <summary>Increase it whenever the same shape gets different light, so that everything is baked again.</summary>
    public const int Version = 17;

    const float GoldenAngle = 2.39996323f, Buried = 0.35f;

    static readonly Vector3[] AroundKey = Ball(6);

    readonly Shape scene;
    readonly IReadOnlyCollection<Lamp> lamps;
    readonly Func<Vector3, Vector3, Vector3> outside;
    readonly RayTree tree;
    readonly Vector3[] albedo, glow, normals;
    readonly int[] indices;
    Vector3[] lit = [];

    /// <param name="outside">The light that comes in along a ray that leaves the shape, by its start and direction.</param>
    public Baker(Shape scene, IReadOnlyCollection<Lamp> lamps, Func<Vector3, Vector3, Vector3> outside)
    {
        (this.scene, this.lamps, this.outside) = (scene, lamps, outside);
        tree = new(scene);
        albedo = Albedo(scene);
        glow = Glow(scene, albedo);
        normals = [.. scene.Corners.Select(corner => corner.Normal)];
        indices = [.. scene.Indices];
    }

    public RayTree Tree => tree;

    /// <summary>The direction of the key light. Each corner stores how much of it arrives.</summary>
    public Vector3 ToKey { get; init; }

    /// <param name="seen">Triangles that somebody can see. The others only need enough light to reflect it.</param>
    public void Run(int rays, bool[]? seen = null, int bounces = 2)
    {
        var corners = scene.Corners;
        var (owner, unique) = Shared();
        var direct = new Vector3[corners.Count];
        var hidden = new float[corners.Count];
        var key = new float[corners.Count];
        lit = new Vector3[corners.Count];
        var ball = Ball(Math.Max(6, rays / 4));
        Parallel.ForEach(unique, i =>
        {
            direct[i] = Direct(Start(corners[i]), corners[i].Normal, ball);
            key[i] = Key(corners[i].Position + corners[i].Normal * 0.3f, corners[i].Normal);
        });
        for (var i = 0; i < owner.Length; i++) lit[i] = direct[owner[i]];
        for (var bounce = 1; bounce <= bounces; bounce++)
        {
            Vector3[] next = [.. lit];
            var isLast = bounce == bounces;
            var directions = Dome(isLast ? rays : Math.Max(12, rays / 3));
            var wanted = isLast && seen is not null ? SeenOf(unique, owner, seen) : unique;
            Parallel.ForEach(wanted, i => next[i] = direct[i] + Gather(Start(corners[i]), corners[i].Normal, directions, out hidden[i]));
            for (var i = 0; i < owner.Length; i++) next[i] = next[owner[i]];
            lit = next;
        }
        for (var i = 0; i < owner.Length; i++) hidden[i] = hidden[owner[i]];
        Unbury(hidden);
        for (var i = 0; i < owner.Length; i++)
        {
            // glowing surfaces keep their own colour instead of being bleached by the lamp inside them
            var corner = corners[i];
            corners[i] = corner with { Light = corner.Glow > 0.6f ? lit[i] * 0.1f : lit[i], Key = key[owner[i]] };
        }

        static Vector3 Start(Corner corner) => corner.Position + corner.Normal * 0.06f;
    }

    /// <summary>The light at a point from six sides (-x, +x, -y, +y, -z, +z), for figures that stand there.</summary>
    public Vector3[] Probe(Vector3 point, int rays = 96)
    {
        var (sides, directions, ball) = (new Vector3[6], Dome(rays), Ball(12));
        for (var i = 0; i < 6; i++)
        {
            var normal = Vector3.Zero;
            normal[i / 2] = i % 2 * 2 - 1;
            sides[i] = Direct(point, normal, ball) + Gather(point, normal, directions, out _);
        }
        return sides;
    }

    /// <summary>
    /// Finds corners with the same position and normal, so that their light is computed once: the corner that each takes its light from,
    /// and the corners to compute.
    /// </summary>
    (int[] Owner, List<int> Unique) Shared()
    {
        var first = new Dictionary<(int, int, int, int), int>();
        var owner = new int[scene.Corners.Count];
        List<int> unique = [];
        for (var i = 0; i < owner.Length; i++)
        {
            var place = scene.Corners[i].Position * 50;
            var normal = scene.Corners[i].Normal * 6;
            var key = ((int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z),
                ((int)MathF.Round(normal.X) * 16 + (int)MathF.Round(normal.Y)) * 16 + (int)MathF.Round(normal.Z));
            if (first.TryGetValue(key, out owner[i])) continue;
            first[key] = owner[i] = i;
            unique.Add(i);
        }
        return (owner, unique);
    }

    List<int> SeenOf(List<int> unique, int[] owner, bool[] triangles)
    {
        var seen = new bool[owner.Length];
        for (var i = 0; i < scene.Indices.Count; i++) seen[owner[scene.Indices[i]]] |= triangles[i / 3];
        return unique.FindAll(i => seen[i]);
    }

    /// <param name="ball">The points of a lamp from which its light comes.</param>
    Vector3 Direct(Vector3 point, Vector3 normal, Vector3[] ball)
    {
        var sum = Vector3.Zero;
        foreach (var lamp in lamps)
        {
            var squared = Vector3.DistanceSquared(lamp.At, point);
            if (squared > lamp.Reach * lamp.Reach || Vector3.Dot(lamp.At - point, normal) < -lamp.Size) continue;
            var seen = 0f;
            foreach (var place in ball)
            {
                var ray = lamp.At + place * lamp.Size - point;
                var length = ray.Length();
                ray /= length;
                var facing = Vector3.Dot(ray, normal);
                if (facing > 0 && (length < lamp.Clear || !tree.IsBlocked(point, ray, length - lamp.Clear))) seen += facing;
            }
            var fade = 1 - squared / (lamp.Reach * lamp.Reach);
            // limits the light right next to a lamp
            var strength = lamp.Colour / (squared + 2.5f);
            sum += strength * (seen / ball.Length * fade * fade / (1 + MathF.Max(strength.X, strength.Z) / 5));
        }
        return sum;
    }

    /// <summary>
    /// The indirect light: from lit and glowing surfaces and from outside. Also returns the share of rays that end inside other things.
    /// </summary>
    Vector3 Gather(Vector3 point, Vector3 normal, Vector3[] directions, out float buried)
    {
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, normal));
        var up = Vector3.Cross(normal, side);
        var sum = Vector3.Zero;
        var inside = 0;
        foreach (var direction in directions)
        {
            var ray = side * direction.X + up * direction.Y + normal * direction.Z;
            if (!tree.Find(point, ray, 200, out var hit))
            {
                sum += outside(point, ray);
                continue;
            }
            var (t, u, v) = (hit.Triangle, hit.U, hit.V);
            int a = indices[t * 3], b = indices[t * 3 + 1], c = indices[t * 3 + 2];
            var facing = normals[a] * (1 - u - v) + normals[b] * u + normals[c] * v;
            if (Vector3.Dot(facing, ray) > 0.05f)
            {
                if (hit.Distance < 1.5f) inside++;
                continue;
            }
            sum += albedo[t] * (lit[a] * (1 - u - v) + lit[b] * u + lit[c] * v) + glow[t];
        }
        buried = (float)inside / directions.Length;
        return sum / directions.Length;
    }

    /// <summary>
    /// Directions to all sides of a surface, whose normal is z. They are the same for every corner: random ones would look like dirt.
    /// </summary>
    static Vector3[] Dome(int rays) =>
    [
        .. Enumerable.Range(0, rays).Select(i =>
        {
            var r = (i + 0.5f) / rays;
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            return new Vector3(MathF.Sqrt(r) * cos, MathF.Sqrt(r) * sin, MathF.Sqrt(1 - r));
        }),
    ];

    float Key(Vector3 point, Vector3 normal)
    {
        if (ToKey == Vector3.Zero || Vector3.Dot(normal, ToKey) <= 0) return 0;
        var seen = 0;
        foreach (var place in AroundKey)
            if (!tree.IsBlocked(point, Vector3.Normalize(ToKey + place * 0.05f), 200)) seen++;
        return (float)seen / AroundKey.Length;
    }

    /// <summary>
    /// Corners inside other things are black, and that would show around them. They take the light of their visible neighbours.
    /// </summary>
    void Unbury(float[] hidden)
    {
        for (var round = 0; round < 3; round++)
        {
            var sum = new Vector3[lit.Length];
            var count = new int[lit.Length];
            for (var i = 0; i < scene.Indices.Count; i++)
            {
                int a = scene.Indices[i], b = scene.Indices[i % 3 == 2 ? i - 2 : i + 1];
                if (hidden[a] < Buried && hidden[b] >= Buried) (sum[b], count[b]) = (sum[b] + lit[a], count[b] + 1);
                if (hidden[b] < Buried && hidden[a] >= Buried) (sum[a], count[a]) = (sum[a] + lit[b], count[a] + 1);
            }
            for (var i = 0; i < lit.Length; i++)
                if (count[i] > 0) (lit[i], hidden[i]) = (sum[i] / count[i] * 0.8f, 0);
        }
    }

    /// <summary>Points that are evenly spread on a ball.</summary>
    static Vector3[] Ball(int count) =>
    [
        .. Enumerable.Range(0, count).Select(i =>
        {
            var y = 1 - 2 * (i + 0.5f) / count;
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            return new Vector3(MathF.Sqrt(1 - y * y) * cos, y, MathF.Sqrt(1 - y * y) * sin);
        }),
    ];

    static Vector3[] Albedo(Shape scene)
    {
        var colours = new Vector3[scene.Indices.Count / 3];
        for (var i = 0; i < scene.Indices.Count; i++) colours[i / 3] += scene.Corners[scene.Indices[i]].Colour / 3;
        return [.. colours.Select(colour => Vector3.Min(colour, new(0.85f)))];
    }

    static Vector3[] Glow(Shape scene, Vector3[] albedo) =>
        [.. albedo.Select((colour, t) => Vector3.Min(colour * scene.Corners[scene.Indices[t * 3]].Glow, new(1.2f)))];
}
