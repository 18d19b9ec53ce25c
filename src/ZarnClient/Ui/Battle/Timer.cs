using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The clock on a health bar: how long until the next one comes out.</summary>
public sealed class Timer : Component
{
    const float SecondsPerTurn = 0.25f;

    float totalTime, triggerTime, timeLeft;

    public required FluidImage fill;

    public void Init(float total, float trigger) => (totalTime, triggerTime, timeLeft) = (total, trigger, total);

    public void UpdateTimer(float seconds)
    {
        timeLeft = Math.Max(0, timeLeft - seconds);
        fill.FillAmount = totalTime <= 0 ? 0 : timeLeft / totalTime;
    }

    /// <summary>In turns.</summary>
    public void CooldownChanged(int cooldown)
    {
        if (cooldown != 0) timeLeft = cooldown * SecondsPerTurn + triggerTime;
    }
}
