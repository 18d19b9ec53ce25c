/*
 * Builds two pieces: the quay with its lamps, paper garland, cottages and heather, and far behind
 * it the sea with rocks, boats and a lighthouse. What stands on land asks Ground for its height,
 * what stands in the sea starts from Tide. Most helpers draw inside a Stand block in small local
 * numbers, and then add lights or glows outside it in the land's coordinates, multiplying by the
 * size themselves. Whoever moves or resizes a lamp inside such a block has to adjust the glow
 * after it as well.
 */
using System.Numerics;
using Content.World.Land;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Places;

/// <summary>The quay of the Lamp Coast by moonlight. Lamps stand all along it, and out on the rocks, so that ships won't come.</summary>
static class LampCoast
{
    public const float Left = -150, Right = Site.Width + 150;
    /// <summary>
    /// The water level, below the quay. Sheet, rocks, boats and reflections are placed from it, so
    /// changing it moves the whole sea together.
    /// </summary>
    const float Tide = -7;

    static readonly Ink Heath = "#5C7E86", Stone = "#8C8498", Chalk = "#E2D8D4", Roof = "#5B5A92", Red = "#B44A56";

    /// <summary>Behind the quay the land falls towards the water.</summary>
    static readonly PlaceGround Ground = new(Left, Right, -2, 15, -46, Turf);

    /// <summary>
    /// Garland goes through these in turn; the number of inks may change freely as long as one is
    /// left.
    /// </summary>
    static readonly Ink[] Paper = ["#FFC060", "#FF8A5A", "#C080FF", "#6FD3FF"];

    [Land("land-lamp-coast")]
    public static void Build(LandPiece land)
    {
        var s = land.Shape;
        Ground.Lay(s, "#767080", "#A79CA8");
        // a hold hides what is behind it, and each begins somewhere else
        for (var x = Left + 18; x < Right; x += 61) GreatLamp(land, x, 15, 1.2f);
        Garland(land);
        foreach (var (x, size, roof) in ((float, float, Ink)[])
        [
            (-110, 1.1f, "#8E4E62"), (-52, 0.9f, Roof), (10, 1.05f, "#3F8C86"), (62, 0.9f, "#8E4E62"),
            (338, 1, Roof), (394, 1.1f, "#3F8C86"), (452, 0.95f, "#8E4E62"), (506, 1.1f, Roof),
        ])
        {
            Cottage(land, x, 24, size, roof);
        }
        s.Vary = 0.2f;
        for (var i = 0; i < 420; i++)
        {
            float x = s.Roll(Left, Right), z = s.Roll(12, 24);
            // Keeps the strip in front of the house free of plants. A skipped plant isn't
            // replaced, so fewer than 420 grow.
            if (x is > -6 and < Site.Width + 6 && z < 15) continue;
            var size = s.Roll(0.35f, 0.9f);
            s.With(i % 3 == 0 ? "#B48AD0" : i % 3 == 1 ? "#8C68AC" : Heath)
                .Egg(new(x, Ground.Height(x, z) + size * 0.4f, z), new(size * 1.3f, size, size), 0.3f, 6, 4);
        }
        s.Vary = 0.06f;
        for (var i = 0; i < 70; i++)
            land.Glows.Halo(
                new(s.Roll(Left, Right), s.Roll(1, 26), s.Roll(-2, 20)), s.Roll(0.3f, 0.6f), i % 2 == 0 ? "#FFD890" : "#D0A8FF",
                s.Roll(0.5f, 1.3f));
    }

    /// <summary>The sea with its rocks and boats, and the lighthouse.</summary>
    [Land("land-lamp-sea", Far = true)]
    public static void Sea(LandPiece land)
    {
        var s = land.Shape;
        s.Vary = 0;
        // Squaring v packs the rows close to the quay, where they are seen best: the first of the
        // 34 is about 1.3 deep, the last about 87.
        s.With(((Ink)"#24507A").Shiny(0.5f)).Sheet(
            90, 34, (u, v) => new(float.Lerp(-900, 1280, u), Tide, 24 + 1500 * v * v),
            (u, v) =>
            {
                // The same formula as for the corners above. If one changes and the other doesn't,
                // the waves no longer fit the distances.
                var (x, z) = (float.Lerp(-900, 1280, u), 24 + 1500 * v * v);
                var wave = 0.86f + 0.16f * MathF.Sin(x * 0.09f + 3 * MathF.Sin(z * 0.05f)) * MathF.Sin(z * 0.21f);
                return Vector3.Lerp(((Ink)"#1C4C6C").Colour, ((Ink)"#5A62A0").Colour, MathF.Sqrt(v)) * wave;
            },
            Vector3.UnitY);
        // the moon's way to the quay
        for (var i = 0; i < 130; i++)
        {
            // The power draws the glints towards the quay: a roll of 0.5 gives z 337, not 510.
            // Their path drifts left and widens with the distance, there to x -88, give or take
            // 25.
            var z = 60 + 900 * MathF.Pow(s.Roll(0, 1), 1.7f);
            var wide = 10 + z * 0.045f;
            land.Glows.Patch(
                new(60 - 0.44f * z + s.Roll(-wide, wide), Tide + 0.6f, z), new(s.Roll(0.3f, 1) * wide * 0.5f, 0, 0),
                new(0, 0.35f + z * 0.0016f, 0), GlowKind.Halo, "#F4D8C8", s.Roll(0.18f, 0.42f));
        }
        foreach (var (x, z, size, high) in ((float, float, float, float)[])
        [
            (-210, 190, 34, 17), (-60, 330, 46, 22), (96, 240, 26, 13), (250, 420, 60, 26), (560, 230, 40, 20), (690, 420, 70, 34),
            (-420, 460, 80, 36),
        ])
        {
            Rock(land, x, z, size, high);
        }
        Lighthouse(land, 448, 128, 1.5f);
        foreach (var (x, z, size) in ((float, float, float)[])[(-120, 96, 1.5f), (30, 150, 1.7f), (306, 110, 1.4f), (384, 260, 2)])
            Boat(land, x, z, size);
    }

    /// <summary>
    /// Mixes three grounds by depth. The road holds at 0.75 up to z 12 and fades out at 15, heath
    /// follows, and sand comes in from 24 and covers everything from 34 on. At z 14 the road still
    /// has 0.25. Sand is mixed in last, so it wins over the others.
    /// </summary>
    static Vector3 Turf(float x, float z)
    {
        var sand = Math.Clamp((z - 24) / 10, 0, 1);
        var road = z < 12 ? 0.75f : MathF.Max(0, 0.75f - (z - 12) * 0.25f);
        var heath = Vector3.Lerp(Heath.Colour, ((Ink)"#8C68AC").Colour, 0.3f + 0.3f * MathF.Sin(x * 0.11f + z * 0.3f));
        return Vector3.Lerp(Vector3.Lerp(heath, ((Ink)"#A298AC").Colour, road), ((Ink)"#C8B0B8").Colour, sand)
            * (0.92f + 0.08f * MathF.Sin(x * 0.7f + z));
    }

    /// <summary>
    /// The foot is sunk by 0.3 to close gaps on sloping ground.
    /// </summary>
    static void GreatLamp(LandPiece land, float x, float z, float size)
    {
        var s = land.Shape;
        var foot = Ground.Height(x, z);
        s.Vary = 0.05f;
        using (s.Stand(x, foot - 0.3f, z, 0, size))
        {
            s.With(Stone).Lathe([new(4, -0.2f), new(3.5f, 0.9f), new(0, 1.1f)], 12, 30);
            s.With(Chalk).Lathe([new(2.1f, 0.9f), new(1.5f, 9.2f), new(2.3f, 9.9f), new(2.3f, 10.6f), new(0, 10.7f)], 14, 30);
            // The red band is about 0.04 wider than the tapering post at both its ends, 1.9
            // against 1.86 and 1.76 against 1.72, so the post doesn't show through.
            s.With(Red).Lathe([new(1.9f, 4.2f), new(1.76f, 6.2f)], 14, 30);
            s.With(LampGlass).Lathe([new(1.2f, 10.6f), new(1.35f, 13.2f)], 9, 30);
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                s.With(DarkIron).Tube(new(cos * 1.5f, 10.6f, sin * 1.5f), new(cos * 1.5f, 13.2f, sin * 1.5f), 0.12f, null, 4);
            }
            s.With(Roof).Lathe([new(2.1f, 13.1f), new(0.9f, 14.7f), new(0, 16)], 12, 50);
        }
        // Outside the block the scale no longer applies, hence 12 * size: the middle of the glass,
        // which reaches from 10.6 to 13.2. The light stands 3 in front of the post, so the lamp's
        // own parts don't block it towards the viewer.
        land.Light(x, foot + 12 * size, z - 3, "#FFBE70", 210, 1.2f, 58, 0.42f);
    }

    /// <summary>Paper lamps on a line from post to post.</summary>
    static void Garland(LandPiece land)
    {
        var s = land.Shape;
        const float step = 24, high = 13, z = 13.5f;
        // Rounded down, so the line may end up to one step short of the right edge.
        const int spans = (int)((Right - Left) / step);
        for (var span = 0; span <= spans; span++)
        {
            var x = Left + span * step;
            s.With(Timber.Times(0.75f)).Tube(new(x, -0.6f, z), new(x, high + 0.6f, z), 0.34f, 0.26f, 6);
            // There is one post more than there are spans; the last one has no line going on from
            // it.
            if (span == spans) break;
            var before = new Vector3(x, high, z);
            for (var i = 1; i <= 6; i++)
            {
                var t = i / 6f;
                // The line sags as a parabola: 0 at both posts and 3 in the middle, so it hangs
                // there at height 10.
                var at = new Vector3(x + step * t, high - 12 * t * (1 - t), z);
                s.With(Rope).Tube(before, at, 0.08f, null, 3);
                before = at;
                // The sixth stretch ends at the next post, so a span has six stretches but five
                // lamps.
                if (i == 6) break;
                // Adding the span shifts the colours by one from post to post, so that
                // neighbouring spans don't repeat the same row.
                var ink = Paper[(span + i) % Paper.Length];
                s.With(ink.Glowing(2.4f)).Egg(at - new Vector3(0, 0.9f, 0), new(0.62f, 0.75f, 0.62f), 0, 8, 6);
                land.Glows.Halo(at - new Vector3(0, 0.9f, 0.8f), 2.8f, ink, 0.3f);
            }
        }
    }

    /// <summary>Whitewashed, with its back to the sea.</summary>
    static void Cottage(LandPiece land, float x, float z, float size, Ink roof)
    {
        var s = land.Shape;
        var y = Ground.Height(x, z);
        s.Vary = 0.06f;
        using (s.Stand(x, y - 0.4f, z, 0, size))
        {
            s.With(Stone).Box(0, 0, 0, 19, 3, 11, 0.3f, Sides.Bottom | Sides.Back);
            s.With(Chalk.Times(0.82f)).Box(0, 6, 0, 18, 10, 10, 0.25f, Sides.Bottom | Sides.Back);
            foreach (var side in (int[])[-1, 1])
            {
                // The wall's front is at -5. Frame, pane and bar lie at -5.12, -5.2 and -5.3, each
                // a little nearer to the viewer, so that none covers the next or flickers with it.
                s.With(Timber.Times(0.6f)).Pane(side * 5.4f - 1.9f, 4.4f, side * 5.4f + 1.9f, 8.8f, -5.12f);
                s.With(LitPane).Pane(side * 5.4f - 1.5f, 4.8f, side * 5.4f + 1.5f, 8.4f, -5.2f);
                s.With(Timber.Times(0.6f)).Box(side * 5.4f, 6.6f, -5.3f, 0.3f, 3.6f, 0.2f, 0.04f);
            }
            s.With(roof.Times(0.8f)).Box(0, 4.4f, -5.2f, 3, 6.4f, 0.5f, 0.2f);
            s.With(Brass).Ball(0.9f, 4.2f, -5.6f, 0.22f, 6, 4);
            s.With(roof).Triangle(new(-9.4f, 11, -5.2f), new(9.4f, 11, -5.2f), new(0, 17.6f, -5.2f), -Vector3.UnitZ);
            foreach (var side in (int[])[-1, 1])
                for (var row = 0; row < 6; row++)
                {
                    // Each row of the roof reaches 0.15 of a row over the next. The topmost ends
                    // at 1.025, just past the ridge, so the two sides cross there and close it.
                    var (low, top) = (row / 6f, (row + 1.15f) / 6f);
                    s.With(roof.Times(0.86f + 0.06f * (row % 3)))
                        .Quad(At(low, -6), At(low, 5.4f), At(top, 5.4f), At(top, -6), Vector3.Normalize(new(side * 0.6f, 0.8f, 0)));

                    // A point on the slope: up runs from the eaves at 0 to the ridge at 1. The
                    // lower edge of a row is lifted by 0.18 and its upper edge slightly lowered,
                    // so a row lies over the one beneath it like shingles.
                    Vector3 At(float up, float depth) =>
                        new(side * 10.4f * (1 - up), 10.4f + 7.4f * up + 0.18f * (1 - (up - low) * 6), depth);
                }
            s.With(Stone).Box(5, 16, 1, 2.4f, 6, 2.4f, 0.25f, Sides.Bottom);
        }
        land.Light(x, y + 6.5f * size, z - 9 * size, "#FFA850", 120, 1.2f, 40, 0.26f);
    }

    static void Rock(LandPiece land, float x, float z, float size, float high)
    {
        var s = land.Shape;
        s.Vary = 0.1f;
        // The random turn is for the rock alone. The little lamp on top gets a block of its own,
        // unturned and with another scale.
        using (s.Stand(x, Tide, z, s.Roll(0, 360)))
        {
            s.With("#5E5484").Lathe([new(size * 1.08f, -6), new(size, high * 0.35f), new(size * 0.9f, high * 0.9f)], 13, 20, 0.16f);
            s.With(Heath.Times(0.9f)).Lathe([new(size * 0.92f, high * 0.86f), new(size * 0.7f, high), new(0, high * 1.04f)], 13, 40, 0.06f);
        }
        // The lamp grows with the distance so that it can still be made out: 1.88 times at z 190,
        // 2.42 times at 460. The halo below rises by 0.02 of z to stay at the glass, at about 24
        // above the rock for 460.
        using (s.Stand(x, Tide + high, z, 0, 1.5f + z * 0.002f))
        {
            s.With(Chalk).Lathe([new(1.9f, 0), new(1.4f, 8), new(2, 8.6f), new(0, 8.8f)], 8, 30);
            s.With(LampGlass).Lathe([new(1.2f, 8.7f), new(1.2f, 11)], 6, 30);
            s.With(Roof).Lathe([new(2, 11), new(0, 13.4f)], 8, 50);
        }
        land.Glows.Halo(new(x, Tide + high + 15 + z * 0.02f, z - 4), 9 + z * 0.02f, "#FFC070", 0.55f);
        // The reflection lies just above the water and in front of the rock's widest part, which
        // would hide it otherwise.
        land.Glows.Patch(new(x, Tide + 1, z - size - 3), new(5, 0, 0), new(0, 2.2f, 0), GlowKind.Halo, "#FFC070", 0.3f);
    }

    static void Lighthouse(LandPiece land, float x, float z, float size)
    {
        var s = land.Shape;
        // Rock puts its own small lamp on top, so a lesser light stands beside the tower.
        Rock(land, x - 24, z + 4, 30, 12);
        s.Vary = 0.04f;
        using (s.Stand(x, Tide, z, 0, size))
        {
            s.With("#5E5484").Lathe([new(17, -4), new(15, 5), new(12, 9), new(0, 9.6f)], 13, 20, 0.14f);
            // Six bands of 6.4 go from 9 up to 47.4. A band ends with the radius the next one
            // starts with, 5.6 after the first, so the wall has no steps.
            for (var i = 0; i < 6; i++)
                s.With(i % 2 == 0 ? Chalk : Red)
                    .Lathe([new(6 - i * 0.4f, 9 + i * 6.4f), new(5.6f - i * 0.4f, 9 + (i + 1) * 6.4f)], 18, 40);
            s.With(Stone).Lathe([new(3.6f, 47), new(5.6f, 48), new(5.6f, 49), new(0, 49.2f)], 18, 30);
            s.With(((Ink)"#FFD890").Glowing(4)).Lathe([new(2.8f, 49), new(3, 55)], 10, 30);
            for (var i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
                s.With(DarkIron).Tube(new(cos * 3.3f, 49, sin * 3.3f), new(cos * 3.3f, 55, sin * 3.3f), 0.2f, null, 4);
                s.With(Brass).Tube(new(cos * 5.3f, 49, sin * 5.3f), new(cos * 5.3f, 51, sin * 5.3f), 0.14f, null, 4);
            }
            s.With(Roof).Lathe([new(4.6f, 55), new(2.6f, 58), new(0.8f, 61), new(0, 62)], 18, 50);
            s.With(Gold).Ball(0, 62.6f, 0, 0.8f, 8, 6);
            // The wall loses 0.5 of its radius every 8 units of height, and the windows move back
            // by the same amount, so they stay at its surface.
            for (var i = 0; i < 4; i++) s.With(LitPane).Box(i % 2 == 0 ? -1 : 1.4f, 14 + i * 8, -5.8f + i * 0.5f, 1.4f, 2.4f, 0.5f, 0.1f);
        }
        // 52 is the middle of the glowing glass, from 49 to 55. At size 1.5 that is 78 above the
        // water, or y 71. Both beams start here and rise slowly to the left and to the right.
        var lamp = new Vector3(x, Tide + 52 * size, z - 6);
        land.Glows.Halo(lamp, 26, "#FFE0A0", 0.7f);
        land.Glows.Ray(lamp, lamp + new Vector3(-420, 44, 60), Vector3.UnitY, 3, 34, "#FFE2A8", 0.34f);
        land.Glows.Ray(lamp, lamp + new Vector3(330, 36, 60), Vector3.UnitY, 3, 28, "#FFE2A8", 0.3f);
    }

    /// <summary>Somebody fishes by lamplight.</summary>
    static void Boat(LandPiece land, float x, float z, float size)
    {
        var s = land.Shape;
        using (s.Stand(x, Tide + 0.2f, z, 0, size))
        {
            s.With(Timber).Sheet(12, 6, (u, v) =>
            {
                var (along, side) = (u * 2 - 1, v * 2 - 1);
                // The hull closes to a point because its width is 0 where along is -1 or 1, and
                // both ends rise by 1.6. The keel lies at -0.6 amidships, the edge at 1.4. Abs is
                // needed: Pow of a negative number with the exponent 1.6 gives NaN.
                return new(
                    along * 7, 2 * MathF.Pow(MathF.Abs(side), 1.6f) + 1.6f * along * along * along * along - 0.6f,
                    side * 2.2f * (1 - MathF.Pow(MathF.Abs(along), 3)));
            });
            s.With(Timber.Times(0.7f)).Tube(new(0.6f, 0, 0), new(0.6f, 11, 0), 0.24f, 0.16f, 5);
            s.With(Cream.Times(0.8f)).Sheet(4, 5, (u, v) => new(0.9f + u * 5 * (1 - v * 0.7f), 3 + v * 7.4f, 0.8f * MathF.Sin(u * 3)));
            s.With(LampGlass).Ball(-5.6f, 4.4f, 0, 0.7f, 7, 5);
            s.With(Timber.Times(0.7f)).Tube(new(-5.4f, 0.6f, 0), new(-5.6f, 3.8f, 0), 0.16f, null, 4);
        }
        // The ball of the lamp in land coordinates, brought 2 forward. The patch after it keeps x
        // and z but lies on the water as the reflection.
        var lamp = new Vector3(x - 5.6f * size, Tide + 4.4f * size, z - 2);
        land.Glows.Halo(lamp, 6 * size, "#FFB862", 0.5f);
        land.Glows.Patch(lamp with { Y = Tide + 0.6f }, new(2.4f * size, 0, 0), new(0, 1.4f, 0), GlowKind.Halo, "#FFB862", 0.35f);
    }
}
