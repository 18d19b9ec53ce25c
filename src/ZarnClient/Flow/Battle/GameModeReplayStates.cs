/*
 * Loads a stored battle and plays it back. The loading mode creates the replay's battle when the
 * data is read and enters the intro once navigation and replay are both ready; GameModeReplayState
 * then restores the recorded portal.
 */
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>Waits until a stored battle and its fortress are loaded.</summary>
public sealed class GameModeReplayLoadingState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        CombatEntryEventReplayDeserialized.AddListener(this, OnDeserialized);
    }

    protected override void Update(float seconds)
    {
        if (ZarnCore.Accessors.AStarManager is { Ready: true } && ReplayManagerComponent.Instance is { LoadComplete: true })
            CombatEntryExitComponent.EnterAttackModeIntro();
    }

    /// <summary>
    /// The replay variant brings its own configuration, and the later modes find it through
    /// GameModeCombatBaseState.Instance.
    /// </summary>
    static void OnDeserialized() => GameComponentFactory.Instance.CreateComponent<GameModeCombatReplayState>();
}

/// <summary>Runs a replay, with the portal of the original battle.</summary>
public sealed class GameModeReplayState : GameModeBattleSimState
{
    public override void Create()
    {
        // The portal comes from the spawn action recorded for tick 1. It is null if that tick has
        // no actions or none of this type, and then the portals are disabled.
        var entrance = CombatReplaySerialization.GetActionsForSimTick(1)
            ?.FirstOrDefault(action => action.Type == CombatExternalActionType.SpawnSquadAtPortal);
        var markers = GameComponentFactory.Instance.GetComponent<PortalsRenderer>();
        if (entrance is null || KingdomBattleInfo.Current is { IsGateKeeper: true }) markers.DisablePortals();
        else
        {
            PortalPlacementRegister.Instance.SelectedPortalIndex = entrance.UserData0;
            markers.SetPortalOn(entrance.UserData0);
        }
        base.Create();
    }
}
