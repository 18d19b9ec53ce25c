/*
 * Paints the cloud picture and offers the material that shows it. Paint works through the banks in
 * parallel: Heap makes a height field for one bank, and its slopes and heights become the colour
 * channels. The material doesn't call Paint; its texture reads a packed sheet of the same size, so
 * a change to the painting shows only once that sheet is made anew.
 */
using System.Numerics;
using Engine.Graphics;
using TolmCommon.Core;

namespace Content.World.Land;

/// <summary>
/// A picture of four long cloud banks below each other, modelled as heaps of spheres. Red holds the light of the moon, green the warm light
/// of the horizon from below, alpha the cover.
/// </summary>
public static class CloudSheet
{
    const int Width = 1024, Height = 256, Banks = 4;

    /// <summary>Increase it whenever the clouds look different.</summary>
    public const string Version = "1";

    /// <summary>For all clouds, at home and over the campaign.</summary>
    public static Lazy<Material> Material { get; } = new(() => new Material("cloud") { Queue = Engine.Graphics.Material.Transparent }
        .Set("_MainTex", new Texture("clouds", Width, Height * Banks) { Source = () => PackedContent.Read("world/clouds.sheet") })
        .Set("_SrcBlend", (int)Blend.SourceAlpha).Set("_DstBlend", (int)Blend.OneMinusSourceAlpha));

    public static byte[] Paint()
    {
        // Four bytes per pixel; blue is never written and stays 0.
        var pixels = new byte[Width * Height * Banks * 4];
        // Each bank fills its own rows and has its own seeded random numbers, so no lock is needed
        // and the result doesn't depend on the threads.
        Parallel.For(0, Banks, bank =>
        {
            var high = Heap(bank);
            for (var y = 0; y < Height; y++)
                for (var x = 0; x < Width; x++)
                {
                    // The constant depth keeps the vector from being zero, even in empty sky. A
                    // smaller one makes slopes look steeper.
                    var normal = Vector3.Normalize(new(At(x - 5, y) - At(x + 5, y), At(x, y + 5) - At(x, y - 5), 0.085f));
                    var to = ((bank * Height + y) * Width + x) * 4;
                    pixels[to] = (byte)(255 * Math.Clamp(Vector3.Dot(normal, Vector3.Normalize(new(-0.5f, 0.8f, 0.25f))), 0, 1));
                    pixels[to + 1] = (byte)(255 * Math.Clamp(0.25f - normal.Y * 0.8f, 0, 1));
                    // Heights up to about 0.022 are clear and those from about 0.204 are full,
                    // with a smooth step between them.
                    var cover = Math.Clamp(At(x, y) * 5.5f - 0.12f, 0, 1);
                    pixels[to + 3] = (byte)(255 * cover * cover * (3 - 2 * cover));
                }

            // Clamped to the bank, so no slope reads from the next one.
            float At(int x, int y) => high[Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)];
        });
        return pixels;
    }

    static float[] Heap(int bank)
    {
        var random = new Random(40 + bank * 7);
        var balls = Enumerable.Range(0, 34).Select(_ =>
        {
            var x = (random.NextSingle() * 2 - 1) * (0.82f + 0.1f * random.NextSingle());
            var room = MathF.Pow(1 - MathF.Abs(x), 0.6f) * (0.65f + 0.35f * MathF.Sin(x * 5 + bank * 2));
            var r = 0.07f + 0.16f * random.NextSingle() * room;
            // ToArray is needed: a lazy query would roll new balls for each pixel.
            return (X: x * 2, Y: 0.16f + r * 0.55f + random.NextSingle() * 0.2f * room, R: r * 1.3f);
        }).ToArray();
        var high = new float[Width * Height];
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                // Four units across 1024 pixels and one up 256, so both axes have the same scale.
                float px = (x + 0.5f) / Width * 4 - 2, py = 1 - (y + 0.5f) / Height;
                px += 0.010f * MathF.Sin(py * 31 + px * 13) + 0.004f * MathF.Sin(px * 47);
                py += 0.008f * MathF.Sin(px * 27 + bank) + 0.003f * MathF.Sin(px * 61 + py * 20);
                var sum = 0f;
                foreach (var (bx, by, r) in balls)
                {
                    float dx = (px - bx) * 0.78f, dy = py - by;
                    if (dy < 0) dy *= 1.9f; // flat undersides
                    var inside = r * r - dx * dx - dy * dy;
                    if (inside > 0) sum += inside * inside;
                }
                // For a single ball this is the true height of a sphere, r at its centre. Two
                // equal balls in one place give only 1.19 r, so overlaps melt together.
                high[y * Width + x] = MathF.Pow(sum, 0.25f);
            }
        return high;
    }
}
