/*
 * Adds building parts to Shape: roofs, towers, windows, flags, trees and boulders for the pieces
 * of the map. Tower raises its shaft and then calls Hat or Battlements; HipRoof and Hat work out
 * rings of points and hand the faces between them to Slate. Y points up, and windows are layered
 * towards -z, the front. The methods share the state of the shape: a placement holds until its
 * using scope ends, and a method that sets Vary to zero puts the old value back.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>Walls, roofs and trees that are seen from far above: few corners, strong outlines.</summary>
static class MapShapes
{
    static readonly Ink Pane = ((Ink)"#FFB85C").Glowing(2.6f);

    extension(Shape s)
    {
        /// <summary>A hipped roof that curves like a bell, in courses that stick out a little.</summary>
        public void HipRoof(
            Vector3 middle, float halfWidth, float halfDepth, float ridge, float height, Ink ink, int courses = 5, float flare = 0.5f,
            float slate = 2.4f)
        {
            // Vary belongs to the shape and outlives this call, so it is kept here and put back
            // once the slates are laid.
            var vary = s.Vary;
            s.Vary = 0;
            for (var row = 0; row < courses; row++)
            {
                // Neighbouring courses meet at the same t, but the lower ring gets a lip of 0.35
                // and the upper one none, so a course overhangs the one beneath it.
                float t0 = (float)row / courses, t1 = (row + 1f) / courses;
                var (low, high) = (Ring(t0, 0.35f), Ring(t1, 0));
                for (var side = 0; side < 4; side++)
                {
                    Vector3 a = low[side], b = low[(side + 1) % 4], c = high[(side + 1) % 4], d = high[side];
                    var normal = Vector3.Normalize(Vector3.Cross(d - a, b - a));
                    // The sign of the cross product depends on the order of the corners. A roof
                    // face must be lit from above, so a normal that points down is turned round.
                    if (normal.Y < 0) normal = -normal;
                    // Side 2 faces +z, the back, and gets a single slab, as do all sides when
                    // slate is zero or less. Otherwise the length is divided and cut down to a
                    // whole number, but never below one: an edge of 9.5 with slate 2 gives 4
                    // slates of about 2.4.
                    var count = side == 2 || slate <= 0 ? 1 : Math.Max(1, (int)(Vector3.Distance(a, b) / slate));
                    for (var i = 0; i < count; i++)
                    {
                        float u0 = (float)i / count, u1 = (i + 1f) / count;
                        s.With(ink.Times(s.Roll(0.9f, 1.2f))).Slate(
                            Vector3.Lerp(a, b, u0), Vector3.Lerp(a, b, u1), Vector3.Lerp(d, c, u1), Vector3.Lerp(d, c, u0), normal);
                    }
                }
            }
            s.Vary = vary;
            s.With(ink.Times(1.25f)).Tube(
                middle + new Vector3(-ridge - 0.3f, height, 0), middle + new Vector3(ridge + 0.3f, height, 0), 0.42f, null, 5);

            Vector3[] Ring(float t, float lip)
            {
                // Both curves run from 0 to 1, but height lags while the walls come in early,
                // which makes the bell. With flare 0.5, halfway up (t = 0.5) bend is 0.375 and
                // curve about 0.57. A flare of zero gives straight slopes.
                var (bend, curve) = (t + flare * t * (t - 1), t - flare * 0.55f * t * (t - 1));
                var x = float.Lerp(halfWidth, ridge, curve) + lip;
                var z = float.Lerp(halfDepth, 0, curve) + lip;
                var y = height * bend - lip * 0.3f;
                return [
                    middle + new Vector3(-x, y, -z), middle + new Vector3(x, y, -z), middle + new Vector3(x, y, z),
                    middle + new Vector3(-x, y, z)];
            }
        }

        /// <summary>Darker above, where the next course lies on it: that draws the courses without a corner more.</summary>
        public void Slate(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal)
        {
            // The upper edge must come in as c and d, and Quad must leave those two at the end of
            // Corners, because the loop darkens the last two corners it finds there. Adding
            // anything between these lines would darken the wrong ones.
            s.Quad(a, b, c, d, normal);
            for (var i = 1; i <= 2; i++) s.Corners[^i] = s.Corners[^i] with { Colour = s.Corners[^i].Colour * 0.62f };
        }

        /// <summary>A pointed hat for a round tower, curved like a bell.</summary>
        public void Hat(float x, float y, float z, float radius, float height, Ink ink, Ink trim, int segments = 9)
        {
            var vary = s.Vary;
            s.Vary = 0;
            // Hats with fewer than seven sides also get half the courses, so a far tower saves
            // corners in both directions.
            var courses = segments < 7 ? 2 : 4;
            for (var row = 0; row < courses; row++)
            {
                var (low, high) = (At((float)row / courses), At((row + 1f) / courses));
                for (var i = 0; i < segments; i++)
                {
                    Vector3 a = Round(i, low), b = Round(i + 1, low), c = Round(i + 1, high), d = Round(i, high);
                    // Adding both slanting edges gives the direction up the middle of the face, so
                    // the normal leans to neither side although the face narrows towards the top.
                    var normal = Vector3.Normalize(Vector3.Cross(d - a + c - b, b - a));
                    s.With(ink.Times(s.Roll(0.94f, 1.12f))).Slate(a, b, c, d, normal.Y < 0 ? -normal : normal);
                }
            }
            s.Vary = vary;
            s.With(trim).Tube(new(x, y + height - 0.2f, z), new(x, y + height + 1.3f, z), 0.22f, 0.02f, 4);

            // X is the radius and Y the height. The ring starts at radius + 0.6, a little below
            // the wall top, and shrinks quickly: halfway it has about 0.4 of its width. It ends at
            // 0.1, not zero, and the trim spike covers that small hole.
            Vector2 At(float t) => new((radius + 0.5f) * (1 - t) * (1 - 0.42f * t) + 0.1f, height * t - 0.3f);

            Vector3 Round(int i, Vector2 at)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / segments);
                return new(x + cos * at.X, y + at.Y, z + sin * at.X);
            }
        }

        public void Tower(
            float x, float z, float radius, float height, Ink wall, Ink roof, Ink trim, float hat = 7, int segments = 9, float from = 0)
        {
            // The scope covers the shaft alone; hat and battlements below add from to their own
            // height. The profile has a wide foot up to 1.4 and a collar over the last 2.2, so
            // height must be above 3.6 for its points to keep rising.
            using (s.Move(x, from, z))
                s.With(wall).Lathe(
                    [
                        new(radius * 1.14f, 0), new(radius, 1.4f), new(radius, height - 2.2f), new(radius * 1.22f, height - 1.2f),
                        new(radius * 1.22f, height)],
                    segments, 40);
            // A hat of zero or less means an open top with battlements, and then roof and trim are
            // not used.
            if (hat > 0) s.Hat(x, from + height, z, radius * 1.28f, hat, roof, trim, segments);
            else s.Battlements(x, from + height, z, radius * 1.16f, wall.Times(1.12f), segments);
        }

        public void Battlements(float x, float y, float z, float radius, Ink wall, int count = 7)
        {
            for (var i = 0; i < count; i++)
            {
                // The half step puts blocks over the middle of the wall faces when count equals
                // the tower's segments. The turn is negative because the angle here runs from x
                // towards z. A block is 0.48 radius wide, so nine of them, about 0.70 radius
                // apart, leave gaps of 0.22.
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / count);
                using (s.Stand(x + cos * radius, y, z + sin * radius, -(i + 0.5f) * 360f / count))
                    s.With(wall).Box(0, 0.75f, 0, 0.8f, 1.5f, radius * 0.48f, 0.1f, Sides.Bottom);
            }
        }

        /// <summary>Somebody is still awake behind it.</summary>
        public void LitPane(float x, float y, float z, float width, float height, float turn = 0, Ink? glass = null)
        {
            using var _ = s.Stand(x, y, z, turn);
            var vary = s.Vary;
            s.Vary = 0;
            // Frame, glass and bar lie at -0.05, -0.12 and -0.16, each further forward than the
            // last, so that none hides or flickers through the next. The frame reaches 0.28 beyond
            // the glass, and y is the lower edge of the glass.
            s.With(Timber.Times(0.7f)).Pane(-width / 2 - 0.28f, -0.28f, width / 2 + 0.28f, height + 0.28f, -0.05f);
            s.With(glass ?? Pane).Pane(-width / 2, 0, width / 2, height, -0.12f);
            s.With(Timber.Times(0.7f)).Pane(-0.1f, 0, 0.1f, height, -0.16f);
            s.Vary = vary;
        }

        public void Pennant(float x, float y, float z, float pole, float length, float height, Ink cloth)
        {
            s.With(Timber.Times(0.8f)).Tube(new(x, y, z), new(x, y + pole, z), 0.2f, 0.14f, 4);
            // U runs from the pole to the tip and v from top to bottom. The cloth narrows and sags
            // with u, and the ripple is multiplied by u, so the edge at the pole stays still.
            s.With(cloth).Sheet(
                4, 1,
                (u, v) => new(
                    x + 0.1f + u * length * (1 - 0.2f * v),
                    y + pole - 0.2f - v * height * (1 - 0.35f * u) - 0.5f * u,
                    z + 0.7f * u * MathF.Sin(u * 5.5f)),
                (u, _) => cloth.Colour * (1 + 0.25f * MathF.Cos(u * 6)));
        }

        /// <summary>A toy tree with a round crown: two balls, lighter above.</summary>
        public void RoundTree(float x, float z, float size, Ink leaves, bool far)
        {
            using var _ = s.Stand(x, 0, z, s.Roll(0, 360), size);
            if (!far) s.With("#5E4334").Tube([new(0, -0.2f, 0), new(0.1f, 2.2f, 0)], [0.42f, 0.3f], 4, false);
            var ink = leaves.Times(s.Roll(0.82f, 1.14f));
            // From afar one five-sided crown replaces trunk and balls; it starts 1.1 above the
            // ground, as the trunk is left out.
            if (far)
            {
                s.With(ink).Lathe([new(1.9f, 1.1f), new(1.85f, 3.1f), new(0, 4.9f)], 5, 100);
                return;
            }
            s.With(ink.Times(0.86f)).Egg(new(0, 2.8f, 0), new(1.95f, 1.55f, 1.95f), 1.1f, 7, 4);
            s.With(ink.Times(1.12f)).Egg(new(0.25f, 4, 0.1f), new(1.25f, 1.1f, 1.25f), 0.9f, 6, 4);
        }

        public void Pine(float x, float z, float size, Ink needles, bool far)
        {
            using var _ = s.Stand(x, 0, z, s.Roll(0, 360), size);
            var ink = needles.Times(s.Roll(0.82f, 1.16f));
            if (far)
            {
                s.With(ink).Lathe([new(1.8f, 0.7f), new(0.75f, 3.4f), new(0.02f, 6.4f)], 5, 180);
                return;
            }
            s.With("#5A4032").Tube([new(0, -0.2f, 0), new(0, 1, 0)], [0.36f, 0.3f], 4, false);
            // Three skirts, smaller and lighter upwards: radius 1.9, 1.45 and 1, starting at 0.75,
            // 2.4 and 4.05. The tips are at 3.3, 4.95 and 6.6, so every skirt hides the tip below
            // it.
            for (var i = 0; i < 3; i++)
                s.With(ink.Times(0.84f + i * 0.15f)).Lathe(
                    [
                        new((1.9f - i * 0.45f) * 0.5f, 1.05f + i * 1.65f), new(1.9f - i * 0.45f, 0.75f + i * 1.65f),
                        new(0.03f, 3.3f + i * 1.65f)],
                    6, 40);
        }

        /// <summary>A block with broken edges. Every face has a light of its own.</summary>
        public void Boulder(float x, float y, float z, float radius, float height, Ink ink, int segments = 6)
        {
            using var _ = s.Stand(x, y, z, s.Roll(0, 360));
            // Stretching inside the turned placement makes the long side point in a rolled
            // direction. The foot can therefore reach up to 1.15 times radius, which matters when
            // something is set close to the rock.
            using var __ = s.Stretch(s.Roll(0.85f, 1.15f), 1, s.Roll(0.85f, 1.15f));
            s.With(ink).Lathe(
                [
                    new(radius, -0.2f), new(radius * 0.94f, height * 0.35f),
                    new(radius * s.Roll(0.5f, 0.68f), height * s.Roll(0.74f, 0.86f)), new(0.02f, height)],
                segments, 8, 0.1f);
        }
    }
}
