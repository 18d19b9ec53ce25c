/*
 * Moves a value over a number of seconds, with the timing in the base class and the mixing left to
 * the subclasses. Start sets the range, Advance adds the passed seconds and mixes anew, and Finish
 * or Stop ends the run, after which Advance does nothing until the next Start.
 */
using System.Numerics;

namespace Engine.Animation;

/// <summary>A value that moves from one number to another. Its owner calls it every frame.</summary>
public abstract class Tween<T> where T : struct
{
    Easing easing = Easings.Linear;
    T from;

    public bool IsRunning { get; private set; }
    public T Value { get; private set; }
    public T EndValue { get; private set; }
    public float Elapsed { get; private set; }
    public float Duration { get; private set; }

    /// <summary>Starts again. Without a duration it is at its end at once.</summary>
    public void Start(T from, T to, float seconds, Easing? easing = null)
    {
        (this.from, EndValue, Duration, this.easing) = (from, to, seconds, easing ?? Easings.Linear);
        (Value, Elapsed, IsRunning) = (from, 0, true);
        // Ending here also keeps Advance from dividing by a duration of 0.
        if (seconds <= 0) Finish();
    }

    public void Advance(float seconds)
    {
        if (!IsRunning) return;
        Elapsed += seconds;
        // From 10 to 20 in 2 seconds, 0.5 elapsed is a share of 0.25, which gives 12.5 if linear.
        if (Elapsed >= Duration) Finish();
        else Value = Mix(from, EndValue, easing(Elapsed / Duration));
    }

    /// <summary>Keeps the current value.</summary>
    public void Stop() => IsRunning = false;

    /// <summary>
    /// Takes the end value unmixed, so neither rounding nor the easing can miss it.
    /// </summary>
    public void Finish()
    {
        (Value, Elapsed, IsRunning) = (EndValue, Duration, false);
    }

    protected abstract T Mix(T from, T to, float share);
}

public sealed class FloatTween : Tween<float>
{
    protected override float Mix(float from, float to, float share) => from + (to - from) * share;
}

public sealed class Vector3Tween : Tween<Vector3>
{
    protected override Vector3 Mix(Vector3 from, Vector3 to, float share) => from + (to - from) * share;
}

public sealed class ColorTween : Tween<Graphics.Color>
{
    protected override Graphics.Color Mix(Graphics.Color from, Graphics.Color to, float share) => Graphics.Color.Lerp(from, to, share);
}
