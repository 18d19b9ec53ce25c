/*
 * Builds the scenery far behind a fortress as four models, one from each method with a Land
 * attribute. Ridges makes the hills with their pines and mill towers, Flocks and Clouds fill the
 * sky, and Sails makes one set of sails as a model of its own, so that it can turn. All are Far:
 * LandBaking lights them by the direction of their surfaces alone, without lamps or shadows.
 * Clouds adds nothing to the Shape and works through Glows instead.
 */
using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Land;

/// <summary>The background: four ridges, each paler than the one before, mills, and birds.</summary>
static class Hills
{
    /// <summary>
    /// Axle is measured before the mill is scaled: at size 1.7 its height of 10 becomes 17 above
    /// At.
    /// </summary>
    public static readonly (Vector3 At, float Size)[] Mills = [(new(-62, 20, 118), 1.7f), (new(505, 43, 226), 1.8f)];

    /// <summary>The position of a mill's axle, from its foot.</summary>
    public static readonly Vector3 Axle = new(-0.8f, 10, -2.5f);

    [Land("land-hills", Far = true)]
    public static void Ridges(LandPiece land)
    {
        var s = land.Shape;
        // From front to back each ridge is wider and higher, with a lower foot, so that it rises
        // behind the one before. The last has no pines, so its pine size has no effect.
        Ridge(s, 130, -500, 880, -16, 19, 8, 46, 0.3f, "#3E6660", 120, 13);
        Ridge(s, 240, -640, 1020, -26, 38, 12, 84, 2.1f, "#3D6470", 150, 15);
        Ridge(s, 420, -900, 1280, -40, 64, 19, 120, 4.2f, "#45667E", 90, 18);
        Ridge(s, 760, -1500, 1900, -60, 112, 40, 150, 1.1f, "#54708C", 0, 0);
        foreach (var (at, size) in Mills) Windmill(s, at.X, at.Y, at.Z, size);
    }

    [Land("land-birds", Far = true)]
    public static void Flocks(LandPiece land)
    {
        Birds(land.Shape, 20, 118);
        Birds(land.Shape, 330, 150);
    }

    [Land("land-clouds", Far = true)]
    public static void Clouds(LandPiece land)
    {
        foreach (var (x, y, wide, bank, cover) in ((float, float, float, int, float)[])
        [
            (-330, 300, 250, 0, 0.9f), (-540, 180, 260, 1, 0.8f), (800, 370, 280, 2, 0.9f), (400, 280, 240, 3, 0.75f),
            (980, 200, 240, 0, 0.8f), (0, 190, 190, 2, 0.7f), (130, 420, 230, 1, 0.7f),
        ])
        {
            // At z 1100 the clouds lie behind the farthest ridge, whose top edge is at z 760.
            land.Glows.Cloud(new(x, y, 1100), wide, bank, cover);
        }
    }

    /// <summary>A bank of land with a wavy upper edge and pines on it.</summary>
    static void Ridge(
        Shape s, float z, float left, float right, float low, float crest, float wave, float length, float seed, Ink ink, int pines,
        float pineSize)
    {
        s.Vary = 0;
        // The bank leans back: at v 0 it is at low, 40 in front of z, and at v 1 it is on the
        // crest, at z itself. The sine flattens the slope towards the top.
        s.With(ink).Sheet(100, 5, (u, v) =>
        {
            var x = float.Lerp(left, right, u);
            return new(x, float.Lerp(low, Crest(x), MathF.Sin(v * MathF.PI / 2)), z + (v - 1) * 40 * (1 - 0.5f * v));
        }, (_, v) => ink.Colour * (0.8f + 0.3f * v), Vector3.UnitY - Vector3.UnitZ);
        for (var i = 0; i < pines; i++)
        {
            // in groups
            var x = s.Roll(left, right);
            // The sine moves a pine by up to 14, which crowds some stretches and thins out others.
            // Crest has to be asked after this step, or a pine would get the height of another
            // place.
            x += MathF.Sin(x * 0.05f + seed) * 14;
            FarPine(
                s, x,
                Crest(x) - 0.6f - s.Roll(0, 3) * pineSize * 0.1f,
                z - s.Roll(0, 6),
                pineSize * s.Roll(0.65f, 1.25f),
                ink.Times(0.75f));
        }

        // The three weights add up to 1, so the edge stays within wave of crest: between 11 and 27
        // for the first ridge.
        float Crest(float x) =>
            crest
            + wave
                * (0.62f * MathF.Sin(x / length + seed) + 0.28f * MathF.Sin(x / length * 2.4f + seed * 2.3f)
                    + 0.1f * MathF.Sin(x / length * 6.7f + seed));
    }

    /// <summary>A tree of few triangles: it is thirty pixels tall.</summary>
    static void FarPine(Shape s, float x, float y, float z, float height, Ink ink)
    {
        // The top tier ends at 4.4 + 3 * 1.95 = 10.25, so a tenth of the height is the right
        // scale.
        using var _ = s.Stand(x, y, z, s.Roll(0, 360), height / 10);
        for (var i = 0; i < 4; i++)
            s.With(ink.Times(0.84f + i * 0.12f)).Lathe([new(2.8f - i * 0.6f, 1 + i * 2), new(0.05f, 4.4f + i * 1.95f)], 5, 180);
    }

    /// <summary>A mill without its sails, with a lit window.</summary>
    static void Windmill(Shape s, float x, float y, float z, float size)
    {
        using var _ = s.Stand(x, y, z, 18, size);
        s.With("#8E8A96").Lathe([new(3.2f, -4), new(2.9f, 0), new(2, 9), new(2.3f, 9.2f), new(2.2f, 9.8f)], 12, 50);
        s.With("#4A4F66").Lathe([new(2.6f, 9.6f), new(1.6f, 11.4f), new(0, 12.6f)], 12, 60);
        s.With(((Ink)"#FFB85C").Glowing(3)).Box(0, 4.6f, -2.5f, 0.9f, 1.3f, 0.6f, 0.1f);
    }

    /// <summary>The sails of a mill. Their origin is the axle that they turn about.</summary>
    [Land("land-sails", Far = true)]
    public static void Sails(LandPiece land)
    {
        var s = land.Shape;
        // Each sail points up from the origin, with its cloth on one side of the spar, from x 0.1
        // to 1.6. The quarter turns carry that side round, so all four face the same way about the
        // axle.
        for (var i = 0; i < 4; i++)
            using (s.Turn(0, 0, i * 90))
            {
                s.With("#5A5060").Box(0, 4, 0, 0.3f, 8, 0.3f, 0.05f);
                s.With("#8E8C9C").Box(0.85f, 4.9f, 0, 1.5f, 5.8f, 0.12f, 0.04f);
            }
    }

    static void Birds(Shape s, float x, float y)
    {
        s.Ink = "#141A2C";
        foreach (var (dx, dy, size) in ((float, float, float)[])
        [
            (-11, 4, 1.5f), (-5, 7, 1.2f), (0, 5, 1.3f), (-7, 0, 1.1f), (5, 9, 1), (-17, 0, 0.9f),
        ])
        {
            foreach (var side in (int[])[-1, 1])
            {
                // The inner and the outer triangle of a wing share the bend at (1.05, 0.85), and
                // side mirrors both about the body. A bird of size 1.5 has its wing tips 2.3 * 1.5
                // * 1.5, about 5.2, from its middle.
                s.Triangle(At(0, -0.22f), At(0, 0.2f), At(1.05f, 0.85f), -Vector3.UnitZ);
                s.Triangle(At(0.75f, 0.5f), At(1.05f, 0.85f), At(2.3f, 0.35f), -Vector3.UnitZ);

                Vector3 At(float across, float up) =>
                    new(x + dx * 1.5f + side * across * size * 1.5f, y + dy * 1.5f + up * size * 1.5f, 60);
            }
        }
    }
}
