using System.Numerics;

namespace Engine.Graphics;

/// <summary>A short-lived light, as of a shot or a blast.</summary>
public readonly record struct Spark(Vector3 At, float Reach, Vector3 Colour);

/// <summary>All that the world shows. Renderers join and leave as they are switched on and off.</summary>
public sealed class Stage
{
    public const int MostSparks = 4;

    const float DimmestFigure = 0.42f;

    public List<MeshRenderer> Renderers { get; } = [];
    public List<LitSpace> LitSpaces { get; } = [];
    public List<Spark> Sparks { get; } = [];
    public List<ParticleSystem> Particles { get; } = [];
    public Air Air { get; set; } = new();

    /// <summary>Light at a point from six sides, -x +x -y +y -z +z.</summary>
    public void LightAt(Vector3 point, Span<Vector3> sides)
    {
        Air.Outdoors.CopyTo(sides);
        foreach (var space in LitSpaces)
            if (space.TryLight(point, sides)) break;
        // toys on a stage get a little light from the front, or their faces drown
        var mean = Vector3.Zero;
        foreach (var side in sides) mean += side / 6;
        var lift = Math.Clamp(DimmestFigure / Math.Max(Vector3.Dot(mean, new(0.3f, 0.6f, 0.1f)), 0.01f), 1, 2);
        for (var i = 0; i < 6; i++) sides[i] = (Vector3.Lerp(sides[i], mean, 0.3f) * 1.25f + mean * (i == 4 ? 0.75f : 0)) * lift;
    }
}
