using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// Simulates combatants turn by turn. All changes of a turn are made in a fixed order, so that the same start and the same inputs always
/// lead to the same result. All its parts add their listeners with the simulation as owner, and <see cref="Deinit"/> removes them.
/// </summary>
public abstract class SimBase
{
    /// <summary>How many turns run in a row before the caller continues, while turns follow each other without a pause.</summary>
    const int TurnsAtOnce = 8;

    readonly EndOfTurnCombatantActions pendingCombatantActions = new();
    bool instantTurns;
    bool queueImmediateTurn;

    public CombatantFactory CombatantFactory { get; } = new();
    public ObstacleCache ObstacleCache { get; } = new();
    public CombatTargetingManager TargetingManager { get; } = new();
    public CombatAbilityManager AbilityManager { get; } = new();
    public CombatStatusEffectManager StatusEffectManager { get; } = new();
    public BaseSimState State { get; protected set; } = null!;
    public CombatConfig Config { get; private set; } = null!;
    public CombatRandom Random { get; protected set; } = new(0);
    public int Turn { get; protected set; }

    /// <summary>A turn has begun and not yet ended.</summary>
    public bool ProcessingTurn { get; private set; }

    /// <summary>Whether all pooled objects have been returned after the end.</summary>
    public bool IsWhole => CombatantFactory.IsWhole && StatusEffectManager.IsWhole;

    public virtual bool ShouldImmediatelyAdvanceNextTurn => instantTurns || queueImmediateTurn;

    public virtual void Init(CombatConfig config)
    {
        Config = config;
        TargetingManager.Init(this);
        AbilityManager.Init(this);
        StatusEffectManager.Init(this);
        InstantTurnSpeed.AddListener(this, SetInstantTurns);
    }

    /// <summary>Creates the combatants with which the battle begins.</summary>
    public virtual void FinalizeInit() => CombatLevelSetup.AddStartingCombatantsFromLevel();

    public virtual void Deinit()
    {
        Listening.End(this);
        pendingCombatantActions.Clear(this);
        State.DeinitAllCombatants(CombatantFactory);
        StatusEffectManager.Deinit();
        AbilityManager.Deinit();
        State.Deinit();
    }

    /// <summary>Sets everything up again, so that a replay begins exactly like the battle.</summary>
    public virtual void Reset()
    {
        RemoveEverybody();
        // whoever shows them must have let go of all before the next ones come
        ProcessPendingSimEventsImmediately.SendMessage();
        TargetingManager.ResetClosestObjectives();
        CombatantFactory.Reset();
        foreach (var room in RoomPlacementRegister.Instance) room.ResetPatrolData();
        RestartTurns();
        FinalizeInit();
    }

    /// <summary>Counts the turns from the beginning but leaves all combatants where they are.</summary>
    public virtual void SoftReset() => RestartTurns();

    /// <summary>Runs the next turn. If it is called during a turn, the next one follows directly; at most one can wait.</summary>
    public void AdvanceTurn()
    {
        if (ProcessingTurn)
        {
            queueImmediateTurn = true;
            return;
        }
        for (var turns = 0; turns < TurnsAtOnce && CanAdvance; turns++)
        {
            ProcessingTurn = true;
            Turn++;
            try
            {
                BeginTurn();
                DoAllNavigationRequests();
                DoAllCombatantTurns();
            }
            finally
            {
                ProcessingTurn = false;
            }
            AfterTurn();
            var next = ShouldImmediatelyAdvanceNextTurn;
            queueImmediateTurn = false;
            if (!next) break;
        }
    }

    /// <summary>
    /// Cancels combatants that are to be created or to change teams. Those that are to be removed are removed in the next turn.
    /// </summary>
    public void ClearPendingActions() => pendingCombatantActions.Clear(this);

    public void AddToPendingCreation(in CombatantInfo info, bool fromRandom)
    {
        pendingCombatantActions.AddToCreation(info);
        CombatEventsCombatantSpawnPending.SendMessage(info.OwnerId, info.Rules.Index, info.Type, info.Id, fromRandom);
    }

    public void AddToPendingRemoval(Combatant combatant) => pendingCombatantActions.AddToRemoval(combatant);

    public void AddToPendingTeamSwitch(Combatant combatant)
    {
        if (combatant.IsActive) pendingCombatantActions.AddToTeamSwitch(combatant);
    }

    protected virtual bool CanAdvance => true;

    protected virtual void BeginTurn() { }
    protected virtual void AfterTurn() { }

    protected virtual void EndTurn() => CombatEvents.BroadcastTurnUpdatedEvent();

    /// <summary>Makes the changes that were postponed to the end of the turn, and ends it.</summary>
    protected void FinishCombatantTurns()
    {
        pendingCombatantActions.FinishCombatantTurns(this);
        EndTurn();
    }

    protected void RemoveEverybody()
    {
        foreach (var combatant in State.Combatants) combatant.IsActive = false;
        pendingCombatantActions.RemoveForGood(this);
    }

    void RestartTurns()
    {
        Turn = 0;
        ProcessingTurn = queueImmediateTurn = false;
    }

    /// <summary>All combatants look for a target and request a path. All paths are found before anyone acts.</summary>
    void DoAllNavigationRequests()
    {
        var combatants = State.Combatants;
        for (var i = 0; i < combatants.Count; i++)
        {
            if (combatants[i] is CombatCharacter character) character.RequestPathfinding();
            else combatants[i].UpdateTarget();
        }
        Accessors.AStarManager!.CompletePaths();
    }

    void DoAllCombatantTurns()
    {
        var combatants = State.Combatants;
        for (var i = 0; i < combatants.Count; i++)
        {
            var combatant = combatants[i];
            combatant.DoAbilityPhase();
            combatant.CombatStats.ProcessTurn(combatant);
            combatant.UsedBasicThisTurn = false;
        }
        for (var i = 0; i < combatants.Count; i++)
            if (combatants[i].Dead) combatants[i].DoDeathPhase();

        for (bool first = true, moved = true; moved; first = false)
        {
            moved = false;
            for (var i = 0; i < combatants.Count; i++)
                if (combatants[i] is CombatCharacter { IsExecutingAbility: false } character)
                    moved |= character.DoMovementPhase(first, false);
        }
        for (var i = 0; i < combatants.Count; i++) (combatants[i] as CombatCharacter)?.DoRenderingNotificationPhase();
        FinishCombatantTurns();
    }

    void SetInstantTurns(bool on) => instantTurns = on;
}
