using System.Numerics;

namespace Engine;

/// <summary>Angles are in degrees; a positive rotation about y turns from forward to the right.</summary>
public static class Maths
{
    const float Degree = MathF.PI / 180;

    public static float Lerp(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);

    /// <summary>The position of a value between two others, from 0 to 1; 0 if those are equal.</summary>
    public static float InverseLerp(float from, float to, float value) =>
        from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    /// <summary>Rises to the length and falls back to 0, repeatedly.</summary>
    public static float PingPong(float value, float length)
    {
        var round = value - MathF.Floor(value / (2 * length)) * 2 * length;
        return length - MathF.Abs(round - length);
    }

    public static bool Nearly(float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    public static bool Nearly(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>The angle between two directions, 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) / Degree;
    }

    public static float Angle(Quaternion a, Quaternion b) =>
        MathF.Acos(Math.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * 2 / Degree;

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * Degree);

    /// <summary>A rotation about z, then x, then y.</summary>
    public static Quaternion Euler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Quaternion Euler(float x, float y, float z) => Euler(new(x, y, z));

    /// <summary>The angles from 0 to 360 that <see cref="Euler(Vector3)"/> turns back into the same rotation.</summary>
    public static Vector3 EulerAngles(Quaternion q)
    {
        var sinX = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sinX) > 0.99999f)
            return Positive(new(MathF.CopySign(90, sinX), 2 * MathF.Atan2(q.Y, q.W) / Degree, 0));
        return Positive(new Vector3(
            MathF.Asin(sinX),
            MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))) / Degree);

        static Vector3 Positive(Vector3 angles) => new(Once(angles.X), Once(angles.Y), Once(angles.Z));
        static float Once(float angle) => angle < 0 ? angle + 360 : angle;
    }

    /// <summary>The rotation that looks along a direction, or none if the direction has no length.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        forward = Vector3.Normalize(forward);
        var right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-10f) right = Vector3.Cross(new(0.001f, 0, 1), forward);
        right = Vector3.Normalize(right);
        up = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.UnitY);

    /// <summary>Interpolates between two directions with constant speed of rotation. The length is interpolated, too.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        share = Math.Clamp(share, 0, 1);
        var (a, b) = (from.Length(), to.Length());
        var angle = Angle(from, to) * Degree;
        if (angle < 1e-4f || a < 1e-6f || b < 1e-6f) return Vector3.Lerp(from, to, share);
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() < 1e-12f) axis = Vector3.Cross(from, MathF.Abs(from.Y) < a * 0.9f ? Vector3.UnitY : Vector3.UnitX);
        var turned = Vector3.Transform(from / a, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle * share));
        return turned * (a + (b - a) * share);
    }

    /// <summary>Approaches a goal like a damped spring. The caller keeps the speed between calls.</summary>
    public static float SmoothDamp(float from, float to, ref float speed, float smoothTime, float seconds)
    {
        var omega = 2 / Math.Max(0.0001f, smoothTime);
        var decay = MathF.Exp(-omega * seconds);
        var distance = from - to;
        var push = (speed + omega * distance) * seconds;
        speed = (speed - omega * push) * decay;
        return to + (distance + push) * decay;
    }

    /// <summary>Smooth noise from 0 to 1, the same for the same position; 0.5 at integers.</summary>
    public static float Noise(float x, float y)
    {
        var (left, low) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (u, v) = (x - left, y - low);
        var (fadeU, fadeV) = (u * u * u * (u * (u * 6 - 15) + 10), v * v * v * (v * (v * 6 - 15) + 10));
        var lower = float.Lerp(Slope(left, low, u, v), Slope(left + 1, low, u - 1, v), fadeU);
        var upper = float.Lerp(Slope(left, low + 1, u, v - 1), Slope(left + 1, low + 1, u - 1, v - 1), fadeU);
        return Math.Clamp(0.5f + float.Lerp(lower, upper, fadeV) * 0.7f, 0, 1);

        static float Slope(int x, int y, float u, float v)
        {
            var hash = (uint)(x * 374761393 + y * 668265263);
            hash = (hash ^ hash >> 13) * 1274126177;
            var (sin, cos) = MathF.SinCos((hash >> 8) * (MathF.Tau / (1 << 24)));
            return cos * u + sin * v;
        }
    }

    /// <summary>Divides each component; a division by 0 gives 0.</summary>
    internal static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
