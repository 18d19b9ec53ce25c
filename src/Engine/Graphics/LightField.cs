/*
 * Keeps six light values for each grid point and blends the four points around a position, so that
 * light changes smoothly across the room. The lookup ignores z, which counts only for the bounds.
 * Write and Read must keep the same order and number types, because the data has no markers.
 */
using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// The light in a room, measured on a grid when the room was baked: at each point from six sides (-x, +x, -y, +y, -z, +z). It lights the
/// figures in the room.
/// </summary>
public sealed class LightField(Vector3 corner, Vector2 step, int columns, int rows, Vector3[] sides)
{
    /// <summary>
    /// Reaches half a step beyond the outermost points, and in z from 8 below the corner to 16
    /// above it.
    /// </summary>
    public Bounds Bounds { get; } = new(
        corner - new Vector3(step / 2, 8), corner + new Vector3((columns - 0.5f) * step.X, (rows - 0.5f) * step.Y, 16));

    public void At(Vector3 point, Span<Vector3> light)
    {
        var (u, v) = ((point.X - corner.X) / step.X, (point.Y - corner.Y) / step.Y);
        // The cell starts at the last point but one at most, so positions beyond the edge get the
        // edge's light: with 5 columns, u = 7.3 gives column 3 and then a share of 1.
        var (column, row) = (Math.Clamp((int)u, 0, Math.Max(0, columns - 2)), Math.Clamp((int)v, 0, Math.Max(0, rows - 2)));
        (u, v) = (columns > 1 ? Math.Clamp(u - column, 0, 1) : 0, rows > 1 ? Math.Clamp(v - row, 0, 1) : 0);
        for (var side = 0; side < 6; side++)
        {
            light[side] = Vector3.Lerp(
                Vector3.Lerp(Sides(0, 0, side), Sides(1, 0, side), u), Vector3.Lerp(Sides(0, 1, side), Sides(1, 1, side), u), v);
        }

        Vector3 Sides(int right, int up, int side) =>
            sides[(Math.Min(row + up, rows - 1) * columns + Math.Min(column + right, columns - 1)) * 6 + side];
    }

    public void Write(BinaryWriter to)
    {
        foreach (var number in (float[])[corner.X, corner.Y, corner.Z, step.X, step.Y]) to.Write(number);
        to.Write((byte)columns);
        to.Write((byte)rows);
        foreach (var light in sides)
            for (var i = 0; i < 3; i++) to.Write((Half)light[i]);
    }

    public static LightField Read(BinaryReader from)
    {
        var corner = new Vector3(from.ReadSingle(), from.ReadSingle(), from.ReadSingle());
        var step = new Vector2(from.ReadSingle(), from.ReadSingle());
        int columns = from.ReadByte(), rows = from.ReadByte();
        var sides = new Vector3[columns * rows * 6];
        for (var i = 0; i < sides.Length; i++) sides[i] = new((float)from.ReadHalf(), (float)from.ReadHalf(), (float)from.ReadHalf());
        return new(corner, step, columns, rows, sides);
    }
}
