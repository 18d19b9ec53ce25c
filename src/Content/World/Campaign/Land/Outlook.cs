using System.Numerics;

namespace Content.World.Campaign;

/// <summary>
/// The campaign's camera. Designers place everything where it is seen in a picture of 1280 x 720, while the camera looks at the middle.
/// </summary>
static class Outlook
{
    public const float Pitch = 30, Distance = 80, Lens = 32;

    static readonly Vector2 Picture = new(1280, 720);

    /// <summary>Where a spot of the picture lies on ground of that height.</summary>
    public static Vector3 On(float x, float y, float height)
    {
        var (eye, ray) = Through(x, y);
        return (eye + ray * ((height - eye.Y) / ray.Y)) with { Y = height };
    }

    /// <summary>A place far behind a spot of the picture.</summary>
    public static Vector3 Behind(float x, float y, float distance)
    {
        var (eye, ray) = Through(x, y);
        return eye + ray * distance;
    }

    public static (Vector3 Eye, Vector3 Ray) Through(float x, float y)
    {
        var (sin, cos) = MathF.SinCos(Pitch * MathF.PI / 180);
        var lens = MathF.Tan(Lens * MathF.PI / 360);
        Vector3 ahead = new(0, -sin, cos), up = new(0, cos, sin);
        var (right, high) = ((x / Picture.X * 2 - 1) * lens * Picture.X / Picture.Y, (1 - y / Picture.Y * 2) * lens);
        return (-ahead * Distance, ahead + Vector3.UnitX * right + up * high);
    }
}
