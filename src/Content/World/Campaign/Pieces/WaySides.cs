/*
 * Draws the parts that line the way between houses: a board, a lamp post and a hanging lantern.
 * Each method fills p.Shape for one piece. The two lamps ask IsDark both for the ink of the glass
 * and for whether to add a light, so glass and light have to change together.
 */
using Content.World.Map;
using Content.World.Shaping;
using static Content.World.Campaign.Houses;
using static Content.World.Shaping.Palette;

namespace Content.World.Campaign;

/// <summary>What the way from house to house is made of.</summary>
static class WaySides
{
    /// <summary>One board of a bridge or a stair; it lies along z.</summary>
    [MapPiece("campaign-plank", Variants = 3, Turns = true)]
    public static void Plank(MapPiece p)
    {
        var s = p.Shape;
        // Variants 0, 1 and 2 give brightness 0.88, 1 and 1.12. The top lies at -0.05, just under
        // the piece's zero height.
        s.With(((Ink)"#B98A58").Times(1 + 0.12f * (p.Variant - 1))).Box(0, -0.5f, 0, 9, 0.9f, 3.3f, 0.16f);
        // The beams are 4.4 long under a board 3.3 deep, so they reach 0.55 past it at both ends.
        foreach (var side in (int[])[-1, 1]) s.With(Timber.Times(0.75f)).Box(side * 3.6f, -1.2f, 0, 0.7f, 1, 4.4f, 0.05f);
    }

    [MapPiece("campaign-post", Sleeps = true, Turns = true)]
    public static void Post(MapPiece p)
    {
        var s = p.Shape;
        // Boxes are placed by their centre, so half the post is below ground. Its top at 3.7 meets
        // the lamp's underside, 4.5 - 0.8, and the cap starts at the lamp's top, 5.3.
        s.With(Timber.Times(0.8f)).Box(0, 0, 0, 0.9f, 7.4f, 0.9f, 0.1f);
        s.With(IsDark(p) ? "#39435E" : LampGlass).Box(0, 4.5f, 0, 1.3f, 1.6f, 1.3f, 0.2f);
        s.With(Timber.Times(0.7f)).Lathe([new(1.2f, 5.3f), new(0, 6.3f)], 5, 60);
        if (!IsDark(p)) p.Light(0, 4.5f, 0, "#FFB155", 30, 0.6f, 20, 6, 16);
    }

    [MapPiece("campaign-lantern", Sleeps = true, Turns = true)]
    public static void Lantern(MapPiece p)
    {
        var s = p.Shape;
        s.With(Timber.Times(0.75f))
            .Tube([new(0, -0.4f, 0), new(0, 7.6f, 0), new(0.8f, 8.6f, 0), new(2, 8.2f, 0)], [0.34f, 0.3f, 0.24f, 0.2f], 5, false);
        s.With(IsDark(p) ? "#39435E" : LampGlass).Box(2, 6.7f, 0, 1.4f, 1.8f, 1.4f, 0.25f);
        // Shares the glass box's centre, below the end of the bent arm at x = 2.
        if (!IsDark(p)) p.Light(2, 6.7f, 0, "#FFB155", 36, 0.6f, 22, 6.5f, 24);
    }
}
