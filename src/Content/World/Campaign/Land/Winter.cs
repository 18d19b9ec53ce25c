/*
 * Builds the scenery that only a winter chapter adds and hands it out as named model parts. Parts
 * is the way in: it runs the builders one after another while the caller enumerates, with shelves
 * and sea taken from the chapter and the rest from the Winter record. Flat solid things collect in
 * Faces, soft light in Glows, frozen falls in a Shape, and the northern lights write their
 * vertices themselves. Chance comes from Dice and Waves, keyed by place or number, so that
 * neighbours which ask for the same corner get the same answer.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Campaign;

/// <summary>A mountain behind the sea: where it is seen, how high it is, and how far it reaches to each side.</summary>
readonly record struct Peak(float X, float Height, float Width);

/// <summary>A curtain of northern light: where its hem is seen on both sides, how far that bends down, and how high it is.</summary>
readonly record struct Veil(Vector2 Left, Vector2 Right, float Bend, float High, Ink Low, Ink Top, float Strength);

/// <summary>What a hard winter brings: mountains and northern lights behind the sea, floes on it, frozen falls, and mist.</summary>
sealed record Winter(Peak[] Peaks, Veil[] Veils, (int Shelf, float East, float Width)[] Falls, Ink Mist);

/// <summary>Makes what only chapters in winter have.</summary>
sealed class WinterLand(Chapter chapter, Winter winter)
{
    /// <summary>Snow falls this far until the same flakes begin anew, and the wind takes them along.</summary>
    public static readonly Vector2 Fall = new(9, -52);

    const float Deep = 12, VeilDistance = 150;

    static readonly Vector3 Snow = ((Ink)"#C4D4F0").Colour, Rock = ((Ink)"#54648C").Colour, Foot = ((Ink)"#7C98BC").Colour,
        Glint = ((Ink)"#F0D8E4").Colour, Ice = ((Ink)"#9CC8DC").Colour, Brink = ((Ink)"#3E86A4").Colour;

    /// <summary>
    /// Each mesh is built when the caller reaches it, and a second enumeration builds them all
    /// again. At least one peak, one veil and one shelf are needed: Mountains and Floes take a Max
    /// over peaks and shelves, and Shimmer reads the first veil.
    /// </summary>
    public IEnumerable<ModelPart> Parts()
    {
        yield return Part(ChapterLand.Solid, Mountains());
        yield return Part(ChapterLand.Solid, Floes());
        yield return Part(ChapterLand.Solid, Shores());
        yield return Part(ChapterLand.Light, Shimmer());
        foreach (var ice in chapter.Shelves.Where(shelf => shelf.Soils is not null)) yield return Part(ChapterLand.Solid, Cracks(ice));
        foreach (var veil in winter.Veils) yield return Part(ChapterLand.Veil, Curtain(veil));
        // The first number of a fall is an index into chapter.Shelves, so whoever reorders the
        // shelves moves the frozen falls to other land.
        foreach (var (shelf, east, width) in winter.Falls)
            yield return Part(ChapterLand.Solid, FrozenFall(chapter.Shelves[shelf], east, width));
        yield return Part(ChapterLand.Snow, Flakes());
    }

    static ModelPart Part(string name, Mesh mesh) => new(name, mesh, mesh);

    /// <summary>One folded sheet of flat faces.</summary>
    Mesh Mountains()
    {
        const float step = 1.7f;
        // Peaks are given as they are seen, so Outlook.On turns each X into one that Place can
        // compare with its corners. Height and width are used as they are.
        var (faces, south) = (new Faces(), chapter.SeaEnd - 2);
        (float X, float Height, float Width)[] peaks =
            [.. winter.Peaks.Select(peak => (Outlook.On(peak.X, 180, 0).X, peak.Height, peak.Width))];
        for (var x = -78f; x < 78; x += step)
            for (var z = south; z < south + Deep; z += step)
            {
                Vector3 a = Place(x, z), b = Place(x + step, z), c = Place(x + step, z + step), d = Place(x, z + step);
                Face(a, b, c);
                Face(a, c, d);
            }
        return faces.ToMesh();

        // Moves a grid corner by dice taken from its own place, rounded to tenths. The cells
        // around a corner thus shift it alike, and the sheet gets no gaps.
        Vector3 Place(float x, float z)
        {
            var dice = new Int2((int)MathF.Round(x * 10), (int)MathF.Round(z * 10));
            Vector2 at = new(x + (dice.Dice(1) - 0.5f) * step * 0.7f, z + (dice.Dice(2) - 0.5f) * step * 0.7f);
            // middle is 0 at the near and the far edge and 1 halfway. Times 1.5 and cut off at 1,
            // it keeps the full height over the middle third, while the edges sink to 0.8 below
            // the sea.
            var middle = 1 - MathF.Abs((at.Y - south) * 2 / Deep - 1);
            // Is 1 where the wave passes 0.5 and falls off to either side, which folds a soft wave
            // into a sharp crest.
            var ridge = 1 - MathF.Abs(2 * Waves.At(at, 7, 31, 2) - 1);
            // Each peak is a tent, with its full height at its X and nothing from Width onwards:
            // Height 10 and Width 20 give 7.5 to a corner 5 away. The highest tent counts, not the
            // sum, so peaks that overlap do not pile up.
            var high = peaks.Max(peak => peak.Height * MathF.Max(0, 1 - MathF.Abs(at.X - peak.X) / peak.Width));
            return new(at.X, Ground.Sea - 0.8f + MathF.Min(1, middle * 1.5f) * (1.2f + high * (0.55f + 0.6f * ridge)), at.Y);
        }

        void Face(Vector3 a, Vector3 b, Vector3 c)
        {
            // The cross product may point down, so it is turned up before its Y is read as
            // flatness. Flat and high faces get more snow: a normal Y of 0.3 at height 5 gives 0.3
            // + 0.4 = 0.7 of it. Below height 1 the colour slides towards Foot.
            var normal = Vector3.Normalize(Vector3.Cross(c - a, b - a));
            if (normal.Y < 0) normal = -normal;
            var high = (a.Y + b.Y + c.Y) / 3;
            var colour = Vector3.Lerp(
                Foot, Vector3.Lerp(Rock, Snow, Math.Clamp((normal.Y - 0.2f) * 3 + high * 0.08f, 0, 1)), Math.Clamp(high, 0, 1));
            // the folds end in the mist
            normal = Vector3.Normalize(Vector3.Lerp(new(0, 0.5f, -0.8f), normal, Math.Clamp(high / 3.4f, 0, 1)));
            // This asks the normal that the mist has already bent. The share of the glint grows
            // with height and stays at 0.8 from 7.2 upwards.
            if (Vector3.Dot(normal, MapLight.ToKey) > 0.55f) colour = Vector3.Lerp(colour, Glint, Math.Clamp(high / 9, 0, 0.8f));
            faces.Add(a, b, c, normal, colour);
        }
    }

    /// <summary>Ice that holds on to the land.</summary>
    Mesh Shores()
    {
        var faces = new Faces();
        foreach (var shelf in chapter.Shelves)
        {
            var (inner, outer) = (shelf.Around(-0.6f), shelf.Around(1.3f));
            // All outer points move before any face is built, because each face also uses the next
            // point, and the last one uses the first. A dice of 0 draws a point in by a fifth of
            // the gap, a dice of 1 pushes it out by half.
            for (var i = 0; i < inner.Length; i++) outer[i] += (outer[i] - inner[i]) * (0.7f * new Int2(i, shelf.Salt).Dice(2) - 0.2f);
            for (var i = 0; i < inner.Length; i++)
            {
                var next = (i + 1) % inner.Length;
                Vector3 a = On(inner[i], 0.24f), b = On(inner[next], 0.24f), c = On(outer[next], 0.16f), d = On(outer[i], 0.16f);
                var colour = Vector3.Lerp(Ice, Snow, 0.4f + 0.5f * new Int2(i, shelf.Salt).Dice(4));
                faces.Add(a, b, c, Vector3.UnitY, colour);
                faces.Add(a, c, d, Vector3.UnitY, colour);
                if (outer[i].Y < shelf.At.Y) faces.Add(d, c, On(outer[next], -0.1f), new(0, 0.2f, -1), Brink);
            }
        }
        return faces.ToMesh();

        static Vector3 On(Vector2 place, float high) => new(place.X, Ground.Sea + high, place.Y);
    }

    /// <summary>Plates of ice, closer together near the land.</summary>
    Mesh Floes()
    {
        const float step = 4.5f;
        var faces = new Faces();
        for (var x = -62f; x < 62; x += step)
            for (var z = -40f; z < chapter.SeaEnd - 1; z += step)
            {
                var dice = new Int2((int)(x * 7), (int)(z * 7));
                var at = new Vector2(x + dice.Dice(1) * step, z + dice.Dice(2) * step);
                // Within grows towards the inside of a shelf, so the highest value belongs to the
                // nearest land and is negative out at sea.
                var shore = chapter.Shelves.Max(shelf => shelf.Within(at));
                // The dice multiplied by itself makes big floes rarer: 0.5 adds 0.475 here, not
                // 0.95.
                var size = 0.7f + 1.9f * dice.Dice(3) * dice.Dice(3) + (shore > -5 ? 0.4f : 0);
                // A floe keeps 1.8 and its own size away from land: with size 1 it is dropped when
                // shore is above -2.8. The waves gather the rest in fields, and near land 0.36 is
                // enough for them instead of 0.48.
                if (shore > -1.8f - size || Waves.At(at, 13, 41, 2) + (shore > -6 ? 0.12f : 0) < 0.48f) continue;
                Floe(at, size, dice);
            }
        return faces.ToMesh();

        void Floe(Vector2 at, float size, Int2 dice)
        {
            const int corners = 6;
            // The sides reach from above the water to below it, so that no gap shows under a floe.
            var (top, low) = (Ground.Sea + 0.2f, Ground.Sea - 0.1f);
            var colour = Vector3.Lerp(Ice, Snow, dice.Dice(5)) * (0.8f + 0.25f * dice.Dice(6));
            // Chance turns a corner by no more than a share of 0.7 of a sixth, so it does not
            // overtake the next one and the outline keeps its order.
            var edge = Enumerable.Range(0, corners).Select(i =>
            {
                var (sin, cos) = MathF.SinCos((i + 0.7f * new Int2(dice.x + i, dice.y).Dice(8)) * MathF.Tau / corners);
                return at + new Vector2(cos, sin * 0.85f) * (size * (0.75f + 0.35f * new Int2(dice.x, dice.y + i).Dice(9)));
            }).ToArray();
            for (var i = 0; i < corners; i++)
            {
                var (a, b) = (edge[i], edge[(i + 1) % corners]);
                faces.Add(new(at.X, top, at.Y), new(a.X, top, a.Y), new(b.X, top, b.Y), Vector3.UnitY, colour);
                var outward = Vector2.Normalize((a + b) / 2 - at);
                if (outward.Y > 0.1f || at.Y > 6) continue; // nobody sees the back, nor an edge that far away
                Vector3 normal = new(outward.X, 0.1f, outward.Y);
                faces.Add(new(a.X, top, a.Y), new(b.X, top, b.Y), new(b.X, low, b.Y), normal, Brink);
                faces.Add(new(a.X, top, a.Y), new(b.X, low, b.Y), new(a.X, low, a.Y), normal, Brink);
            }
        }
    }

    /// <summary>Mist at the foot of the mountains, and what the northern lights lay on the sea.</summary>
    Mesh Shimmer()
    {
        var light = new Glows();
        // Patches 12 wide stand 8 apart, so they overlap and look like one bank.
        for (var x = -72f; x < 76; x += 8)
            light.Patch(
                new(x, Ground.Sea + 0.3f, chapter.SeaEnd - 2.6f), new(12, 0, 0), new(0, 2.4f, 0), GlowKind.Spot, winter.Mist, 0.3f);
        foreach (var (x, z, wide, strength) in ((float, float, float, float)[])[(-38, 24, 24, 0.5f), (2, 22, 22, 0.42f),
            (34, 20, 22, 0.5f), (30, -8, 20, 0.2f)])
            light.Patch(new(x, Ground.Sea + 0.24f, z), new(wide, 0, 0), new(0, 0, 13), GlowKind.Spot, winter.Veils[0].Low, strength * 0.3f);
        return light.ToMesh();
    }

    /// <summary>Ice has cracked all around what stands in it.</summary>
    static Mesh Cracks(Shelf ice)
    {
        var faces = new Faces();
        for (var i = 0; i < 17; i++)
        {
            var (turn, dice) = (i * MathF.Tau / 17, new Int2(i, ice.Salt));
            // The cracks start on an oval that reaches 4.5 to the sides and 3.15 in depth. turn is
            // then the direction away from its middle, and each step bends it a little, so they
            // run outwards.
            var at = ice.At + new Vector2(0, 1) + 4.5f * new Vector2(MathF.Cos(turn), MathF.Sin(turn) * 0.7f);
            for (var step = 0; step < 5; step++)
            {
                turn += (new Int2(i, step).Dice(3) - 0.5f) * 1.3f;
                var next = at + new Vector2(MathF.Cos(turn), MathF.Sin(turn)) * (1 + 2 * dice.Dice(step));
                // Ends the crack before it runs over the edge of the shelf. If the first step
                // already comes too near, nothing is drawn.
                if (ice.Within(next) < 0.2f) break;
                // Stands at right angles to the step and is half the width of the crack, from 0.13
                // at the first step down to 0.05 at the fifth.
                var side = Vector2.Normalize(new(at.Y - next.Y, next.X - at.X)) * (0.13f - step * 0.02f);
                faces.Add(On(at - side), On(at + side), On(next), Vector3.UnitY, Snow);
                faces.Add(On(at - side), On(next), On(next - side * 0.7f), Vector3.UnitY, Snow);
                at = next;
            }
        }
        return faces.ToMesh();

        Vector3 On(Vector2 place) => new(place.X, ice.Top + 0.03f, place.Y);
    }

    /// <summary>Rays beside rays, brightest at the hem.</summary>
    static Mesh Curtain(Veil veil)
    {
        const int columns = 110;
        List<Vertex> vertices = [];
        List<int> indices = [];
        for (var i = 0; i <= columns; i++)
        {
            var t = (float)i / columns;
            var fold = MathF.Sin(t * 9 + veil.High) * 7 + MathF.Sin(t * 23) * 3;
            // 4t(1 - t) is 0 at both ends and 1 in the middle, so the ends stay at Left and Right,
            // apart from the folds, and the middle sinks by the whole Bend. Y grows downwards
            // here, which is why the rays subtract their height.
            var hem = Vector2.Lerp(veil.Left, veil.Right, t) + new Vector2(0, veil.Bend * 4 * t * (1 - t) + fold);
            // ends lets the curtain fade in over its first sixth and out over its last.
            var (rays, ends) = (Waves.At(new(i, veil.High), 9, 71, 3), MathF.Min(1, MathF.Min(t, 1 - t) * 6));
            var high = veil.High * (0.55f + 0.8f * rays);
            var strength = veil.Strength * ends * (0.25f + 1.5f * rays * rays);
            foreach (var (up, v, ink) in ((float, float, Ink)[])[(-0.09f, 1, veil.Low), (0, -1, veil.Low),
                (0.4f, -0.1f, veil.Low.Towards(veil.Top, 0.6f)), (1, 1, veil.Top)])
                vertices.Add(new(
                    Outlook.Behind(hem.X + up * high * 0.16f, hem.Y - up * high, VeilDistance), new(0, v, 0), ink.Colour, default,
                        glow: strength));
            if (i == 0) continue;
            for (var row = 0; row < 3; row++)
            {
                // Each column has put down four vertices, so a is this row in the column before
                // and a + 4 the same row in this one. For column 1 and row 0 that gives 0, 1, 5
                // and 0, 5, 4. Another number of rows changes the 4, the 5 and the loop.
                var a = (i - 1) * 4 + row;
                indices.AddRange([a, a + 1, a + 5, a, a + 5, a + 4]);
            }
        }
        return new([.. vertices], [.. indices]);
    }

    /// <summary>It stopped in the middle of a sentence: pillars of ice, with some light left in them.</summary>
    Mesh FrozenFall(Shelf from, float east, float width)
    {
        var s = new Shape(11);
        // Walks from the middle of the shelf towards the viewer in steps of 0.1 until it is off
        // the land. If east already lies outside the shelf, the edge stays at the middle.
        var edge = from.At.Y;
        while (from.Within(new(east, edge)) > 0) edge -= 0.1f;
        var high = from.Top - Ground.Sea;
        for (var i = 0; i < 15; i++)
        {
            // u runs from -1 to 1 over the fifteen pillars. The middle one, with u = 0, stands 1.6
            // before the edge and the outer ones 0.5, so the fall bulges. Every third pillar hangs
            // lower by a fifth of the drop.
            var (u, dice) = (i / 7f - 1, new Int2(i, 5));
            var (x, z, deep) = (east + u * width, edge - 0.5f - 1.1f * (1 - u * u),
                high * (0.62f + 0.42f * dice.Dice(1)) + (i % 3 == 0 ? high * 0.2f : 0));
            var thick = width * (0.11f + 0.1f * dice.Dice(2));
            s.With(((Ink)"#8CD0E8").Times(0.85f + 0.4f * dice.Dice(3)).Shiny(0.7f).Glowing(0.16f)).Tube(
                [new(x, from.Top + 0.1f, edge + 0.5f), new(x, from.Top - 0.5f, z), new(x + 0.1f, from.Top - deep * 0.5f, z - 0.3f),
                    new(x, from.Top - deep, z - 0.35f)],
                [thick, thick * 1.25f, thick, 0.04f], 6, false);
        }
        for (var i = 0; i < 7; i++)
            s.With("#D8E8F8").Egg(
                new(east + (i / 3f - 1) * width * 1.1f, Ground.Sea + 0.1f, edge - 1.9f - i % 2 * 0.5f), new(0.9f, 0.8f, 0.7f), 0.3f, 7, 4);
        // Gives each corner the skylight that Faces gives its own. This has to come after the last
        // pillar and lump, since it changes only corners that are already there.
        for (var i = 0; i < s.Corners.Count; i++) s.Corners[i] = s.Corners[i] with
        {
            Light = MapLight.Skylight(s.Corners[i].Normal),
            Key = 1
        };
        return s.ToMesh();
    }

    /// <summary>Everything twice, one above the other, so that nobody sees where it begins anew.</summary>
    static Mesh Flakes()
    {
        var flakes = new Glows();
        for (var i = 0; i < 150; i++)
        {
            var dice = new Int2(i, 77);
            var (at, size) = (Outlook.Behind(1500 * dice.Dice(1) - 110, 360, 42 + 36 * dice.Dice(2)), 0.05f + 0.07f * dice.Dice(4));
            // Spreads the flakes over the height of one Fall, so that a copy one Fall away
            // continues them without a gap.
            at.Y += Fall.Y * (dice.Dice(3) - 0.5f);
            // The second copy stands 52 higher and 9 to the side. When the flakes have moved by
            // Fall, it is exactly where the first one began, so whoever moves them must use that
            // same vector.
            foreach (var copy in (int[])[0, 1])
                flakes.Patch(
                    at - new Vector3(Fall.X, Fall.Y, 0) * copy, new(size, 0, 0), new(0, size, 0), GlowKind.Spot, "#DCEBFF", 0.75f);
        }
        return flakes.ToMesh();
    }

    /// <summary>Flat faces in the open, each with a light of its own.</summary>
    sealed class Faces
    {
        readonly List<Vertex> vertices = [];

        public void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Vector3 colour)
        {
            // Puts the corners in the order that fits the normal, so callers may pass them either
            // way round.
            if (Vector3.Dot(Vector3.Cross(c - a, b - a), normal) < 0) (b, c) = (c, b);
            var light = MapLight.Skylight(normal);
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c]) vertices.Add(new(corner, normal, colour, light, joint: 1));
        }

        /// <summary>
        /// No corner is shared, because each face has its own normal and colour. The indices
        /// therefore just count up.
        /// </summary>
        public Mesh ToMesh() => new([.. vertices], [.. Enumerable.Range(0, vertices.Count)]);
    }
}
