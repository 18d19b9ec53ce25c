/*
 * Turns a web colour such as "#FF8000" into linear light by raising each channel's share of 255 to
 * the power 2.2.
 */
using System.Globalization;
using System.Numerics;

namespace Engine.Graphics;

public static class Light
{
    /// <summary>The linear light of a web colour.</summary>
    public static Vector3 Of(string hex)
    {
        var value = int.Parse(hex.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new(Channel(value >> 16), Channel((value >> 8) & 255), Channel(value & 255));

        static float Channel(int channel) => MathF.Pow(channel / 255f, 2.2f);
    }
}
