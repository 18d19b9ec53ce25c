using System.Numerics;
using Engine;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// An airship that flies in a bow from hex to hex, along a string of lights that shows its way, and then circles over its target.
/// </summary>
public sealed class RaidFlight : Component
{
    const float Ends = 4, Top = 16, Smoothness = 8, LightsApart = 1.43f;
    const float CirclingSpeed = 0.5f, ClimbingSpeed = 0.5f, ShadowHeight = 0.25f;

    /// <summary>Tells the shader of lights to draw a round one.</summary>
    const float Halo = -1;

    readonly List<Vector3> lights = [];
    Vector3[] way = [];
    Color color;
    int passed = -1;
    float length, angle, radius, elevation, widest, highest;

    /// <summary>Its front looks along x.</summary>
    public required SceneObject airship;

    public required SceneObject shadow;

    /// <summary>Shows the lights along the way, and the line around the target.</summary>
    public required MeshRenderer path, reticule;

    public SceneObject Airship => airship;
    public bool IsCircling { get; private set; }

    /// <param name="mark">The hex that gets a line around it.</param>
    public void SetWay(Vector3 from, Vector3 to, Color color, Int2? mark)
    {
        var (rise, top) = (new Vector3(0, Ends, 0), new Vector3(0, Top, 0));
        way = KingdomMapHelper.MakeSmoothCurve([from + rise, (from + to) / 2 + top, to + rise], Smoothness);
        length = 0;
        for (var i = 1; i < way.Length; i++) length += Vector3.Distance(way[i - 1], way[i]);
        lights.Clear();
        for (var at = 0f; at < length; at += LightsApart) lights.Add(PlaceAt(at).Place);
        (this.color, passed, IsCircling) = (color, -1, false);
        reticule.Mesh = mark is { } hex ? BorderMesh.Each([hex], color) : null;
        FlyTo(0);
    }

    /// <param name="share">Of the whole way.</param>
    public void FlyTo(float share)
    {
        var (place, ahead) = PlaceAt(share * length);
        Show(place, ahead);
        ShowLights((int)(share * length / LightsApart) + 1);
    }

    /// <param name="atOnce">It has been circling for long; else it has just arrived.</param>
    public void Circle(float widest, float highest, bool atOnce)
    {
        (IsCircling, this.widest, this.highest) = (true, widest, highest);
        (radius, elevation) = atOnce ? (widest, highest) : (0, 0);
        var ahead = way[^1] - way[0];
        angle = MathF.Atan2(ahead.X, ahead.Z);
        ShowLights(lights.Count);
    }

    protected override void OnUpdate()
    {
        if (!IsCircling) return;
        angle = (angle + CirclingSpeed * GameTime.Delta) % MathF.Tau;
        radius = Math.Min(radius + ClimbingSpeed * GameTime.Delta, widest);
        elevation = Math.Min(elevation + ClimbingSpeed * GameTime.Delta, highest);
        var (sine, cosine) = MathF.SinCos(angle);
        Show(way[^1] + new Vector3(sine * radius, elevation, cosine * radius), new(cosine, 0, -sine));
    }

    (Vector3 Place, Vector3 Ahead) PlaceAt(float distance)
    {
        for (var i = 1; i < way.Length; i++)
        {
            var step = Vector3.Distance(way[i - 1], way[i]);
            if (distance <= step) return (Vector3.Lerp(way[i - 1], way[i], distance / step), way[i] - way[i - 1]);
            distance -= step;
        }
        return (way[^1], way[^1] - way[^2]);
    }

    /// <summary>The party hangs upright, whatever its way.</summary>
    void Show(Vector3 place, Vector3 ahead)
    {
        airship.Transform.Position = place;
        airship.Transform.LocalEulerAngles = new(0, -MathF.Atan2(ahead.Z, ahead.X) * 180 / MathF.PI, 0);
        shadow.Transform.Position = place with { Y = ShadowHeight };
    }

    /// <summary>What lies behind the party is dimmer.</summary>
    void ShowLights(int behind)
    {
        if (behind == passed) return;
        passed = behind;
        List<Vertex> vertices = [];
        List<int> indices = [];
        for (var i = 0; i < lights.Count; i++)
        {
            var (size, strength) = i < behind ? (0.3f, 0.8f) : (0.55f, 2.6f);
            var first = vertices.Count;
            foreach (var (u, v) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (1, 1), (-1, 1)])
                vertices.Add(new(
                    lights[i] + new Vector3(u, v, 0) * size, new(u, v, Halo), new(color.R, color.G, color.B), default,
                    glow: strength * color.A));
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        path.Mesh = new([.. vertices], [.. indices]);
    }
}
