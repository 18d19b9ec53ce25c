/*
 * Builds an arched stone bridge along x in straight sections, each taking its end heights from the
 * same Arch function so that neighbours meet without a step, then adds two piers and two lamps.
 */
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>What carries the old ways over water.</summary>
static class Bridges
{
    /// <summary>Seven units long, from the left bank to the right. The game turns it, and stretches it a little.</summary>
    [MapPiece("map-bridge", Turns = true)]
    public static void Bridge(MapPiece p)
    {
        const float half = 17.5f, wide = 4.2f;
        var s = p.Shape;
        Ink stone = "#9E9290";
        var parts = p.Far ? 6 : 10;
        for (var i = 0; i < parts; i++)
        {
            float left = -half + 2 * half * i / parts, right = -half + 2 * half * (i + 1) / parts;
            var (low, high) = (Arch(left), Arch(right));
            s.With("#B49A78").Quad(
                new(left, low, -wide / 2), new(right, high, -wide / 2), new(right, high, wide / 2), new(left, low, wide / 2),
                System.Numerics.Vector3.UnitY);
            // Each side wall is one sheet from 1.5 under the deck to 1 above it, so it serves as
            // skirt and parapet at once.
            foreach (var side in (int[])[-1, 1])
            {
                var z = side * wide / 2;
                s.With(stone.Times(s.Roll(0.92f, 1.08f))).Quad(
                    new(left, low - 1.5f, z), new(right, high - 1.5f, z), new(right, high + 1, z), new(left, low + 1, z), new(0, 0, side));
            }
        }
        foreach (var x in (float[])[-half * 0.42f, half * 0.42f])
            s.With(stone.Times(0.9f)).Box(x, -1.6f, 0, 2.2f, 5.6f, wide + 1.4f, 0.3f, Sides.Bottom);
        // One lamp on each bank, at opposite corners: negative z on the left, positive z on the
        // right.
        foreach (var (x, side) in ((float, int)[])[(-half, -1), (half, 1)])
        {
            s.With(stone).Box(x, 1.3f, side * (wide / 2 + 0.2f), 1.3f, 2.8f, 1.3f, 0.2f, Sides.Bottom);
            s.With(LampGlass).Box(x, 3.3f, side * (wide / 2 + 0.2f), 0.9f, 1.1f, 0.9f, 0.2f);
            p.Light(x, 3.4f, side * (wide / 2 + 0.2f), "#FFB155", 30, 0.6f, 20, 5, 11);
        }

        // A parabola: 2.6 in the middle, 0.2 at both ends, where x * x equals half * half.
        static float Arch(float x) => 0.2f + 2.4f * (1 - x * x / (half * half));
    }
}
