/*
 * Draws the plants, crystals, rocks and small dwellings around the houses, along with the planks,
 * posts and lanterns of the ways. Each public method adds solids to p.Shape, and most add halos,
 * pools or lights to the piece as well. What Variant means differs: in Post and Lantern, through
 * IsDark, 1 is the dark state, while elsewhere it picks colours, sizes or positions. Mushroom,
 * Chair and Stone draw single parts for the methods above them.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>What grows, hangs and shines in the Noon Well, and what its ways are made of.</summary>
static class DeepWilds
{
    static readonly Ink Root = "#7A5E50", Rock = "#4A6478";

    /// <summary>The trees of those who have no sun.</summary>
    [MapPiece("campaign-deep-mushrooms", Variants = 5)]
    public static void Mushrooms(MapPiece p)
    {
        Ink[] caps = ["#E0526E", "#F08A5A", "#C45CC0", "#E8B04E", "#E0526E"];
        var s = p.Shape;
        var count = p.Far ? 2 : 4;
        for (var i = 0; i < count; i++)
        {
            // Steps of 2.4 radians with a radius that grows by sqrt(i) keep the mushrooms apart.
            // The first has radius 0, so the big one that shines stands in the middle, and the
            // variant turns the others around it.
            var (sin, cos) = MathF.SinCos(i * 2.4f + p.Variant);
            var (x, z, size) = (cos * 2.5f * MathF.Sqrt(i), sin * 2.2f * MathF.Sqrt(i), i == 0 ? s.Roll(1.5f, 1.9f) : s.Roll(0.5f, 1));
            // The whole-number division gives the first three the variant's colour and the fourth
            // the next one. The remainder brings variant 4 back to the start: (4 + 1) % 5 is 0.
            Mushroom(p, x, z, size, caps[(p.Variant + i / 3) % 5], i == 0);
        }
    }

    /// <summary>
    /// Draws one mushroom at a random turn. One that shines gets a rounder stem top to bottom cap,
    /// spots when near, and a halo and pool in the colour of its cap.
    /// </summary>
    static void Mushroom(MapPiece p, float x, float z, float size, Ink cap, bool shines)
    {
        var (s, sides) = (p.Shape, p.Far ? 6 : shines ? 10 : 7);
        using (s.Stand(x, 0, z, s.Roll(0, 360), size))
        {
            s.With("#E6DCCB").Tube([new(0, -0.2f, 0), new(0, 3.6f, 0)], [0.62f, 0.46f], 5, false);
            s.With(((Ink)"#FFD9A8").Glowing(0.5f)).Lathe([new(0.4f, 3.7f), new(2.3f, 3.3f)], sides, 60);
            s.With(cap.Glowing(0.18f)).Lathe([new(2.3f, 3.25f), new(2.35f, 3.7f), new(1.6f, 5), new(0, 5.7f)], sides, 70);
            if (!p.Far && shines)
                foreach (var (turn, high, far) in ((float, float, float)[])[(200, 4.6f, 1.75f), (265, 4.9f, 1.55f), (320, 4.4f, 1.9f)])
                {
                    // The spots' distances put their centres just inside the cap, which is about
                    // 1.83 wide at height 4.6 where the spot is at 1.75. They look set into the
                    // skin and do not float.
                    var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
                    s.With("#FFF0DC").Ball(cos * far, high, sin * far, 0.34f, 5, 3);
                }
        }
        if (!shines) return;
        // Halo and pool are outside the scaled Stand, so position and radius are multiplied by
        // size here. At size 1.5 the halo is at height 4.65 with a radius of 5.4.
        p.Glows.Halo(new(x, 3.1f * size, z - 2), 3.6f * size, cap, 0.2f);
        p.Pool(x, z - 0.6f, 4.4f * size, cap, 0.22f);
    }

    /// <summary>
    /// Seen from far this piece is empty. Even variants are blue and odd ones violet, and the size
    /// grows from 0.9 to 1.26 over the four.
    /// </summary>
    [MapPiece("campaign-deep-crystals", Variants = 4)]
    public static void CrystalBeds(MapPiece p)
    {
        if (p.Far) return;
        Ink ink = p.Variant % 2 == 0 ? "#57D3F2" : "#9C8CFF";
        p.Shape.CrystalGroup(0, 0, 0, 0.9f + p.Variant * 0.12f, ink.Shiny(0.6f).Glowing(0.7f), 5);
        p.Shape.Boulder(2.4f, 0, 1, 1.2f, 1.2f, Rock, 5);
        p.Glows.Halo(new(0, 2, -1), 4, ink, 0.3f);
        p.Pool(0, -0.4f, 5, ink, 0.36f);
    }

    /// <summary>They hang from the roof, which nobody has ever seen. Their tips are at the bottom.</summary>
    [MapPiece("campaign-deep-teeth", Variants = 3, Turns = true)]
    public static void Teeth(MapPiece p)
    {
        var s = p.Shape;
        for (var i = 0; i < 5; i++)
        {
            // The tooth with i = 1 + Variant hangs lowest, and each step away from it lifts the
            // tip by 4, plus up to 2 at random. Variant 0 gives 4, 0, 4, 8 and 12 before the
            // random part.
            var (x, tip, wide) = ((i - 2) * 6.4f + s.Roll(-1, 1), MathF.Abs(i - 1 - p.Variant) * 4 + s.Roll(0, 2), s.Roll(4.4f, 6));
            using (s.Move(x, tip, s.Roll(-2, 2)))
                s.With(((Ink)"#16263A").Times(s.Roll(0.8f, 1.2f))).Lathe(
                    [
                        new(0.1f, 0), new(wide * 0.2f, 3.6f), new(wide * 0.34f, 8), new(wide * 0.62f, 15), new(wide, 26),
                        new(wide * 1.3f, 44)],
                    7, 20, 0.16f);
            // worms that glow are the only stars here
            s.With(((Ink)"#8FEAFF").Glowing(1.6f)).Ball(x, tip - 0.3f, 0, 0.5f, 4, 3);
            p.Glows.Halo(new(x, tip, -2), 3, "#57D3F2", 0.35f);
        }
    }

    /// <summary>People who came later live in the wall, like swallows.</summary>
    [MapPiece("campaign-deep-nest", Variants = 3)]
    public static void Nest(MapPiece p)
    {
        // One roof for each of the three variants; a fourth variant would need a fourth colour, or
        // the index runs past the end. Variant 1 is just a roof here, so the windows and the light
        // are on in all of them.
        Ink[] roofs = ["#B8563E", "#3F8C86", "#8E5CA8"];
        var s = p.Shape;
        s.With("#9C8878").Egg(new(0, 0, 1), new(3.6f, 2, 3), 4.6f, 9, 6);
        s.With("#C8B49C").Lathe([new(3, 0.4f), new(2.8f, 4.6f), new(0, 4.8f)], 9, 40);
        s.With(roofs[p.Variant]).Lathe([new(4.2f, 4.3f), new(2.4f, 6.4f), new(0, 9.4f)], 9, 50);
        s.LitPane(-1.2f, 1.5f, -2.9f, 1.5f, 2.2f);
        s.LitPane(1.3f, 1.5f, -2.9f, 1.3f, 1.6f);
        s.With(Timber).Box(0, 0.7f, -3.6f, 6, 0.4f, 1.6f, 0.05f);
        p.Light(0, 2.6f, -5, "#FFB155", 60, 0.6f, 24, 8);
    }

    /// <summary>Grass grows only where the light falls. There is one tree, one sheep, and a list for the chairs.</summary>
    [MapPiece("campaign-deep-noon")]
    public static void Noon(MapPiece p)
    {
        var s = p.Shape;
        s.With("#6FA63E").Lathe([new(11.4f, 0.1f), new(10.6f, 0.7f), new(0, 1)], p.Far ? 10 : 22, 40, 0.08f);
        // The lighter grass starts at 0.9, where the lower mound is at about 0.79, so it lies on
        // top and is not swallowed.
        s.With("#86BC4C").Lathe([new(7.6f, 0.9f), new(0, 1.1f)], p.Far ? 8 : 16, 40, 0.16f);
        using (s.Move(3.6f, 0.8f, 3.4f))
        {
            s.With("#7A5238").Tube([new(0, -0.4f, 0), new(0.4f, 3.6f, 0), new(0.1f, 6.4f, 0)], [1.1f, 0.75f, 0.55f], 7, false);
            foreach (var (x, y, z, r) in ((float, float, float, float)[])[(0, 9, 0, 4.2f), (-3, 7.6f, -0.8f, 2.8f), (3.2f, 8, 0.2f, 2.9f),
                (0.6f, 12, 0.4f, 2.7f)])
            {
                s.With(((Ink)"#5E9E3C").Times(s.Roll(0.9f, 1.16f))).Egg(new(x, y, z), new(r, r * 0.86f, r), 0, 8, 5);
            }
            foreach (var (x, y) in ((float, float)[])[(-2.4f, 7.4f), (1.8f, 9.4f), (-0.4f, 11), (3.6f, 7.2f)])
                s.With(((Ink)"#E8503C").Glowing(0.3f)).Ball(x, y, -3.6f, 0.55f, 5, 4);
        }
        using (s.Stand(-6.6f, 1, 2.4f, 20, 1.2f))
        {
            s.With(Cream).Egg(new(0, 1.6f, 0), new(1.9f, 1.4f, 1.3f), 1, 8, 5);
            s.With("#3E3844").Ball(1.8f, 2, -0.4f, 0.7f, 6, 4);
        }
        for (var i = 0; i < 4; i++) Chair(s, -5.6f + i * 3.5f, -4.6f - (i % 2) * 0.9f, i);
    }

    /// <summary>
    /// The number, from 0 to 3, picks the cloth, turns the chair (14, 5, -4 and -13 degrees) and
    /// decides who sits: even chairs are taken, odd ones empty. A number of 4 would run past the
    /// cloths.
    /// </summary>
    static void Chair(Shape s, float x, float z, int number)
    {
        Ink[] cloths = ["#D2492E", "#3F6FB0", "#E8B030", "#2BA090"];
        using var _ = s.Stand(x, 0.8f, z, 14 - number * 9, 1.1f);
        foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 1.05f, 0, -1.4f), new(side * 1.05f, 3, 1.4f), 0.16f, null, 4);
        // The cloth rises 2.5 while it goes back 2.5, so (0, 1, -1) is exactly square to it, and
        // it is brought to length 1 first.
        s.With(cloths[number]).Quad(new(-0.95f, 0.5f, -1.2f), new(0.95f, 0.5f, -1.2f), new(0.95f, 3, 1.3f), new(-0.95f, 3, 1.3f),
            Vector3.Normalize(new(0, 1, -1)));
        if (number % 2 == 1) return;
        s.With(Skin).Ball(0, 3, 0.5f, 0.62f, 6, 4);
        s.With(Cream).Egg(new(0, 1.7f, -0.3f), new(0.75f, 0.6f, 1.2f), 0.3f, 6, 4);
    }

    /// <summary>A root that grew across. People have flattened the top.</summary>
    [MapPiece("campaign-deep-plank", Variants = 3, Turns = true)]
    public static void Plank(MapPiece p)
    {
        var s = p.Shape;
        // The variants differ in brightness alone: 1.13, 1.25 and 1.37 times the root colour.
        s.With(Root.Times(1.25f + 0.12f * (p.Variant - 1))).Tube(
            [new(-5.2f, -0.9f, 0.4f), new(-2.4f, -0.2f, -0.2f), new(2.2f, -0.2f, 0.3f), new(5.4f, -1, -0.3f)], [0.9f, 1.5f, 1.4f, 0.8f], 6);
        foreach (var side in (int[])[-1, 1])
            s.With(Root.Times(0.85f)).Tube([new(side * 4.2f, -1.2f, -2.4f), new(side * 4.4f, -1, 2.4f)], [0.7f, 0.7f], 5, false);
    }

    /// <summary>
    /// A root that holds up a small stone. The stone starts at 3.4, a little below the root's end
    /// at 3.6, so no gap shows; it reaches 6.6, and the light at 5 is in its middle.
    /// </summary>
    [MapPiece("campaign-deep-post", Sleeps = true, Turns = true)]
    public static void Post(MapPiece p)
    {
        var s = p.Shape;
        s.With(Root).Tube([new(0, -3, 0), new(0.4f, 0.6f, 0), new(0, 3.6f, 0)], [0.9f, 0.65f, 0.5f], 6, false);
        Stone(p, 0, 3.4f, 0.8f);
        if (!IsDark(p)) p.Light(0, 5, 0, "#57D3F2", 30, 0.6f, 20, 5);
    }

    /// <summary>
    /// The larger kin of Post, on a stone foot, with a pool of light on the ground as well. The
    /// crystal runs from 3.8 to 8.8, so the light at 6.4 is again near its middle.
    /// </summary>
    [MapPiece("campaign-deep-lantern", Sleeps = true, Turns = true)]
    public static void Lantern(MapPiece p)
    {
        var s = p.Shape;
        s.With(Rock.Times(1.1f)).Lathe([new(1.7f, -0.3f), new(1, 1), new(0.55f, 3.4f), new(0.7f, 4.2f), new(0, 4.3f)], 7, 30, 0.08f);
        Stone(p, 0, 3.8f, 1.25f);
        if (IsDark(p)) return;
        p.Light(0, 6.4f, 0, "#57D3F2", 46, 0.7f, 24, 8);
        p.Pool(0, -0.4f, 9, "#3FB8D8", 0.5f);
    }

    /// <summary>
    /// Sets the ink first and draws afterwards, as the ink carries into the Stand block. The
    /// crystal is 4 high before size is applied, and in the dark it keeps a dull shine without the
    /// glow.
    /// </summary>
    static void Stone(MapPiece p, float x, float y, float size)
    {
        var s = p.Shape;
        s.With(IsDark(p) ? ((Ink)"#2E4C66").Shiny(0.4f) : ((Ink)"#8FEAFF").Shiny(0.3f).Glowing(2.2f));
        using (s.Stand(x, y, 0, 0, size)) s.Lathe([new(0.5f, 0), new(1, 1.2f), new(0.8f, 2.6f), new(0, 4)], 6, 1);
    }
}
