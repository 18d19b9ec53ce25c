/*
 * Extends Shape with the wall surfaces and fittings that the outside pieces share. Wall picks
 * between Masonry and logs by the style, while Quoins, Ivy and WallLamp add to a finished wall.
 * Sizes and places vary through the shape's random rolls, and what is drawn stands in front of the
 * wall plane at negative z. The methods that raise Vary set it to 0.06 at the end, whatever it was
 * before.
 */
using System.Numerics;
using Content.World.Baking;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Outside;

/// <summary>Masonry, and the plants and lamps on it.</summary>
public static class Stonework
{
    extension(Shape s)
    {
        /// <summary>Big dressed stones seen from the front.</summary>
        public void Masonry(float left, float bottom, float right, float top, float z, Ink ink, float course = 2.6f)
        {
            // The dark pane fills the joints between the stones, and it alone is drawn as
            // backdrop.
            s.Backdrop = true;
            s.With(DarkStone.Times(0.7f)).Pane(left, bottom, right, top, z);
            s.Backdrop = false;
            s.Vary = 0.16f;
            // The course must be above zero, or y would not advance. The margin of 0.2 stops
            // rounding from adding a last sliver.
            for (var y = bottom; y < top - 0.2f;)
            {
                var high = MathF.Min(course * s.Roll(0.85f, 1.15f), top - y);
                // A remainder too low for its own row goes to this one. With a course of 2 and 2.7
                // left, a row of 2 would leave 0.7, less than 0.9, so it becomes 2.7 high.
                if (top - y - high < course * 0.45f) high = top - y;
                for (var x = left; x < right - 0.1f;)
                {
                    var wide = course * s.Roll(1, 1.9f);
                    // Does the same for the width, and also cuts a stone that would pass the right
                    // end.
                    if (right - x - wide < course * 0.6f) wide = right - x;
                    s.With(ink)
                        .Stone(x + 0.05f, y + 0.05f, x + wide - 0.05f, y + high - 0.05f, z - 0.55f + s.Roll(-0.14f, 0.1f), 0.55f, 0.24f);
                    x += wide;
                }
                y += high;
            }
            s.Vary = 0.06f;
        }

        /// <summary>A wall as the style builds it.</summary>
        public void Wall(float left, float bottom, float right, float top, float z, SkinStyle style)
        {
            if (!style.Logs)
            {
                s.Masonry(left, bottom, right, top, z, style.Wall, style.Course);
                return;
            }
            s.With(style.Wall.Times(0.4f)).Pane(left, bottom, right, top, z);
            s.Vary = 0.14f;
            var logs = Math.Max(1, (int)((top - bottom) / style.Course));
            // Half the height of a log, used as its radius. A wall of 20 with a course of 2.3 has
            // 8 logs, so this is 1.25.
            var thick = (top - bottom) / logs / 2;
            for (var i = 0; i < logs; i++)
            {
                // Every second log sticks out by 0.7 at both ends. The factor 1.04 below makes
                // neighbours overlap, so no gap shows.
                var (y, longer) = (bottom + (2 * i + 1) * thick, i % 2 * 0.7f);
                s.With(style.Wall).Tube(new(left - longer, y, z - 0.1f), new(right + longer, y, z - 0.1f), thick * 1.04f, null, 8);
            }
            s.Vary = 0.06f;
        }

        /// <summary>A column of corner stones, alternately wide and narrow.</summary>
        public void Quoins(float x, float bottom, float top, float z, float width, float depth, Ink ink, float course = 2.6f)
        {
            s.Vary = 0.12f;
            // Rounds to whole stones and then fits their height: 20 at a course of 2.1 gives 10
            // stones of 2.
            var rows = Math.Max(1, (int)MathF.Round((top - bottom) / course));
            var high = (top - bottom) / rows;
            for (var i = 0; i < rows; i++)
                s.With(ink).Box(x, bottom + (i + 0.5f) * high, z, width + (i % 2 == 0 ? 0.5f : 0), high - 0.06f, depth, 0.2f, Sides.Back);
            s.Vary = 0.06f;
        }

        public void Ivy(Vector3 root, float rise, float spread, int leaves, Ink ink)
        {
            s.Vary = 0.3f;
            for (var i = 0; i < leaves; i++)
            {
                // The power moves leaves slightly upwards: 0.5 becomes 0.57.
                var t = MathF.Pow(s.Random.NextSingle(), 0.8f);
                // Leaves at one height share this offset, so the plant winds as a whole. The
                // root's x shifts the wave, so that plants in other places differ.
                var wander = MathF.Sin(t * 7 + root.X) * spread * 0.35f;
                // The spread shrinks to a quarter at the top.
                var at = root + new Vector3(wander + s.Roll(-1, 1) * spread * (1 - t * 0.75f), t * rise, -s.Roll(0.1f, 0.75f));
                using (s.Move(at.X, at.Y, at.Z))
                using (s.Turn(s.Roll(-50, 10), s.Roll(-40, 40), s.Roll(-180, 180)))
                {
                    var size = s.Roll(0.4f, 0.7f);
                    s.With(ink).Quad(
                        new(0, -size, 0), new(size * 0.75f, 0, -0.08f), new(0, size * 0.9f, 0), new(-size * 0.75f, 0, -0.08f),
                        Vector3.Normalize(new(0, 0.25f, -1)));
                }
            }
            s.Vary = 0.06f;
        }

        /// <summary>A lantern on an arm. The caller adds the returned lamp to the light.</summary>
        public Lamp WallLamp(float x, float y, float z, float side, float strength = 60)
        {
            // The sign of side chooses the direction of the arm: -1 points left.
            s.With(DarkIron).Tube(
                [new(x, y, z), new(x + side * 0.9f, y + 0.7f, z - 0.9f), new(x + side * 1.5f, y + 0.4f, z - 1.5f)],
                [0.15f, 0.13f], 6);
            s.Lantern(x + side * 1.5f, y - 1.9f, z - 1.5f, 1.1f, 0.2f);
            // The light sits 0.7 nearer the viewer than the lantern.
            return Lamp.Of(x + side * 1.5f, y - 1.1f, z - 2.2f, "#FFB668", strength, 0.8f, 40);
        }
    }
}
