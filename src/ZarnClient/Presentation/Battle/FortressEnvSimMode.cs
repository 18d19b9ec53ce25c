/*
 * Create starts a fortress simulation, shows it and listens for updates, pauses and the end of
 * game modes. When the fortress view is left, combatants with another owner id than 0 are made
 * inactive and the patrolling guards are put back at their posts.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>Runs the simulation of the player's own fortress between battles.</summary>
public sealed class FortressEnvSimMode : BaseSimMode, IGameComponent
{
    public void Create()
    {
        Init(CombatConfigOptions.FortressView);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Update);
        EventManager.Instance.AddListener<GameModeStateExitedEvent>(this, OnGameModeExited);
        PauseFortressSim.AddListener(this, OnPauseFortressSim);
    }

    public void Destroy() => Deinit();

    public override void Init(CombatConfig config)
    {
        base.Init(config);
        // The shared accessor is set before the simulation is initialised and shown, so code that
        // reads it during those steps gets the new one.
        Sim = ZarnCore.Accessors.Sim = new FortressEnvSim();
        ZarnCore.Accessors.CombatSim = null;
        Sim.Init(config);
        StartShowing(config);
        Sim.FinalizeInit();
        SimInitializationComplete.SendMessage();
    }

    void OnPauseFortressSim(bool paused) => Paused = paused;

    void OnGameModeExited(GameModeStateExitedEvent exited)
    {
        var mode = exited.StateType;
        if (mode == typeof(GameModeBuildState)) ZarnCore.Accessors.AStarManager!.EnsureValidFloodFill();
        if (mode != typeof(GameModeYourFortressState)) return;
        foreach (var combatant in Sim!.State.Combatants)
        {
            if (combatant.OwnerId != 0) combatant.IsActive = false;
            else if (combatant is CombatCharacter guard) SendToPost(guard);
        }
    }

    static void SendToPost(CombatCharacter guard)
    {
        var patrol = guard.CombatStats.IndexOfID(StatusBehaviorID.GuardPatrol);
        // The post is whoever created the guard's patrol status. Without that status, its creator
        // or a free node near it, the guard stays where it is.
        if (patrol < 0 || CombatUtilities.GetCombatantFromId(guard.CombatStats.EffectFromIndex(patrol).CreatorId) is not { } post) return;
        if (AStarInterface.GetClosestUnoccipiedNode(post.Position, guard.IsFlying) is not { } node) return;
        CombatEvents.Move(guard, node, SpecialMovementType.Teleport, false);
        // The old target was chosen from the old position, so it is reset after the teleport.
        guard.ResetTarget(true);
        guard.Reset();
    }
}
