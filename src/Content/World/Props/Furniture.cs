/*
 * Builds household furniture and wall pieces on a Shape, mostly from boxes with rounded edges.
 * Shelf is the one that combines others: it fills its board with Books and with jars. Both draw
 * from the Shape's random source, so an extra draw changes what later draws return. Pieces that
 * stand on the floor take x and z and have their feet at height 0, while hanging ones also take y.
 */
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

public static class Furniture
{
    static readonly Ink[] Covers = ["#7C3040", "#3E5C76", "#6B7A45", "#A8763A", "#5A4632", "#84603C", "#46506B"];

    extension(Shape s)
    {
        public void Table(float x, float z, float width, float height = 2.6f, float depth = 3, Ink? ink = null)
        {
            using var _ = s.Move(x, 0, z);
            // The board is 0.4 thick and centred 0.2 below height, so its upper face lies exactly
            // at height, where things can be put down.
            s.With(ink ?? Timber).Box(0, height - 0.2f, 0, width, 0.4f, depth, 0.1f);
            foreach (var side in (int[])[-1, 1])
                foreach (var end in (int[])[-1, 1])
                {
                    // Legs reach from the floor to the underside of the board at height - 0.4.
                    s.Box(
                        side * (width / 2 - 0.7f), height / 2 - 0.2f, end * (depth / 2 - 0.5f), 0.5f, height - 0.4f, 0.5f, 0.1f,
                        Sides.Bottom | Sides.Top);
                }
            s.Box(0, 0.9f, 0, width - 1.4f, 0.3f, 0.35f, 0.08f, Sides.Left | Sides.Right);
        }

        public void Stool(float x, float z, float height = 1.5f)
        {
            using var _ = s.Move(x, 0, z);
            s.With(Timber.Times(0.9f)).Drum(0, height - 0.3f, 0, 0.8f, 0.85f, 0.35f, 0.1f, 9);
            for (var i = 0; i < 3; i++)
            {
                // Three legs, 120 degrees apart, splay from 0.4 under the seat to 0.7 on the
                // floor.
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.4f);
                s.Tube([new(cos * 0.7f, 0, sin * 0.7f), new(cos * 0.4f, height - 0.3f, sin * 0.4f)], [0.13f], 5, false);
            }
        }

        public void Bench(float x, float z, float width)
        {
            using var _ = s.Move(x, 0, z);
            s.With("#7A5134").Box(0, 1.5f, 0, width, 0.35f, 1.5f, 0.1f);
            s.Box(0, 2.5f, 0.8f, width, 2.2f, 0.3f, 0.1f);
            foreach (var side in (int[])[-1, 1]) s.Box(side * (width / 2 - 0.2f), 1.3f, 0.1f, 0.4f, 2.6f, 1.9f, 0.1f, Sides.Bottom);
        }

        /// <summary>Two beds, one above the other, with or without a sleeper.</summary>
        public void Bunk(float x, float z, float width, bool upper)
        {
            using var _ = s.Move(x, 0, z);
            s.Ink = Timber;
            foreach (var side in (int[])[-1, 1])
                foreach (var end in (int[])[-1, 1]) s.Box(side * width / 2, 4.6f, end * 1.9f, 0.55f, 9.2f, 0.55f, 0.1f, Sides.Bottom);
            // The two mattress levels. What follows is measured from the left end at -width / 2,
            // where the pillow lies, so a wider bunk lengthens the blanket and not the pillow.
            foreach (var y in (float[])[1.3f, 6.2f])
            {
                s.With(Timber).Box(0, y, -1.95f, width, 0.7f, 0.3f, 0.08f, Sides.Left | Sides.Right);
                s.With(Cream).Box(0, y + 0.55f, 0, width - 0.6f, 0.7f, 3.5f, 0.3f);
                s.With(Cream.Times(1.1f)).Box(-width / 2 + 1.3f, y + 1.1f, 0, 1.7f, 0.65f, 2.6f, 0.3f);
                s.With(Teal).Box(0.9f, y + 0.75f, -0.05f, width - 2.6f, 0.65f, 3.75f, 0.28f);
                s.With(Gold.Shiny(0)).Box(-width / 2 + 2.75f, y + 0.77f, -0.05f, 0.5f, 0.7f, 3.8f, 0.2f);
                // Reads as (y > 3) != upper: the bed that does not match is left empty. So one of
                // the two beds holds the sleeper, the one at 6.2 if upper is true, otherwise the
                // one at 1.3.
                if (y > 3 != upper) continue;
                s.With(Teal).Egg(new(0.9f, y + 0.85f, 0), new(width * 0.33f, 1.15f, 1.6f), 0.3f, 10, 6);
                s.With(Skin).Ball(-width / 2 + 1.5f, y + 1.75f, -0.3f, 0.75f, 10, 6);
                s.With("#6B4026").Egg(new(-width / 2 + 1.3f, y + 1.95f, -0.2f), new(0.75f, 0.72f, 0.8f), 0.2f, 9, 5);
            }
            s.Ink = Timber.Times(1.1f);
            foreach (var rail in (float[])[1.6f, 0.4f])
                s.Tube([new(width / 2 - rail, 0, -2.7f), new(width / 2 - rail, 7.4f, -2.1f)], [0.14f], 5, false);
            // Rungs climb 1.2 and move back 0.1 per step, close to the slope of the rails, which
            // go back 0.6 over a height of 7.4.
            for (var i = 1; i < 6; i++)
            {
                s.Tube(
                    [new(width / 2 - 1.6f, i * 1.2f, -2.6f + i * 0.1f), new(width / 2 - 0.4f, i * 1.2f, -2.6f + i * 0.1f)],
                    [0.1f], 4, false);
            }
        }

        public void Shelf(float x, float y, float z, float width, int items)
        {
            using var _ = s.Move(x, y, z);
            s.With(Timber.Times(0.8f)).Box(0, 0, 0, width, 0.3f, 1.2f, 0.07f, Sides.Back);
            for (var i = 0; i < items; i++)
            {
                // Centres an item in its share of the board: width 6 with three items gives -2, 0
                // and 2. With no items the loop is skipped, so nothing is divided by zero.
                var at = -width / 2 + width * (i + 0.5f) / items;
                // Half of the draws, 2 and 3, give books; 0 and 1 give a jar in one of two
                // colours. Items stand at 0.15, the upper face of the 0.3 thick board.
                switch (s.Random.Next(4))
                {
                    case 0: s.Jar(at, 0.15f, 0, "#7FA6A0"); break;
                    case 1: s.Jar(at, 0.15f, 0, "#B07A4A"); break;
                    default: s.Books(at, 0.15f, 0, width / items * 0.9f); break;
                }
            }
        }

        public void Books(float x, float y, float z, float width, float height = 1.5f)
        {
            // Adds books of random thickness until less than 0.15 is left. The last one may stick
            // out by up to 0.27, and a width of 0.15 or less gets no book.
            for (var at = -width / 2; at < width / 2 - 0.15f;)
            {
                var thick = s.Roll(0.2f, 0.42f);
                var tall = height * s.Roll(0.72f, 1);
                // The box is 0.03 thinner than the space it takes up, which leaves a dark slit
                // between neighbours.
                s.With(Covers[s.Random.Next(Covers.Length)])
                    .Box(x + at + thick / 2, y + tall / 2, z, thick - 0.03f, tall, 1, 0.05f, Sides.Bottom | Sides.Back);
                at += thick;
            }
        }

        /// <summary>Laundry on a line.</summary>
        public void Laundry(float x, float y, float z)
        {
            s.With(Rope).Curve(new(x - 8, y + 1.3f, z), new(x, y - 1.2f, z), new(x + 8, y + 1.3f, z), 0.06f, null, 8, 4);
            Ink[] cloths = [Cream, Teal, "#C9B08A", Cream];
            for (var i = 0; i < cloths.Length; i++)
            {
                var at = x - 4.6f + i * 3.1f;
                // Cloths further from the middle hang higher, as the line sags there: at 4.6 from
                // the middle the top is 0.16 higher.
                var top = y + 0.05f + MathF.Abs(at - x) * 0.035f;
                // Even cloths are 1.5 by 1.5, odd ones narrower and longer. The index also shifts
                // the ripple, so no two wave alike.
                var (wide, high, wave) = (i % 2 == 0 ? 1.5f : 1.1f, i % 2 == 0 ? 1.5f : 2, i);
                s.With(cloths[i]).Sheet(
                    4, 3,
                    (u, v) => new(at + (u - 0.5f) * wide * (1 + 0.1f * v), top - v * high, z - 0.05f + 0.12f * MathF.Sin(u * 7 + wave)));
            }
        }

        /// <summary>A portrait that hangs a little crooked.</summary>
        public void Portrait(float x, float y, float z, int who)
        {
            using var _ = s.Move(x, y, z);
            // For who from 0 to 4 the tilt is -2.5, -1.5, -0.5, 0.5 and 1.5 degrees, so none hangs
            // level. Together with the even and odd sitters the pictures repeat after ten.
            using var __ = s.Turn(0, 0, who % 5 - 2.5f);
            var old = who % 2 == 0;
            s.With(Brass).Box(0, 0, 0, 3.5f, 4.3f, 0.5f, 0.16f, Sides.Back);
            s.With(old ? "#4A5A6E" : "#6E4A44").Box(0, 0, -0.2f, 2.8f, 3.6f, 0.3f, 0.05f, Sides.Back);
            s.With(Teal.Times(0.8f)).Egg(new(0, -1.1f, -0.4f), new(0.95f, 0.75f, 0.12f), 0.6f, 10, 5);
            s.With(Skin).Egg(new(0, 0.25f, -0.42f), new(0.62f, 0.7f, 0.14f), 0, 10, 6);
            // One egg serves two purposes: pale and low on the face as a beard, or dark and above
            // it as hair.
            s.With(old ? "#E8E0D0" : "#5A3A28").Egg(new(0, old ? -0.25f : 0.75f, -0.5f), new(0.66f, 0.4f, 0.14f), 0, 10, 5);
        }
    }
}
