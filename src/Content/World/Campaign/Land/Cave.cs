using System.Numerics;
using Content.World.Map;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Campaign;

/// <summary>Something small at a spot of the picture, on the wall behind it.</summary>
readonly record struct OnWall(float X, float Y, float Size, string Model);

/// <summary>
/// What closes a land in that lies below ground: walls higher than one can see, with homes in them, and one shaft of daylight.
/// </summary>
sealed record Cave(Soils Soils, Shelf[] Walls, OnWall[] Homes, Vector3 Noon)
{
    static readonly Ink Day = "#FFE2A0", Haze = "#E8D090";

    public Mesh Lights()
    {
        var light = new Glows();
        Daylight(light);
        return light.ToMesh();
    }

    /// <summary>It falls from the one hole in the roof, and stands in the dust.</summary>
    void Daylight(Glows light)
    {
        // before everything that stands there, so that all of it is as bright
        Vector3 foot = Noon - new Vector3(0, 0, 2.4f), hole = foot + new Vector3(12, 46, 8.5f), across = Vector3.UnitX;
        light.Ray(hole, foot, across, 1.6f, 7, Haze, 0.5f);
        light.Ray(foot, hole, across, 7, 1.6f, Haze, 0.16f);
        light.Ray(hole, foot, across, 0.8f, 4.8f, Day, 0.78f);
        light.Ray(foot, hole, across, 4.8f, 0.8f, Day, 0.22f);
        for (var i = 0; i < 7; i++)
        {
            var aside = new Vector3((i - 3) * 1.3f, 0, 0);
            light.Ray(hole + aside * 0.2f, foot + aside, across, 0.14f, 0.2f + i % 3 * 0.18f, Day, 0.24f + i % 2 * 0.2f);
        }
        light.Patch(Noon + new Vector3(0, 0.3f, 0), new(8, 0, 0), new(0, 0, 6.4f), GlowKind.Spot, Day, 0.2f);
        // mist over the lake, where it meets the wall
        for (var i = 0; i < 9; i++) light.Patch(new(-58 + i * 14.5f, 1, 38), new(17, 0, 0), new(0, 5, 0), GlowKind.Halo, "#3FA8B0", 0.16f);
        // dust, and whoever flies up to have a look
        for (var i = 0; i < 46; i++)
        {
            var (t, side) = (i * 0.618f % 1, i * 0.387f % 1 * 2 - 1);
            light.Halo(Vector3.Lerp(Noon, hole, t * 0.35f) + new Vector3(side * 4.2f, 0.4f, -0.5f), 0.1f + i % 4 * 0.05f, Day, 0.9f);
        }
    }

    /// <summary>The first place on a wall behind a spot of the picture.</summary>
    public Vector3? Behind(float x, float y)
    {
        var (eye, ray) = Outlook.Through(x, y);
        for (var distance = 60f; distance < 150; distance += 0.25f)
        {
            var at = eye + ray * distance;
            if (at.Y < Ground.Sea) return null;
            if (Walls.Any(wall => wall.Within(new(at.X, at.Z)) > -1.1f)) return at - ray * 0.6f;
        }
        return null;
    }
}
