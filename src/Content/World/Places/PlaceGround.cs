using System.Numerics;
using Content.World.Outside;
using Content.World.Shaping;

namespace Content.World.Places;

/// <summary>
/// The ground of a battle's place: flat where people fight, rising behind them, and cut off in front, where an old footing is seen.
/// </summary>
/// <param name="Rise">How high the land rises on its way to the horizon.</param>
sealed record PlaceGround(float Left, float Right, float Front, float Back, float Rise, Func<float, float, Vector3> Turf)
{
    const float Aside = 60, Horizon = 110, Deepest = -400;

    /// <summary>The footing is built in bands, each darker than the one above.</summary>
    static readonly (float Top, float Bottom, float Light)[] Bands =
        [(-0.9f, -20, 1), (-20, -30, 0.84f), (-30, -40, 0.68f), (-40, -50, 0.52f), (-50, -60, 0.38f)];

    public float Height(float x, float z) =>
        z < Back ? 0 : MathF.Pow((z - Back) / 60, 1.4f) * (Rise + 5 * MathF.Sin(x * 0.05f + 1) + MathF.Abs(x - (Left + Right) / 2) * 0.06f);

    public void Lay(Shape s, Ink footing, Ink edging)
    {
        s.Vary = 0;
        Sheet(Left, Right, (int)((Right - Left) / 2.6f), 6, v => float.Lerp(Front, Back, v));
        Sheet(Left - Aside, Right + Aside, 80, 12, v => float.Lerp(Back, Horizon, v * v));
        // so far back that from afar, where corners are rounded, what lies behind the stones never comes through them
        foreach (var (top, bottom, light) in Bands) s.Masonry(Left, bottom, Right, top, Front + 0.75f, footing.Times(light), 3.1f);
        // seen when the camera is far away, too far for single stones; it begins behind the last of them
        s.Sheet(
            8, 8, (u, v) => new(float.Lerp(Left - Aside, Right + Aside, u), float.Lerp(Deepest, Bands[^1].Bottom + 2, v), Front + 0.3f),
            (_, v) => footing.Colour * float.Lerp(0.15f, 0.3f, v), -Vector3.UnitZ);
        s.Vary = 0.1f;
        for (var x = Left; x < Right; x += 5.2f)
            s.With(edging).Box(x + 2.6f, -0.55f, Front + 0.7f, 5.1f, 1.1f, 2.4f, 0.28f, Sides.Back | Sides.Bottom);

        void Sheet(float left, float right, int columns, int rows, Func<float, float> depth) =>
            s.Sheet(
                columns, rows,
                (u, v) => new(float.Lerp(left, right, u), Height(float.Lerp(left, right, u), depth(v)) - 0.15f, depth(v)),
                (u, v) => Turf(float.Lerp(left, right, u), depth(v)),
                Vector3.UnitY);
    }
}
