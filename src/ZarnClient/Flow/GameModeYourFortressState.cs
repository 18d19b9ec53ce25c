using Engine;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player is in his own fortress.</summary>
public sealed class GameModeYourFortressState : ModeComponent
{
    const float UntilAllIsShown = 2;

    public static bool CanBuild => LocalPlayer.LocalProfile.Level >= Tuning.Unlocks.BuildMode;

    public override void Create()
    {
        base.Create();
        EventManager.Instance.AddListener<RoomSelectionEventTouchHold>(this, OnRoomHeld);
        FrameTasks.After(null, Wait.Seconds(UntilAllIsShown), LetGoOfThePast);
    }

    /// <summary>Frees in the background what was needed only where the player comes from.</summary>
    static void LetGoOfThePast()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        FrameTasks.After(null, Wait.Seconds(UntilAllIsShown), () => Task.Run(Machine.Current.GiveBackMemory));
    }

    /// <summary>A long press on a room starts moving it.</summary>
    static void OnRoomHeld() =>
        OnDemandAssetLoadOp.Instance.TransitionFromFortressEnvToBuildMode(GoTo<ZarnCore.GameModes.GameModeBuildState>);
}
