/*
 * Builds light sources on a Shape, from a single candle to a whole hearth. Candle, Torch and
 * Hearth get their flames from Fire, which draws each flame as two calls of Tongue, and Chandelier
 * sets Candles on its ring. Lantern has no flame and uses the lamp glass instead. Fire changes
 * Vary while it works and puts it back, so callers can use it in the middle of their own drawing.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

/// <summary>Lamps, candles and fires. Their origin is the foot; they stand in front of the wall and face the player.</summary>
public static class Lights
{
    extension(Shape s)
    {
        public void Fire(float x, float y, float z, float height, int tongues = 3)
        {
            var vary = s.Vary;
            s.Vary = 0;
            for (var i = 0; i < tongues; i++)
            {
                // Places the tongues evenly around 0: three give -1, 0 and 1, two give -0.5 and
                // 0.5.
                var off = tongues == 1 ? 0 : i - (tongues - 1) / 2f;
                // Tongues shrink with distance from the middle, and odd ones by a further 14
                // percent. With five, the sizes are 0.66, 0.71, 1, 0.71 and 0.66 of height.
                var size = height * (1 - 0.17f * MathF.Abs(off)) * (i % 2 == 1 ? 0.86f : 1);
                using (s.Move(x + off * 0.27f * height, y, z + i % 2 * 0.12f * height))
                {
                    s.Tongue(Flame, size, 1, off);
                    // The bright heart is smaller than the flame around it, so it has to move
                    // forward, or it would be hidden inside.
                    using (s.Move(0, 0.02f, -0.2f * size)) s.Tongue(FlameHeart, size * 0.66f, 0.92f, off);
                }
            }
            s.Vary = vary;
        }

        /// <summary>One tongue of a flame.</summary>
        void Tongue(Ink ink, float size, float fat, float lean)
        {
            // Widths are fractions of size from foot to tip. Flames under 0.8, such as a candle's,
            // get four rings and five sides instead of seven and seven, which saves triangles
            // where detail is hard to see.
            ReadOnlySpan<float> widths = size < 0.8f ? [0.1f, 0.27f, 0.17f, 0.01f] : [0.1f, 0.24f, 0.28f, 0.21f, 0.13f, 0.06f, 0.01f];
            Span<Vector3> path = stackalloc Vector3[widths.Length];
            Span<float> radii = stackalloc float[widths.Length];
            for (var i = 0; i < widths.Length; i++)
            {
                var t = i / (widths.Length - 1f);
                // The sway is multiplied by t, so the foot stays in place and the tip moves
                // furthest. A positive lean pulls to the left, which bends the outer tongues of a
                // fire towards its middle.
                path[i] = new Vector3(0.1f * MathF.Sin(t * 4.2f + lean * 2) * t - 0.12f * lean * t, t, 0) * size;
                radii[i] = widths[i] * size * fat;
            }
            s.With(ink).Tube(path, radii, size < 0.8f ? 5 : 7, false);
        }

        public void Candle(float x, float y, float z, float height = 0.8f, float radius = 0.17f)
        {
            s.With(Wax).Drum(x, y, z, radius, radius * 0.9f, height, 0.05f, 6, true);
            // The flame has a fixed size, whatever the height or radius of the candle.
            s.Fire(x, y + height + 0.02f, z, 0.75f, 1);
        }

        public void Lantern(float x, float y, float z, float size = 1, float chain = 0)
        {
            // Drawn before Stand, in the caller's units, so that size does not stretch the chain.
            // It starts at 1.9 times size, inside the tip of the lid, and a chain of 0 leaves it
            // out.
            if (chain > 0) s.With(DarkIron).Tube([new(x, y + 1.9f * size, z), new(x, y + 1.9f * size + chain, z)], [0.07f], 4, false);
            using var _ = s.Stand(x, y, z, 20, size);
            s.With(DarkIron).Drum(0, 0, 0, 0.72f, 0.62f, 0.2f, 0.06f, 6);
            s.With(LampGlass).Drum(0, 0.2f, 0, 0.5f, 0.55f, 1.05f, 0.1f, 6, true);
            s.Ink = DarkIron;
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
                s.Tube([new(cos * 0.56f, 0.1f, sin * 0.56f), new(cos * 0.61f, 1.3f, sin * 0.61f)], [0.06f], 4, false);
            }
            using (s.Move(0, 1.25f))
                s.Lathe([new(0.82f, 0), new(0.78f, 0.1f), new(0.3f, 0.5f), new(0.12f, 0.62f), new(0.12f, 0.75f), new(0, 0.78f)], 6, 30);
        }

        /// <summary>A torch on a wall bracket.</summary>
        public void Torch(float x, float y, float z, float size = 1)
        {
            using var _ = s.Stand(x, y, z, 0, size);
            s.With(DarkIron).Box(0, 0, 0, 0.5f, 1.1f, 0.2f, 0.06f);
            s.Tube(new(0, -0.2f, 0), new(0, 0.1f, -0.9f), 0.1f, null, 5);
            s.With(Timber).Tube(new(0, -0.8f, -0.7f), new(0, 0.9f, -1), 0.14f, 0.2f, 6);
            s.With(DarkIron).Drum(0, 0.75f, -1, 0.22f, 0.4f, 0.4f, 0.05f, 7);
            // Starts inside the iron cup, which reaches from 0.75 to 1.15, so no gap shows under
            // the flames.
            s.Fire(0, 1.05f, -1, 1.5f);
        }

        public void Chandelier(float x, float y, float z, float radius, float chain)
        {
            using var _ = s.Move(x, y, z);
            s.With(DarkIron).Tube([new(0, 1.8f, 0), new(0, 1.8f + chain, 0)], [0.08f], 4, false);
            s.With(Brass).Lathe([new(radius - 0.16f, 0), new(radius + 0.12f, 0), new(radius + 0.16f, 0.25f), new(radius + 0.12f, 0.42f),
                new(radius - 0.16f, 0.42f), new(radius - 0.16f, 0)], 18, 50);
            for (var i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + 0.2f);
                // Every second candle has a rod, so four rods meet at 1.9, just above the lower
                // end of the chain. Candles stand on the ring's upper edge at 0.42.
                if (i % 2 == 0) s.With(Brass).Tube([new(cos * radius, 0.3f, sin * radius), new(0, 1.9f, 0)], [0.06f], 4, false);
                s.Candle(cos * radius, 0.42f, sin * radius, 0.65f, 0.2f);
            }
        }

        /// <summary>An open fire under a chimney hood, with a kettle over it.</summary>
        public void Hearth(float x, float z, float hoodTop)
        {
            using var _ = s.Move(x, 0, z);
            var stone = (Ink)"#8D7A6E";
            s.Vary = 0.12f;
            foreach (var side in (int[])[-1, 1])
                for (var i = 0; i < 4; i++)
                {
                    // Odd stones are wider and moved inwards, so the outer edges stay flush at
                    // about 4.75 while every second stone juts into the opening.
                    s.With(stone)
                        .Box(side * (3.9f - i % 2 * 0.12f), i * 1.6f + 0.8f, -1.2f, 1.7f + i % 2 * 0.25f, 1.58f, 3, 0.15f, Sides.Back);
                }
            s.With("#2A2229").Box(0, 3, 0.1f, 6.6f, 6.4f, 0.6f, 0.05f);
            s.With(Timber.Times(0.8f)).Box(0, 6.95f, -1.5f, 11, 1, 3.6f, 0.2f);
            // Whole courses that fit above the beam: a hoodTop of 14.5 gives 7.1 / 1.72, so four,
            // and below 9.12 there are none. Courses narrow by 0.75 each, and a twelfth would have
            // a negative width, so hoodTop must stay under 28.
            var courses = (int)((hoodTop - 7.4f) / 1.72f);
            for (var i = 0; i < courses; i++)
                s.With(stone.Times(1.05f)).Box(0, 8.3f + i * 1.72f, -0.9f, 8.2f - i * 0.75f, 1.7f, 2.4f, 0.15f, Sides.Back);
            s.Vary = 0.06f;
            s.With("#5A3A28").Tube(new(-1.7f, 0.4f, -1.3f), new(1.5f, 0.55f, -1.1f), 0.42f, null, 6);
            s.Tube(new(-1.3f, 0.4f, -0.7f), new(1.7f, 1, -1.3f), 0.38f, null, 6);
            s.Fire(0, 0.7f, -1.1f, 3.1f, 5);
            s.With(DarkIron).Tube(new(0, 6.5f, -1.4f), new(0, 5.1f, -1.4f), 0.07f, null, 4);
            // The kettle is 1.4 high, so from 3.7 its rim meets the lower end of the rod at 5.1.
            using (s.Move(0, 3.7f, -1.4f))
            {
                s.Lathe(
                    [new(0, 0), new(0.8f, 0.1f), new(1.15f, 0.7f), new(1.05f, 1.3f), new(1.2f, 1.4f), new(0.95f, 1.4f), new(0, 1.25f)],
                    12, 50);
            }
        }
    }
}
