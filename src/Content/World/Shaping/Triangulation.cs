/*
 * Splits an outline of at least three points into triangles of point numbers, two fewer than there
 * are points, by cutting off one corner at a time until three are left.
 */
using System.Numerics;

namespace Content.World.Shaping;

static class Triangulation
{
    /// <summary>Triangulates an outline that runs counterclockwise, by cutting off its ears.</summary>
    public static List<(int, int, int)> Of(Vector2[] points)
    {
        var left = Enumerable.Range(0, points.Length).ToList();
        List<(int, int, int)> triangles = [];
        while (left.Count > 3)
        {
            // If no corner passes IsEar, the first is cut all the same, so the loop ends.
            var ear = Math.Max(0, Enumerable.Range(0, left.Count).FirstOrDefault(IsEar, -1));
            // A square 0, 1, 2, 3 gives (3, 0, 1), then (1, 2, 3).
            triangles.Add((Around(ear - 1), left[ear], Around(ear + 1)));
            left.RemoveAt(ear);
        }
        triangles.Add((left[0], left[1], left[2]));
        return triangles;

        int Around(int place) => left[(place + left.Count) % left.Count];

        bool IsEar(int place)
        {
            int a = Around(place - 1), b = left[place], c = Around(place + 1);
            // A corner on a straight line has no area and is no ear; a point on the triangle's
            // border blocks it too.
            return Cross(a, b, c) > 1e-7f
                && !left.Exists(other =>
                    other != a
                    && other != b
                    && other != c
                    && Cross(a, b, other) >= 0
                    && Cross(b, c, other) >= 0
                    && Cross(c, a, other) >= 0);
        }

        float Cross(int a, int b, int c) =>
            (points[b].X - points[a].X) * (points[c].Y - points[a].Y) - (points[b].Y - points[a].Y) * (points[c].X - points[a].X);
    }
}
