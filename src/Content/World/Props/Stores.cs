/*
 * Builds containers, treasure and tableware on a Shape, mostly as lathed profiles in which a point
 * is a radius and a height. Methods open a frame at the foot of the object, and many roll a small
 * turn so that copies look different. Chest calls Coins inside its own frame, so the heap turns
 * with the chest. A part keeps the ink of the part before it unless it sets its own.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

public static class Stores
{
    extension(Shape s)
    {
        public void Barrel(float x, float z, float size = 1, float y = 0)
        {
            using var _ = s.Stand(x, y, z, s.Roll(0, 90), size);
            // The profile turns down inside the rim from 3.4 to 3.25 and then runs to the axis,
            // which makes a sunken lid.
            s.With(Timber.Times(0.85f)).Lathe(
                [new(1.15f, 0), new(1.5f, 1), new(1.55f, 1.7f), new(1.5f, 2.4f), new(1.15f, 3.4f), new(1.05f, 3.25f), new(0, 3.25f)],
                12);
            s.Ink = DarkIron;
            // Pairs of height and radius for the hoops. The radii follow the bulge of the barrel,
            // so a change to its profile needs new values here.
            foreach (var (at, radius) in ((float, float)[])[(0.55f, 1.42f), (2.85f, 1.42f), (1.3f, 1.57f), (2.1f, 1.57f)])
                using (s.Move(0, at - 0.12f))
                {
                    s.Lathe(
                        [new(radius - 0.05f, 0), new(radius + 0.05f, 0.04f), new(radius + 0.05f, 0.2f), new(radius - 0.05f, 0.24f)],
                        12, 80);
                }
        }

        public void Crate(float x, float z, float size = 2.6f, float turn = 0, float y = 0)
        {
            using var _ = s.Stand(x, y, z, turn);
            var half = size / 2;
            s.With(Timber.Times(0.75f)).Box(0, half, 0, size - 0.3f, size - 0.1f, size - 0.3f, 0.05f, Sides.Back | Sides.Bottom);
            s.Ink = Timber;
            // Frames the front and the two sides; 180, the back, is left out.
            foreach (var side in (int[])[0, 90, 270])
                using (s.Turn(0, side, 0))
                    foreach (var edge in (int[])[-1, 1])
                    {
                        s.Box(0, half + edge * (half - 0.25f), -half + 0.05f, size, 0.5f, 0.25f, 0.06f, Sides.Back);
                        // The uprights stand 0.02 further out than the cross boards. Where they
                        // overlap at the corners, faces in the same plane would flicker.
                        s.Box(
                            edge * (half - 0.25f), half, -half + 0.03f, 0.5f, size - 0.9f, 0.25f, 0.06f,
                            Sides.Back | Sides.Top | Sides.Bottom);
                    }
        }

        public void Sack(float x, float z, float size = 1, Ink? ink = null, float y = 0)
        {
            using var _ = s.Stand(x, y, z, s.Roll(0, 360), size);
            s.With(ink ?? "#B9A27A").Lathe(
                [new(0.95f, 0), new(1.2f, 0.5f), new(1.1f, 1.3f), new(0.55f, 2), new(0.3f, 2.2f), new(0.5f, 2.6f), new(0, 2.4f)],
                10, 80, 0.07f);
            s.With(Rope).Drum(0, 2.08f, 0, 0.38f, 0.38f, 0.2f, 0.05f, 8);
        }

        /// <summary>A heap of gold with single coins standing out of it.</summary>
        public void Coins(float x, float z, float width, float height, int loose, float depth = 0, float y = 0)
        {
            // A depth of 0 means not given and becomes 0.6 of the width.
            if (depth == 0) depth = width * 0.6f;
            using var _ = s.Move(x, y, z);
            var vary = s.Vary;
            s.Vary = 0.02f;
            s.Ink = Gold.Times(0.78f).Shiny(0.55f);
            // The heap is modelled with radius and height 1 and then stretched, so its function
            // needs no sizes: u goes round, v runs from the peak to the rim.
            using (s.Stretch(width / 2, height, depth / 2))
                s.Sheet(20, 6, (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    // The minimum keeps the innermost points from falling together into one, which
                    // would give triangles without area. The sine adds five bulges round the rim.
                    var r = MathF.Max(0.001f, v) * (1 + 0.08f * MathF.Sin(u * MathF.Tau * 5));
                    // Max keeps the base from going negative, where Pow returns NaN. The bumps
                    // fade to nothing at the peak, and the rim stays at height 0.
                    return new(r * cos, MathF.Pow(MathF.Max(0, 1 - v), 1.15f) * (1 + 0.08f * MathF.Sin(u * 31) * v), r * sin);
                }, only: Vector3.UnitY);
            s.Vary = 0.18f;
            for (var i = 0; i < loose; i++)
            {
                // Angles from 180 to 360 have a sine of 0 or less, so loose coins lie on the front
                // half, where they are seen.
                var angle = s.Roll(180, 360) * MathF.PI / 180;
                // The square root spreads the coins evenly over the area instead of crowding the
                // middle. Values above 1 put some on the floor around the heap.
                var r = MathF.Sqrt(s.Roll(0, 1.15f));
                // Same slope as the heap without its bumps, so keep the two in step. At r = 0.5 a
                // coin lies at 0.45 of height.
                var surface = MathF.Pow(MathF.Max(0, 1 - r), 1.15f) * height;
                using (s.Move(r * MathF.Cos(angle) * width / 2, surface + 0.03f, r * MathF.Sin(angle) * depth / 2))
                using (s.Turn(s.Roll(-55, 15), s.Roll(0, 360), s.Roll(-35, 35)))
                    s.With(Gold).Lathe([new(0.38f, -0.05f), new(0.4f, 0.03f), new(0, 0.04f)], 7, 40);
            }
            s.Vary = vary;
        }

        public void CoinStack(float x, float z, int coins, float y = 0)
        {
            // One disc stands for two coins and is 0.29 high in a step of 0.3, so a thin line
            // shows between discs. An odd number is rounded up: five coins give three discs.
            for (var i = 0; i < coins; i += 2)
                using (s.Move(x + s.Roll(-0.05f, 0.05f), y + i * 0.15f, z + s.Roll(-0.05f, 0.05f)))
                    s.With(Gold).Lathe([new(0.38f, 0), new(0.42f, 0.15f), new(0.38f, 0.29f), new(0, 0.29f)], 8, 40);
        }

        public void Chest(float x, float z, float width, float turn = 0, bool open = true, float y = 0)
        {
            // Height and depth follow from the width: 5 gives 2.1 and 3.
            var (w, h, d) = (width, width * 0.42f, width * 0.6f);
            using var _ = s.Stand(x, y, z, turn);
            s.With(Timber).Box(0, h / 2, 0, w, h, d, 0.15f, Sides.Bottom);
            s.Ink = Brass;
            foreach (var at in (float[])[-0.5f, -0.17f, 0.17f, 0.5f])
                s.Box(at * (w - 0.35f), h / 2, 0, 0.42f, h + 0.08f, d + 0.16f, 0.06f, Sides.Bottom | Sides.Back);
            s.Box(0, h - 0.1f, 0, w + 0.12f, 0.35f, d + 0.14f, 0.08f, Sides.Back);
            s.Box(0, h * 0.72f, -d / 2 - 0.12f, 0.9f, 0.95f, 0.25f, 0.1f, Sides.Back);
            // The heap starts at the upper edge of the box and is 0.8 high for any width. A closed
            // chest skips it, as the lid would cut through.
            if (open) s.Coins(0, 0, w * 0.86f, 0.8f, 18, d * 0.8f, h);
            Span<Vector2> lid = stackalloc Vector2[7];
            for (var i = 0; i < lid.Length; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * i / (lid.Length - 1));
                // Half an ellipse from the front to the back edge, seen from the side, as deep as
                // the box.
                lid[i] = new(cos * d / 2, sin * d * 0.42f);
            }
            // Read from the inside out: the last turn lays the lid's length along x, the move puts
            // its back edge on the axis, the turn opens it by 62 degrees, and the first move sets
            // that axis on the box's upper back edge. In another order the lid would not swing on
            // its hinge.
            using (s.Move(0, h, d / 2))
            using (s.Turn(open ? 62 : 0, 0, 0))
            using (s.Move(0, 0, -d / 2))
            using (s.Turn(0, 90, 0))
            {
                s.With(Timber.Times(1.05f)).Board(lid, w, 0.12f);
                s.Ink = Brass;
                foreach (var at in (float[])[-0.5f, -0.17f, 0.17f, 0.5f])
                    using (s.Move(0, 0, at * (w - 0.35f)))
                    using (s.Stretch(1.05f, 1.05f, 1)) s.Board(lid, 0.42f, 0.06f);
            }
        }

        public void Jar(float x, float y, float z, Ink ink, float size = 1)
        {
            using var _ = s.Stand(x, y, z, 0, size);
            s.With(ink.Shiny(0.5f))
                .Lathe([new(0.32f, 0), new(0.42f, 0.2f), new(0.4f, 0.6f), new(0.2f, 0.85f), new(0.27f, 1.05f), new(0, 1.08f)], 8);
        }

        public void Mug(float x, float y, float z, float size = 1)
        {
            using var _ = s.Stand(x, y, z, s.Roll(-60, 60), size);
            s.With(Timber.Times(1.1f)).Drum(0, 0, 0, 0.32f, 0.28f, 0.65f, 0.05f, 8, true);
            s.With(Cream).Egg(new(0, 0.65f, 0), new(0.3f, 0.17f, 0.3f), 0.05f, 8, 4);
            s.With(DarkIron).Curve(new(0.28f, 0.12f, 0), new(0.75f, 0.3f, 0), new(0.28f, 0.52f, 0), 0.06f, null, 4, 4);
        }

        public void Goblet(float x, float y, float z)
        {
            using var _ = s.Stand(x, y, z, 0, 1.2f);
            using var __ = s.Turn(0, 0, s.Roll(-25, 25));
            // After the lip at 1.7 the profile drops to 1.15 on the axis, which hollows out the
            // cup.
            s.With(Gold).Lathe(
                [
                    new(0.6f, 0), new(0.55f, 0.12f), new(0.14f, 0.25f), new(0.12f, 0.8f), new(0.5f, 1), new(0.65f, 1.7f), new(0.55f, 1.7f),
                    new(0, 1.15f),
                ],
                10, 50);
        }

        public void Crown(float x, float y, float z)
        {
            using var _ = s.Stand(x, y, z, 0, 1.35f);
            using var __ = s.Turn(-8, 0, 10);
            s.With(Gold).Lathe([new(0.85f, 0), new(0.95f, 0.1f), new(0.9f, 0.5f), new(0.85f, 0.5f), new(0.8f, 0)], 14, 50);
            for (var i = 0; i < 7; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7 + 0.2f);
                // The points flare from 0.9 to 1.05, and the ball on top keeps their gold ink.
                s.With(Gold).Tube([new(cos * 0.9f, 0.45f, sin * 0.9f), new(cos * 1.05f, 1.15f, sin * 1.05f)], [0.25f, 0.04f], 5);
                s.Ball(cos * 1.06f, 1.25f, sin * 1.06f, 0.13f, 6, 4);
            }
            s.With(Wine.Glowing(0.3f)).Ball(0, 0.32f, -0.95f, 0.2f, 7, 4);
        }
    }
}
