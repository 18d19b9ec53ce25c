/*
 * Sets up a battle's simulation and its display, then waits for the message that the game is
 * finished. That message stores the outcome, which turns EndState true, and puts the time scale
 * back to 1.
 */
using ZarnCore;

namespace ZarnClient;

/// <summary>Runs a battle from its setup to its result.</summary>
public sealed class CombatGameMode : BaseSimMode
{
    public CombatOutcome CombatOutcome { get; private set; }
    public bool EndState => CombatOutcome != CombatOutcome.InProgress;

    public override void Init(CombatConfig config)
    {
        base.Init(config);
        CombatOutcome = CombatOutcome.InProgress;
        var sim = new CombatSim();
        // Published before sim.Init, so that whatever uses the accessors during the setup finds
        // this simulation.
        Sim = ZarnCore.Accessors.Sim = ZarnCore.Accessors.CombatSim = sim;
        sim.Init(config);
        StartShowing(config);
        sim.FinalizeInit();
        sim.ResetRandom();
        CombatEventsGameFinished.AddListener(this, GameFinished);
        SimInitializationComplete.SendMessage();
    }

    void GameFinished(CombatOutcome outcome)
    {
        CombatOutcome = outcome;
        TimeManagerComponent.Instance?.TimeScaleMultiplier = 1;
    }
}
