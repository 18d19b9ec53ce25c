/*
 * Paints the wall and shelves as one mesh of coloured quads, row by row from the top, and then the
 * awning over them. Populate takes the size of a place from the grid, or divides its own rectangle
 * by Places if there is none. Its local functions share the mesh, the rectangle and these
 * measures. OnUpdate asks for a new mesh when the grid's cell size or constraint count has
 * changed.
 */
using System.Numerics;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// Wooden shelves on a boarded wall, one for each row of a grid, with lamplight over each place. Those of the market have an awning in the
/// graphic's colour above.
/// </summary>
public sealed class Shelving : Graphic
{
    const float Plank = 74, Edge = 5, Stripe = 60, Straight = 14, Scallop = 15;

    static readonly Color Lit = "#A06C48", Unlit = "#3E2C38", Seam = "#1C1420", Top = "#E3A868", Front = "#AA7040", Under = "#5E3B26",
        Linen = "#F3E2C4";

    /// <summary>Where a row's shelf begins, from the top of the row, and how thick it is.</summary>
    public required float Foot { get; init; }

    /// <summary>
    /// The light upper edge is part of this: at 26, it takes 5 and the front 21.
    /// </summary>
    public float Thick { get; init; } = 26;

    /// <summary>Without one, there is a single shelf.</summary>
    public GridLayoutGroup? Grid { get; init; }

    /// <summary>How many things stand on a single shelf, each in its own light.</summary>
    public int Places { get; init; } = 1;

    public bool HasAwning { get; init; }

    /// <summary>
    /// The cell's width and height and the constraint count at the last redraw; it starts at zero,
    /// so a grid with real cells redraws on the first update.
    /// </summary>
    Vector3 drawn;

    protected override void OnUpdate()
    {
        if (Grid is null) return;
        var now = new Vector3(Grid.CellSize, Grid.ConstraintCount);
        if (now == drawn) return;
        drawn = now;
        Redraw();
    }

    protected override void Populate(InterfaceMesh mesh)
    {
        var area = RectTransform.Rect;
        var (cell, gap) = (Grid?.CellSize ?? new(area.Width / Places, area.Height), Grid?.Spacing ?? default);
        // The last row has no gap below it, so one is added before dividing: a height of 640 with
        // cells of 200 and gaps of 20 gives 660 / 220 = 3.
        var rows = Math.Max(1, (int)MathF.Round((area.Height + gap.Y) / (cell.Y + gap.Y)));
        for (var row = 0; row < rows; row++)
        {
            var top = area.Max.Y - row * (cell.Y + gap.Y);
            var (board, foot) = (top - Foot, top - cell.Y);
            // The last board is cut off at the right edge, and a remainder of 1 or less is left
            // out.
            for (var x = area.Min.X; x < area.Max.X - 1; x += Plank)
            {
                var right = MathF.Min(x + Plank, area.Max.X);
                Wall(x, right, top, board);
                Box(x, x + 2, top, board, Seam.WithAlpha(0.55f), Seam.WithAlpha(0.4f));
            }
            Box(area.Min.X, area.Max.X, top, top - 56, Seam.WithAlpha(0.75f), Seam.WithAlpha(0));
            Box(area.Min.X, area.Max.X, board, board - Edge, Top, Top);
            Box(area.Min.X, area.Max.X, board - Edge, board - Thick, Front, Under);
            Box(area.Min.X, area.Max.X, board - Thick, foot, Seam.WithAlpha(0.85f), Seam.WithAlpha(0.2f));
        }
        // Setting the lowest bit makes the count odd, so both outer stripes have the graphic's
        // colour: a width of 500 gives 8, then 9 stripes of about 55.6.
        var stripes = HasAwning ? (int)(area.Width / Stripe) | 1 : 0;
        for (var i = 0; i < stripes; i++) Awning(area.Min.X + area.Width * i / stripes, area.Width / stripes, i % 2 == 0 ? Color : Linen);

        void Awning(float left, float width, Color cloth)
        {
            const int steps = 10;
            var dark = Color.Lerp(cloth, Seam, 0.32f);
            var low = area.Max.Y - Straight;
            Box(left, left + width, area.Max.Y, low, cloth, Color.Lerp(cloth, dark, 0.4f));
            var middle = mesh.Add(new(left + width / 2, low), default, Color.Lerp(cloth, dark, 0.4f));
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / steps);
                var next = mesh.Add(new(left + width / 2 * (1 - cos), low - sin * Scallop), default, dark);
                // The fan relies on the arc's vertices being added one after another; at i = 0,
                // the one before is still the middle.
                if (i > 0) mesh.Triangle(middle, next - 1, next);
            }
        }

        // the wall is light in the middle of each place and dark between them
        void Wall(float left, float right, float top, float bottom)
        {
            const int steps = 4;
            var middle = (top * 0.35f) + (bottom * 0.65f);
            for (var i = 0; i < steps; i++)
            {
                // Vertex colours blend in a straight line, so a board is split into four strips to
                // follow the curve of the light.
                var (from, to) = (left + (right - left) * i / steps, left + (right - left) * (i + 1) / steps);
                var (a, b) = (LightAt(from), LightAt(to));
                Quad(from, to, top, middle, Shade(a * 0.45f), Shade(b * 0.45f), Shade(a), Shade(b));
                Quad(from, to, middle, bottom, Shade(a), Shade(b), Shade(a * 0.8f), Shade(b * 0.8f));
            }
        }

        float LightAt(float x)
        {
            // The remainder stays below 1, which keeps the sine from turning negative, where Pow
            // would give NaN. With cells of 200 and no gap, the light is 0 at the left edge, about
            // 0.62 at 50 and 1 at 100.
            var place = (x - area.Min.X) / (cell.X + gap.X) % 1;
            return MathF.Pow(MathF.Sin(MathF.Min(place, 1) * MathF.PI), 1.4f);
        }

        static Color Shade(float light) => Color.Lerp(Unlit, Lit, light);

        void Box(float left, float right, float top, float bottom, Color upper, Color lower) =>
            Quad(left, right, top, bottom, upper, upper, lower, lower);

        // The vertices go round clockwise from the upper left, while the colours are passed row by
        // row, so the two lower ones change places here.
        void Quad(float left, float right, float top, float bottom, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight)
        {
            var first = mesh.Add(new(left, top), default, topLeft);
            mesh.Add(new(right, top), default, topRight);
            mesh.Add(new(right, bottom), default, bottomRight);
            mesh.Add(new(left, bottom), default, bottomLeft);
            mesh.Triangle(first, first + 1, first + 2);
            mesh.Triangle(first, first + 2, first + 3);
        }
    }
}
