using System.Numerics;

namespace Engine.Graphics;

/// <summary>A short-lived light, as of a shot or a blast.</summary>
public readonly record struct Spark(Vector3 At, float Reach, Vector3 Colour);

/// <summary>All that one picture shows.</summary>
public sealed class Stage
{
    public const int MostSparks = 4;

    public List<MeshRenderer> Renderers { get; } = [];
    public List<Spark> Sparks { get; } = [];
    public Air Air { get; set; } = new();
}
