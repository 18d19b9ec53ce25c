/*
 * Paints four bytes for each dot of a chapter's ground: how trodden it is, a mottling, an unused
 * zero and the distance to the shore. ChapterPacking stores the result and reads it back with the
 * same Grid, so a changed Grid needs newly packed sheets.
 */
using System.Numerics;
using Content.World.Map;

namespace Content.World.Campaign;

/// <summary>Paints the land sheet of a chapter, without the traces of those who live there.</summary>
static class ChapterSheet
{
    /// <summary>
    /// Distance from the shore at which the last byte reaches its limit: -4 gives 0, the shore
    /// about half, and 4 gives 255.
    /// </summary>
    const float Reach = 4;

    public static readonly SheetGrid Grid = new(new(-66, -38), (int)(132 * SheetGrid.DotsPerUnit), (int)(90 * SheetGrid.DotsPerUnit));

    public static byte[] Paint(Chapter chapter, ChapterWays ways)
    {
        Shelf[] land = [.. chapter.Shelves, .. chapter.Cave?.Walls ?? []];
        Vector2[] path = [.. ways.Ways.SelectMany(way => way.Path)];
        var pixels = new byte[Grid.Width * Grid.Height * 4];
        // Rows can be painted at once because each writes only its own bytes and the shelves and
        // steps are only read.
        Parallel.For(0, Grid.Height, y =>
        {
            for (var x = 0; x < Grid.Width; x++)
            {
                var (at, dot) = (Grid.PlaceOf(x, y), (y * Grid.Width + x) * 4);
                // Bends the place a little, so that paths get uneven borders.
                var bent = at + 0.5f * new Vector2(Waves.At(at, 2.4f, 1, 2) - 0.5f, Waves.At(at, 2.4f, 2, 2) - 0.5f);
                // Min throws when there are no steps, so the ways need at least one place on
                // grass.
                var fromPath = MathF.Sqrt(path.Min(step => Vector2.DistanceSquared(step, bent)));
                var inland = land.Max(shelf => shelf.Within(at)) + 0.9f;
                // ice lies around the land, and no waves break on it
                if (chapter.Winter is not null && inland < 0.6f) inland = -Reach;
                // Full strength 0.83 on the path itself, 0.5 at a distance of 0.95 and nothing
                // from about 2.4 on, never above the chapter's own limit.
                pixels[dot] = Byte(MathF.Min(chapter.Trodden, 0.5f + (0.95f - fromPath) * 0.35f));
                pixels[dot + 1] = Byte(0.42f + 0.22f * Waves.At(at, 5, 7, 2));
                pixels[dot + 3] = Byte(0.5f + inland / (2 * Reach));
            }
        });
        return pixels;
    }

    static byte Byte(float value) => (byte)Math.Clamp(MathF.Round(value * 255), 0, 255);
}
