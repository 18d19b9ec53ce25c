/*
 * Keeps one of two scene objects active: There while the gatekeeper stands, Gone while he does
 * not. Entered game modes and a victory set the countdown in until, OnUpdate flips stands when it
 * runs out, and Show passes the flag on to both objects.
 */
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace Content.Stage;

/// <summary>The fire and the eyes of a gatekeeper light the ground only while he stands on it.</summary>
sealed class GatekeeperLight : Component
{
    /// <summary>Seconds until he has risen, and until he has fallen.</summary>
    const float Rises = 2.7f, Falls = 4;

    public required SceneObject There { get; init; }
    public required SceneObject Gone { get; init; }

    /// <summary>
    /// Infinity means that no change is due: taking the frame time from it leaves infinity, so
    /// OnUpdate returns early.
    /// </summary>
    float until = float.PositiveInfinity;
    bool stands = true;

    protected override void OnEnable()
    {
        Show();
        if (EventManager.Instance.IsActive) EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnMode);
        CombatEventsGameFinished.AddListener(this, OnFinished);
    }

    protected override void OnUpdate()
    {
        if ((until -= GameTime.Delta) > 0) return;
        (until, stands) = (float.PositiveInfinity, !stands);
        Show();
    }

    void OnMode(GameModeStateEnteredEvent entered)
    {
        var rises = entered.StateType == typeof(GameModeAttackBossIntroState);
        // Another mode entered before the 2.7 seconds are up makes him stand at once. After a fall
        // until is infinite, so he stays gone.
        var isRising = !stands && float.IsFinite(until);
        if (!rises && !isRising) return;
        (stands, until) = (!rises, rises ? Rises : float.PositiveInfinity);
        Show();
    }

    void OnFinished(CombatOutcome outcome)
    {
        if (outcome == CombatOutcome.Victory) until = Falls;
    }

    void Show()
    {
        There.SetActive(stands);
        Gone.SetActive(!stands);
    }
}
