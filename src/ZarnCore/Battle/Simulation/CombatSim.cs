/*
 * Runs a battle turn by turn on top of SimBase. Init has to come first, since it creates the state
 * and the random numbers before it initialises the managers that the constructor made. Each turn
 * then applies the players' inputs in BeginTurn, judges victory in EndTurn and awards points in
 * AfterTurn. The event for a finished game sets a flag that stops further turns.
 */
namespace ZarnCore;

/// <summary>A battle: an attack, a defence or a replay.</summary>
public sealed class CombatSim : SimBase
{
    public const string Version = "1.01";

    bool gameFinished;

    public CombatSim()
    {
        ActionPointManager = new(this);
        CombatDeckManager = new(this);
        VictoryConditions = new(this);
        ExternalActions = new(this);
    }

    public CombatState CombatState => (CombatState)State;
    public ActionPointManager ActionPointManager { get; }
    public CombatDeckManager CombatDeckManager { get; }
    public CombatVictoryConditions VictoryConditions { get; }
    public CombatExternalActions ExternalActions { get; }
    public bool RunningReplay => Config.RunReplay;
    public bool HasEnded => gameFinished;

    public override bool ShouldImmediatelyAdvanceNextTurn => !gameFinished && base.ShouldImmediatelyAdvanceNextTurn;

    protected override bool CanAdvance => !gameFinished;

    public override void Init(CombatConfig config)
    {
        Turn = config.InitialTurn;
        Random = new(config.RandomSeed);
        State = new CombatState();
        State.Init();
        ActionPointManager.Init(config);
        CombatDeckManager.Init(config);
        VictoryConditions.Init(config);
        ExternalActions.Init();
        CombatEventsGameFinished.AddListener(this, GameFinished);
        base.Init(config);
        BeginRecording();
    }

    public override void Deinit()
    {
        base.Deinit();
        VictoryConditions.Deinit();
    }

    public override void Reset()
    {
        // Victory isn't enforced while the base class resets; ResetCourse restores the configured
        // value afterwards.
        VictoryConditions.EnforceVictoryConditions = false;
        base.Reset();
        BeginRecording();
        ResetRandom();
        ResetCourse();
    }

    /// <summary>
    /// Unlike Reset, this neither clears the recording nor reseeds the random numbers here.
    /// </summary>
    public override void SoftReset()
    {
        base.SoftReset();
        ResetCourse();
    }

    /// <summary>The battle begins with the seed, however many numbers were used while it was set up.</summary>
    public void ResetRandom() => Random = new(Config.RandomSeed);

    /// <summary>
    /// Carries out the players' inputs since the last turn. In a live battle they are recorded; in a replay they are taken from the
    /// recording.
    /// </summary>
    protected override void BeginTurn()
    {
        if (RunningReplay) CombatReplaySerialization.PlayTick(this);
        else CombatReplaySerialization.LastTick = Turn;
        // A turn without inputs gets no checksum, live or replayed. PlayTick must therefore come
        // before this check, as it supplies the recorded inputs.
        if (ExternalActions.Empty) return;
        ExternalActions.ProcessPendingActions(!RunningReplay);
        if (RunningReplay) CombatReplaySerialization.CompareCheckSum(Turn);
        else CombatReplaySerialization.AddEndOfTickCheckSum(Turn);
    }

    protected override void EndTurn()
    {
        base.EndTurn();
        VictoryConditions.Evaluate();
    }

    protected override void AfterTurn() => ActionPointManager.AwardTurnPoints();

    void BeginRecording()
    {
        // In a replay the recording is the source of the inputs, so clearing it would leave
        // nothing to play.
        if (!RunningReplay) CombatReplaySerialization.Clear();
    }

    void ResetCourse()
    {
        VictoryConditions.EnforceVictoryConditions = Config.VictoryConditions;
        // Points change only by differences, so the current count is taken off first: with 7
        // points and an initial count of 10, -7 gives 0 and +10 gives 10.
        CombatEvents.ModifyActionPoints(-CombatState.ActionPoints);
        CombatEvents.ModifyActionPoints(Config.ActionPointInitialCount);
    }

    void GameFinished(CombatOutcome outcome) => gameFinished = true;
}
