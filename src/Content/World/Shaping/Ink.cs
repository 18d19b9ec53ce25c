using System.Numerics;
using Engine.Graphics;

namespace Content.World.Shaping;

/// <summary>The material of a surface: its colour, how much it shines (0 matte, 1 polished metal) and how much it glows.</summary>
public readonly record struct Ink(Vector3 Colour, float Gloss = 0, float Glow = 0)
{
    public static implicit operator Ink(string hex) => new(Light.Of(hex));

    public Ink Shiny(float gloss) => this with { Gloss = gloss };
    public Ink Glowing(float glow) => this with { Glow = glow };
    public Ink Times(float factor) => this with { Colour = Colour * factor };
    public Ink Towards(Ink other, float share) => this with { Colour = Vector3.Lerp(Colour, other.Colour, share) };
}
