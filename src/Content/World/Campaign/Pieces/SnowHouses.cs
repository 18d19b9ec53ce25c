/*
 * Draws the houses of a snowbound street as map pieces, and the snow that lies on them. A piece
 * fills p.Shape with its ground and walls first, mostly through the helpers in Houses, and then
 * with the thing that sets it apart, such as a bell, a bath or a slide. Drift heaps snow and
 * Blanket lays it over a roof; both take their measures from the caller, so these must be kept in
 * step with what lies beneath. People and halos are left out when IsDark(p) holds, and p.Far thins
 * out many of the round parts.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>Who lives under the Eiderdown.</summary>
static class SnowHouses
{
    /// <summary>
    /// Drifts, blankets, the rails of the slide and the yards of the ship all take this ink, so a
    /// change here shows on each of them.
    /// </summary>
    public static readonly Ink Snow = "#E6EEFB";

    static readonly Ink Trampled = "#A9B8D2", Log = "#9A6440", Stone = "#9AA0B4";

    /// <summary>It warms the whole street, one ember at a time.</summary>
    [MapPiece("campaign-snow-1", Sleeps = true)]
    public static void TheStoveOnTheRoof(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, Trampled);
        Room(p, 0, 0.6f, 10.4f, 6.2f, -3, 3.4f, "#FF9A48", "#C89A74", Log);
        // The slab ends at 8, which is where the stove's block starts, so its feet stand on the
        // roof. The drifts are set at 7.8, slightly sunk, so that they do not seem to hover.
        s.With(Log).Box(0, 7.5f, 0.2f, 13.4f, 1, 8.4f, 0.2f);
        Drift(s, new(-4.6f, 7.8f, 1.6f), new(2.6f, 1.4f, 2.6f));
        Drift(s, new(5, 7.8f, 1.8f), new(2.2f, 1.2f, 2.4f));
        // it has legs, a door, and an opinion about where the heat should go
        using (s.Move(0, 8, 0))
        {
            // Scaling one corner by 0.7 at the top and by about 1.25 at the foot splays the leg
            // outwards: -2.6 becomes -1.82 above and -3.25 below.
            foreach (var (x, z) in ((float, float)[])[(-2.6f, -1.8f), (2.6f, -1.8f), (-2.6f, 2), (2.6f, 2)])
                s.With(DarkIron).Tube(new(x * 0.7f, 2.4f, z * 0.7f), new(x * 1.25f, 0, z * 1.2f), 0.5f, 0.4f, 5);
            s.With(DarkIron.Times(0.9f))
                .Lathe([new(0, 1.4f), new(3.2f, 2), new(3.9f, 4), new(3.6f, 6), new(2.4f, 7.2f), new(0, 7.6f)], p.Far ? 8 : 13, 40);
            // The barrel is 3.9 at its widest, so the fire at -3.95 just clears it, and the bars
            // at -4.1 stand before the fire.
            s.With(Lit(p, "#FF7A2C", 4)).Pane(-1.5f, 2.6f, 1.5f, 5, -3.95f);
            for (var i = -1; i <= 1; i++) s.With(DarkIron).Box(i * 0.8f, 3.8f, -4.1f, 0.24f, 2.6f, 0.2f, 0.04f);
            // Turned first and moved after, so the pipe leans about its own foot. In the other
            // order the move would be turned as well, and the foot would come away from its place
            // on the barrel.
            using (s.Place(Shape.Rotation(0, 0, 28) * Matrix4x4.CreateTranslation(-0.6f, 6, 0)))
            {
                s.With(DarkIron).Lathe(
                    [new(2.5f, 0), new(2, 2.4f), new(2, 6), new(2.9f, 6.4f), new(2.9f, 7.4f), new(2, 7.5f)], p.Far ? 8 : 13, 40);
                s.With(Brass).Lathe([new(2.2f, 3), new(2.25f, 3.8f)], 10, 40);
                s.With(Lit(p, "#FFB04A", 5)).Lathe([new(2, 7.2f), new(0, 7.4f)], 9, 40);
            }
        }
        if (!IsDark(p))
        {
            p.Light(0, 11.6f, -5, "#FF8A34", 160, 1.2f, 34, 6, 22);
            // Sits just outside the leaning mouth, which comes out near x = -4.1, y = 20.5: 7.4
            // along the pipe at 28 degrees, from a foot at -0.6 and 8 + 6.
            p.Light(-4.6f, 21.5f, -1, "#FF9A40", 80, 1, 24, 5);
            // on their way to people who have asked for them, and one who has not
            foreach (var (x, y, r) in ((float, float, float)[])[(-7.4f, 24.6f, 1.1f), (-10.8f, 25.2f, 0.8f), (-13.4f, 23.4f, 0.6f)])
            {
                s.With(((Ink)"#FF9A3C").Glowing(5)).Ball(x, y, -1, r, 7, 5);
                p.Glows.Halo(new(x, y, -1.6f), r * 4, "#FF8A34", 0.6f);
            }
            Somebody(s, -2.4f, 1, -1, "#B5533A", Cream);
            Somebody(s, 2.2f, 1, -0.6f, Teal, Straw);
        }
        s.With(Stone).Box(5.2f, 10, 2.4f, 1.5f, 5, 1.5f, 0.15f);
        Plume(p, 5.2f, 13.4f, 2.4f, 1.2f);
        Woodpile(s, 8.2f, 0.6f, -2.4f);
        Lamp(p, -7.6f, 4.4f, -6);
    }

    /// <summary>Everything in it is made of ice. Those who stand beside the door are, too.</summary>
    [MapPiece("campaign-snow-2", Sleeps = true)]
    public static void PleaseDontKnock(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, Trampled);
        Ink ice = "#9CDCEC";
        // Six rings of blocks, 15 in the lowest and two fewer in each ring above, down to 5. The
        // lower limit of 5 is only just reached here; it begins to count when rings are added.
        for (var row = 0; row < 6; row++)
        {
            var (low, high) = (Round(row), Round(row + 1));
            var count = Math.Max(5, 15 - row * 2);
            for (var i = 0; i < count; i++)
            {
                // Odd rings begin half a block later, so the upright joints do not line up. Each
                // block then gives up 1.4 degrees at either end: of the 24 degrees in the lowest
                // ring, 21.2 are ice and 2.8 are gap.
                var from = (i + row % 2 * 0.5f) * 360f / count;
                using (s.Move(0, 0.6f, 1))
                    s.With(Lit(p, ice.Times(s.Roll(0.78f, 1.1f)), s.Roll(0.1f, 0.4f)).Shiny(0.6f)).Lathe(
                        [new(low.X - 0.25f, low.Y), new(low.X, low.Y + 0.2f), new(high.X + 0.1f, high.Y - 0.15f),
                            new(high.X - 0.2f, high.Y)],
                        2, 40, 0, from + 1.4f, 360f / count - 2.8f);
            }
        }
        // A glowing shell inside the blocks, with a radius of 7 where theirs is 7.8, so that light
        // shows through the joints.
        using (s.Move(0, 0.6f, 1)) s.With(Lit(p, "#E8FCFF", 1.2f)).Lathe([new(7, 0), new(6.6f, 4), new(4, 8), new(0, 9)], 12, 60);
        // the way in, with a light behind it
        using (s.Move(0, 0.5f, -7.2f))
        {
            s.With(ice.Shiny(0.5f)).Board(
                [new(-3.4f, 0), new(3.4f, 0), new(3.4f, 3), new(2.4f, 5.2f), new(0, 6.2f), new(-2.4f, 5.2f), new(-3.4f, 3)], 3.4f, 0.3f,
                    false);
            // A smaller outline than the ice around it, but 3.7 deep against 3.4, so that the
            // light is not buried in the ice.
            s.With(Lit(p, "#FFB04A", 3))
                .Board([new(-2, 0.1f), new(2, 0.1f), new(2, 2.8f), new(1.3f, 4), new(0, 4.5f), new(-1.3f, 4), new(-2, 2.8f)], 3.7f, 0.05f,
                false);
        }
        // guards whom one had better not hit
        foreach (var side in (int[])[-1, 1])
            using (s.Move(side * 7, 0.5f, -6))
            {
                var glass = Lit(p, "#7CD0E4", 0.3f).Shiny(0.8f);
                s.With(glass).Lathe([new(1.7f, 0), new(1.3f, 3), new(1.7f, 4.4f), new(0.6f, 5.2f)], 6, 20);
                s.With(glass.Times(1.15f)).Lathe([new(0.7f, 5), new(1.25f, 6), new(1, 7.2f), new(0, 8.4f)], 6, 20);
                s.With(glass).Tube(new(side * 2, 0.4f, -0.6f), new(side * 2, 10.4f, -0.6f), 0.24f, 0.2f, 4);
                s.With(Lit(p, "#D8FCFF", 1.6f))
                    .Tube([new(side * 2, 10, -0.6f), new(side * 2, 10.8f, -0.6f), new(side * 2, 13, -0.6f)], [0.2f, 0.8f, 0.02f], 4);
            }
        if (!IsDark(p))
        {
            p.Light(0, 3, -10, "#FFB155", 90, 1, 30, 5, 20);
            p.Glows.Halo(new(0, 6, -4), 13, "#60E0F0", 0.22f);
            p.Pool(0, -3, 15, "#50D8F0", 0.26f);
        }
        // The top ring leaves a hole less than 0.9 in radius at a height of about 10. This spike
        // starts at 9.4 with a radius of 0.9 and widens from there, so it stops the hole up.
        using (s.Move(0, 9.4f, 1)) s.With(Lit(p, "#D8FCFF", 1.4f).Shiny(0.7f)).Lathe([new(0.9f, 0), new(1.3f, 1.4f), new(0, 5)], 5, 20);

        // Gives the radius and height of the dome after so many rings, on an ellipse: row 0 is
        // (7.8, 0), row 3 about (5.79, 6.44), row 6 about (0.78, 9.55). Six steps of 0.245 radians
        // stop just short of a quarter turn. A seventh ring would need a smaller step, or its
        // radius would turn negative.
        static Vector2 Round(int row)
        {
            var (sin, cos) = MathF.SinCos(row * 0.245f);
            return new(7.8f * cos, 9.6f * sin);
        }
    }

    /// <summary>The bell wears a scarf, because of the slope behind it. They ring it all the same.</summary>
    [MapPiece("campaign-snow-3", Sleeps = true)]
    public static void NotASound(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, Trampled);
        Room(p, 0, 0.6f, 9.4f, 5.6f, -3, 3.4f, "#FFB862", "#C8A074", Stone);
        s.With(Stone).Box(0, 6.9f, 0.2f, 12, 1.2f, 8, 0.25f);
        foreach (var (x, z) in ((float, float)[])[(-6.2f, -2.8f), (6.2f, -2.8f), (-6.2f, 3), (6.2f, 3)])
        {
            // The posts start at 7, inside the slab that ends at 7.5, and lean inwards: 6.2 at the
            // foot becomes about 5.83 at the top.
            s.With(Log).Tube(new(x, 7, z), new(x * 0.94f, 21.8f, z * 0.9f), 0.66f, 0.56f, 6);
            Drift(s, new(x, 7.6f, z), new(1.2f, 0.7f, 1.1f));
        }
        s.With(Log.Times(0.85f)).Tube(new(-6.6f, 20.8f, -0.6f), new(6.6f, 20.8f, -0.6f), 0.55f, null, 5);
        using (s.Move(0, 10.9f, -1))
        {
            var bronze = IsDark(p) ? ((Ink)"#7E6C58").Shiny(0.4f) : ((Ink)"#D88E2E").Shiny(0.8f).Glowing(0.22f);
            // The line starts inside, at radius 3.9 and height 1, goes down to the rim and then up
            // the outside. That first step gives the bell a lip with some thickness where it is
            // open below.
            s.With(bronze).Lathe(
                [
                    new(3.9f, 1), new(5, 0), new(4.6f, 0.7f), new(3.7f, 2.2f), new(3.1f, 4.6f), new(2.9f, 6.2f), new(2.2f, 7.5f),
                    new(0, 8.2f)],
                p.Far ? 9 : 18, 40);
            // With the bell at 10.9 the hanger ends at 20.7, inside the beam at 20.8. Whoever
            // lowers the bell must lengthen it.
            s.With(DarkIron).Tube(new(0, 7.8f, 0), new(0, 9.8f, 0), 0.45f, null, 5);
            s.With(DarkIron).Ball(0, -0.9f, -0.4f, 1.2f, 8, 5);
            s.With(Gold).Lathe([new(4.7f, 0.6f), new(4.95f, 0.9f), new(4.5f, 1.3f)], p.Far ? 9 : 18, 40);
            // red, long, and knitted by somebody who was worried
            Ink wool = "#D8392E";
            // Both turns of the scarf begin and end at radius 2.7, which is inside the metal at
            // these heights, so no gap opens between wool and bell.
            foreach (var (y, wide) in ((float, float)[])[(4.7f, 3.7f), (5.6f, 3.55f)])
                s.With(wool).Lathe([new(2.7f, y - 0.7f), new(wide, y - 0.35f), new(wide, y + 0.35f), new(2.7f, y + 0.7f)], p.Far ? 9 : 16,
                    90);
            // The loose end hangs in pieces 1 high on a step of 0.95, so they overlap. Each comes
            // 0.26 further forward, because the bell widens downwards.
            for (var i = 0; i < 6; i++)
                s.With(i % 2 == 0 ? wool : Cream).Box(2.3f + i * 0.14f, 4.4f - i * 0.95f, -3.4f - i * 0.26f, 1.9f, 1, 0.5f, 0.1f);
        }
        if (!IsDark(p))
        {
            p.Light(0, 9, -7, "#FFC060", 90, 1, 32, 6, 12);
            Somebody(s, -1.8f, 1, -1, "#4E6EA0", "#D8392E");
        }
        s.HipRoof(new(0, 21.6f, 0.2f), 7.8f, 5, 1.6f, 5, "#5E6E92", p.Far ? 2 : 4, 0, p.Far ? 0 : 2.2f);
        // Repeats the measures of the roof before it by hand, a little smaller and 0.7 higher: 7.4
        // by 4.7 against 7.8 by 5. Nothing ties the two together, so they have to be changed as a
        // pair.
        Blanket(s, new(0, 22.3f, 0.2f), 7.4f, 4.7f, 1.7f, 5.2f, p.Far);
        Drift(s, new(8.4f, 0.2f, 0.6f), new(2.6f, 1.9f, 2.4f));
        Drift(s, new(-8.4f, 0.2f, 1.4f), new(2.4f, 1.5f, 2.4f));
        Lamp(p, -7, 4.4f, -6);
    }

    /// <summary>The stove for the water has hatched something.</summary>
    [MapPiece("campaign-snow-4", Sleeps = true)]
    public static void BathNight(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, Trampled);
        Room(p, -3.4f, 0.6f, 8, 6, -1.4f, 4.4f, "#FF9A48", "#C08A60", Log);
        s.HipRoof(new(-3.4f, 6.8f, 1.6f), 6, 4.8f, 2.4f, 5, "#8E4E4A", p.Far ? 2 : 4, 0, p.Far ? 0 : 2.2f);
        Blanket(s, new(-3.4f, 7.6f, 1.6f), 5.5f, 4.4f, 2.5f, 5.2f, p.Far);
        // as tall as a kiln needs to be, and taller than the neighbours like
        using (s.Move(4.6f, 0.4f, 2.4f))
        {
            s.With("#B0604A").Lathe(
                [new(3.7f, 0), new(3.6f, 4), new(2.2f, 7.4f), new(1.7f, 16), new(2.3f, 16.6f), new(2.3f, 18)], p.Far ? 8 : 12, 40);
            foreach (var y in (float[])[8, 11, 14]) s.With(DarkIron).Lathe([new(2.25f, y), new(2.15f, y + 0.6f)], 10, 40);
            s.With(Lit(p, "#FF8A34", 4)).Pane(-1.6f, 0.9f, 1.6f, 3.6f, -3.75f);
            if (!IsDark(p))
            {
                s.With(Flame).Lathe([new(1.5f, 18), new(1.9f, 19.4f), new(0.9f, 21.4f), new(0, 23.6f)], 7, 20);
                s.With(FlameHeart).Lathe([new(0.9f, 18), new(1, 19.4f), new(0, 21.6f)], 6, 20);
                p.Light(4.6f, 20, -1, "#FF8A34", 150, 1.2f, 34, 8);
                // two of them have got out
                foreach (var (x, y) in ((float, float)[])[(-4.4f, 19), (3.6f, 13.4f)])
                {
                    s.With(((Ink)"#FF6A30").Glowing(1.6f)).Ball(x, y, -2, 0.95f, 7, 5);
                    // Mirroring a wing by side also reverses the order of its corners, so the way
                    // it faces is given outright: -z, towards the front.
                    foreach (var side in (int[])[-1, 1])
                        s.With(((Ink)"#FFB050").Glowing(1.2f)).Triangle(
                            new(x + side * 0.6f, y + 0.5f, -2), new(x + side * 2.6f, y + 1.9f, -2), new(x + side * 1.9f, y - 0.1f, -2),
                                -Vector3.UnitZ);
                }
            }
        }
        // room for eight, or for Uncle
        using (s.Move(1.6f, 0.5f, -5.4f))
        {
            for (var i = 0; i < 18; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 18);
                // The staves stand 20 degrees apart on an oval of 5.2 by 3.6. The turn of 90 - i *
                // 20 goes round with them and keeps their broad sides outwards; stave 0, at the
                // right end, is turned by the full 90.
                using (s.Stand(cos * 5.2f, 1.9f, sin * 3.6f, 90 - i * 20)) s.With(Log.Times(s.Roll(0.95f, 1.3f)))
                    .Box(0, 0, 0, 1.75f, 4, 0.5f, 0.08f);
            }
            // Hoop and water are drawn round and then pressed to 0.7 in depth, which fits the
            // staves: 5.2 * 0.7 is 3.64. The water, at about 3.2, stays below the rim at 1.9 + 2 =
            // 3.9.
            using (s.Stretch(1, 1, 0.7f))
            {
                s.With(Brass).Lathe([new(5.5f, 1), new(5.55f, 1.5f)], 16, 40);
                s.With(Lit(p, "#7FE0E0", 0.9f).Shiny(0.6f)).Lathe([new(5, 3.2f), new(0, 3.3f)], 14, 40);
            }
            if (!IsDark(p))
            {
                // The bodies reach from 2.2 to 3.8 and the water lies at about 3.2, so it cuts
                // them a little above the middle.
                foreach (var (x, z, hat) in ((float, float, Ink)[])[(-2.8f, 0.2f, "#D8392E"), (0, 1.1f, Straw), (2.8f, 0, Teal)])
                    using (s.Move(x, 2.4f, z))
                    {
                        s.With(Skin).Ball(0, 1.9f, 0, 1, 8, 6);
                        s.With(Skin).Egg(new(0, 0.6f, 0), new(1.4f, 0.8f, 0.9f), 0.5f, 8, 4);
                        s.With(hat).Lathe([new(1.1f, 2.2f), new(0.7f, 3.2f), new(0, 3.6f)], 7, 60);
                    }
                // Nine puffs, each higher, wider and fainter than the last, from 0.24 down to
                // 0.08; i % 3 - 1 throws them left, middle and right in turn. They repeat the
                // tub's 1.6 and -5.4, because a glow does not follow the moves of the Shape.
                for (var i = 0; i < 9; i++)
                    p.Glows.Halo(new(1.6f + (i % 3 - 1) * 3 + i * 0.2f, 5 + i * 1.5f, -5.4f), 2.6f + i * 0.35f, "#B8E4F0",
                        0.24f - i * 0.02f);
                p.Light(1.6f, 5, -9, "#FFB862", 60, 1, 26, 0, 18);
            }
        }
        Lamp(p, -8.6f, 4.4f, -4.4f);
    }

    /// <summary>There are stairs up to the top. Nobody has ever come back by them.</summary>
    [MapPiece("campaign-snow-5", Sleeps = true)]
    public static void DownhillOnly(MapPiece p)
    {
        var s = p.Shape;
        Yard(p, Trampled);
        Room(p, 4, 0.6f, 7.4f, 5.8f, -1, 4.2f, "#FFB862", "#D0B088", Log);
        s.With(Log).Box(4, 9, 1.6f, 8, 5.4f, 5.8f, 0.25f, Sides.Bottom);
        Window(p, 2.4f, 8, -1.4f, 1.4f, 2.2f);
        Window(p, 5.6f, 8, -1.4f, 1.4f, 2.2f);
        // The floor of this room is at 12 and the run begins at 12.2, just before its front wall,
        // so the slide leads out of it. Raise one and the other must follow.
        Room(p, 4, 12, 7.4f, 4.8f, -1, 4.2f, "#FFD070", "#D8B98E", Log);
        s.HipRoof(new(4, 17.2f, 1.6f), 5.6f, 4.6f, 0.8f, 5.4f, "#3F8C86", p.Far ? 2 : 4, 0, p.Far ? 0 : 2.2f);
        Blanket(s, new(4, 18, 1.6f), 5.1f, 4.2f, 0.9f, 5.6f, p.Far);
        s.Pennant(4, 23.6f, 1.6f, 4, 4.4f, 2.4f, "#FF8A5A");
        s.With(Stone).Box(8, 20.4f, 3, 1.5f, 5, 1.5f, 0.15f);
        Plume(p, 8, 23.6f, 3, 1.1f);
        // one run, two bends, no brakes
        const int parts = 20;
        for (var i = 0; i < parts; i++)
        {
            // The end b of one piece is worked out just as the start a of the next, so the pieces
            // join. Both divisions are made in float; in whole numbers i / 20 would be 0 for every
            // piece.
            var (a, b) = (Run(i / (float)parts), Run((i + 1f) / parts));
            var along = Vector3.Normalize(b - a);
            // Lies level and across the run, 1.9 long, so the floor does not tip sideways. A piece
            // going straight down would give a cross product of zero and no direction at all; the
            // steady step of -0.63 in x rules that out.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, along)) * 1.9f;
            s.With(Lit(p, i % 2 == 0 ? "#A8E4F4" : "#BCECF8", 0.35f).Shiny(0.5f))
                .Quad(a - side, a + side, b + side, b - side, Vector3.UnitY);
            foreach (var rail in (Vector3[])[side, -side])
                s.With(Snow).Tube(a + rail + new Vector3(0, 0.35f, 0), b + rail + new Vector3(0, 0.35f, 0), 0.62f, null, 6);
            // Posts go under every fourth piece, and only where the run is at least 2 high: pieces
            // 1, 5, 9 and 13 get them, 17 is too low.
            if (i % 4 != 1 || a.Y < 2) continue;
            foreach (var rail in (Vector3[])[side, -side])
                s.With(Log.Times(0.8f)).Tube(a + rail, (a + rail) with { Y = 0.3f }, 0.34f, null, 5);
        }
        foreach (var t in (float[])[0.08f, 0.36f, 0.64f, 0.92f])
        {
            var at = Run(t) + new Vector3(0, 0, -2.6f);
            s.With(IsDark(p) ? "#39435E" : LampGlass).Ball(at.X, at.Y + 1.4f, at.Z, 0.6f, 6, 5);
            if (!IsDark(p)) p.Glows.Halo(at + new Vector3(0, 1.4f, -0.4f), 3, "#FFB155", 0.5f);
        }
        // the one in front steers, the one behind regrets
        var sledge = Run(0.5f);
        // Tipped about its own middle first, then set 0.7 above the halfway point of the run,
        // which is about (-3.7, 5.6, -6.8). Runners and riders are drawn inside this block and so
        // tip with it.
        using (s.Place(Shape.Rotation(0, 0, 28) * Matrix4x4.CreateTranslation(sledge + new Vector3(0, 0.7f, 0))))
        {
            s.With("#D8392E").Box(0, 0.4f, 0, 5, 0.5f, 2.2f, 0.1f);
            foreach (var side in (int[])[-1, 1])
                s.With(Gold).Tube([new(2.4f, -0.2f, side), new(-2.4f, -0.2f, side), new(-3.4f, 0.6f, side), new(-3, 1.5f, side)],
                    [0.2f, 0.2f, 0.2f, 0.2f], 4);
            if (!IsDark(p)) { Somebody(s, -1.2f, 0.6f, 0, Teal, Straw); Somebody(s, 1.2f, 0.6f, 0, "#7C4A86", Cream); }
        }
        if (!IsDark(p)) Somebody(s, 5, 12.4f, 0.4f, "#4E6EA0", "#D8392E");
        Lamp(p, 8.8f, 4.4f, -5);

        // The middle line of the run, with t going from 0 to 1. x moves evenly from 2.6 to -10,
        // while z swings forward to about -7 near t = 0.6 and then partly back. The sine in y
        // makes the start gentle and the middle steep: the fall is 11.4 times about 0.21 at t = 0
        // and times about 2.09 at t = 0.5.
        static Vector3 Run(float t) => new(
            2.6f - 12.6f * t, 12.2f - 11.4f * (t * 1.15f - 0.15f * MathF.Sin(t * MathF.Tau)), -1.6f - 5.4f * MathF.Sin(t * 2.6f));
    }

    /// <summary>The one for which nobody lit the lamps on the coast.</summary>
    [MapPiece("campaign-snow-6", Sleeps = true)]
    public static void TheShipThatCame(MapPiece p)
    {
        var s = p.Shape;
        Ink hull = "#7E4A38", trim = "#E0A93E", band = "#2F6E78";
        s.With("#A8C8DC").Lathe([new(17.5f, -0.5f), new(16, 0.4f), new(0, 0.5f)], p.Far ? 8 : 14, 40, 0.08f);
        // Held to the end of the method, so what is drawn through s from here on leans with the
        // ship and is shifted by -2 and 1. The ice was drawn before this and lies level.
        using var _ = s.Place(Shape.Rotation(0, 0, -2.5f) * Matrix4x4.CreateTranslation(-2, 0, 1));
        // below the water line there is no water any more
        Vector2[] belly = [new(-14, 0), new(11.5f, 0), new(15.4f, 2.4f), new(17.6f, 5), new(-15.4f, 5)];
        using (s.Move(0, 0, -3.6f)) s.With(hull).Board(belly, 1.6f, 0.3f, false);
        // The planks grow from 27 to 30.6 and move towards the bow, because the hull widens
        // upwards, and more at that end.
        for (var i = 0; i < 3; i++) s.With(hull.Times(0.72f))
            .Box(0.4f + i * 0.5f, 1.3f + i * 1.25f, -4.5f, 27 + i * 1.8f, 0.2f, 0.2f, 0.03f);
        s.With(band).Box(1, 4.9f, -4.5f, 33, 0.8f, 0.5f, 0.1f);
        for (var column = 0; column < 3; column++)
            Room(p, -5.2f + column * 6.9f, 5.2f, 6.9f, 5.4f, -4, 3, column == 1 ? "#FF9A48" : "#FFB862",
                column == 2 ? "#B88A64" : "#C89A70", hull);
        // the bow, and whoever has looked ahead there for four winters
        using (s.Move(0, 0, -3.4f)) s.With(hull.Times(1.1f))
            .Board([new(12, 5), new(17.6f, 5), new(21, 11.4f), new(22, 14), new(12, 11.4f)], 1.8f, 0.3f, false);
        // The same outline a second time, deeper, darker and further back, to give the bow its
        // thickness. The two lists of points have to be changed together.
        using (s.Move(0, 0, 0.6f)) s.With(hull.Times(0.9f))
            .Board([new(12, 5), new(17.6f, 5), new(21, 11.4f), new(22, 14), new(12, 11.4f)], 6, 0.3f, false);
        s.With(trim).Tube([new(12, 11.6f, -4.2f), new(18, 12.4f, -4.2f), new(22.2f, 14.4f, -4)], [0.42f, 0.42f, 0.42f], 5);
        s.With(Log).Tube(new(20, 12.4f, -1), new(29, 18, -1), 0.62f, 0.3f, 6);
        s.With(trim.Glowing(IsDark(p) ? 0 : 0.3f)).Egg(new(22.4f, 11.6f, -2.4f), new(1, 1.7f, 1), 1.2f, 8, 6);
        // the captain's house astern
        s.With(hull.Times(1.1f)).Box(-12.4f, 10.4f, -0.4f, 7.6f, 11, 7.4f, 0.3f);
        s.With(trim).Box(-12.4f, 10.6f, -4.2f, 8.2f, 0.5f, 0.5f, 0.08f);
        s.Box(-12.4f, 15.8f, -0.4f, 8.8f, 0.7f, 8.4f, 0.15f);
        for (var i = 0; i < 3; i++)
            foreach (var y in (float[])[6.4f, 11.8f]) Window(p, -14.7f + i * 2.3f, y, -4.2f, 1.3f, 2.7f);
        // A long ridge of 3 and a rise of only 0.8 make a nearly level cover, since the roof below
        // is a flat board that ends at 16.15.
        Blanket(s, new(-12.4f, 16.2f, -0.4f), 4.2f, 4, 3, 0.8f, p.Far);
        s.With(Log).Box(5.4f, 11.2f, -0.4f, 14, 0.6f, 7.6f, 0.1f);
        Drift(s, new(1, 11.3f, 1.4f), new(3.6f, 1.3f, 2.4f));
        Drift(s, new(9, 11.4f, 1.4f), new(4, 1.2f, 2.2f));
        foreach (var x in (float[])[-1.6f, 2.2f, 6, 9.8f]) s.With(trim).Box(x, 12.4f, -4, 0.4f, 1.8f, 0.4f, 0.05f);
        s.Box(4.6f, 13.4f, -4, 13.6f, 0.4f, 0.6f, 0.08f);
        Mast(-12, 16, 33, 5.6f);
        Mast(-0.6f, 11, 43, 8.6f);
        Mast(9.6f, 11, 36, 7);
        s.Pennant(-0.6f, 43, 0, 3.4f, 6.4f, 2.6f, "#E0713E");
        // every lamp on board, so that they are found
        (Vector3 From, Vector3 To)[] lines =
        [
            (new(28.6f, 17.8f, -1.4f), new(9.6f, 35.6f, -1)), (new(9.6f, 35.6f, -1), new(-0.6f, 42.6f, -1)),
            (new(-0.6f, 42.6f, -1), new(-12, 32.6f, -1)), (new(-12, 32.6f, -1), new(-17, 16, -1.4f)),
        ];
        // The lines go from the bowsprit over the three masts to the stern, each starting where
        // the last one ended, 0.4 below a mast's top. Change the height of a mast and both lines
        // that meet there must change too.
        foreach (var (from, to) in lines)
            for (var i = 0; i < 6; i++)
            {
                // Lerp gives points on the straight line, and Hung lowers each by its own share,
                // so the end of one piece meets the start of the next.
                var (a, b) = (Vector3.Lerp(from, to, i / 6f), Vector3.Lerp(from, to, (i + 1) / 6f));
                s.With(Rope).Tube(Hung(a, i / 6f), Hung(b, (i + 1) / 6f), 0.12f, null, 3);
                // The first point is where the line is tied, so it gets no lamp; five hang on each
                // line.
                if (i == 0) continue;
                Ink ink = (i % 3) switch { 0 => "#FFC060", 1 => "#FF8A5A", _ => "#FFE0A0" };
                s.With(Lit(p, ink, 4)).Ball(a.X, Hung(a, i / 6f).Y - 0.7f, a.Z, 0.72f, 6, 5);
                // The ship's shift is added by hand, as a glow does not follow the Shape: -2 in x,
                // and in z the 1 less 0.4, which brings the halo in front of the lamp.
                if (!IsDark(p)) p.Glows.Halo(new(a.X - 2, Hung(a, i / 6f).Y - 0.7f, a.Z + 0.6f), 2.9f, ink, 0.42f);
            }
        // the way ashore: four winters ago it was a way into a boat
        for (var i = 0; i < 7; i++)
            s.With(Log.Times(i % 2 == 0 ? 1.15f : 1)).Box(3.2f - i * 0.5f, 4.8f - i * 0.68f, -5 - i * 1.1f, 2.8f, 0.35f, 1, 0.06f);
        foreach (var (x, z, r) in ((float, float, float)[])[(-13, -5.4f, 3), (-7, -5.8f, 2), (9, -5.8f, 2.2f), (15, -4.6f, 3.4f),
            (19, -1, 2.6f)])
            Drift(s, new(x, 0, z), new(r, r * 0.62f, r * 0.7f));
        foreach (var x in (float[])[-7.4f, 8.6f]) Lamp(p, x, 4.6f, -10, 1.2f, 22);
        if (!IsDark(p))
        {
            p.Light(-2, 24, -6, "#FFC070", 120, 2, 44, 0);
            p.Glows.Halo(new(-2, 22, 2), 24, "#FFB060", 0.22f);
            // A cream coat is paired with straw, the others with cream, so that the two inks of
            // one person are never the same.
            foreach (var (x, y, coat) in ((float, float, Ink)[])[(-6, 5.6f, Teal), (3, 5.6f, Cream), (9.4f, 5.6f, "#7C4A86"),
                (6, 11.6f, "#2F4E8A")])
                Somebody(s, x, y, -2.2f, coat, coat == Cream ? Straw : Cream);
        }

        // One mast with two yards. The factor 1.25 - share * 0.6 is 0.98 for the lower yard and
        // 0.77 for the upper, so the rig narrows upwards: the middle mast, from 11 to 43 with a
        // reach of 8.6, has yards at 25.4 and 36.6 that go about 8.4 and 6.6 to either side.
        void Mast(float x, float from, float to, float reach)
        {
            s.With(Log).Tube(new(x, from, 0), new(x, to, 0), 0.72f, 0.34f, 6);
            foreach (var share in (float[])[0.45f, 0.8f])
            {
                var (y, wide) = (float.Lerp(from, to, share), reach * (1.25f - share * 0.6f));
                s.With(Log.Times(0.8f)).Tube(new(x - wide, y, -0.7f), new(x + wide, y, -0.7f), 0.34f, null, 5);
                // sails that have been rolled up since, and what has settled on them
                s.With("#D8CCB4").Tube(
                    [new(x - wide * 0.92f, y - 0.7f, -0.9f), new(x, y - 1.3f, -1.1f), new(x + wide * 0.92f, y - 0.7f, -0.9f)],
                    [0.6f, 0.95f, 0.6f], 6);
                s.With(Snow).Tube([new(x - wide * 0.9f, y + 0.3f, -0.8f), new(x + wide * 0.9f, y + 0.3f, -0.8f)], [0.46f, 0.46f], 6);
            }
        }

        // Lets a line sag in a parabola: nothing at the ends and 9 * 0.5 * 0.5 = 2.25 in the
        // middle. t has to be the share of the line at which the point was taken, or rope and
        // lamps would part.
        static Vector3 Hung(Vector3 at, float t) => at - new Vector3(0, 9 * t * (1 - t), 0);
    }

    public static void Woodpile(Shape s, float x, float y, float z)
    {
        for (var i = 0; i < 6; i++)
        {
            // Three logs, then two, then one. Logs 3 and 4 get columns 0.5 and 1.5, over the gaps
            // below, and the last gets column 1. A step of 1.35 is about twice the radius of 0.68,
            // so neighbours touch.
            var (column, row) = i < 3 ? (i, 0) : i < 5 ? (i - 2.5f, 1) : (1, 2);
            s.With(Log.Times(s.Roll(0.8f, 1.1f)))
                .Tube(new(x + column * 1.35f, y + 0.7f + row * 1.15f, z - 1.4f),
                new(x + column * 1.35f, y + 0.7f + row * 1.15f, z + 1.6f), 0.68f, null, 6);
        }
        Drift(s, new(x + 1.35f, y + 3.4f, z + 0.2f), new(1.5f, 0.6f, 1.8f));
    }

    /// <summary>In cold air it is thick, white, and goes straight up before it thinks of the wind.</summary>
    public static void Plume(MapPiece p, float x, float y, float z, float size)
    {
        if (IsDark(p)) return;
        // The drift sideways grows with the square of i, the height evenly: at size 1, puff 1 is
        // 0.12 across and 1.9 up, puff 8 is 7.68 across and 15.2 up. Strength falls from 0.5 to
        // 0.1; an eleventh puff would have none left.
        for (var i = 0; i < 9; i++)
            p.Glows.Halo(
                new(x + i * i * 0.12f * size, y + i * 1.9f * size, z), (1.5f + i * 0.55f) * size, "#B8D0EC", 0.5f - i * 0.05f);
    }

    /// <summary>
    /// The place given is the middle of the heap, not its foot, so a drift set at the height of a
    /// surface is half buried in it.
    /// </summary>
    public static void Drift(Shape s, Vector3 at, Vector3 size) => s.With(Snow).Egg(at, size, 0.2f, 9, 5);

    /// <summary>Snow on a roof: thick, round at its hem, and smooth.</summary>
    public static void Blanket(Shape s, Vector3 middle, float halfWidth, float halfDepth, float ridge, float height, bool far)
    {
        // Vary belongs to the Shape and outlives this call, so it is kept here and put back after
        // the sheet. Otherwise whatever the caller draws next would also be drawn with 0.
        var vary = s.Vary;
        s.Vary = 0;
        s.With(Snow).Sheet(far ? 8 : 20, far ? 3 : 6, At, only: Vector3.UnitY);
        s.Vary = vary;

        // Turns a point of the sheet into a point on the roof: u goes once round, v from hem to
        // ridge. For the first 0.32 of v only lip grows, from 0 to 1, and t stays 0; after that
        // lip stays 1 and t climbs. At v = 0.66, t is 0.5.
        Vector3 At(float u, float v)
        {
            // a square with round corners; it begins behind the house
            var (sin, cos) = MathF.SinCos((u + 0.25f) * MathF.Tau);
            // Pushes a point of the circle outwards until the sixth powers of x and z add up to 1.
            // On the axes the factor is 1; at 45 degrees it is about 1.26, which puts the corner
            // at 0.89 each way, where a circle has 0.71 and a sharp square 1.
            var round = MathF.Pow(MathF.Pow(MathF.Abs(cos), 6) + MathF.Pow(MathF.Abs(sin), 6), -1 / 6f);
            var (x, z) = (cos * round, sin * round);
            var t = MathF.Max(0, (v - 0.32f) / 0.68f);
            var lip = v < 0.32f ? v / 0.32f : 1;
            // Swells to 0.45 about two thirds of the way up the hem and is back to about 0.3 at
            // its top. It keeps that value over the rest of the roof, so there is no step where
            // the hem ends.
            var bulge = 0.45f * MathF.Sin(lip * 2.4f);
            // 31 radians are not a whole number of turns, so the wave does not end where it began.
            // The quarter turn added to u puts that seam at +z, out of sight from the front.
            var wave = 1 + 0.04f * MathF.Sin(u * 31);
            // The hem starts 0.3 below middle and ends 0.8 above it, and the slope then adds
            // height, slightly bowed: 0.515 of it at t = 0.5, all of it at t = 1. Width shrinks
            // towards ridge and depth towards 0.25, so the top is a narrow crest.
            return middle + new Vector3(
                x * (float.Lerp(halfWidth, ridge, t) * wave + bulge), lip * 1.1f - 0.3f + height * t * (1.06f - 0.06f * t),
                z * (float.Lerp(halfDepth, 0.25f, t) * wave + bulge));
        }
    }
}
