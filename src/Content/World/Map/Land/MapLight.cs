using System.Numerics;
using Engine.Graphics;

namespace Content.World.Map;

/// <summary>The light over the kingdom: a wide pale evening, blue overhead, with the last of the sun in the west.</summary>
static class MapLight
{
    public static readonly Vector3 ToKey = Vector3.Normalize(new(-0.74f, 0.62f, -0.34f));

    /// <summary>What comes along a ray from outside.</summary>
    public static Vector3 Evening(Vector3 from, Vector3 ray)
    {
        if (ray.Y < -0.05f) return new(0.06f, 0.075f, 0.09f);
        var up = Vector3.Lerp(new(0.21f, 0.255f, 0.37f), new(0.15f, 0.20f, 0.34f), ray.Y);
        return up + new Vector3(0.62f, 0.36f, 0.22f) * MathF.Pow(MathF.Max(-ray.X, 0), 2) * Math.Clamp(1 - ray.Y * 1.4f, 0, 1);
    }

    /// <summary>What reaches a surface in the open that looks in this direction.</summary>
    public static Vector3 Skylight(Vector3 normal)
    {
        const int rays = 128;
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, normal));
        var up = Vector3.Cross(normal, side);
        var sum = Vector3.Zero;
        for (var i = 0; i < rays; i++)
        {
            var r = (i + 0.5f) / rays;
            var (sin, cos) = MathF.SinCos(i * 2.39996323f);
            sum += Evening(default, side * (MathF.Sqrt(r) * cos) + up * (MathF.Sqrt(r) * sin) + normal * MathF.Sqrt(1 - r));
        }
        return sum / rays;
    }

    /// <summary>
    /// The air for a camera that looks at a place from that far away. The haze begins behind the middle of the picture. The shadow map
    /// moves in steps, because each one means that all shadows are drawn anew.
    /// </summary>
    public static Air Over(Vector3 at, float distance)
    {
        var step = distance * 0.12f;
        return new()
        {
            ToKey = ToKey, Key = new Vector3(0.84f, 0.88f, 1) * 1.36f,
            ShadowCentre = new(MathF.Round(at.X / step) * step, 0, MathF.Round((at.Z + distance * 0.1f) / step) * step),
            ShadowRadius = distance * 0.78f, ShadowEdge = 0.05f + distance * 0.0011f,
            CloudShade = 0.62f, Exposure = 1.16f, Vignette = 0.3f,
            FogNear = new(0.15f, 0.17f, 0.27f), FogFar = new(0.52f, 0.34f, 0.33f), Fog = new(at.Z + distance * 0.1f, 0.95f / distance),
        };
    }
}
