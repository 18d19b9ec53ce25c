/*
 * Covers the rectangle with diamonds whose softness comes from blending vertex colours. Populate
 * lays out their middles row by row and asks Point for five vertices per diamond, a heart and four
 * corners. Point keeps them inside the rectangle, colours them and returns the indices that the
 * triangles need.
 */
using System.Numerics;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>The quilted lining of a large window: diamonds with soft seams, lit by a lamp over the middle of the upper edge.</summary>
public sealed class Lining : Graphic
{
    const float Width = 112, Height = 136, Seam = 0.24f, Cushion = 0.07f, Lamplight = 0.1f;

    static readonly Color Cloth = "#6F8BE0", Lamp = "#FFC890", Dark = "#080D20";

    protected override void Populate(InterfaceMesh mesh)
    {
        var area = RectTransform.Rect;
        // Two extra make up for rounding down: a width of 1000 gives 8 + 2 = 10 columns, or 1120,
        // so 60 stick out on either side.
        var (columns, rows) = ((int)(area.Width / Width) + 2, (int)(area.Height / Height) + 2);
        var corner = new Vector2(area.Center.X - columns / 2f * Width, area.Max.Y - rows * Height);
        // every second row of diamonds fills the gaps of the first
        for (var row = 0; row <= rows * 2; row++)
            for (var column = 0; column <= columns; column++)
            {
                var middle = corner + new Vector2((column + row % 2 / 2f) * Width, row * Height / 2);
                var heart = Point(middle, Cushion);
                var around = (ReadOnlySpan<int>)
                [
                    Point(middle + new Vector2(0, Height / 2), -Seam), Point(middle + new Vector2(Width / 2, 0), -Seam),
                    Point(middle - new Vector2(0, Height / 2), -Seam), Point(middle - new Vector2(Width / 2, 0), -Seam),
                ];
                for (var side = 0; side < 4; side++) mesh.Triangle(heart, around[side], around[(side + 1) % 4]);
            }

        int Point(Vector2 at, float relief)
        {
            // Clamping comes first, so that the light is reckoned where the vertex really ends up.
            at = Vector2.Clamp(at, area.Min, area.Max);
            var away = (at - new Vector2(area.Center.X, area.Max.Y)) / new Vector2(area.Width * 0.55f, area.Height * 0.8f);
            var light = Lamplight * MathF.Max(0, 1 - away.Length());
            // The sign of the relief tells seam from cushion; a cushion's opacity runs from 0.07
            // unlit to 0.17 under the lamp.
            return mesh.Add(
                at, default, relief < 0 ? Dark.WithAlpha(-relief) : Color.Lerp(Cloth, Lamp, light / Lamplight).WithAlpha(relief + light));
        }
    }
}
