using Engine;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>A clock on a health bar that shows the time until the next character is spawned.</summary>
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

    /// <summary>The cooldown is in turns.</summary>
    public void CooldownChanged(int cooldown)
    {
        if (cooldown != 0) timeLeft = cooldown * SecondsPerTurn + triggerTime;
    }
}
