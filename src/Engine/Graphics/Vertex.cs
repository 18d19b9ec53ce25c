using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Graphics;

/// <summary>
/// A corner of a triangle in 28 bytes. Colours are linear and stored as square roots, for better precision of dark ones. The last four
/// halves are the baked light and the joint (on still shapes the share of the key light that arrives), or the position on the texture.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct Vertex
{

    public Vector3 Position;
    public sbyte NormalX, NormalY, NormalZ, Gloss;
    public byte Red, Green, Blue, Glow;
    public Half LightRed, LightGreen, LightBlue, Joint;

    public Vertex(Vector3 position, Vector3 normal, Vector3 colour, Vector3 light, float gloss = 0, float glow = 0, float joint = 0)
    {
        Position = position;
        Normal = normal;
        Colour = colour;
        Light = light;
        Gloss = Signed(gloss);
        Glow = (byte)Math.Clamp(glow * 16, 0, 255);
        Joint = (Half)joint;
    }

    public Vector3 Normal
    {
        readonly get => new Vector3(NormalX, NormalY, NormalZ) / 127;
        set => (NormalX, NormalY, NormalZ) = (Signed(value.X), Signed(value.Y), Signed(value.Z));
    }

    public Vector3 Colour
    {
        readonly get => new Vector3(Red * Red, Green * Green, Blue * Blue) / (255 * 255);
        set => (Red, Green, Blue) = (Root(value.X), Root(value.Y), Root(value.Z));
    }

    public Vector3 Light
    {
        readonly get => new((float)LightRed, (float)LightGreen, (float)LightBlue);
        set => (LightRed, LightGreen, LightBlue) = ((Half)value.X, (Half)value.Y, (Half)value.Z);
    }

    static sbyte Signed(float value) => (sbyte)Math.Clamp(MathF.Round(value * 127), -127, 127);
    static byte Root(float value) => (byte)Math.Clamp(MathF.Round(MathF.Sqrt(MathF.Max(0, value)) * 255), 0, 255);
}
