using Engine.Animation;

namespace ZarnClient.UI;

/// <summary>Slows the battle down while the player aims a card, and speeds it up again afterwards. The time scale never jumps.</summary>
public sealed class TimeManipulator : ITimeManipulator
{
    float timer, timeScaleAtSwitch = 1;
    bool active = true;

    /// <summary>The time scale over real seconds.</summary>
    public Curve EntryCurve { get; set; } = Curve.Constant(1);

    public Curve ExitCurve { get; set; } = Curve.Constant(1);
    public bool Finished { get; private set; }
    public float TimeScale { get; private set; } = 1;

    /// <summary>True while time slows down, false while it speeds up again.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            (timer, timeScaleAtSwitch, active) = (0, TimeScale, value);
        }
    }

    public void Reset()
    {
        TimeScale = 1;
        Active = true;
        Finished = false;
    }

    public void Update(float unscaledDeltaTime)
    {
        timer += unscaledDeltaTime;
        if (active && timer < EntryCurve.Length)
        {
            Finished = false;
            TimeScale = Math.Min(EntryCurve.Evaluate(timer), timeScaleAtSwitch);
            return;
        }
        if (active) (timer, timeScaleAtSwitch, active) = (0, TimeScale, false);
        Finished = timer >= ExitCurve.Length;
        if (timer <= ExitCurve.Length) TimeScale = Math.Max(ExitCurve.Evaluate(timer), timeScaleAtSwitch);
    }
}
