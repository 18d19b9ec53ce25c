namespace Engine.Animation;

/// <summary>Turns the share of time that has passed into the share of the movement; both are 0 to 1.</summary>
public delegate float Easing(float share);

public static class Easings
{
    public static readonly Easing Linear = t => t;
    public static readonly Easing QuadraticIn = t => t * t;
    public static readonly Easing QuadraticOut = t => t * (2 - t);
    public static readonly Easing QuadraticInOut = t => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    public static readonly Easing CubicOut = t => 1 - MathF.Pow(1 - t, 3);
    public static readonly Easing QuarticOut = t => 1 - MathF.Pow(1 - t, 4);
    public static readonly Easing QuarticInOut = t => t < 0.5f ? 8 * MathF.Pow(t, 4) : 1 - 8 * MathF.Pow(1 - t, 4);
    public static readonly Easing QuinticIn = t => MathF.Pow(t, 5);
    public static readonly Easing QuinticOut = t => 1 - MathF.Pow(1 - t, 5);
}
