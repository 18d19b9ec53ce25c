/*
 * Adds flat and thin pieces to a Shape: single faces, sheets computed from a function, and boards
 * cut from an outline. Each builder calls NewShade, adds corners with their normals and joins them
 * by index through Face. Corners that share an index are shaded smoothly across; where a hard edge
 * is wanted, the same point is added again with another normal.
 */
using System.Numerics;

namespace Content.World.Shaping;

public sealed partial class Shape
{
    /// <summary>
    /// The corners must go round the outline, a to d. They share one normal, so the face is shaded
    /// flat.
    /// </summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal)
    {
        NewShade();
        Face(Add(a, normal), Add(b, normal), Add(c, normal), Add(d, normal));
    }

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 normal)
    {
        NewShade();
        Face(Add(a, normal), Add(b, normal), Add(c, normal));
    }

    /// <summary>An upright rectangle that faces the player.</summary>
    public void Pane(float left, float bottom, float right, float top, float z) =>
        Quad(new(left, bottom, z), new(right, bottom, z), new(right, top, z), new(left, top, z), -Vector3.UnitZ);

    /// <summary>
    /// A soft sheet, such as cloth, leaves or land. Columns and rows run from 0 to 1. It is visible from both sides, unless a direction is
    /// given; then only its face in that direction is made.
    /// </summary>
    public void Sheet(
        int columns, int rows, Func<float, float, Vector3> at, Func<float, float, Vector3>? colour = null, Vector3? only = null)
    {
        NewShade();
        for (var side = -1; side <= 1; side += 2)
        {
            // The side is judged at one spot, (0.3, 0.5), so a strongly curved sheet is kept or
            // dropped by its direction there. At a right angle to the direction, both sides are
            // made.
            if (only is { } direction && Vector3.Dot(Facing(0.3f, 0.5f), direction) * side < 0) continue;
            var start = Corners.Count;
            for (var row = 0; row <= rows; row++)
                for (var column = 0; column <= columns; column++)
                {
                    // Columns and rows must be at least 1, as 0 / 0 would give NaN here.
                    float u = (float)column / columns, v = (float)row / rows;
                    var normal = Facing(u, v) * side;
                    // Where the sheet shrinks to a point or line the cross product vanishes, and
                    // normalising it would give NaN, so a direction along z stands in.
                    normal = normal.LengthSquared() < 1e-14f ? new(0, 0, side) : Vector3.Normalize(normal);
                    // Each side moves out by 0.02 along its normal, so the two never lie in the
                    // same plane. The function is called again for the same u and v, so it must
                    // give the same answer each time and not draw random numbers.
                    Add(at(u, v) + normal * 0.02f, normal, colour?.Invoke(u, v));
                }
            for (var row = 0; row < rows; row++)
                for (var column = 0; column < columns; column++)
                {
                    // A row has columns + 1 corners. With 4 columns, row 1 and column 2 give start
                    // + 7, joined to 8, 13 and 12.
                    var a = start + row * (columns + 1) + column;
                    Face(a, a + 1, a + columns + 2, a + columns + 1);
                }
        }

        // Takes the slope from points 0.01 to either side, clamped so that the function never sees
        // values outside 0 to 1. For a sheet with u to the right and v upwards the result points
        // to -z, towards the player.
        Vector3 Facing(float u, float v)
        {
            const float step = 0.01f;
            return Vector3.Cross(
                at(u, MathF.Min(1, v + step)) - at(u, MathF.Max(0, v - step)),
                at(MathF.Min(1, u + step), v) - at(MathF.Max(0, u - step), v));
        }
    }

    /// <summary>Cuts an outline out of a board. Its thickness runs along z about 0, and its edges are bevelled.</summary>
    public void Board(ReadOnlySpan<Vector2> outline, float thickness, float bevel = 0.08f, bool back = true, float crease = 35)
    {
        NewShade();
        var count = outline.Length;
        var points = outline.ToArray();
        var area = 0f;
        // Sums twice the signed area. A negative sum means the outline runs clockwise; the copy is
        // then reversed, because the outward normals below need it to run counter-clockwise.
        for (var i = 0; i < count; i++) area += points[i].X * points[(i + 1) % count].Y - points[(i + 1) % count].X * points[i].Y;
        if (area < 0) Array.Reverse(points);
        var edges = new Vector2[count];
        var inner = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            // Neighbouring points, including the last and first, must differ, or the normal
            // becomes NaN.
            var along = Vector2.Normalize(points[(i + 1) % count] - points[i]);
            edges[i] = new(along.Y, -along.X);
        }
        for (var i = 0; i < count; i++)
        {
            var corner = edges[i] + edges[(i + count - 1) % count];
            // Moves the point in by the bevel from both edges: at a square corner the sum is (1,
            // 1), the divisor 1. The floor of 0.35 keeps sharp tips from moving in by more than
            // about 2.4 bevels.
            inner[i] = points[i] - corner * (bevel / MathF.Max(0.35f, corner.LengthSquared() / 2));
        }
        var half = thickness / 2;
        var triangles = Triangulation.Of(inner);
        for (var side = -1; side <= (back ? 1 : -1); side += 2)
        {
            var start = Corners.Count;
            foreach (var point in inner) Add(new(point, side * half), new(0, 0, side));
            foreach (var (a, b, c) in triangles) Face(start + a, start + b, start + c);
        }
        var limit = MathF.Cos(crease * MathF.PI / 180);
        // At most half the thickness, so the front and back bevels can meet but not cross.
        var sunk = MathF.Min(bevel, half);
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            var (before, after) = (edges[(i + count - 1) % count], edges[next]);
            // Edges that turn by less than the crease angle share an averaged normal and look
            // round; a sharper turn keeps each edge's own.
            var first = new Vector3(Vector2.Dot(edges[i], before) > limit ? Vector2.Normalize(edges[i] + before) : edges[i], 0);
            var second = new Vector3(Vector2.Dot(edges[i], after) > limit ? Vector2.Normalize(edges[i] + after) : edges[i], 0);
            for (var side = -1; side <= (back ? 1 : -1); side += 2)
            {
                var rim = side * (half - sunk);
                var flat = new Vector3(0, 0, side);
                Face(
                    Add(new(inner[i], side * half), flat),
                    Add(new(inner[next], side * half), flat),
                    Add(new(points[next], rim), second),
                    Add(new(points[i], rim), first));
            }
            // Without a back there is no bevel there, so the wall runs the full depth.
            var far = back ? half - sunk : half;
            Face(
                Add(new(points[i], sunk - half), first),
                Add(new(points[next], sunk - half), second),
                Add(new(points[next], far), second),
                Add(new(points[i], far), first));
        }
    }
}
