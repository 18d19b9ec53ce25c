using System.Numerics;

namespace Engine.Graphics;

/// <summary>A short light, such as that of a shot or an explosion.</summary>
public readonly record struct Spark(Vector3 At, float Reach, Vector3 Colour);

/// <summary>Everything that is shown in the world. Renderers register while they are active.</summary>
public sealed class Stage
{
    public const int MostSparks = 4;

    const float DimmestFigure = 0.42f;

    public List<MeshRenderer> Renderers { get; } = [];
    public List<LitSpace> LitSpaces { get; } = [];
    public List<Spark> Sparks { get; } = [];
    public List<ParticleSystem> Particles { get; } = [];
    public Air Air { get; set; } = new();

    /// <summary>The frame in which it was drawn last.</summary>
    public int DrawnIn { get; set; }

    /// <summary>The light at a point from six sides: -x, +x, -y, +y, -z, +z.</summary>
    public void LightAt(Vector3 point, Span<Vector3> sides)
    {
        Air.Outdoors.CopyTo(sides);
        foreach (var space in LitSpaces)
            if (space.TryLight(point, sides)) break;
        // some light from the front, or the figures' faces would be too dark
        var mean = Vector3.Zero;
        foreach (var side in sides) mean += side / 6;
        var lift = Math.Clamp(DimmestFigure / Math.Max(Vector3.Dot(mean, new(0.3f, 0.6f, 0.1f)), 0.01f), 1, 2);
        for (var i = 0; i < 6; i++) sides[i] = (Vector3.Lerp(sides[i], mean, 0.3f) * 1.25f + mean * (i == 4 ? 0.75f : 0)) * lift;
    }
}
