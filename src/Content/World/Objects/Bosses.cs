/*
 * Builds a tower shaped like a tooth with a crossbow in it, drawn in larger numbers and shrunk to
 * 0.62. The tooth goes on Part.Base and stands still, while the weapon goes on Part.Tilt, which
 * the game aims. Front is -z here, and Bake turns the finished model round because Aims is set.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>What gatekeepers call to their aid.</summary>
static class Bosses
{
    [Thing("tooth-spire")]
    public static void ToothSpire(Thing t)
    {
        // low enough to leave the fire behind it in view
        const float size = 0.62f;
        t.Aims = true;
        // The scale holds until the method returns, so it covers both parts.
        using var _ = t.Shape.Stretch(size, size, size);
        Ink tooth = "#EADBB6";
        var s = t.On(Part.Base);
        s.With(tooth).Tube(
            [new(0, -0.3f, 0.3f), new(0.1f, 3, 0.2f), new(0.3f, 6.4f, 0.3f), new(0.9f, 9.4f, 0.7f)],
            [2.1f, 1.75f, 1.05f, 0.05f], 14, false);
        foreach (var y in (float[])[1.2f, 2.2f])
            s.With(tooth.Times(0.7f)).Tube([new(-1.5f, y, -1), new(0, y - 0.2f, -1.75f), new(1.4f, y, -1.1f)], [0.1f], 4);
        s.With("#2A1C2E").Egg(new(0.2f, 5.1f, -1), new(0.85f, 1, 0.5f), 0.9f, 12, 7);
        // Stretch acts on the Shape and not on Pivots, so each pivot is multiplied by size here:
        // the weapon's height of 5 becomes 3.1.
        t.Pivots[(int)Part.Turn] = t.Pivots[(int)Part.Tilt] = t.Pivots[(int)Part.Works] = new Vector3(0.2f, 5, -0.4f) * size;
        t.Pivots[(int)Part.Muzzle] = new Vector3(0.2f, 5, -2.8f) * size;
        t.Pivots[(int)Part.Chest] = new Vector3(0, 4.5f, -1) * size;
        s = t.On(Part.Tilt);
        s.With(Timber).Tube(new(0.2f, 5, 0.4f), new(0.2f, 5, -2.2f), 0.28f, null, 7);
        s.With(Brass).Curve(new(-1.4f, 5, -1.2f), new(0.2f, 5, -2.8f), new(1.8f, 5, -1.2f), 0.18f, null, 7, 6);
        s.With(Steel).Tube([new(0.2f, 5, -2.2f), new(0.2f, 5, -2.5f), new(0.2f, 5, -3.5f)], [0.3f, 0.5f, 0.01f], 4, false);
    }
}
