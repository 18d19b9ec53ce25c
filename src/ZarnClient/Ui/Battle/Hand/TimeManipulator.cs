using Engine.Animation;

namespace ZarnClient.UI;

/// <summary>Slows the battle down while a card is aimed: in along one curve, out along another, never with a jump.</summary>
public sealed class TimeManipulator : ITimeManipulator
{
    float timer, timeScaleAtSwitch = 1;
    bool active = true;

    /// <summary>Scales over real seconds.</summary>
    public Curve EntryCurve { get; set; } = Curve.Constant(1);

    public Curve ExitCurve { get; set; } = Curve.Constant(1);
    public bool Finished { get; private set; }
    public float TimeScale { get; private set; } = 1;

    /// <summary>On the way in (true) or out.</summary>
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
