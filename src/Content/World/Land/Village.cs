/*
 * Builds two models that go with the owner's progress: a village of nine houses, each a part that
 * can be shown separately, and a row of stakes with a rope. Houses takes the places in order, sets
 * each house on the ground that Meadow.Height gives, and varies it by its number.
 */
using Content.World.Outside;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Land;

/// <summary>What appears as the owner's level rises: houses on the hill, and stakes around new ground.</summary>
static class Village
{
    public const int Steps = 9;

    /// <summary>
    /// In order of appearance, left and right of the site by turns. Houses reads one entry for each
    /// of the Steps, so a shorter list would throw.
    /// </summary>
    static readonly (float X, float Z, float Turn)[] Places =
    [
        (-52, 62, 20), (424, 66, -24), (-92, 78, 8), (470, 80, -10), (-20, 84, 30), (398, 88, -34), (-128, 66, 16), (510, 70, -18),
        (-74, 50, 26),
    ];

    static readonly SkinStyle Cottage = SkinStyle.Levels[0];

    [Land("land-village")]
    public static void Houses(LandPiece land)
    {
        for (var i = 0; i < Steps; i++)
            using (land.Part($"House {i + 1}"))
            {
                var (x, z, turn) = Places[i];
                using (land.Shape.Stand(x, Meadow.Height(x, z) - 0.4f, z, turn, 1.15f + i % 3 * 0.12f)) House(land.Shape, i);
                // Added while the part is open, so it lights this house only and no other part. It
                // lies outside the Stand scope and is therefore given in coordinates of the land,
                // 9 in front of the house.
                land.Lamps.Add(Baking.Lamp.Of(x, Meadow.Height(x, z) + 5, z - 9, "#FFB668", 70, 1, 34));
            }
    }

    internal static void House(Shape s, int kind)
    {
        Ink plaster = kind % 2 == 0 ? "#CDB596" : "#B9A9A0";
        // Widths go 9, 10.6, 12.2 and repeat, while plaster and chimney alternate, so the seventh
        // house has the form of the first.
        var width = 9f + kind % 3 * 1.6f;
        s.With(plaster).Box(0, 3.4f, 4, width, 6.8f, 7.4f, 0.2f, Sides.Bottom);
        s.Ink = Timber.Times(0.75f);
        foreach (var x in (float[])[-0.5f, 0, 0.5f]) s.Box(x * (width - 0.6f), 3.4f, 0.2f, 0.7f, 6.8f, 0.5f, 0.1f, Sides.Back);
        s.Box(0, 4.2f, 0.2f, width, 0.6f, 0.45f, 0.1f, Sides.Back);
        foreach (var side in (int[])[-1, 1]) s.Window(side * width * 0.26f, 1.4f, 0.15f, 1.7f, 2.2f, LitPane, Timber.Times(0.9f), 2);
        s.Roof(new(-width / 2 - 1.2f, width / 2 + 1.2f, 6.6f, -width * 0.3f, width * 0.3f, 13, 0.2f, -1.2f, 4, 2.2f), Cottage);
        if (kind % 2 == 0) s.Chimney(width * 0.24f, 9.4f, 4.4f, 4.4f, Cottage);
    }

    /// <summary>Stakes and a rope around ground that was just unlocked, twelve steps wide.</summary>
    [Land("land-stakes")]
    public static void Stakes(LandPiece land)
    {
        var s = land.Shape;
        for (var i = 0; i < 5; i++)
        {
            // Five stakes from -28 to 28 leave four gaps, so the last one starts no rope. Each
            // leans by 0.2 at the top, and the rope ends follow that.
            var x = -28 + i * 14f;
            s.With(Timber).Tube(new(x, -0.6f, 0), new(x + 0.2f, 5.4f, 0), 0.42f, 0.34f, 7);
            s.With(Gold).Ball(x + 0.2f, 5.7f, 0, 0.5f, 9, 6);
            if (i < 4) s.With(Rope).Curve(new(x + 0.2f, 4.9f, 0), new(x + 7, 2.9f, -0.3f), new(x + 14.2f, 4.9f, 0), 0.16f, null, 7, 5);
        }
        // The pennants hang in the middle of the four gaps.
        foreach (var x in (float[])[-21, -7, 7, 21])
            s.With(x < 0 ? Teal : Gold).Board([new(x - 1.2f, 3.7f), new(x + 1.2f, 3.7f), new(x, 1.5f)], 0.1f, 0.02f);
    }
}
