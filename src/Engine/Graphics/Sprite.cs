using System.Numerics;

namespace Engine.Graphics;

/// <summary>The width of the borders that aren't stretched, on each side.</summary>
public readonly record struct Cuts(float Left, float Top, float Right, float Bottom)
{
}

/// <summary>A picture of the interface: a part of a texture, and its size in the interface.</summary>
public sealed class Sprite(string name, Texture texture, Rect uv, Vector2 size, Cuts cuts = default)
{
    public string Name => name;
    public Texture Texture => texture;

    /// <summary>The part of the texture, from its upper left corner.</summary>
    public Rect Uv => uv;

    public Vector2 Size => size;
    public Cuts Cuts => cuts;

    public override string ToString() => name;
}
