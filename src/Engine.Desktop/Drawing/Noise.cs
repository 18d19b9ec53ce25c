/*
 * Builds a 512 by 512 texture once, when Detail's value is first read. Make sums five octaves of
 * two patterns from At, which blends hashed values at the corners of a grid.
 */
using Engine.Graphics;

namespace Engine.Desktop.Drawing;

/// <summary>A small repeating texture that varies all painted surfaces: red is soft mottling, green a finer brushed grain.</summary>
static class Noise
{
    const int Size = 512;

    public static Lazy<Texture> Detail { get; } = new(Make);

    static Texture Make()
    {
        var pixels = new byte[Size * Size * 4];
        // Rows can run in parallel because each writes only its own bytes.
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
            {
                float soft = 0, fine = 0, total = 0;
                for (var octave = 0; octave < 5; octave++)
                {
                    var weight = 1f / (1 << octave);
                    soft += weight * At(x, y, 4 << octave, octave);
                    // The other salt keeps this pattern from repeating the soft one where both use
                    // 16 or 64 cells.
                    fine += weight * At(x, y, 16 << octave, octave + 9);
                    total += weight;
                }
                var place = (y * Size + x) * 4;
                pixels[place] = (byte)(255 * Math.Clamp((soft * 0.62f + fine * 0.38f) / total * 1.9f - 0.45f, 0, 1));
                // Spreads the contrast around the middle: 0.5 stays 0.5, while averages up to
                // 0.1875 become 0 and those from 0.8125 become 1.
                pixels[place + 1] = (byte)(255 * Math.Clamp((fine / total - 0.5f) * 1.6f + 0.5f, 0, 1));
                pixels[place + 3] = 255;
            }
        });
        return new("noise", Size, Size) { Pixels = pixels, Repeats = true, Mipmaps = true };
    }

    static float At(int x, int y, int cells, int salt)
    {
        float fx = (float)x * cells / Size, fy = (float)y * cells / Size;
        var (left, top) = ((int)fx, (int)fy);
        var (u, v) = (Smooth(fx - left), Smooth(fy - top));
        return float.Lerp(
            float.Lerp(Corner(left, top), Corner(left + 1, top), u),
            float.Lerp(Corner(left, top + 1), Corner(left + 1, top + 1), u), v);

        static float Smooth(float t) => t * t * (3 - 2 * t);

        float Corner(int a, int b)
        {
            // The remainders make the edges meet: with 4 cells, corner 4 is corner 0 again.
            var hash = (uint)(a % cells * 374761393 + b % cells * 668265263 + salt * 974711 + cells * 31);
            hash = (hash ^ hash >> 13) * 1274126177;
            return ((hash ^ hash >> 16) & 0xffff) / 65535f;
        }
    }
}
