using System.Numerics;
using Engine.Animation;

namespace Engine.Graphics;

/// <summary>
/// A flat line through points, in the object's x-y plane. The points are relative to the object unless <see cref="InWorldSpace"/> is set.
/// With fewer than two points nothing is drawn.
/// </summary>
public sealed class LineRenderer : MeshRenderer
{
    readonly List<Vector3> points = [];
    bool outdated;

    public LineRenderer() => SharedMaterial = FlatMaterial.Of(null);

    public IReadOnlyList<Vector3> Points => points;
    public bool InWorldSpace { get; init; }

    /// <summary>Connects the last point with the first.</summary>
    public bool Loop { get; set => Change(ref field, value); }

    public float Width { get; set => Change(ref field, value); } = 1;

    /// <summary>Multiplies the width along the line, from 0 (start) to 1 (end).</summary>
    public Curve? WidthCurve { get; set => Change(ref field, value); }

    public Gradient Colors { get; set => Change(ref field, value); } = Color.White;

    /// <summary>How many extra points make a corner round.</summary>
    public int CornerPoints { get; set => Change(ref field, value); }

    /// <summary>How often the texture repeats per unit; 0 stretches it over the whole line.</summary>
    public float Tiling { get; set => Change(ref field, value); }

    public Texture? Texture
    {
        get;
        set
        {
            field = value;
            SharedMaterial = FlatMaterial.Of(value);
        }
    }

    /// <summary>Nothing hides it. Set it after the texture.</summary>
    public bool BeforeAll { init => SharedMaterial.Queue = value ? Material.BeforeAll : Material.Transparent; }

    public void SetPoints(params ReadOnlySpan<Vector3> way)
    {
        points.Clear();
        points.AddRange(way);
        outdated = true;
    }

    public void SetPoint(int index, Vector3 at)
    {
        points[index] = at;
        outdated = true;
    }

    protected override void OnLateUpdate()
    {
        if (!outdated) return;
        outdated = false;
        Mesh = Build();
    }

    void Change<T>(ref T field, T value)
    {
        field = value;
        outdated = true;
    }

    Mesh? Build()
    {
        var way = Way();
        if (way.Count < 2) return null;
        if (Loop) way.Add(way[0]);
        var length = 0f;
        for (var i = 1; i < way.Count; i++) length += Vector3.Distance(way[i - 1], way[i]);

        var vertices = new Vertex[way.Count * 2];
        var indices = new int[(way.Count - 1) * 6];
        var passed = 0f;
        for (var i = 0; i < way.Count; i++)
        {
            if (i > 0) passed += Vector3.Distance(way[i - 1], way[i]);
            var share = length > 0 ? passed / length : 0;
            var side = Side(way, i) * (Width * (WidthCurve?.Evaluate(share) ?? 1) / 2);
            var (u, color) = (Tiling > 0 ? passed * Tiling : share, Colors.Evaluate(share));
            vertices[i * 2] = FlatMaterial.Vertex(way[i] + side, new(u, 0), color);
            vertices[i * 2 + 1] = FlatMaterial.Vertex(way[i] - side, new(u, 1), color);
            if (i > 0) ((ReadOnlySpan<int>)[i * 2 - 2, i * 2, i * 2 - 1, i * 2 - 1, i * 2, i * 2 + 1]).CopyTo(indices.AsSpan(i * 6 - 6));
        }
        return new(vertices, indices);
    }

    /// <summary>The direction across the line. It is longer in corners, so that the line's width stays the same.</summary>
    Vector3 Side(List<Vector3> way, int at)
    {
        var last = way.Count - 1;
        var before = Across(at > 0 ? way[at] - way[at - 1] : Loop ? way[last] - way[last - 1] : way[1] - way[0]);
        var after = Across(at < last ? way[at + 1] - way[at] : Loop ? way[1] - way[0] : way[last] - way[last - 1]);
        var middle = before + after;
        if (middle.LengthSquared() < 0.01f) return after;
        middle = Vector3.Normalize(middle);
        return middle / Math.Max(0.35f, Vector3.Dot(middle, after));
    }

    static Vector3 Across(Vector3 along)
    {
        var across = new Vector3(-along.Y, along.X, 0);
        return across.LengthSquared() < 1e-10f ? Vector3.UnitY : Vector3.Normalize(across);
    }

    List<Vector3> Way()
    {
        var way = new List<Vector3>();
        for (var i = 0; i < points.Count; i++)
        {
            var at = Local(points[i]);
            if (CornerPoints == 0 || !Loop && (i == 0 || i == points.Count - 1) || points.Count < 3)
            {
                Add(at);
                continue;
            }
            var (before, after) = (Local(points[(i + points.Count - 1) % points.Count]), Local(points[(i + 1) % points.Count]));
            var cut = Math.Min(Width, Math.Min(Vector3.Distance(before, at), Vector3.Distance(after, at)) / 2);
            var (enter, leave) = (at + Towards(at, before) * cut, at + Towards(at, after) * cut);
            for (var k = 0; k <= CornerPoints + 1; k++)
            {
                var t = k / (CornerPoints + 1f);
                Add(Vector3.Lerp(Vector3.Lerp(enter, at, t), Vector3.Lerp(at, leave, t), t));
            }
        }
        return way;

        // between equal points a line has no direction
        void Add(Vector3 next)
        {
            if (way.Count == 0 || Vector3.DistanceSquared(way[^1], next) > 1e-4f) way.Add(next);
        }
    }

    static Vector3 Towards(Vector3 from, Vector3 to) => from == to ? default : Vector3.Normalize(to - from);

    Vector3 Local(Vector3 point) => InWorldSpace ? Transform.PointToLocal(point) : point;
}
