using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Moves a population on turn by turn. Everything a turn changes happens in one order, so that the same beginning and the same inputs
/// always give the same end. All its parts add their listeners with the simulation as owner, and <see cref="Deinit"/> removes them.
/// </summary>
public abstract class SimBase
{
    /// <summary>While turns follow each other at once, so many run before the caller gets a breath.</summary>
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
    public int Turn { get; protected set; }

    /// <summary>A turn has begun and not yet ended.</summary>
    public bool ProcessingTurn { get; private set; }

    /// <summary>After the end: all that was lent out has come back.</summary>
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

    /// <summary>Puts those in their places with whom the battle begins.</summary>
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

    /// <summary>Sets everything up anew, so that nothing is left of the turns so far and a replay begins just as this will.</summary>
    public virtual void Reset()
    {
        pendingCombatantActions.Clear(this);
        foreach (var combatant in State.Combatants) combatant.IsActive = false;
        pendingCombatantActions.FinishCombatantTurns(this);
        TargetingManager.ResetClosestObjectives();
        CombatantFactory.Reset();
        foreach (var room in RoomPlacementRegister.Instance) room.ResetPatrolData();
        RestartTurns();
        FinalizeInit();
    }

    /// <summary>Counts the turns anew and leaves everybody where he is.</summary>
    public virtual void SoftReset() => RestartTurns();

    /// <summary>Runs the next turn. Asked from within a turn, it runs right after that one; it never waits for two.</summary>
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
            BeginTurn();
            DoAllNavigationRequests();
            DoAllCombatantTurns();
            AfterTurn();
            var next = ShouldImmediatelyAdvanceNextTurn;
            queueImmediateTurn = false;
            if (!next) break;
        }
    }

    /// <summary>Drops who is about to come or change sides; who is about to leave leaves with the next turn.</summary>
    public void ClearPendingActions() => pendingCombatantActions.Clear(this);

    public void AddToPendingCreation(in CombatantInfo info, bool fromRandom)
    {
        pendingCombatantActions.AddToCreation(info);
        CombatEventsCombatantSpawnPending.SendMessage(info.OwnerId, info.DataSetIndex, info.Type, info.Id, fromRandom);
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

    /// <summary>Applies what was put off to the end of the turn, and ends it.</summary>
    protected void FinishCombatantTurns()
    {
        pendingCombatantActions.FinishCombatantTurns(this);
        EndTurn();
        ProcessingTurn = false;
    }

    void RestartTurns()
    {
        Turn = 0;
        ProcessingTurn = queueImmediateTurn = false;
    }

    /// <summary>Everybody looks for a target and asks for the way there; all answers come before anybody acts.</summary>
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
                if (combatants[i] is CombatCharacter { IsExecutingAbility: false } character) moved |= character.DoMovementPhase(first, false);
        }
        for (var i = 0; i < combatants.Count; i++) (combatants[i] as CombatCharacter)?.DoRenderingNotificationPhase();
        FinishCombatantTurns();
    }

    void SetInstantTurns(bool on) => instantTurns = on;
}
