/*
 * Adds decorative set pieces to a Shape, made of lathed profiles, balls, quads and bent sheets.
 * The methods do not call one another; what they share is the state of the Shape, above all its
 * frame and its ink. Some open a frame with Move or Stand, which ends with its using scope, while
 * Drape and Bars work straight in the caller's coordinates. The front is towards -z, so details
 * meant to be seen sit at negative z.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

/// <summary>Things that show what a room is for.</summary>
public static class Curios
{
    static readonly Ink[] StainedGlass = ["#E0533C", "#F2A93C", "#3E7FD0", "#8A4FC0", "#3FA889", "#D8B23C"];

    extension(Shape s)
    {
        /// <summary>A round window of coloured glass, lit by the evening.</summary>
        public void RoseWindow(float x, float y, float z, float radius)
        {
            using var _ = s.Move(x, y, z);
            var vary = s.Vary;
            s.Vary = 0;
            for (var ring = 0; ring < 2; ring++)
            {
                // The inner ring stops at 0.55 of the radius and the outer one begins at 0.6; the
                // narrow lathed ring further down covers the gap between them.
                var (inner, outer, petals) = ring == 0 ? (radius * 0.2f, radius * 0.55f, 8) : (radius * 0.6f, radius * 0.96f, 16);
                for (var i = 0; i < petals; i++)
                {
                    // Leaves 8 percent of a petal's share free on both sides, so the gaps are
                    // centred on whole multiples of the step.
                    var (from, to) = ((i + 0.08f) * MathF.Tau / petals, (i + 0.92f) * MathF.Tau / petals);
                    // Stepping by 5 through six colours walks backwards by one: the inner ring
                    // takes 0, 5, 4, 3, 2, 1, 0, 5. Neighbours differ, also where the ring closes.
                    // A change to the number of colours or petals can break that.
                    s.Ink = StainedGlass[(i * 5 + ring) % StainedGlass.Length].Shiny(0.2f).Glowing(1.05f);
                    s.Quad(Around(from, inner), Around(to, inner), Around(to, outer), Around(from, outer), -Vector3.UnitZ);
                }
            }
            s.With(((Ink)"#FFD27A").Glowing(1.6f)).Ball(0, 0, 0, radius * 0.16f, 12, 6);
            s.Ink = "#A8968A";
            using (s.Turn(-90, 0, 0))
            {
                s.Lathe([new(radius * 1.2f, 0), new(radius * 1.14f, 0.5f), new(radius * 0.98f, 0.5f), new(radius * 0.95f, 0)], 24, 40);
                s.Lathe(
                    [new(radius * 0.61f, 0.1f), new(radius * 0.6f, 0.4f), new(radius * 0.56f, 0.4f), new(radius * 0.55f, 0.1f)], 18, 40);
            }
            // The eight spokes lie on the gaps between the inner petals and on every second gap of
            // the outer ring. They stand 0.2 in front of the glass.
            for (var i = 0; i < 8; i++)
            {
                s.Tube(
                    [
                        Around(i * MathF.Tau / 8, radius * 0.15f) - new Vector3(0, 0, 0.2f),
                        Around(i * MathF.Tau / 8, radius) - new Vector3(0, 0, 0.2f),
                    ],
                    [0.11f], 4, false);
            }
            s.Vary = vary;

            static Vector3 Around(float angle, float r) => new(MathF.Cos(angle) * r, MathF.Sin(angle) * r, -0.05f);
        }

        // The foot and the head have fixed heights and the shaft takes the rest: at height 10 it
        // runs from 1.6 to 7.8. A height below 3.8 would make the profile fold back on itself.
        public void Pillar(float x, float z, float height, Ink ink, float radius = 0.95f)
        {
            using var _ = s.Move(x, 0, z);
            s.With(ink).Lathe(
                [
                    new(radius * 1.6f, 0), new(radius * 1.6f, 0.8f), new(radius * 1.15f, 1.3f), new(radius * 1.05f, 1.6f),
                    new(radius, height - 2.2f), new(radius * 1.2f, height - 1.8f), new(radius * 1.6f, height - 0.8f),
                    new(radius * 1.7f, height),
                ],
                12, 40);
        }

        /// <summary>A pot with a plant.</summary>
        public void Plant(float x, float z, float height, Ink leaf, Ink? flower = null, float y = 0)
        {
            using var _ = s.Move(x, y, z);
            s.With("#B0694A")
                .Lathe([new(0.75f, 0), new(1.05f, 1.2f), new(1.15f, 1.25f), new(1.15f, 1.6f), new(0.9f, 1.6f), new(0, 1.45f)], 12, 50);
            // Turns of 2.4 radians spread the nine leaves round the pot without stacking them.
            // They root at 1.4, just under the soil, and height counts from there, not from the
            // floor.
            for (var i = 0; i < 9; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var reach = s.Roll(0.5f, 1.1f) * height * 0.36f;
                Vector3 root = new(cos * 0.3f, 1.4f, sin * 0.2f),
                    tip = new(cos * reach, 1.4f + height * s.Roll(0.55f, 1), sin * reach * 0.5f - 0.4f);
                s.With(leaf.Times(s.Roll(0.75f, 1.3f)));
                // Crossing with z keeps the leaf's width in the plane the viewer looks at, so no
                // leaf is seen edge-on.
                var side = Vector3.Normalize(Vector3.Cross(tip - root, Vector3.UnitZ)) * height * 0.09f;
                var middle = Vector3.Lerp(root, tip, 0.55f);
                s.Quad(root, middle - side, tip, middle + side, Vector3.Normalize(new(cos * 0.3f, 0.3f, -0.9f)));
                // Leaves 0, 3 and 6 carry a bloom, set slightly in front of the tip. Without a
                // flower ink there are none.
                if (flower is { } bloom && i % 3 == 0) s.With(bloom).Ball(tip.X, tip.Y, tip.Z - 0.2f, 0.42f, 8, 5);
            }
        }

        public void Skull(float x, float y, float z, float size = 1, float turn = 0)
        {
            using var _ = s.Stand(x, y, z, turn, size);
            s.With(Ivory).Egg(new(0, 0.95f, 0), new(0.78f, 0.75f, 0.85f), 0.5f, 11, 7);
            s.Box(0, 0.32f, -0.28f, 0.86f, 0.5f, 0.8f, 0.16f);
            s.Ink = "#2A2229";
            foreach (var side in (int[])[-1, 1]) s.Ball(side * 0.31f, 0.9f, -0.72f, 0.23f, 8, 5);
            s.Box(0, 0.3f, -0.69f, 0.56f, 0.1f, 0.06f, 0.02f);
        }

        public void Globe(float x, float z, float radius, float y = 0)
        {
            using var _ = s.Move(x, y, z);
            s.With(Brass).Lathe([new(radius * 0.8f, 0), new(radius * 0.6f, 0.25f), new(0.2f, 0.5f), new(0.2f, 0.9f)], 10, 50);
            s.With(((Ink)"#4F86A8").Shiny(0.4f)).Ball(0, 1 + radius, 0, radius, 14, 9);
            s.Ink = "#7BA05A";
            foreach (var (a, b) in ((float, float)[])[(-0.4f, 0.3f), (0.45f, -0.1f), (-0.1f, -0.55f)])
            {
                // The centres lie just inside the ball, 0.92 to 0.98 of the radius from its
                // middle, so only the outer bulge of the land shows.
                s.Egg(
                    new(a * radius, 1 + radius + b * radius, -0.8f * radius), new(radius * 0.34f, radius * 0.28f, radius * 0.18f), 0, 9, 5);
            }
            // The frames nest, so the innermost turn acts first: it stands the ring upright, the
            // next tilts it by 24 degrees, and the move brings it to the middle of the ball.
            using (s.Move(0, 1 + radius)) using (s.Turn(0, 0, 24)) using (s.Turn(90, 0, 0))
            {
                s.With(Brass).Lathe(
                    [
                        new(radius * 1.1f, -0.1f), new(radius * 1.2f, -0.1f), new(radius * 1.2f, 0.1f), new(radius * 1.1f, 0.1f),
                        new(radius * 1.1f, -0.1f),
                    ],
                    18, 40);
            }
        }

        /// <summary>Heavy cloth from the ceiling to the floor, tied in the middle.</summary>
        public void Drape(float x, float z, float top, float width, Ink cloth)
        {
            s.With(cloth).Sheet(12, 8, (u, v) =>
            {
                // The cloth is full width at the top, narrows to 0.55 at v = 0.4, and is full
                // again from v = 0.8 down to the floor.
                var waist = 1 - 0.45f * MathF.Sin(MathF.PI * MathF.Min(1, v * 1.25f));
                return new(x + (u - 0.5f) * width * waist, top * (1 - v), z - 0.35f * MathF.Sin(u * 19) - 0.3f);
            }, (u, v) => cloth.Colour * (0.85f + 0.3f * MathF.Abs(MathF.Sin(u * 9.5f))), -Vector3.UnitZ);
            // At this height v is 0.54 and the cloth is about 0.616 of its width, so a tie of 0.62
            // just spans it. Change the waist and the tie together.
            s.With(Gold).Box(x, top * 0.46f, z - 0.75f, width * 0.62f, 0.5f, 0.4f, 0.14f);
        }

        /// <summary>Upright bars with a crossbar, as in a prison.</summary>
        public void Bars(float left, float right, float bottom, float top, float z)
        {
            s.Ink = DarkIron.Times(1.2f);
            // The 0.01 absorbs rounding from the repeated addition, so a bar that should land on
            // right is not lost. Other widths end short: 0 to 4 gives bars at 0, 1.5 and 3.
            for (var x = left; x <= right + 0.01f; x += 1.5f) s.Tube([new(x, bottom, z), new(x, top, z)], [0.17f], 5, false);
            foreach (var y in (float[])[0.2f, 0.62f])
                s.Box((left + right) / 2, float.Lerp(bottom, top, y), z, right - left + 0.6f, 0.4f, 0.4f, 0.08f);
        }
    }
}
