/*
 * Grows pointed crystals, singly or as a group around one tall crystal in the middle. CrystalGroup
 * rolls place, size and lean, leaves the drawing to Crystal, and puts the caller's Vary back at
 * the end.
 */
using Content.World.Shaping;

namespace Content.World.Props;

public static class Crystals
{
    extension(Shape s)
    {
        public void Crystal(float x, float y, float z, float height, float width, float leanX, float leanZ, Ink ink)
        {
            using var _ = s.Move(x, y, z);
            using var __ = s.Turn(leanZ, s.Roll(0, 60), leanX);
            // The profile starts 0.3 below y, so the foot stays buried when the crystal leans.
            s.With(ink).Lathe(
                [new(width * 0.35f, -0.3f), new(width * 0.5f, height * 0.15f), new(width * 0.46f, height * 0.68f), new(0, height)],
                6, 1);
        }

        public void CrystalGroup(float x, float y, float z, float size, Ink ink, int count = 7)
        {
            var vary = s.Vary;
            s.Vary = 0.25f;
            s.Crystal(x, y, z, 4.2f * size, 1.3f * size, 0, 5, ink);
            for (var i = 1; i < count; i++)
            {
                // Steps of 2.4 radians, about 137.5 degrees, keep the crystals from lining up. The
                // loop starts at 1 because the middle crystal counts towards count.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var r = s.Roll(0.5f, 1.3f) * size;
                s.Crystal(
                    x + r * cos, y, z + r * sin * 0.6f,
                    s.Roll(1.2f, 3.1f) * size,
                    s.Roll(0.5f, 1) * size,
                    -cos * s.Roll(18, 42),
                    -sin * 22, ink);
            }
            s.Vary = vary;
        }
    }
}
