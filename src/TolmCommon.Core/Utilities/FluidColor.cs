/*
 * Converts a colour between four float channels and a string of hexadecimal digits, two for each
 * channel in the order red, green, blue, alpha.
 */
using System.Globalization;

namespace TolmCommon.Core;

/// <summary>A colour of a guild's banner, each channel from 0 to 1. As text it is eight hexadecimal digits.</summary>
public sealed class FluidColor(float r, float g, float b, float a)
{
    public FluidColor() : this(0, 0, 0, 0) { }

    /// <summary>
    /// Six digits give an opaque colour: FF8000 becomes 1, 128/255, 0 and alpha 1.
    /// </summary>
    public FluidColor(string hex) : this(Channel(hex, 0), Channel(hex, 2), Channel(hex, 4), hex.Length > 7 ? Channel(hex, 6) : 1) { }

    public float R { get; set; } = r;
    public float G { get; set; } = g;
    public float B { get; set; } = b;
    public float A { get; set; } = a;

    /// <summary>
    /// The cast cuts off the fraction: 0.5 becomes 127, written 7F.
    /// </summary>
    public static string ColorToHex(FluidColor color) =>
        $"{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}{(int)(color.A * 255):X2}";

    public string ToHex() => ColorToHex(this);

    /// <summary>
    /// A pair that is missing or isn't hexadecimal gives 0, not an exception.
    /// </summary>
    static float Channel(string hex, int at) =>
        hex.Length >= at + 2 && int.TryParse(hex.AsSpan(at, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value)
            ? value / 255f
            : 0;
}
