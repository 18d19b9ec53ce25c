/*
 * Holds a colour as four floats and converts it from web text, to and from packed premultiplied
 * bytes, and to a Vector4. Text assigned to a Color goes through TryParse and throws a
 * FormatException if it can't be read. Products and WithAlpha may leave the range from 0 to 1;
 * Premultiplied clamps each part when packing.
 */
using System.Globalization;
using System.Numerics;

namespace Engine.Graphics;

/// <summary>Red, green, blue and opacity from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA", with or without the sign.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        if (text is ['#', ..]) text = text[1..];
        if (text.Length is not (6 or 8)) return false;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)) return false;
        // Six digits get full opacity, so that both lengths unpack alike: "FF8000" becomes
        // 0xFF8000FF.
        if (text.Length == 6) bits = bits << 8 | 0xFF;
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    public static implicit operator Color(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"{text} is no colour");

    public static implicit operator Vector4(Color color) => new(color.R, color.G, color.B, color.A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color from, Color to, float share)
    {
        var mixed = Vector4.Lerp(from, to, Math.Clamp(share, 0, 1));
        return new(mixed.X, mixed.Y, mixed.Z, mixed.W);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    internal static Color FromPremultiplied(uint bytes)
    {
        var alpha = (bytes >> 24) / 255f;
        // At opacity 0 the division would give NaN or infinity. Otherwise it undoes the
        // multiplication: red 64 with alpha 128 gives 0.5.
        return alpha == 0 ? Clear : new(Part(0), Part(8), Part(16), alpha);

        float Part(int shift) => (bytes >> shift & 255) / 255f / alpha;
    }

    /// <summary>Four bytes with red first in memory; the colours are multiplied by the opacity.</summary>
    public uint Premultiplied
    {
        get
        {
            return Byte(R * A) | Byte(G * A) << 8 | Byte(B * A) << 16 | Byte(A) << 24;

            // The cast truncates, so adding 0.5 rounds to the nearest byte: 0.5 gives 127.5 + 0.5
            // = 128.
            static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
        }
    }
}
