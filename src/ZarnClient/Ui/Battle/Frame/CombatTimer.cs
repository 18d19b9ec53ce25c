/*
 * Shows battle time and other countdowns as text. CombatTimer subscribes to the running battle
 * state in OnEnable, copies the text it sends, and lets go of it in OnDisable. Countdown works out
 * its own text from the game's time and needs its owner to call Step regularly. Both leave an
 * empty text when no time runs, which is the sign by which ClockCase hides its content.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;

namespace ZarnClient.UI;

/// <summary>The remaining time of the battle. It pulses towards the end.</summary>
public sealed class CombatTimer : Component
{
    public required FluidText timerText;
    public required Animator nearEndAnimator;
    public required ClipData tick;

    /// <summary>
    /// Kept so that OnDisable unsubscribes from the very object OnEnable subscribed to, whatever
    /// Current returns by then. Null means that nothing was subscribed.
    /// </summary>
    GameModeBattleSimState? sim;
    bool pulsingTimer;

    static GameModeBattleSimState? Current =>
        GameComponentFactory.Instance.TryGetComponent<GameModeAttackState>(out var attack) ? attack
        : GameComponentFactory.Instance.TryGetComponent<GameModeReplayState>(out var replay) ? replay
        : GameComponentFactory.Instance.TryGetComponent<GameModeDefenseState>(out var defense) ? defense
        : null;

    protected override void OnEnable()
    {
        nearEndAnimator.Rebind();
        pulsingTimer = false;
        timerText.Text = "";
        // With unlimited turns there is no state to follow, and the text stays empty.
        sim = FTUECombatConfigModifiersComponent.Current is { UnlimitedTurns: true } ? null : Current;
        if (sim is null) return;
        sim.OnTimerTextUpdateEvent += OnTextUpdate;
        sim.OnNearEndEvent += OnNearEnd;
        GameFinishedEvent.AddListener(this, OnGameFinished);
        timerText.Text = sim.TimerText;
    }

    protected override void OnDisable()
    {
        if (sim is null) return;
        sim.OnNearEndEvent -= OnNearEnd;
        sim.OnTimerTextUpdateEvent -= OnTextUpdate;
        sim = null;
    }

    void OnTextUpdate(string text)
    {
        timerText.Text = text;
        // Once the end is near, each new text comes with a tick.
        if (pulsingTimer) AudioManager.Instance?.PlayUIAudio(tick);
    }

    void OnGameFinished() => timerText.Text = "";

    void OnNearEnd()
    {
        // A repeated event doesn't trigger the pulse again.
        if (!pulsingTimer) nearEndAnimator.SetTrigger("Pulse");
        pulsingTimer = true;
    }
}

/// <summary>What the time stands in. Nobody sees it while no time runs, as in the first lessons.</summary>
public sealed class ClockCase : Component
{
    public required FluidText time;

    protected override void OnUpdate() => SceneObject.Get<CanvasGroup>()!.Alpha = time.Text.Length > 0 ? 1 : 0;
}

/// <summary>Shows the time until something happens, in real time.</summary>
public sealed class Countdown(FluidText text)
{
    /// <summary>
    /// Infinity stands for a countdown that isn't running; Step then does nothing.
    /// </summary>
    double end = double.PositiveInfinity;
    int shown = -1;

    /// <summary>By the game's time.</summary>
    public double End
    {
        get => end;
        set => (end, shown) = (value, -1);
    }

    public void Start(int seconds) => End = GameTime.Now + seconds;

    public void Stop()
    {
        end = double.PositiveInfinity;
        text.Text = "";
    }

    /// <returns>True once for each second from the end on.</returns>
    public bool Step()
    {
        if (double.IsInfinity(end)) return false;
        // Rounding up keeps 0:01 on display until the end is really reached: 0.3 seconds left give
        // 1, and 59.2 give 60, shown as 1:00. After the end the number goes on falling, so Step
        // reports true again with each new second until Stop is called, while the text stays at
        // 0:00.
        var left = (int)Math.Ceiling(end - GameTime.Now);
        if (left == shown) return false;
        shown = left;
        text.Text = $"{Math.Max(0, left / 60)}:{Math.Max(0, left % 60):00}";
        return left < 1;
    }
}
