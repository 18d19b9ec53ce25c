/*
 * Turns a roof outline into geometry on a Shape and builds the ornaments that stand on roofs.
 * RoofPlan.At maps a point of the front slope to space, and the slates, the dark body and the hips
 * take their positions from it, so they follow one curve. Roof lays the body first, then rows of
 * slates through SlateAt, then the edges. Smaller z is nearer the viewer. Ink, Vary and Backdrop
 * are state on the shared Shape, so a method that changes them must leave values the next one can
 * work with.
 */
using System.Numerics;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Outside;

/// <summary>The outline of a roof from the eaves to the ridge, seen from the front.</summary>
public readonly record struct RoofPlan(
    float EaveLeft, float EaveRight, float EaveY, float RidgeLeft, float RidgeRight, float RidgeY, float Flare = 0.42f,
    float Front = -2.8f, float RidgeZ = 6, float Slate = 2.1f)
{
    /// <summary>A point on the front slope: u across, t up from the eaves.</summary>
    public Vector3 At(float u, float t)
    {
        // Height and depth bend in opposite ways, so the slope sags inwards. With Flare 0.42 and t
        // 0.5, bend is 0.395 and curve 0.558: the point lies lower and further back than on a
        // straight slope. The added terms vanish at t 0 and 1, so eaves and ridge stay where the
        // plan puts them.
        var bend = t + Flare * t * (t - 1);
        var curve = t - Flare * 0.55f * t * (t - 1);
        return new(
            float.Lerp(float.Lerp(EaveLeft, RidgeLeft, curve), float.Lerp(EaveRight, RidgeRight, curve), u),
            float.Lerp(EaveY, RidgeY, bend),
            float.Lerp(Front, RidgeZ, curve));
    }
}

public static class Roofs
{
    extension(Shape s)
    {
        /// <summary>Slates of two faces each, slightly tilted, so that some of them catch the moonlight.</summary>
        public void Roof(RoofPlan plan, SkinStyle style)
        {
            UnderRoof(s, plan);
            var slope = Vector3.Distance(plan.At(0.5f, 0), plan.At(0.5f, 1));
            // A slope 22.4 long with slates of 2.1 gives 22.4 / 1.512, cut to 14 rows. A slope
            // shorter than one such step gets no slates.
            var rows = (int)(slope / (plan.Slate * 0.72f));
            // Vary is zero while slates are laid, since SlateAt rolls each tint itself.
            s.Vary = 0;
            for (var row = 0; row < rows; row++)
            {
                // A row reaches 1.35 steps up, so the next one covers its upper end. The topmost
                // is cut off at the ridge.
                float t0 = (float)row / rows, t1 = MathF.Min(1, (row + 1.35f) / rows);
                var count = Math.Max(1, (int)MathF.Round(Vector3.Distance(plan.At(0, t0), plan.At(1, t0)) / plan.Slate));
                // Odd rows start half a slate further left and hold one more, so that joints do
                // not line up. With a count of 4, clamping leaves half slates at 0 to 0.125 and at
                // 0.875 to 1.
                var shift = row % 2 * 0.5f;
                for (var i = 0; i < count + row % 2; i++)
                {
                    float u0 = MathF.Max(0, (i - shift) / count), u1 = MathF.Min(1, (i + 1 - shift) / count);
                    if (u1 - u0 < 0.01f) continue;
                    // no gap where the other half begins
                    float left = u0 + 0.09f / count, right = u1 < 1 || plan.EaveRight != plan.RidgeRight ? u1 - 0.09f / count : 1.002f;
                    SlateAt(s, plan.At(left, t0), plan.At(right, t0), plan.At(right, t1), plan.At(left, t1), style);
                }
            }
            s.Vary = 0.08f;
            Edges(s, plan, style);
        }

        public void Finial(float x, float y, float z, float height, Ink ink, bool star = false)
        {
            using var _ = s.Move(x, y, z);
            // The foot has a fixed size and only the points above it scale with the height. Below
            // a height of 1.25 the first scaled point would sink under the foot's last one at 0.5.
            s.With(ink).Lathe([new(0.8f, 0), new(0.62f, 0.3f), new(0.22f, 0.5f), new(0.2f, height * 0.4f), new(0.45f, height * 0.48f),
                new(0.2f, height * 0.56f), new(0.1f, height * 0.7f), new(0, height)], 10, 50);
            if (star) s.Ball(0, height * 0.48f, 0, 0.6f, 10, 7);
        }

        public void Flag(float x, float y, float z, float pole, float length, float height, Ink cloth, float phase = 0)
        {
            s.With(Timber.Times(0.8f)).Tube(new(x, y, z), new(x, y + pole, z), 0.2f, 0.13f, 7);
            s.With(Gold).Ball(x, y + pole + 0.2f, z, 0.34f, 9, 6);
            s.With(cloth).Sheet(10, 4, (u, v) =>
            {
                // The factor u keeps the cloth still at the pole and lets it swing most at the
                // free end.
                var swing = MathF.Sin(u * 6.2f + phase) * u;
                // Cuts a swallowtail: the middle line (v 0.5) reaches 0.74 of the length, the
                // upper and lower edges all of it.
                var notch = 1 - 0.26f * (1 - MathF.Abs(v * 2 - 1));
                return new(
                    x + 0.1f + u * length * notch,
                    y + pole - 0.15f - v * height * (1 - 0.3f * u) - 0.15f * height * u + swing * 0.4f,
                    z + swing * 0.9f);
            }, (u, v) => v is < 0.12f or > 0.88f ? Brass.Colour * 1.4f : cloth.Colour * (0.9f + 0.25f * MathF.Cos(u * 6.2f + phase)));
        }

        /// <summary>A dormer with a lit window.</summary>
        public void Dormer(float x, float y, float z, SkinStyle style, float width = 4.6f, float height = 4.6f)
        {
            using var _ = s.Move(x, y, z);
            s.With("#B79F84").Box(0, height / 2, 3, width, height, 6, 0.15f);
            s.With(Timber.Times(0.8f)).Board(
                [new(-width / 2 - 0.2f, height - 0.2f), new(width / 2 + 0.2f, height - 0.2f), new(0, height + width * 0.55f)],
                0.5f, 0.1f);
            s.Window(0, 0.9f, -0.45f, width * 0.52f, height - 1.5f, LitPane, Timber.Times(0.85f), 2);
            foreach (var side in (int[])[-1, 1])
            {
                Vector3 low = new(side * (width / 2 + 0.9f), height - 0.9f, 0), high = new(0, height + width * 0.62f, 0);
                var normal = Vector3.Normalize(new(side, 1, 0));
                for (var row = 0; row < 4; row++)
                {
                    // The lower edge stands 0.35 off the slope and the upper one 0.1, so each row
                    // rests on the one below. The last row ends at 1.05, a little past the ridge,
                    // where the two sides cross.
                    Vector3 a = Vector3.Lerp(low, high, row / 4f) + normal * 0.35f,
                        b = Vector3.Lerp(low, high, (row + 1.2f) / 4f) + normal * 0.1f;
                    for (var d = 0; d < 3; d++)
                    {
                        Vector3 front = new(0, 0, -0.9f + d * 2.2f), back = new(0, 0, 1.2f + d * 2.2f);
                        s.With(style.Roof.Times(s.Roll(0.85f, 1.2f))).Quad(a + front, b + front, b + back, a + back, normal);
                        // Only the foremost slates show their thickness to the viewer.
                        if (d == 0)
                        {
                            s.With(style.Roof.Times(0.8f))
                                .Quad(a + front, b + front, b - normal * 0.35f + front, a - normal * 0.6f + front, -Vector3.UnitZ);
                        }
                    }
                }
            }
        }

        public void Chimney(float x, float y, float z, float height, SkinStyle style)
        {
            using var _ = s.Move(x, y, z);
            s.Vary = 0.16f;
            // Courses are laid until one starts at or above the height. A height of 14 takes 15 of
            // them, and the last ends at 14.23, inside the slab on top.
            for (var row = 0; row * 0.95f < height; row++)
                for (var i = 0; i < 2; i++)
                {
                    s.With("#8A6A62")
                        .Box((i - 0.5f) * 1.85f + row % 2 * 0.3f - 0.15f, row * 0.95f + 0.47f, 0, 1.82f, 0.92f, 3, 0.12f, Sides.Back);
                }
            s.Vary = 0.06f;
            s.With(style.Wall).Box(0, height + 0.3f, 0, 4.6f, 0.7f, 3.8f, 0.16f);
            s.With("#A5654A").Drum(-0.9f, height + 0.6f, 0, 0.72f, 0.55f, 1.7f, 0.12f, 10);
            s.Drum(0.95f, height + 0.6f, 0, 0.72f, 0.55f, 1.3f, 0.12f, 10);
        }
    }

    static void SlateAt(Shape s, Vector3 a, Vector3 b, Vector3 c, Vector3 d, SkinStyle style)
    {
        // The corners a and b are the lower edge, d and c the upper one. In this order the cross
        // product points up and towards the viewer; swapping the factors would push the slates
        // into the roof.
        var normal = Vector3.Normalize(Vector3.Cross(d - a, b - a));
        var lift = normal * s.Roll(0.26f, 0.42f);
        var drop = Vector3.Normalize(a - d) * s.Roll(0, 0.22f);
        (a, b) = (a + lift + drop, b + lift + drop);
        (c, d) = (c + normal * 0.05f, d + normal * 0.05f);
        // About one slate in seven leans towards the odd colour.
        s.Ink = style.Roof.Towards(style.OddSlate, s.Random.Next(7) == 0 ? 0.6f : 0).Times(s.Roll(0.78f, 1.2f));
        // Only the normal is tilted at random, not the corners, so the light varies without
        // opening gaps.
        s.Quad(a, b, c, d, Vector3.Normalize(normal + new Vector3(s.Roll(-0.14f, 0.14f), s.Roll(-0.1f, 0.1f), 0)));
        s.With(style.Roof.Times(0.7f)).Quad(a, b, b - lift * 0.95f, a - lift * 0.95f, Vector3.Normalize(new(0, -0.3f, -1)));
    }

    /// <summary>A closed body below the slates, which blocks light and casts a shadow.</summary>
    static void UnderRoof(Shape s, RoofPlan plan)
    {
        const int rows = 6;
        s.Ink = DarkStone.Times(0.5f);
        s.Backdrop = true;
        for (var row = 0; row < rows; row++)
        {
            // The body sits a little lower and deeper than the slope, so that it stays under the
            // slates.
            Vector3 sink = new(0, -0.35f, 0.3f), a = At(0, row), b = At(1, row), c = At(1, row + 1), d = At(0, row + 1);
            s.Quad(a, b, c, d, Vector3.Normalize(new(0, 1, -1)));
            s.Quad(Back(a), Back(b), Back(c), Back(d), Vector3.Normalize(new(0, 1, 1)));
            s.Quad(a, d, Back(d), Back(a), -Vector3.UnitX);
            s.Quad(b, c, Back(c), Back(b), Vector3.UnitX);

            Vector3 At(float u, int line) => plan.At(u, (float)line / rows) + sink;
            // Mirrors a point at the ridge: with RidgeZ 6, z -2.5 becomes 14.5.
            Vector3 Back(Vector3 front) => front with { Z = 2 * plan.RidgeZ - front.Z };
        }
        s.Backdrop = false;
    }

    /// <summary>The hips, the ridge, the board along the eaves and the ends of the rafters.</summary>
    static void Edges(Shape s, RoofPlan plan, SkinStyle style)
    {
        Span<Vector3> hip = stackalloc Vector3[7];
        s.Ink = style.Roof.Times(0.8f);
        foreach (var u in (int[])[0, 1])
        {
            // A side that rises straight up is where the other half joins, so it has no hip. The
            // comparison is exact: the plan must give both ends the same value.
            if (u == 0 ? plan.EaveLeft == plan.RidgeLeft : plan.EaveRight == plan.RidgeRight) continue;
            for (var i = 0; i < hip.Length; i++) hip[i] = plan.At(u, i / 6f) + new Vector3(0, 0.25f, -0.1f);
            s.Tube(hip, [0.42f, 0.4f], 6);
        }
        // Ridge tiles are 1.9 long at steps of 2. A ridge from -0.1 to 0.1, as on a spire, is too
        // short for any.
        for (var x = plan.RidgeLeft; x < plan.RidgeRight - 0.3f; x += 2)
        {
            s.With(style.Roof.Times(1.1f)).Tube(
                new(x, plan.RidgeY + 0.25f, plan.RidgeZ),
                new(MathF.Min(x + 1.9f, plan.RidgeRight), plan.RidgeY + 0.25f, plan.RidgeZ),
                0.62f, null, 8);
        }
        var width = plan.EaveRight - plan.EaveLeft;
        // The board starts 0.2 inside the left eave. On the right it runs 0.3 past a joint with
        // another half, but stops 0.2 short of a free eave.
        var end = plan.EaveRight == plan.RidgeRight ? 0.3f : -0.2f;
        s.With(Timber.Times(0.7f))
            .Box(plan.EaveLeft + (width + end) / 2 + 0.1f, plan.EaveY - 0.15f, plan.Front + 0.5f, width + end - 0.2f, 0.7f, 0.7f, 0.12f);
        for (var x = plan.EaveLeft + 1.6f; x < plan.EaveRight - 1; x += 2.9f)
            s.With(Timber.Times(0.85f)).Box(x, plan.EaveY - 0.65f, plan.Front + 1.7f, 0.6f, 0.6f, 2.9f, 0.1f, Sides.Back);
    }
}
