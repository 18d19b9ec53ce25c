using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.GameModes;

public sealed class EnteringCombatEvent : StaticBaseEvent<EnteringCombatEvent>;
public sealed class ExitingCombatEvent : StaticBaseEvent<ExitingCombatEvent>;
public sealed class CombatGameModeInitializedEvent : StaticBaseEvent<CombatGameModeInitializedEvent>;

/// <summary>
/// Owns the battle from the first mode that needs one until the player returns. The battle begins as soon as the navigation of the fortress
/// is ready.
/// </summary>
public class GameModeCombatBaseState : IGameComponent
{
    /// <summary>Null outside battles.</summary>
    public static GameModeCombatBaseState? Instance { get; private set; }

    public CombatGameMode? GameMode { get; private set; }

    /// <summary>Null until the game service knows how the attack has ended.</summary>
    public ReportedAttack? Attack { get; private set; }

    public virtual CombatConfig Config => CombatConfigOptions.Base;

    public void Create()
    {
        EnteringCombatEvent.SendMessage();
        Instance = this;
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnGameModeEntered);
        Host.WindowClosing.Add(this, new RaidLeaver(this).OnWindowClosing);
        PortalPlacementRegister.Instance.AssignDefaultPortal();
        if (ZarnCore.Accessors.AStarManager!.Ready) InitCombatGameMode();
        else ZarnCore.Accessors.AStarManager.OnAStarUpdated += OnAStarUpdated;
    }

    public void Destroy()
    {
        // a replay may have been left while it was paused
        TimeManagerComponent.Instance?.TimeScaleMultiplier = 1;
        ExitingCombatEvent.SendMessage();
        ZarnCore.Accessors.AStarManager?.OnAStarUpdated -= OnAStarUpdated;
        Accessors.CombatGameMode = null;
        GameMode?.Deinit();
        GameMode = null;
        Instance = null;
    }

    public virtual void Update(float seconds)
    {
        if (GameMode is { EndState: false }) GameMode.Update(seconds);
    }

    public ReportedAttack ReportAttack() => Attack ??= new();

    /// <summary>Makes the next frame run a turn at once.</summary>
    public void ResetSimTimer() => GameMode!.ResetSimTimer();

    void InitCombatGameMode()
    {
        Accessors.CombatGameMode = GameMode = new();
        GameMode.Init(Config);
        CombatGameModeInitializedEvent.SendMessage();
    }

    void OnAStarUpdated()
    {
        ZarnCore.Accessors.AStarManager!.OnAStarUpdated -= OnAStarUpdated;
        InitCombatGameMode();
    }

    void OnGameModeEntered(GameModeStateEnteredEvent entered)
    {
        var mode = entered.StateType;
        if (mode == typeof(GameModeCombatToFortressTransition) || mode == typeof(ZarnCore.GameModes.GameModeExitState))
            GameComponentFactory.Instance.DestroyComponent(this);
    }
}

public sealed class GameModeCombatDefenseState : GameModeCombatBaseState
{
    Task<DefensiveCombatCompleteResponse>? report;

    public static GameModeCombatDefenseState Running => (GameModeCombatDefenseState)Instance!;

    public override CombatConfig Config => CombatConfigOptions.Defense;

    /// <summary>Tells the game service that the fortress was held, if it doesn't know it yet. A defeat isn't reported.</summary>
    public Task<DefensiveCombatCompleteResponse>? ReportDefence() => report ??= Report();

    static Task<DefensiveCombatCompleteResponse>? Report()
    {
        var (battle, results) = (CombatMetadataComponent.Instance!, ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults);
        if (battle.CampaignLevel is not { } level)
        {
            return results.CompleteCondition == CombatCompleteCondition.HeroesDead
                ? House.Service.GoddessChallengeComplete(PortalPlacementRegister.Instance.SelectedPortalIndex)
                : null;
        }
        return results.DefenderStars > results.AttackerStars
            ? House.Service.TrialsDefensiveCombatComplete(level.Chapter.Id, level.Id, results.AttackerStars, results.DefenderStars)
            : null;
    }
}

public sealed class GameModeCombatReplayState : GameModeCombatBaseState
{
    bool waitingForEnd;

    public override CombatConfig Config => CombatConfigOptions.Replay;

    /// <summary>A replay runs one frame longer after its end.</summary>
    public override void Update(float seconds)
    {
        if (GameMode is null || waitingForEnd) return;
        waitingForEnd = GameMode.EndState;
        GameMode.Update(seconds);
    }
}
