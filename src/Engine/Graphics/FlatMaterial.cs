/*
 * Supplies a blended material, with a shared white pixel in place of a missing texture, and
 * vertices to go with it. A vertex carries its colour in linear light, while the opacity travels
 * unchanged in the joint value.
 */
using System.Numerics;

namespace Engine.Graphics;

/// <summary>The material of pictures, texts and lines in the world, which aren't lit.</summary>
public static class FlatMaterial
{
    static readonly Texture White = new("white", 1, 1) { Pixels = [255, 255, 255, 255] };

    public static Material Of(Texture? texture) => new Material("flat") { Queue = Material.Transparent }
        .Set("_MainTex", texture ?? White).Set("_SrcBlend", (int)Blend.One).Set("_DstBlend", (int)Blend.OneMinusSourceAlpha);

    public static Vertex Vertex(Vector3 at, Vector2 uv, Color color) =>
        new(at, -Vector3.UnitZ, Linear(color), new(uv, 0), joint: color.A);

    static Vector3 Linear(Color color) => new(MathF.Pow(color.R, 2.2f), MathF.Pow(color.G, 2.2f), MathF.Pow(color.B, 2.2f));
}
