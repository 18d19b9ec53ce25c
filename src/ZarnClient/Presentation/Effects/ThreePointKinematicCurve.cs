using System.Numerics;

namespace ZarnClient;

/// <summary>The way of something thrown: it starts at a point, and passes two others at given times.</summary>
public sealed class ThreePointKinematicCurve
{
    Vector3 start, velocity, acceleration;
    float end = 2;

    public ThreePointKinematicCurve(Vector3 p0, Vector3 p1, Vector3 p2, float t1 = 1, float t2 = 2) => RecalculateCurve(p0, p1, p2, t1, t2);

    public void RecalculateCurve(Vector3 p0, Vector3 p1, Vector3 p2, float t1, float t2)
    {
        (start, end) = (p0, t2);
        acceleration = (2 * t1 * (p2 - p0) - 2 * t2 * (p1 - p0)) / (t2 * t2 * t1 - t1 * t1 * t2);
        velocity = (p1 - p0) / t1 - t1 / 2 * acceleration;
    }

    /// <summary>Stays at the last point when the time is over.</summary>
    public Vector3 Evaluate(float time) => EvaluateUnbounded(Math.Clamp(time, 0, end));

    public Vector3 EvaluateUnbounded(float time) => acceleration / 2 * time * time + velocity * time + start;

    /// <summary>Where it is heading.</summary>
    public Vector3 EvaluateTangent(float time) => EvaluateTangentUnbounded(Math.Clamp(time, 0, end));

    public Vector3 EvaluateTangentUnbounded(float time) => Vector3.Normalize(acceleration * time + velocity);
}
