using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player is in his own fortress.</summary>
public sealed class GameModeYourFortressState : ModeComponent
{
    public static bool CanEnterBuildMode(int level) => level >= UnlocksTuningFacade.Instance.GetIntValue("levelForBuildMode");

    public override void Create()
    {
        base.Create();
        if (ReplayManagerComponent.Instance is null) GameComponentFactory.Instance.CreateComponent<ReplayManagerComponent>();
        EventManager.Instance.AddListener<RoomSelectionEventTouchHold>(this, OnRoomHeld);
    }

    /// <summary>A long press on a room starts moving it.</summary>
    static void OnRoomHeld(object? sender, EventArgs arguments)
    {
        if (CanEnterBuildMode(LocalPlayer.LocalProfile.Level))
            OnDemandAssetLoadOp.Instance.TransitionFromFortressEnvToBuildMode(GoTo<ZarnCore.GameModes.GameModeBuildState>);
    }
}
