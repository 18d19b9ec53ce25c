using Engine.Animation;

namespace Content.Stage;

/// <summary>
/// The movements of a vault by the second: it lands, shakes more and more, and springs open. The clips are made of samples of these.
/// </summary>
static class VaultMotion
{
    public const float Lands = 0.32f, Shakes = 0.55f, Opens = 1.4f, IsOpen = 1.6f, Settles = 2.4f;

    const float FallsFrom = 24, SampleSeconds = 1 / 60f, Throws = 0.1f;

    public static float High(float time) =>
        time < Lands ? FallsFrom * (1 - MathF.Pow(time / Lands, 2)) : MathF.Abs(MathF.Sin(time * 17)) * Wildness(time) * 0.9f;

    /// <summary>In degrees.</summary>
    public static float Lean(float time) => time < Lands ? -5 * (1 - time / Lands) : MathF.Sin(time * 34) * Wildness(time) * 6.5f;

    /// <summary>How much the vault is squeezed from above.</summary>
    public static float Squeeze(float time)
    {
        if (time < Lands) return -0.08f;
        var squeeze = Rings(time - Lands, 0.16f, 9, 22);
        return time < Opens ? squeeze : squeeze - Rings(time - Opens, 0.12f, 7, 20);
    }

    /// <summary>The lid's share of its largest angle. It claps while the vault shakes, and then opens a little too far.</summary>
    public static float Lid(float time) =>
        time < Opens ? MathF.Max(0, MathF.Sin(time * 34)) * 0.16f * Wildness(time) : 1 - Rings(time - Opens, 1, 11, 15);

    /// <summary>A flash, and then a steady shine.</summary>
    public static float Shine(float time) => time < Opens ? 0 : 1.75f + 1.1f * MathF.Exp(-(time - Opens) * 7);

    /// <summary>How much an open vault is squeezed while it throws something out.</summary>
    public static float SpitOut(float time) =>
        time < Throws ? 0.18f * MathF.Sin(time / Throws * MathF.PI / 2) : Rings(time - Throws, 0.18f, 10, 26);

    /// <summary>A clip's curve from a part of a movement.</summary>
    public static Curve Sampled(Func<float, float> movement, float begin, float end)
    {
        var points = new (float Time, float Value)[(int)MathF.Ceiling((end - begin) / SampleSeconds) + 1];
        for (var i = 0; i < points.Length; i++)
        {
            var time = Math.Min(i * SampleSeconds, end - begin);
            points[i] = (time, movement(begin + time));
        }
        return Curve.Through(points);
    }

    /// <summary>A squeezed vault is lower and wider.</summary>
    public static Clip Squeezed(this Clip clip, string path, Func<float, float> squeeze, float from, float to) => clip.Scale(
        path,
        Sampled(time => 1 + squeeze(time) * 0.5f, from, to),
        Sampled(time => 1 - squeeze(time), from, to),
        Sampled(time => 1 + squeeze(time) * 0.5f, from, to));

    static float Wildness(float time) => time < Opens ? Math.Clamp((time - Shakes) / (Opens - Shakes), 0, 1) : 0;

    static float Rings(float since, float strength, float fades, float swings) =>
        strength * MathF.Exp(-since * fades) * MathF.Cos(since * swings);
}
