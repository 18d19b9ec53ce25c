using Engine.Graphics;

namespace Engine.Animation;

/// <summary>A value at a time, with the slopes of the curve before and after it.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A value over time, interpolated between keys. Before the first and after the last key it is constant.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0, value));

    public static Curve Linear(float fromTime, float from, float toTime, float to)
    {
        var slope = (to - from) / (toTime - fromTime);
        return new(new(fromTime, from, slope, slope), new(toTime, to, slope, slope));
    }

    /// <summary>Begins and ends with a slope of 0.</summary>
    public static Curve EaseInOut(float fromTime, float from, float toTime, float to) => new(new(fromTime, from), new(toTime, to));

    /// <summary>Connects the points with straight lines.</summary>
    public static Curve Through(params (float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++) keys[i] = new(points[i].Time, points[i].Value, Slope(i - 1), Slope(i));
        return new(keys);

        float Slope(int from) => from < 0 || from + 1 >= points.Length ? 0
            : (points[from + 1].Value - points[from].Value) / (points[from + 1].Time - points[from].Time);
    }

    /// <summary>Comes to rest at each point.</summary>
    public static Curve Resting(params (float Time, float Value)[] points) =>
        new([.. points.Select(point => new CurveKey(point.Time, point.Value))]);

    public float Evaluate(float time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        var i = 1;
        while (i < keys.Length && keys[i].Time <= time) i++;
        if (i == keys.Length) return keys[^1].Value;
        ref readonly var a = ref keys[i - 1];
        ref readonly var b = ref keys[i];
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return a.Value * (2 * t3 - 3 * t2 + 1) + b.Value * (3 * t2 - 2 * t3)
            + length * (a.Out * (t3 - 2 * t2 + t) + b.In * (t3 - t2));
    }
}

/// <summary>Colours for positions from 0 to 1.</summary>
public sealed class Gradient(params (float At, Color Color)[] stops)
{
    public static implicit operator Gradient(Color color) => new((0, color));

    public Color Evaluate(float at)
    {
        if (stops.Length == 0) return Color.White;
        if (at <= stops[0].At) return stops[0].Color;
        for (var i = 1; i < stops.Length; i++)
        {
            var (before, after) = (stops[i - 1], stops[i]);
            if (at <= after.At) return Color.Lerp(before.Color, after.Color, (at - before.At) / (after.At - before.At));
        }
        return stops[^1].Color;
    }
}
