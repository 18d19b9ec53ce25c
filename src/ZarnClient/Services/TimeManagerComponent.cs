/*
 * Sets the speed of game time from the manipulators that are active. On each update the component
 * moves them on by real time, so they keep running while game time stands still, then takes the
 * lowest of their speeds times TimeScaleMultiplier. Finished ones go to a pool by type, from which
 * AddManipulator takes them again. A pause is one such manipulator, held in activePause until it
 * is released. Apart from that, named trackers compare how far game time and real time have moved
 * since a chosen moment.
 */
using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Requests a speed for game time.</summary>
public interface ITimeManipulator
{
    bool Finished { get; }
    float TimeScale { get; }

    /// <summary>Starts again, when the object is reused.</summary>
    void Reset();

    void Update(float unscaledDeltaTime);
}

/// <summary>Slows game time down until it stops, and speeds it up again.</summary>
public sealed class PauseTimeManipulator : ITimeManipulator
{
    enum State { Pausing, Paused, Unpausing, Unpaused }

    State state;
    float timer;

    /// <summary>In seconds of real time.</summary>
    public float UnscaledTransitionTime { get; set; }

    /// <summary>The game time that passes meanwhile: half of it, since the speed is one half on average.</summary>
    public float ScaledTransitionTime { get => UnscaledTransitionTime / 2; set => UnscaledTransitionTime = value * 2; }

    public float TimeScale { get; set; }
    public bool Finished => state == State.Unpaused;

    public bool Paused
    {
        // The way into the pause already counts as paused, so this tells what was last asked for,
        // not whether time stands still.
        get => state is State.Pausing or State.Paused;
        set
        {
            // Asking for the same state again leaves the timer alone, so a transition under way
            // isn't restarted.
            if (value == Paused) return;
            (timer, state) = (0, value ? State.Pausing : State.Unpausing);
        }
    }

    /// <summary>
    /// A pooled pause comes back as Unpaused. This returns it to Pausing, the state in which a new
    /// one begins.
    /// </summary>
    public void Reset() => (timer, state, UnscaledTransitionTime) = (0, State.Pausing, 0);

    public void Update(float unscaledDeltaTime)
    {
        if (state is State.Paused or State.Unpaused) return;
        timer += unscaledDeltaTime;
        // With a transition time of 0 even an update by 0 seconds goes to the last branch, so the
        // change is immediate and nothing is divided by zero.
        if (timer < UnscaledTransitionTime)
        {
            var x = Math.Clamp(timer / UnscaledTransitionTime, 0, 1);
            // Starts and ends gently. At a quarter of the time, x = 0.25 gives 0.0625 * 2.5 =
            // 0.156, so a beginning pause runs at a speed of about 0.844.
            var eased = x * x * (3 - 2 * x);
            TimeScale = Paused ? 1 - eased : eased;
        }
        else (state, TimeScale) = Paused ? (State.Paused, 0) : (State.Unpaused, 1);
    }
}

/// <summary>The speed follows a curve for a number of seconds of real time.</summary>
public sealed class CurveTimeManipulator : ITimeManipulator
{
    float timer;

    /// <summary>From 0 to 1 over the duration.</summary>
    public Curve Curve { get; set; } = Curve.Constant(1);

    public float RunningTime { get; set; }
    public float TimeScale => Curve.Evaluate(timer / RunningTime);
    /// <summary>
    /// The component checks this before it reads TimeScale in its update, so there the curve is
    /// only asked for places below 1.
    /// </summary>
    public bool Finished => timer >= RunningTime;
    public void Reset() => timer = 0;
    public void Update(float unscaledDeltaTime) => timer += unscaledDeltaTime;
}

/// <summary>The curves for the speed of game time, by name.</summary>
public sealed class TimeManagerConfiguration : Component
{
    public required IReadOnlyDictionary<string, Curve> timeStepCurves;
}

/// <summary>Sets the speed of game time: the lowest of all requested speeds, multiplied by a common factor.</summary>
public sealed class TimeManagerComponent : IGameComponent
{
    readonly record struct TimePair(double Scaled, double Unscaled)
    {
        public static TimePair Now => new(GameTime.Now, GameTime.RealNow);
        /// <summary>
        /// Game time passed minus real time passed: 4 seconds of game time in 10 real seconds give
        /// -6.
        /// </summary>
        public float Drift => (float)(GameTime.Now - Scaled - (GameTime.RealNow - Unscaled));
    }

    readonly List<ITimeManipulator> activeManipulators = [];
    readonly Dictionary<Type, Stack<ITimeManipulator>> freeManipulators = [];
    readonly Dictionary<string, TimePair> timeDriftTrackers = [];
    /// <summary>
    /// The pause that was asked for and not yet released. Null counts as not paused.
    /// </summary>
    PauseTimeManipulator? activePause;

    public static TimeManagerComponent? Instance { get; private set; }

    public float TimeScaleMultiplier
    {
        get;
        set
        {
            field = value;
            // Applies the new factor at once to the current speeds, without moving the
            // manipulators on. If none is active, the factor alone is the speed.
            GameTime.Scale = activeManipulators.Select(one => one.TimeScale).DefaultIfEmpty(1).Min() * value;
        }
    } = 1;

    public void Create()
    {
        Instance = this;
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, OnUpdate);
    }

    public void Destroy()
    {
        // Otherwise the speed of a running pause or slow motion would outlast the component.
        GameTime.Scale = 1;
        Instance = null;
    }

    public T AddManipulator<T>() where T : class, ITimeManipulator, new()
    {
        T? manipulator = null;
        // Looked up by the exact type, the same key under which Update puts finished ones away.
        // Only a pooled object needs the reset.
        if (freeManipulators.TryGetValue(typeof(T), out var free) && free.TryPop(out var idle))
        {
            manipulator = (T)idle;
            manipulator.Reset();
        }
        activeManipulators.Add(manipulator ??= new());
        return manipulator;
    }

    /// <returns>Null if there is no curve of that name.</returns>
    public CurveTimeManipulator? AddCurveManipulator(string manipulatorId, float runningTime)
    {
        if (Templates.Find(nameof(TimeManagerConfiguration))?.Get<TimeManagerConfiguration>() is not { } known) return null;
        if (!known.timeStepCurves.TryGetValue(manipulatorId, out var curve)) return null;
        // Added only after both lookups have succeeded, so an unknown name leaves the active list
        // as it was. Reset clears just the timer, so curve and time must be set anew each time.
        var manipulator = AddManipulator<CurveTimeManipulator>();
        (manipulator.Curve, manipulator.RunningTime) = (curve, runningTime);
        return manipulator;
    }

    public void SetPausedImmediate(bool paused) => SetPaused(paused, pause => pause.UnscaledTransitionTime = 0);

    /// <summary>
    /// A time of 1 makes a transition of 2 real seconds, in which 1 second of game time passes if
    /// nothing else changes the speed. Negative times become 0, an immediate change.
    /// </summary>
    public void SetPausedOverScaledTime(bool paused, float time) =>
        SetPaused(paused, pause => pause.ScaledTransitionTime = Math.Max(0, time));

    [Offered]
    public void SetPausedOverUnscaledTime(bool paused, float time) =>
        SetPaused(paused, pause => pause.UnscaledTransitionTime = Math.Max(0, time));

    // how much game time was lost since a certain moment

    public void AddTimeDriftTracker(string key) => timeDriftTrackers.Add(key, TimePair.Now);
    public bool RemoveTimeDriftTracker(string key) => timeDriftTrackers.Remove(key);

    /// <summary>The lost game time as a negative number.</summary>
    public float CheckTimeDrift(string key) => timeDriftTrackers[key].Drift;

    /// <summary>Returns false if nobody has begun to count.</summary>
    [Offered]
    public bool TryCheckTimeDrift(string key, out float drift)
    {
        var isKnown = timeDriftTrackers.TryGetValue(key, out var since);
        drift = isKnown ? since.Drift : 0;
        return isKnown;
    }

    public void ResetAllDriftTracking()
    {
        // Goes through a copy of the keys, because the loop writes to the dictionary.
        foreach (var key in timeDriftTrackers.Keys.ToArray()) timeDriftTrackers[key] = TimePair.Now;
    }

    void SetPaused(bool paused, Action<PauseTimeManipulator> setTime)
    {
        // Repeated requests end here, and so does releasing a pause that doesn't exist; their
        // transition time is ignored.
        if (paused == (activePause?.Paused ?? false)) return;
        activePause ??= AddManipulator<PauseTimeManipulator>();
        activePause.Paused = paused;
        // Must come after AddManipulator, whose reset sets the time to 0, and before the update
        // below, which would end a transition of 0 seconds at once.
        setTime(activePause);
        // The released pause stays in the active list until it is back at full speed. A new pause
        // meanwhile gets its own manipulator, and the lower speed of the two holds.
        if (!paused) activePause = null;
        // An update by 0 seconds applies the new speed now, without moving the other manipulators
        // on.
        Update(0);
    }

    void OnUpdate() => Update(GameTime.RealDelta);

    void Update(float seconds)
    {
        // The speed needs no change here: the update that removed the last manipulator has set it,
        // and the setter of the factor applies its own changes.
        if (activeManipulators.Count == 0) return;
        var slowest = float.MaxValue;
        for (var i = 0; i < activeManipulators.Count;)
        {
            var manipulator = activeManipulators[i];
            manipulator.Update(seconds);
            if (!manipulator.Finished)
            {
                slowest = Math.Min(slowest, manipulator.TimeScale);
                i++;
                continue;
            }
            // The next manipulator moves to this index, so i stays as it is.
            activeManipulators.RemoveAt(i);
            if (!freeManipulators.TryGetValue(manipulator.GetType(), out var free)) freeManipulators[manipulator.GetType()] = free = [];
            // From here on AddManipulator can hand out the same object again.
            free.Push(manipulator);
        }
        // If the last one has just finished, slowest still has its start value, so 1 is used
        // instead.
        GameTime.Scale = (activeManipulators.Count == 0 ? 1 : slowest) * TimeScaleMultiplier;
    }
}
