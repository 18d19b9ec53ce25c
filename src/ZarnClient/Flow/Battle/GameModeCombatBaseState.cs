using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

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
    public override CombatConfig Config => CombatConfigOptions.Defense;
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
