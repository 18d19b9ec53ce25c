/*
 * Keeps a box as its lowest and highest corners, grows it over points or other boxes and carries
 * it into another space; an inverted box stands for an empty one.
 */
using System.Numerics;

namespace Engine.Graphics;

/// <summary>A box along the axes of its space.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>
    /// Inverted, so that the first point joined to it becomes both corners.
    /// </summary>
    public static readonly Bounds Nothing = new(new(float.MaxValue), new(float.MinValue));

    public bool IsEmpty => Min.X > Max.X;
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => IsEmpty ? default : Max - Min;
    public Vector3 Extents => Size / 2;

    public static Bounds Around(IEnumerable<Vector3> points) =>
        points.Aggregate(Nothing, (box, point) => new(Vector3.Min(box.Min, point), Vector3.Max(box.Max, point)));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public Bounds Placed(in Matrix4x4 place)
    {
        // Its size counts as 0, so going on would turn it into a point that is no longer empty.
        if (IsEmpty) return this;
        var centre = Vector3.Transform(Centre, place);
        var (x, y, z) = (Extents.X, Extents.Y, Extents.Z);
        // Absolute values give the farthest reach on each axis: a quarter turn about z makes
        // extents 3, 1, 0 into 1, 3, 0.
        var reach = new Vector3(
            MathF.Abs(place.M11) * x + MathF.Abs(place.M21) * y + MathF.Abs(place.M31) * z,
            MathF.Abs(place.M12) * x + MathF.Abs(place.M22) * y + MathF.Abs(place.M32) * z,
            MathF.Abs(place.M13) * x + MathF.Abs(place.M23) * y + MathF.Abs(place.M33) * z);
        return new(centre - reach, centre + reach);
    }
}
