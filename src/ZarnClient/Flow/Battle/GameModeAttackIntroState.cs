/*
 * Plays the entrance of the raid party as a timed mode. The first unpaused update announces the
 * party and its portal, later ones count introTimer down, and GoToCombat follows when the time is
 * used up or a skip is heard. It chooses the replay or the attack mode and then shows fireworks at
 * the entrance. Create needs a GameModeCombatBaseState whose battle has begun, because it resets
 * the turn timer there.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.GameModes;

/// <summary>Shows the raid party entering through its portal.</summary>
public sealed class CombatRendererEventIntroSequence : StaticBaseEvent<CombatRendererEventIntroSequence, RaidParty, int>;
public sealed class CombatRendererEventIntroPaused : StaticBaseEvent<CombatRendererEventIntroPaused, bool>;
public sealed class CombatRendererEventIntroSequenceSkipped : StaticBaseEvent<CombatRendererEventIntroSequenceSkipped>;

/// <summary>The mode in which the heroes enter, before the fight.</summary>
public sealed class GameModeAttackIntroState : ModeComponent
{
    static GameModeAttackIntroState? instance;

    /// <summary>
    /// Seconds left. The last step may take it below zero: with 0.5 left, a frame of 0.6 leaves
    /// -0.1 and ends the intro.
    /// </summary>
    float introTimer = IntroUtilities.TotalIntroTime;
    bool paused, started;

    /// <summary>-1 when there is no intro.</summary>
    public static float RemainingIntroTime => instance?.introTimer ?? -1;

    public override void Create()
    {
        CombatRendererEventIntroPaused.AddListener(this, OnPaused);
        CombatRendererEventIntroSequenceSkipped.AddListener(this, GoToCombat);
        base.Create();
        GameModeCombatBaseState.Instance!.ResetSimTimer();
        instance = this;
    }

    public override void Destroy()
    {
        instance = null;
        base.Destroy();
    }

    protected override void Update(float seconds)
    {
        if (paused) return;
        // The first update only sends the message and takes nothing off the timer, so a long
        // loading frame doesn't shorten the intro.
        if (!started)
        {
            started = true;
            var party = AttackingPlayer.Instance!.Profile!.CurrentRaidParty!;
            CombatRendererEventIntroSequence.SendMessage(party, PortalPlacementRegister.Instance.SelectedPortalIndex);
        }
        else if ((introTimer -= seconds) <= 0) GoToCombat();
    }

    static void GoToCombat()
    {
        GameModeStateMachineContainer.SetNextState(CombatMetadataComponent.Instance!.IsReplay
            ? typeof(ZarnCore.GameModes.GameModeReplayState)
            : typeof(ZarnCore.GameModes.GameModeAttackState));
        var entrance = PortalPlacementRegister.Instance.SelectedPortalIndex;
        // The next mode is already set here, so a missing portal costs only the fireworks.
        if (PortalPlacementRegister.Instance.PortalByIndex(entrance) is not { } portal) return;
        CombatVFXManager.Instance.ShowAt(
            "Prop_GrandstandFireWorks", IntroUtilities.GetStartingPoint(portal), IntroUtilities.DirectionOf(entrance));
    }

    void OnPaused(bool now) => paused = now;
}
