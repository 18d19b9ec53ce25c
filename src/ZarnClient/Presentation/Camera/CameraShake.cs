using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>A kind of shake, with its strength along each axis over time.</summary>
public sealed class CameraShakeParameters(string id, Curve x, Curve y, Curve z)
{
    readonly Curve[] magnitude = [x, y, z];
    float random;

    public string Id => id;

    /// <summary>Chooses another part of the noise, also for a shake of this kind that is already running.</summary>
    public void Randomize() => random = Luck.Dice.Next(-100, 100);

    public Vector3 GetShakeOffset(Vector3 multipliers, float rate, float tCurrent, float tTotal)
    {
        var (noise, share) = (rate * tCurrent + random, tTotal <= 0 ? 1 : tCurrent / tTotal);
        return multipliers
            * new Vector3(CalculateOffset(0, noise, share), CalculateOffset(1, noise, share), CalculateOffset(2, noise, share));
    }

    float CalculateOffset(int axis, float tNoise, float tMagnitude) =>
        magnitude[axis].Evaluate(tMagnitude) * (2 * Maths.Noise(axis, tNoise) - 1);
}

/// <summary>Up to four shakes at a time. Only the last one is visible; the others continue until they end.</summary>
sealed class ActiveCameraShakes
{
    const int MaxActiveCameraShakes = 4;

    struct ActiveCameraShake
    {
        public Vector3 Multipliers;
        public float Rate, CurrentTime, TotalTime;
        public CameraShakeParameters? Parameters;

        public readonly float Progress => CurrentTime / TotalTime;
    }

    readonly ActiveCameraShake[] shakes = new ActiveCameraShake[MaxActiveCameraShakes];

    public void Cancel() => Array.Clear(shakes);

    /// <summary>If there are already four, the one that will end first is replaced.</summary>
    public void Add(CameraShakeParameters parameters, Vector3 multipliers, float rate, float time)
    {
        parameters.Randomize();
        var place = Array.FindIndex(shakes, shake => shake.Parameters is null);
        if (place < 0) place = Array.IndexOf(shakes, shakes.MaxBy(shake => shake.Progress));
        shakes[place] = new() { Multipliers = multipliers, Rate = rate, TotalTime = time, Parameters = parameters };
    }

    public Vector3 Update(float seconds)
    {
        var offset = Vector3.Zero;
        foreach (ref var shake in shakes.AsSpan())
        {
            if (shake.Parameters is null) continue;
            shake.CurrentTime += seconds;
            offset = shake.Parameters.GetShakeOffset(shake.Multipliers, shake.Rate, shake.CurrentTime, shake.TotalTime);
            if (shake.TotalTime <= shake.CurrentTime) shake.Parameters = null;
        }
        return offset;
    }
}
