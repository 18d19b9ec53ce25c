using System.Numerics;
using Engine.Graphics;

namespace ZarnClient.UI;

/// <summary>Calculates the points of preview lines. Angles are in degrees: 0 is up, 90 is right.</summary>
static class Outlines
{
    public static void Clear(LineRenderer line) => line.SetPoints();

    /// <summary>A half circle runs from the left over the top to the right.</summary>
    public static void Circle(LineRenderer line, int points, float x, float y, bool half)
    {
        var step = (half ? 180f : 360f) / (points - (half ? 1 : 0));
        var way = new Vector3[points];
        for (var i = 0; i < points; i++) way[i] = At(-90 + step * i, x, y);
        line.SetPoints(way);
    }

    /// <param name="cornerSize">The corners' radius as a share of the smaller side; 0 makes them sharp.</param>
    public static void Rectangle(LineRenderer line, float x, float y, int maxSegments, float cornerSize)
    {
        var radius = cornerSize > 0 ? Math.Min(x, y) * cornerSize : 0;
        var steps = cornerSize > 0 ? (maxSegments - 5) / 4 : 0;
        List<Vector3> way = [new(0, y, 0)];
        foreach (var (right, up, start) in ((float, float, float)[])[(1, 1, 0), (1, -1, 90), (-1, -1, 180), (-1, 1, -90)])
        {
            var center = new Vector3(right * (x - radius), up * (y - radius), 0);
            if (steps == 0) way.Add(center + new Vector3(right, up, 0) * radius);
            else
                for (var i = 0; i <= steps; i++) way.Add(center + At(start + 90f / steps * i, radius, radius));
        }
        line.SetPoints([.. way]);
    }

    static Vector3 At(float degrees, float x, float y)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(sin * x, cos * y, 0);
    }
}
