using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Baking;

/// <summary>
/// A small sphere of light, which makes soft shadows. Things nearer than <see cref="Clear"/>, such as its own cage and chain, cast none.
/// </summary>
public readonly record struct Lamp(Vector3 At, Vector3 Colour, float Size = 0.7f, float Reach = 60, float Clear = 1.7f)
{
    public float Strength => MathF.Max(Colour.X, MathF.Max(Colour.Y, Colour.Z));

    public static Lamp Of(float x, float y, float z, Ink colour, float strength, float size = 0.7f, float reach = 60) =>
        new(new(x, y, z), colour.Colour * strength, size, reach);
}
