/*
 * Keeps eight vectors as three groups of eight floats, one for X, one for Y and one for Z, so that
 * one operation works on the same component of all eight. RayTree spreads a single ray over the
 * slots with one Of, packs boxes and triangles with the other, and then tests them together. Slot
 * i belongs to the same vector in X, Y and Z.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Content.World.Baking;

/// <summary>Eight points or directions, reckoned with at once.</summary>
readonly record struct Eight(Vector256<float> X, Vector256<float> Y, Vector256<float> Z)
{
    public const int Count = 8;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Of(Vector3 one) => new(Vector256.Create(one.X), Vector256.Create(one.Y), Vector256.Create(one.Z));

    /// <summary>
    /// Needs at least eight vectors: a shorter span throws at the index, and what follows the
    /// eighth is ignored.
    /// </summary>
    public static Eight Of(ReadOnlySpan<Vector3> all)
    {
        Span<float> x = stackalloc float[Count], y = stackalloc float[Count], z = stackalloc float[Count];
        for (var i = 0; i < Count; i++) (x[i], y[i], z[i]) = (all[i].X, all[i].Y, all[i].Z);
        return new(Vector256.Create<float>(x), Vector256.Create<float>(y), Vector256.Create<float>(z));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight operator -(in Eight a, in Eight b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight operator *(in Eight a, in Eight b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    /// <summary>
    /// MinNative leaves the result for NaN to the processor, so callers can't count on either
    /// operand.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Min(in Eight a, in Eight b) =>
        new(Vector256.MinNative(a.X, b.X), Vector256.MinNative(a.Y, b.Y), Vector256.MinNative(a.Z, b.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Max(in Eight a, in Eight b) =>
        new(Vector256.MaxNative(a.X, b.X), Vector256.MaxNative(a.Y, b.Y), Vector256.MaxNative(a.Z, b.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector256<float> Dot(in Eight a, in Eight b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Eight Cross(in Eight a, in Eight b) => new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);
}
