using System.Numerics;

namespace ZarnClient;

/// <summary>What a sign covers in the picture, in pixels.</summary>
/// <param name="Reach">Half its size.</param>
public readonly record struct PictureArea(Vector2 Middle, Vector2 Reach)
{
    public bool Touches(PictureArea other)
    {
        var (apart, room) = (Vector2.Abs(Middle - other.Middle), Reach + other.Reach);
        return apart.X < room.X && apart.Y < room.Y;
    }
}
