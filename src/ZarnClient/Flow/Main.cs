/*
 * Builds the game up in Init, takes it down in Deinit and passes each frame on to the game loop.
 * Init goes from events over rules data and the loop to the components that need them, and Deinit
 * works in roughly the reverse order. An AppReset event is only flagged here; Bootstrap's frame
 * update hands Init and Deinit to AppResetStateController, which carries the reset out.
 */
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.GameModes;

namespace ZarnCore;

/// <summary>
/// Starts and ends the game, and turns each frame into events of the game loop. A soft reset ends it and starts it again.
/// </summary>
public static class Main
{
    /// <summary>
    /// Returns 0 once everything is set up; Bootstrap quits on a negative number.
    /// </summary>
    public static int Init()
    {
        GameThread.Begin();
        AppResetStateController.Block();
        InsufficientStorageAlert.Instance.Init();
        EventManager.Instance.Init();
        EventManager.Instance.AddListener<AppReset>(Restart);
        ZarnRulesDataKeysRegistry.Instance.Init();
        Loader.MapToFacade(ZarnRulesDataKeysRegistry.Instance.GetKey<ConfigIniDataFacade>()!, "");
        GameLoopEventInvoker.Instance.Init();
        GameComponentFactory.Instance.CreateComponent<GlobalStateContainer>();
        TimingManager.Instance.CreateEventAndStart("AppLoading");
        FortressViews.Register();
        Modes.Register();
        // Made before the state machine, so that it already listens when the first mode is entered
        // and can make that mode's component.
        GameComponentFactory.Instance.CreateComponent<GameModeStateChangeHandler>();
        GameComponentFactory.Instance.CreateComponent<GameModeStateMachineContainer>();
        return 0;
    }

    public static void Deinit()
    {
        GameThread.Begin();
        AppState.GameSparksServerConnected = false;
        EventManager.Instance.SendEvent(new UnloadAllScenesAsyncEvent());
        // A failure while leaving the last mode is logged and goes no further, since the
        // components and registries below must still be taken down.
        try
        {
            GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(GameModes.GameModeExitState));
        }
        catch (Exception failure)
        {
            Breadcrumbs.Add("Caught Main Deinit Exception");
            Log.Error($"5a69eb1f02b040dd9cb67cf3edf084b4: {failure.Message}");
        }
        GameComponentFactory.Instance.DestroyComponent<GameModeStateMachineContainer>();
        GameComponentFactory.Instance.DestroyComponent<GameModeStateChangeHandler>();
        GameComponentFactory.Instance.DestroyComponent<GlobalStateContainer>();
        GameComponentFactory.Instance.DeInit();
        GameLoopEventInvoker.Instance.Deinit();
        ZarnRulesDataKeysRegistry.Instance.DeInit();
        EventManager.Instance.RemoveListener<AppReset>(Restart);
        EventManager.Instance.Deinit();
    }

    static void Restart(AppReset request) => AppResetStateController.FlagReset(request.Reason);

    public static void Update(float frameTime)
    {
        GameThread.CatchUp();
        GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.Update, frameTime);
    }

    public static void LateUpdate(float frameTime)
    {
        GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.LateStep, frameTime);
        if (BuildConfigurator.OverridesEnabled) DrawGizmos(frameTime);
    }

    /// <summary>In makers' builds, F3 shows and hides how the game sees the fortress.</summary>
    static void DrawGizmos(float frameTime)
    {
        var loop = GameLoopEventInvoker.Instance;
        // The exclusive or flips only this flag's bits and leaves the others as they are. The
        // gizmo event goes out afterwards whatever the flag says.
        if (Keys.WentDown(Key.F3)) loop.DrawGizmoFlags ^= (uint)Constants.DrawGizmos.CombatDebugDraw;
        loop.InvokeEvent(UpdateEvent.OnDrawGizmos, frameTime);
    }
}
