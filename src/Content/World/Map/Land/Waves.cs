using System.Numerics;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Soft random hills between 0 and 1. The same place always has the same height.</summary>
static class Waves
{
    /// <param name="length">From one hill to the next; each octave adds hills half as long and half as high.</param>
    public static float At(Vector2 place, float length, int salt = 0, int octaves = 3)
    {
        float sum = 0, total = 0, weight = 1;
        for (var octave = 0; octave < octaves; octave++, weight /= 2, length /= 2)
        {
            sum += weight * One(place / length, salt + octave * 17);
            total += weight;
        }
        return sum / total;
    }

    static float One(Vector2 at, int salt)
    {
        var (x, y) = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
        var (u, v) = (Smooth(at.X - x), Smooth(at.Y - y));
        return float.Lerp(float.Lerp(Dice(x, y), Dice(x + 1, y), u), float.Lerp(Dice(x, y + 1), Dice(x + 1, y + 1), u), v);

        static float Smooth(float t) => t * t * (3 - 2 * t);
        float Dice(int a, int b) => new Int2(a, b).Dice(salt);
    }
}
