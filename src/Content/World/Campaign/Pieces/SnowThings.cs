/*
 * Builds the small scenery of a snowy campaign map: pines, things left in the snow, skaters and a
 * fishing hut. A method marked with MapPiece draws one piece into p.Shape, and p.Variant picks
 * among the looks its attribute declares. Shapes are added in order: With sets the ink, and calls
 * that follow without a With go on using it. A placement opened with using holds until its scope
 * ends, so what is drawn inside it is relative to that spot.
 */
using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Campaign.SnowHouses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>What grows, stands and skates between the houses of the Eiderdown.</summary>
static class SnowThings
{
    /// <summary>Pines that have stopped shaking it off.</summary>
    [MapPiece("campaign-firs", Variants = 4)]
    public static void Firs(MapPiece p)
    {
        // Trees stand on an ellipse 2.9 by 2.3 around the middle. A step of 2.1 radians is about
        // 120 degrees, so three trees spread evenly, and the variant turns the ring by one radian.
        var s = p.Shape;
        for (var i = 0; i < 3 + p.Variant % 2; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.1f + p.Variant);
            // The placement ends with each pass, also when the far version leaves through
            // continue, so one tree's spot never carries over to the next.
            using var _ = s.Stand(cos * 2.9f, 0, sin * 2.3f, s.Roll(0, 360), s.Roll(0.9f, 1.7f));
            // From afar two cones stand in for the trunk and three tiers. Their tip at 6.6 stays
            // near the full tree's 4.05 + 2.75 = 6.8, which keeps the outline much the same.
            if (p.Far)
            {
                s.With("#3A6C74").Lathe([new(1.9f, 0.6f), new(1.2f, 2.4f)], 5, 180);
                s.With(Snow).Lathe([new(1.5f, 1.9f), new(0.75f, 3.8f), new(0.02f, 6.6f)], 5, 180);
                continue;
            }
            s.With("#5A4032").Tube([new(0, -0.2f, 0), new(0, 1, 0)], [0.4f, 0.3f], 4, false);
            for (var k = 0; k < 3; k++)
            {
                // Tiers narrow and climb: widths 2, 1.52 and 1.04 at heights 0.75, 2.4 and 4.05.
                // The snow on a tier reaches 2.75 above its foot, past the next foot 1.65 up, so
                // no gap shows between them.
                var (wide, low) = (2 - k * 0.48f, 0.75f + k * 1.65f);
                s.With(((Ink)"#2F6468").Times(0.9f + k * 0.12f))
                    .Lathe([new(wide * 0.5f, low + 0.3f), new(wide, low), new(wide * 0.5f, low + 1.3f)], 5, 40);
                s.With(Snow.Times(0.94f + k * 0.03f))
                    .Lathe([new(wide * 0.9f, low + 0.16f), new(wide * 0.62f, low + 1.1f), new(0.03f, low + 2.75f)], 6, 60);
            }
        }
    }

    /// <summary>What stands about in the snow: a man of it, a sledge, wood for the winter after this one.</summary>
    [MapPiece("campaign-snowplay", Variants = 3)]
    public static void Snowplay(MapPiece p)
    {
        var s = p.Shape;
        if (p.Variant == 0)
        {
            s.With(Snow).Egg(new(0, 1.8f, 0), new(2.4f, 2.1f, 2.3f), 1.8f, 10, 7);
            // Takes the snow ink set for the egg below, as does the head after it.
            s.Egg(new(0, 5, 0), new(1.7f, 1.5f, 1.6f), 1.3f, 9, 6);
            s.Ball(0, 7.5f, 0, 1.2f, 9, 6);
            s.With("#E8803A").Tube(new(0, 7.5f, -1), new(0.2f, 7.3f, -2.6f), 0.26f, 0.03f, 5);
            // The eyes sit right on the head's surface: 0.42, 0.4 and 1.05 away from its centre
            // make a distance of 1.2, the head's radius. Move or resize the head and they must
            // follow.
            foreach (var x in (float[])[-0.42f, 0.42f]) s.With("#2A2436").Ball(x, 7.9f, -1.05f, 0.18f, 5, 4);
            // Hides the joint between the head, whose underside is at 6.3, and the chest, whose
            // top is at 6.5.
            s.With("#D8392E").Lathe([new(1.2f, 6.2f), new(1.5f, 6.5f), new(1.2f, 6.8f)], 9, 90);
            s.With(DarkIron).Lathe([new(1.6f, 8.4f), new(1.05f, 8.5f), new(1, 10), new(0, 10.1f)], 8, 40);
            foreach (var side in (int[])[-1, 1]) s.With(Timber).Tube(new(side * 1.4f, 5.2f, 0), new(side * 4, 6.8f, -0.4f), 0.16f, null, 4);
        }
        else if (p.Variant == 1)
        {
            s.With("#D8392E").Box(0, 1.4f, 0, 5.4f, 0.4f, 2.4f, 0.1f);
            foreach (var side in (int[])[-1, 1])
                s.With(Gold).Tube([new(3, 0.3f, side), new(-2.6f, 0.3f, side), new(-4, 1.2f, side), new(-3.6f, 2.4f, side)],
                    [0.2f, 0.2f, 0.2f, 0.2f], 4);
            // Both parcels rest on the deck, whose top is 1.4 + 0.2 = 1.6: here 2.4 - 0.8, below
            // 2.2 - 0.6.
            s.With("#E6D3A6").Box(1.2f, 2.4f, 0, 1.9f, 1.6f, 1.8f, 0.15f);
            s.With("#7FA8D8").Box(-0.8f, 2.2f, 0.1f, 1.5f, 1.2f, 1.5f, 0.12f);
        }
        else Woodpile(s, 0, 0, 0);
        Drift(s, new(2.6f, -0.1f, 2), new(2, 0.9f, 1.5f));
    }

    /// <summary>They have been told that the ice holds. By each other.</summary>
    [MapPiece("campaign-skaters", Variants = 2)]
    public static void Skaters(MapPiece p)
    {
        var s = p.Shape;
        Ink[] coats = ["#D8392E", "#F2C14E", "#2F8C86", "#7C4A86"];
        for (var i = 0; i < 3; i++)
            using (s.Place(Shape.Rotation(0, 0, i % 2 == 0 ? 14 : -12) * Matrix4x4.CreateTranslation(
                i * 4.4f - 4.4f, 0.2f, i % 2 * 3 - p.Variant)))
            {
                // The second colour lies two places on in a list of four, so it differs from the
                // first: skater 2 of variant 1 gets coats 3 and 1.
                Somebody(s, 0, 0.3f, 0, coats[(i + p.Variant) % 4], coats[(i + p.Variant + 2) % 4]);
                s.With(coats[(i + p.Variant) % 4]).Tube(new(0, 1.9f, 0), new(i % 2 == 0 ? 1.8f : -1.8f, 2.6f, -0.3f), 0.26f, 0.2f, 5);
                s.With(Steel).Box(0.2f, 0.05f, 0, 1.6f, 0.16f, 0.2f, 0.02f);
            }
    }

    /// <summary>One hole, one chair, one lamp, and no fish so far.</summary>
    [MapPiece("campaign-hut")]
    public static void FishingHut(MapPiece p)
    {
        var s = p.Shape;
        s.With("#B5533A").Box(0, 2.6f, 0, 5.2f, 5.2f, 4.2f, 0.2f, Sides.Bottom);
        // Stands 0.1 in front of the wall, which ends at z = -2.1. The light below shares its x
        // and hangs further out, to fall on the snow before the window.
        s.LitPane(-1, 1.8f, -2.2f, 1.5f, 1.7f);
        s.HipRoof(new(0, 5.2f, 0), 3.3f, 2.7f, 1.6f, 2, "#5E6E92", 2, 0, 0);
        Blanket(s, new(0, 5.6f, 0), 3, 2.5f, 1.7f, 2.1f, p.Far);
        s.With(DarkIron).Tube(new(1.8f, 6, 0.6f), new(1.8f, 9.6f, 0.6f), 0.34f, null, 5);
        // Starts 0.6 above the chimney's top at 9.6; move the two together.
        Plume(p, 1.8f, 10.2f, 0.6f, 0.9f);
        s.With("#16324E").Lathe([new(1.4f, 0.12f), new(0, 0.14f)], 8, 40);
        p.Light(-1, 2.6f, -3.6f, "#FFB155", 40, 0.7f, 22, 4, 14);
    }
}
