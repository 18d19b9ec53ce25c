using System.Numerics;

namespace Content.World.Map;

/// <summary>Where the dots of a land sheet lie in the world. The first one is in the southwest.</summary>
readonly record struct SheetGrid(Vector2 Corner, int Width, int Height)
{
    public const float DotsPerUnit = 3;
    const float Margin = 12;

    /// <summary>Reaches a little beyond a map of that many columns and rows of hexes.</summary>
    public static SheetGrid Around(int columns, int rows) => new(
        new(-Margin, Hexes.Row - Margin - rows * Hexes.Row),
        (int)((columns * Hexes.Column + 1 + 2 * Margin) * DotsPerUnit),
        (int)((rows * Hexes.Row + 2 * Margin) * DotsPerUnit));

    /// <summary>Leads from a place in the world to the picture: times the first two numbers, plus the others.</summary>
    public Vector4 ToPicture =>
        new(DotsPerUnit / Width, DotsPerUnit / Height, -Corner.X * DotsPerUnit / Width, -Corner.Y * DotsPerUnit / Height);

    public Vector2 PlaceOf(int x, int y) => Corner + new Vector2(x + 0.5f, y + 0.5f) / DotsPerUnit;

    /// <summary>The dots within a square around a place: the first and the last column, the first and the last row.</summary>
    public (int Left, int Right, int First, int Last) Around(Vector2 middle, float radius)
    {
        var (low, high) = ((middle - new Vector2(radius) - Corner) * DotsPerUnit, (middle + new Vector2(radius) - Corner) * DotsPerUnit);
        return (Math.Max(0, (int)low.X), Math.Min(Width - 1, (int)high.X), Math.Max(0, (int)low.Y), Math.Min(Height - 1, (int)high.Y));
    }

    /// <summary>What a field of numbers, one for each dot, says about a place.</summary>
    public float Sample(float[] field, Vector2 at)
    {
        var spot = (at - Corner) * DotsPerUnit - new Vector2(0.5f);
        var (x, y) = (Math.Clamp((int)spot.X, 0, Width - 2), Math.Clamp((int)spot.Y, 0, Height - 2));
        var (u, v) = (Math.Clamp(spot.X - x, 0, 1), Math.Clamp(spot.Y - y, 0, 1));
        var i = y * Width + x;
        return float.Lerp(float.Lerp(field[i], field[i + 1], u), float.Lerp(field[i + Width], field[i + Width + 1], u), v);
    }
}
