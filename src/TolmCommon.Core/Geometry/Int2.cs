/*
 * A pair of whole numbers for grid positions, with arithmetic by component, rotation by quarter
 * turns, and conversion to and from the x and z of an Int3.
 */
using System.Globalization;
using TolmCommon.Core;

namespace XnaGeometry;

/// <summary>A cell of a fortress grid or a hex of the kingdom map.</summary>
[Offered]
public struct Int2(int x, int y) : IEquatable<Int2>
{
    /// <summary>
    /// Four 2x2 matrices one after the other, each row by row, for 0 to 3 quarter turns.
    /// </summary>
    static readonly int[] Rotations = [1, 0, 0, 1, 0, 1, -1, 0, -1, 0, 0, -1, 0, -1, 1, 0];

    public int x = x;
    public int y = y;

    public static Int2 zero => default;

    public readonly long sqrMagnitudeLong => DotLong(this, this);

    public static Int2 operator *(Int2 a, Int2 b) => new(a.x * b.x, a.y * b.y);
    public static Int2 operator +(Int2 a, Int2 b) => new(a.x + b.x, a.y + b.y);
    public static Int2 operator -(Int2 a, Int2 b) => new(a.x - b.x, a.y - b.y);
    public static bool operator ==(Int2 a, Int2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(Int2 a, Int2 b) => !(a == b);

    /// <summary>
    /// Widened before multiplying, because 50000 * 50000 already exceeds an int.
    /// </summary>
    public static long DotLong(Int2 a, Int2 b) => (long)a.x * b.x + (long)a.y * b.y;
    public static Int2 Min(Int2 a, Int2 b) => new(Math.Min(a.x, b.x), Math.Min(a.y, b.y));
    public static Int2 Max(Int2 a, Int2 b) => new(Math.Max(a.x, b.x), Math.Max(a.y, b.y));

    /// <summary>Rotates by quarter turns; one of them turns (x, y) into (y, -x).</summary>
    public static Int2 Rotate(Int2 v, int r)
    {
        // With r = 5 the remainder is 1, so the matrix is 0, 1, -1, 0 and (2, 3) becomes (3, -2).
        // r should not be negative: -1 gives the start -4, for which AsSpan throws.
        var matrix = Rotations.AsSpan(r % 4 * 4, 4);
        return new(v.x * matrix[0] + v.y * matrix[1], v.x * matrix[2] + v.y * matrix[3]);
    }

    /// <summary>
    /// The y of the Int3 is dropped, so ToInt3XZ can't bring it back and sets 0.
    /// </summary>
    public static Int2 FromInt3XZ(Int3 o) => new(o.x, o.z);
    public static Int3 ToInt3XZ(Int2 o) => new(o.x, 0, o.y);

    public readonly bool Equals(Int2 other) => this == other;
    public override readonly bool Equals(object? other) => other is Int2 vector && this == vector;
    public override readonly int GetHashCode() => x * 49157 + y * 98317;
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x}, {y})");
}
