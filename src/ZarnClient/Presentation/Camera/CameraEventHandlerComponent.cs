/*
 * Turns camera messages and game mode events into calls on the single camera controller. Create
 * registers the handlers, and most of them pass their arguments straight on. A new mode goes
 * through SetCameraForState, which picks the view and then resets what the player may do. Drags of
 * rooms and cards, and the forced bans on input, meet in SetInteraction, which stores the wishes
 * and passes them on with the bans applied.
 */
using System.Numerics;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>Passes camera events to the controller, and sets the view of each mode.</summary>
public sealed class CameraEventHandlerComponent : IGameComponent
{
    /// <summary>
    /// Not a real duration: ShowDefense passes this negative value as the time when it switches to
    /// the Follow view.
    /// </summary>
    const int ComputedTime = -1;

    /// <summary>
    /// Null until the first mode is entered, so a reset before that does nothing.
    /// </summary>
    Type? cachedStateType;
    /// <summary>
    /// Bans that outrank the wishes below. They last until a message lifts them or a mode with its
    /// own view is set.
    /// </summary>
    bool forceDraggingDisabled, forceZoomingDisabled;
    /// <summary>
    /// The wishes as last requested, before the bans are applied, so that lifting a ban can bring
    /// them back.
    /// </summary>
    bool cachedAutoPanningEnabled, cachedDraggingEnabled = true, cachedZoomingEnabled = true;

    /// <summary>
    /// Looked up at each use and not kept. Create doesn't touch it, but the controller must exist
    /// before the first handler runs, or that handler throws.
    /// </summary>
    static CameraControllerComponent Controller => CameraControllerComponent.Instance!;

    public void Create()
    {
        CameraEventStartTransition.AddListener(this, OnStartTransition);
        CameraEventStopTransition.AddListener(this, OnStopTransition);
        CameraEventShake.AddListener(this, OnShake);
        CameraEventEnableCamera.AddListener(this, OnEnableCamera);
        CameraEventEnableCameraAndConfigure.AddListener(this, OnEnableCameraAndConfigure);
        CameraEventEnableCameraOverTime.AddListener(this, OnEnableCameraOverTime);
        CameraEventForceInputDisabled.AddListener(this, OnForceInputDisabled);
        CameraEventResetToStateDefault.AddListener(this, OnResetToStateDefault);
        CameraEventGetUiCamera.AddListener(this, OnGetUiCamera);
        CameraEventSetWorldCameraEnabled.AddListener(this, OnSetWorldCameraEnabled);
        CameraEventSetWorldCameraLayerVisibility.AddListener(this, OnSetWorldCameraLayerVisibility);
        CameraEventResetWorldCameraLayerVisibility.AddListener(this, OnResetWorldCameraLayerVisibility);
        CameraEventAnimateFieldOfViewDelta.AddListener(this, OnAnimateFieldOfViewDelta);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnBuildModeDragEditingEvent);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnNewGameModeStateEntered);
        EventManager.Instance.AddListener<UICardCastingEvent>(this, OnUICardCasting);
    }

    static void OnStartTransition(string id, CameraTransform target, float time, Action<ICameraTransition>? configureTransition)
    {
        // The sender's callback runs after TransitionTo has returned, so it works on the
        // transition that the controller has already chosen for this id.
        var transition = Controller.TransitionTo(id, target, time);
        configureTransition?.Invoke(transition);
    }

    static void OnStopTransition() => Controller.StopTransition();

    static void OnShake(string id, Vector3 multipliers, float rate, float time) => Controller.ShakeCamera(id, multipliers, rate, time);

    static void OnEnableCamera(string id, bool matchPrevious, bool smoothTransition) =>
        Controller.SwitchCamera(id, matchPrevious, smoothTransition);

    static void OnEnableCameraAndConfigure(
        string id, bool matchPrevious, bool smoothTransition, Action<ICameraBehavior?>? configureBehavior)
    {
        // The switch is already made when the callback runs. The callback is also called with
        // null, so it has to check for that.
        var behavior = Controller.SwitchCamera(id, matchPrevious, smoothTransition);
        configureBehavior?.Invoke(behavior);
    }

    static void OnEnableCameraOverTime(string id, bool matchPrevious, float time) => Controller.SwitchCamera(id, matchPrevious, true, time);

    static void OnGetUiCamera(Action<Camera> getter) => getter(Controller.UiCamera);

    static void OnSetWorldCameraEnabled(bool enabled) => Controller.WorldCamera.Enabled = enabled;

    /// <summary>
    /// Replaces the whole mask: layers missing from it are hidden, even if they were visible
    /// before.
    /// </summary>
    static void OnSetWorldCameraLayerVisibility(uint mask) => Controller.WorldCamera.Layers = mask;

    static void OnResetWorldCameraLayerVisibility() => Controller.WorldCamera.Layers = Controller.WorldCameraDefaultCullingMask;

    static void OnAnimateFieldOfViewDelta(float start, float end, float duration, Easing easing) =>
        Controller.OnAnimateFieldOfViewDelta(start, end, duration, easing);

    void OnNewGameModeStateEntered(GameModeStateEnteredEvent entered)
    {
        // Stored even if the mode has no view of its own. A later reset in such a mode then
        // changes nothing, instead of going back to the view of an earlier mode.
        cachedStateType = entered.StateType;
        SetCameraForState(cachedStateType);
    }

    void OnResetToStateDefault()
    {
        if (cachedStateType is not null) SetCameraForState(cachedStateType);
    }

    /// <summary>Modes without a view of their own keep the current one and its settings.</summary>
    void SetCameraForState(Type state)
    {
        // The types are compared exactly, so a class derived from one of these modes doesn't match
        // and keeps the current view.
        if (state == typeof(GameModeBuildState)) ShowBuildMode();
        else if (state == typeof(GameModeYourFortressState)) Controller.SwitchCamera(CameraBehaviorID.FrontEnd, false, false);
        else if (state == typeof(GameModeBattleSetupState))
        {
            Controller.SwitchCamera(
                KingdomsStateContainer.IsInKingdoms ? CameraBehaviorID.Kingdoms : CameraBehaviorID.FrontEnd, false, false);
        }
        else if (state == typeof(GameModeAttackBossIntroState))
        {
            Controller.SwitchCamera(CameraBehaviorID.AnimatedCamera, false, false);
            AnimatedCameraPlayAnimation.SendMessage(CameraBehaviorID.GateKeeperIntro);
        }
        else if (state == typeof(GameModeAttackIntroState)) ShowEntrance();
        else if (state == typeof(GameModeMulliganState) || state == typeof(GameModeAttackPlanningState))
            Controller.SwitchCamera(CameraBehaviorID.Strategy, false, false);
        else if (state == typeof(GameModeAttackState))
        {
            // Starts from where the previous view ended and moves smoothly, with the duration
            // taken from the tuning values.
            Controller.SwitchCamera(CameraBehaviorID.Follow, true, true, Tuning.Client.AttackIntroCameraTransitionTime);
        }
        else if (state == typeof(GameModeReplayState)) Controller.SwitchCamera(CameraBehaviorID.Follow, true, false);
        else if (state == typeof(GameModeDefenseState)) ShowDefense();
        else if (state == typeof(GameModeKingdoms)) Controller.SwitchCamera(CameraBehaviorID.Kingdoms, true, false);
        else return;

        // Reached only if a view was set. Bans end here, also after a reset to the default, so a
        // sender that still needs one has to send it again. They must be cleared before
        // SetInteraction, which reads them.
        forceDraggingDisabled = forceZoomingDisabled = false;
        SetInteraction(false, true, true);
    }

    /// <summary>What the player is dragging has to stay under his finger.</summary>
    static void ShowBuildMode() =>
        Controller.SwitchCamera(
            CameraBehaviorID.BuildMode,
            matchPrevious: Fingers.List.Count > 0 && RoomSelectionComponent.Instance?.Selected is not null,
            false);

    static void ShowEntrance()
    {
        Controller.SwitchCamera(CameraBehaviorID.AnimatedCamera, false, false);
        var portals = PortalPlacementRegister.Instance;
        // Without a selected portal the view is still switched, but no animation is requested.
        // Otherwise the parity of the index picks the side: 0 and 2 play the left intro, 1 and 3
        // the right one.
        if (portals.SelectedPortal is not { } portal) return;
        AnimatedCameraPlayAnimationAtCenter.SendMessage(
            portals.SelectedPortalIndex % 2 == 0 ? CameraBehaviorID.AttackIntroLeft : CameraBehaviorID.AttackIntroRight,
            IntroUtilities.GetStartingPoint(portal), IntroUtilities.GetStartingSimPoint(portal));
    }

    /// <summary>Shows the portal of the attackers first, then the attackers.</summary>
    static void ShowDefense()
    {
        // Only the position is ever filled in; rotation and field of view keep the defaults of a
        // new CameraTransform. Without a portal the position stays at the origin.
        var target = new CameraTransform();
        if (PortalPlacementRegister.Instance.SelectedPortal is { } portal)
            target.Position = ZarnCore.FortressMap.GridSpaceConvertor.ToSpawnPosition(portal);
        // These three calls are made directly after each other, without waiting for the 2 seconds
        // of the transition. Their order matters: the move to the portal starts from the Strategy
        // view, and Follow is requested last.
        Controller.SwitchCamera(CameraBehaviorID.Strategy, false, false);
        Controller.TransitionTo(CameraTransitionID.Default, target, 2);
        Controller.SwitchCamera(CameraBehaviorID.Follow, true, true, ComputedTime);
    }

    void SetInteraction(bool autoPanningEnabled, bool draggingEnabled, bool zoomingEnabled)
    {
        (cachedAutoPanningEnabled, cachedDraggingEnabled, cachedZoomingEnabled) = (autoPanningEnabled, draggingEnabled, zoomingEnabled);
        // Scrolling at the edges has no ban of its own and obeys the one on dragging. If a card is
        // dragged during that ban, (true, false, false) is stored but nothing moves; once the ban
        // is lifted, scrolling starts.
        Controller.SetAutoPanningEnabled(autoPanningEnabled && !forceDraggingDisabled);
        Controller.SetDraggingEnabled(draggingEnabled && !forceDraggingDisabled);
        Controller.SetZoomingEnabled(zoomingEnabled && !forceZoomingDisabled);
    }

    void OnForceInputDisabled(bool draggingDisabled, bool zoomingDisabled)
    {
        // Repeating the same pair of bans has no effect, so the controller isn't called again.
        if ((forceDraggingDisabled, forceZoomingDisabled) == (draggingDisabled, zoomingDisabled)) return;
        (forceDraggingDisabled, forceZoomingDisabled) = (draggingDisabled, zoomingDisabled);
        // Hands the stored wishes back unchanged, so a ban never overwrites them and only the
        // result for the controller differs.
        SetInteraction(cachedAutoPanningEnabled, cachedDraggingEnabled, cachedZoomingEnabled);
    }

    /// <summary>
    /// While something is dragged across the fortress, the view scrolls at the edges of the screen, and the player can't move it himself.
    /// </summary>
    void LetSlide(bool dragging) => SetInteraction(dragging, !dragging, !dragging);

    /// <summary>
    /// The end of a drag gives (false, true, true), the same wishes that a new view starts with.
    /// </summary>
    void OnBuildModeDragEditingEvent(BuildModeDragEditingEvent drag) => LetSlide(drag.Dragging);
    void OnUICardCasting(UICardCastingEvent casting) => LetSlide(casting.IsCasting);
}
