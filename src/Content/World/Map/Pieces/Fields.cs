/*
 * Shapes two kinds of worked hex, ploughed fields and a farmstead. A field is cut into strips
 * along x that stop at the slanted edges of the hex, and the variant picks both crop and ploughing
 * direction. The farm is a slightly turned house between two trees, without its small things when
 * Far is set.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>People have worked this land for long: every field fills its hex, and no two neighbours grow the same.</summary>
static class Fields
{
    static readonly (Ink Row, Ink Furrow, float Height)[] Crops =
    [
        ("#CFB470", "#B29A62", 0.7f), ("#A9AE6C", "#8F9A5E", 0.6f), ("#8DAE6C", "#7A9A5E", 0.45f), ("#C2A468", "#A2905E", 0.7f), (
            "#86AA84", "#72946E", 0.6f), ("#A48A6C", "#907860", 0.4f),
    ];

    /// <summary>Six crops, each ploughed in three directions.</summary>
    [MapPiece("map-field", Variants = 18)]
    public static void Field(MapPiece p)
    {
        // The hex has corners on the x axis; side is the distance from its centre to a flat edge,
        // 9.1 * 0.866 = 7.88.
        const float radius = 9.1f, side = radius * 0.8660254f;
        var (s, (row, furrow, height)) = (p.Shape, Crops[p.Variant % 6]);
        // Whole division first: variant 13 gives crop 13 % 6 = 1 and a turn of 2 * 60 = 120
        // degrees. A hex turned by 60s still covers itself.
        using var _ = s.Turn(0, p.Variant / 6 * 60, 0);
        var rows = p.Far ? 5 : 8;
        var wide = 2 * side / rows;
        s.Vary = 0.12f;
        for (var i = 0; i < rows; i++)
        {
            float low = -side + i * wide, high = low + wide * 0.62f, end = low + wide, middle = (low + high) / 2;
            // At cuts the strip to the hex: half its length is 9.1 at z = 0 and 4.55 at the flat
            // edge.
            s.With(row).Quad(
                At(low, -1, 0.1f), At(low, 1, 0.1f), At(middle, 1, height), At(middle, -1, height), Vector3.Normalize(new(0, 1, -0.8f)));
            if (!p.Far)
                s.Quad(
                    At(middle, -1, height), At(middle, 1, height), At(high, 1, 0.1f), At(high, -1, 0.1f),
                    Vector3.Normalize(new(0, 1, 0.8f)));
            // Near, the furrow is the flat rest of the strip. Far, it starts at the crest and
            // slopes down to the end, which closes the gap of the missing back slope.
            var (edge, top) = p.Far ? (middle, height) : (high, 0.1f);
            s.With(furrow).Quad(At(edge, -1, top), At(edge, 1, top), At(end, 1, 0.1f), At(end, -1, 0.1f), Vector3.UnitY);
        }
        s.Vary = 0.06f;

        // as far as the hex reaches at that depth
        Vector3 At(float z, int end, float y) => new(end * (radius - MathF.Abs(z) / 1.7320508f), y, z);
    }

    [MapPiece("map-farm", Variants = 3)]
    public static void Farm(MapPiece p)
    {
        var s = p.Shape;
        using (s.Stand(-1.4f, 0, 1.6f, p.Variant * 14 - 14))
        {
            Ink plaster = p.Variant == 1 ? "#B9A9A0" : "#D2BC98", roof = p.Variant switch
            {
                0 => "#9A5244",
                1 => "#586E86",
                _ => "#8A6440"
            };
            s.With(plaster).Box(0, 1.9f, 0, 7.4f, 3.8f, 5, 0.15f, Sides.Bottom);
            s.HipRoof(new(0, 3.7f, 0), 4.6f, 3.6f, 2.4f, 3.8f, roof, p.Far ? 2 : 3, 0.35f, p.Far ? 0 : 2.2f);
            foreach (var x in (float[])[-2.1f, 2.1f]) s.LitPane(x, 1, -2.55f, 1.2f, 1.5f);
            s.With(Timber.Times(0.7f)).Pane(-0.7f, 0, 0.7f, 2.4f, -2.6f);
            if (!p.Far) s.With("#8A6A62").Box(2.2f, 6.6f, 0.6f, 1, 2.8f, 1, 0.1f, Sides.Bottom);
        }
        s.RoundTree(6.4f, 3.4f, 1.15f, "#5E8450", p.Far);
        s.RoundTree(-7.2f, -2.6f, 0.85f, "#A8683A", p.Far);
        if (!p.Far)
        {
            s.With(Straw).Lathe([new(1.4f, 0), new(1.5f, 0.9f), new(0, 2.5f)], 7, 50);
            // Six rails, 1.9 long and 2.1 apart, bow outwards: z is -5.45 at both ends and -6.05
            // in the middle.
            for (var i = 0; i < 6; i++)
                s.With(Timber.Times(0.9f)).Box(-4.6f + i * 2.1f, 0.8f, -6.2f + MathF.Abs(i - 2.5f) * 0.3f, 1.9f, 0.3f, 0.2f, 0.05f);
        }
        p.Light(0, 1.8f, -3.8f, "#FFB155", 40, 0.7f, 20, 4, 8);
    }
}
