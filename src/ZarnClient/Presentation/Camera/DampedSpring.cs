/*
 * Simulates a spring for a point of unit mass. The constants must be set before Update is called
 * once per time step, because at 0 nothing pulls the point. Position and Velocity carry the motion
 * from one call to the next.
 */
using System.Numerics;

namespace ZarnClient;

/// <summary>Moves a point to a goal like a spring. It doesn't go beyond the goal if the damping fits the force.</summary>
public sealed class DampedSpring
{
    public record struct State(Vector3 X, Vector3 V, Vector3 A);

    public float SpringConstant { get; private set; }
    public float DampingConstant { get; private set; }
    public Vector3 Position { get; set; }
    public Vector3 Velocity { get; set; }

    public void SetSpringConstant(float value, bool ensureCriticalDamping)
    {
        SpringConstant = value;
        // Critical damping is twice the root of the spring constant: 10 gives about 6.32. The
        // other setter solves the same equation for the spring constant.
        if (ensureCriticalDamping) DampingConstant = 2 * MathF.Sqrt(value);
    }

    public void SetDampingConstant(float value, bool ensureCriticalDamping)
    {
        DampingConstant = value;
        if (ensureCriticalDamping) SpringConstant = value * value * 0.25f;
    }

    public void Update(Vector3 goal, float dt)
    {
        // Works on the offset from the goal, so the goal may change between calls while the
        // velocity is kept.
        var moved = RK4(new(Position - goal, Velocity, default), dt);
        Position = goal + moved.X;
        Velocity = moved.V;
    }

    Vector3 CalculateAcceleration(Vector3 x, Vector3 v) => -DampingConstant * v - SpringConstant * x;

    /// <summary>One step of the fourth-order Runge-Kutta method.</summary>
    State RK4(State state, float h)
    {
        var (x0, v0) = (state.X, state.V);
        var a0 = CalculateAcceleration(x0, v0);
        var (v1, a1) = Stage(v0, a0, h / 2);
        var (v2, a2) = Stage(v1, a1, h / 2);
        var (v3, a3) = Stage(v2, a2, h);
        return new(x0 + h / 6 * (v0 + 2 * v1 + 2 * v2 + v3), v0 + h / 6 * (a0 + 2 * a1 + 2 * a2 + a3), a0);

        (Vector3 V, Vector3 A) Stage(Vector3 v, Vector3 a, float step)
        {
            // Each stage starts again from x0 and v0 and takes only its slopes from the stage
            // before.
            var speed = v0 + a * step;
            return (speed, CalculateAcceleration(x0 + v * step, speed));
        }
    }
}
