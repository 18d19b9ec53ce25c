/*
 * Does whole-number vector arithmetic on three short components. The operators compute in int or
 * floating point and pass their results to the constructor, whose casts keep the low 16 bits;
 * fractional results go through Round first. Lengths and DotLong widen the components before
 * multiplying, so that large vectors keep their full value.
 */
using System.Globalization;
using System.Numerics;
using TolmCommon.Core;

namespace XnaGeometry;

/// <summary>
/// A position in a battle, in world units. Components wrap at 16 bits. The text form is part of every turn's checksum, and conversions from
/// floating point round halves to even, so that battles are the same on every machine.
/// </summary>
[Offered]
public struct Int3(int x, int y, int z) : IEquatable<Int3>
{
    public const short Precision = 1;
    public const float FloatPrecision = 1;

    /// <summary>
    /// The cast drops the higher bits instead of throwing: 40000 becomes -25536.
    /// </summary>
    public short x = (short)x;
    public short y = (short)y;
    public short z = (short)z;

    public static Int3 zero => default;

    public short this[int i]
    {
        // An index other than 0 or 1 means z, here and in the setter, so a wrong index doesn't
        // throw.
        readonly get => i switch { 0 => x, 1 => y, _ => z };
        set
        {
            if (i == 0) x = value;
            else if (i == 1) y = value;
            else z = value;
        }
    }

    /// <summary>
    /// A quarter turn in the x-z plane that keeps y: (3, 5, 4) gives (4, 5, -3), and 3 * 4 + 4 * -3
    /// is 0.
    /// </summary>
    public readonly Int3 Normal2D => new(z, y, -x);
    public readonly long sqrMagnitudeLong => DotLong(this, this);
    public readonly float sqrMagnitude => (float)SquaredLength;
    public readonly float magnitude => (float)Math.Sqrt(SquaredLength);
    public readonly int costMagnitude => Round(magnitude);

    readonly double SquaredLength => (double)x * x + (double)y * y + (double)z * z;

    public static Int3 operator +(Int3 lhs, Int3 rhs) => new(lhs.x + rhs.x, lhs.y + rhs.y, lhs.z + rhs.z);
    public static Int3 operator -(Int3 lhs, Int3 rhs) => new(lhs.x - rhs.x, lhs.y - rhs.y, lhs.z - rhs.z);
    public static Int3 operator -(Int3 lhs) => new(-lhs.x, -lhs.y, -lhs.z);
    public static Int3 operator *(Int3 lhs, short rhs) => new(lhs.x * rhs, lhs.y * rhs, lhs.z * rhs);
    /// <summary>
    /// The product is rounded to float before Round sees it: 5 * 0.1f is exactly 0.5 and gives 0,
    /// whereas widening first would give 1.
    /// </summary>
    public static Int3 operator *(Int3 lhs, float rhs) => new(Round(lhs.x * rhs), Round(lhs.y * rhs), Round(lhs.z * rhs));
    public static Int3 operator *(Int3 lhs, double rhs) => new(Round(lhs.x * rhs), Round(lhs.y * rhs), Round(lhs.z * rhs));
    public static Int3 operator /(Int3 lhs, float rhs) => new(Round(lhs.x / rhs), Round(lhs.y / rhs), Round(lhs.z / rhs));
    public static bool operator ==(Int3 lhs, Int3 rhs) => lhs.x == rhs.x && lhs.y == rhs.y && lhs.z == rhs.z;
    public static bool operator !=(Int3 lhs, Int3 rhs) => !(lhs == rhs);

    public static int Dot(Int3 lhs, Int3 rhs) => lhs.x * rhs.x + lhs.y * rhs.y + lhs.z * rhs.z;
    /// <summary>
    /// Three products can exceed an int: (30000, 30000, 30000) with itself gives 2,700,000,000.
    /// </summary>
    public static long DotLong(Int3 lhs, Int3 rhs) => (long)lhs.x * rhs.x + (long)lhs.y * rhs.y + (long)lhs.z * rhs.z;

    public static float Angle(Int3 lhs, Int3 rhs)
    {
        // In radians. The clamp keeps a quotient just above 1 from turning into NaN in Acos; a
        // zero vector still gives NaN.
        var cosine = Dot(lhs, rhs) / ((double)lhs.magnitude * rhs.magnitude);
        return (float)Math.Acos(Math.Clamp(cosine, -1, 1));
    }

    public static implicit operator Vector3(Int3 from) => new(from.x, from.y, from.z);
    public static explicit operator Int3(Vector3 from) => new(Round(from.X), Round(from.Y), Round(from.Z));

    public readonly bool Equals(Int3 other) => this == other;
    public override readonly bool Equals(object? other) => other is Int3 vector && this == vector;
    public override readonly int GetHashCode() => (x * 73856093) ^ (y * 19349663) ^ (z * 83492791);
    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"( {x}, {y}, {z})");

    /// <summary>
    /// 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    static int Round(double value) => (int)Math.Round(value, MidpointRounding.ToEven);
}
