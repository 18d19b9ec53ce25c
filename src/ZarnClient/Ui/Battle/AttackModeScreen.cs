/*
 * Sets up the battle view for the kind of battle and takes it down again. OnPush reads the combat
 * type and the tutorial's restrictions and decides which parts appear; later steps rely on the
 * combatType and hasHand it stores. OnShowBegin adds music, taps and wave details. When the game
 * finishes, all is hidden and the input is tied until OnHideEnd releases it. FollowCam works on
 * its own beside this, checking each frame whether the camera should go back to the fight.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The screen during a battle: the hand of cards, the action points, and the buttons for the camera and for leaving.</summary>
public sealed class AttackModeScreen : GameScreen
{
    public required CombatDeck combatDeck;
    public required ActionPointsBar actionPoints;
    public required ReplayControl replayControl;
    public required FollowCam followCam;
    public required FluidButton exitButton;
    public required WaveInfoGroup waveInfo;

    public required SceneObject clock;

    /// <summary>Shows that the player gets twice as many points from now on.</summary>
    public required SceneObject mightBonusObject;

    /// <summary>Stands in place of the hand while the player defends.</summary>
    public required SceneObject defenseModeSign;

    /// <summary>The layouts without the surrender button.</summary>
    public required IReadOnlyList<FluidLayout> disabledSurrenderGroupedLayouts;

    CombatType combatType;
    /// <summary>
    /// True when the player attacks or watches a replay and no lesson takes the hand away; it
    /// guards the calls to the deck.
    /// </summary>
    bool hasHand;

    /// <summary>In the closing scene there is nothing to do.</summary>
    IDisposable? tied;

    /// <summary>
    /// The order matters: if a lesson sets both flags, the first case wins and no layouts are left.
    /// </summary>
    public override IReadOnlyList<FluidLayout> GroupedLayouts => FTUECombatConfigModifiersComponent.Current switch
    {
        { PartiallyDisableAttackModeScreen: true } => [],
        { DisableSurrender: true } => disabledSurrenderGroupedLayouts,
        _ => groupedLayouts,
    };

    protected override void InitViews() => ActionPointBonusStarted.AddListener(this, ShowMightBonus);

    protected override void OnPush()
    {
        base.OnPush();
        combatType = CombatUtilities.GetCombatType();
        // some lessons show a battle in which the player has nothing to do
        var isReduced = FTUECombatConfigModifiersComponent.Current is { PartiallyDisableAttackModeScreen: true };
        var isAttacking = combatType is CombatType.Attack or CombatType.Replay;
        hasHand = isAttacking && !isReduced;
        clock.SetActive(true);
        replayControl.SceneObject.SetActive(!isReduced);
        followCam.SceneObject.SetActive(true);
        ShowHand(hasHand);
        defenseModeSign.SetActive(!isAttacking && !isReduced);
        // The deck is started after ShowHand has made it active.
        if (hasHand) combatDeck.OnPush();
        exitButton.SceneObject.SetActive(
            combatType != CombatType.Attack && FTUECombatConfigModifiersComponent.Current is not { DisableDefensiveExitButton: true });
        // OnPush can run more than once on the same button, and without clearing one press would
        // call Exit several times.
        exitButton.Clicked.Clear();
        exitButton.Clicked.Add(Exit);
    }

    protected override void OnPop()
    {
        // OnGameFinished has already popped and hidden the deck if the battle ended normally; the
        // check keeps it from being popped twice.
        if (combatDeck.SceneObject.ActiveSelf) combatDeck.OnPop();
    }

    protected override void OnShowBegin()
    {
        screenMusic = KingdomBattleInfo.Current is { IsGateKeeper: true } ? MusicTypeID.Gatekeeper : MusicTypeID.Attack;
        base.OnShowBegin();
        GameFinishedEvent.AddListener(this, OnGameFinished);
        Fingers.Tap.Add(this, OnScreenTap);
        // ShowMightBonus switches it on during the battle, so a new showing has to start without
        // it.
        mightBonusObject.SetActive(false);
        waveInfo.SceneObject.SetActive(combatType == CombatType.Challenge);
        if (combatType == CombatType.Challenge) waveInfo.OnStart(CombatMetadataComponent.Instance!.Challenge!);
        CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.CloudsWithText | ScreenTransitionType.FindingOpponent);
    }

    protected override void OnHideEnd()
    {
        waveInfo.OnEnd();
        tied?.Dispose();
    }

    protected override bool OnBackButtonPressed()
    {
        // A card in play goes back to the hand first, and the press is used up by that. Only a
        // further press leaves the battle.
        if (hasHand && combatDeck.playerHand.PutBack()) return true;
        // Exit does nothing in an attack, so the press is reported as not handled.
        if (combatType == CombatType.Attack) return false;
        Exit();
        return true;
    }

    void ShowHand(bool show)
    {
        actionPoints.SceneObject.SetActive(show);
        combatDeck.SceneObject.SetActive(show);
    }

    void ShowMightBonus()
    {
        mightBonusObject.SetActive(true);
        mightBonusObject.Part<Animator>().Play("Told");
    }

    static void OnScreenTap(Finger finger)
    {
        if (!finger.OverInterface) ShowHealthBarsEvent.SendMessage();
    }

    /// <summary>Hides everything for the closing scene.</summary>
    void OnGameFinished()
    {
        AudioManager.Instance?.PlayMusic(MusicTypeID.Aftermath);
        followCam.SceneObject.SetActive(false);
        waveInfo.SceneObject.SetActive(false);
        // Has to come before ShowHand, while the deck is still active.
        if (hasHand) combatDeck.OnPop();
        ShowHand(false);
        defenseModeSign.SetActive(false);
        clock.SetActive(false);
        replayControl.SceneObject.SetActive(false);
        exitButton.SceneObject.SetActive(false);
        mightBonusObject.SetActive(false);
        // Releases an earlier hold first, so a second finish event can't leave one behind that
        // nobody disposes of.
        tied?.Dispose();
        tied = Hands.Tie();
    }

    async void Exit()
    {
        if (combatType == CombatType.Attack) return;
        if (combatType != CombatType.Replay)
        {
            // If the player declines, nothing has changed yet and the button still works. A replay
            // skips both the question and the results.
            if (!await Surrender.AskInDefence()) return;
            GameModeStateMachineContainer.SetNextState(typeof(GameModeDefenseResultsState));
        }
        // From here on the battle is ending, and a further click must not end it again.
        exitButton.Clicked.Clear();
        CombatExitEventFinishBattle.SendMessage();
        if (CameraControllerComponent.Instance is not { } camera) return;
        // switching it off ends the shakes that are under way
        camera.CameraShakeEnabled = false;
        camera.CameraShakeEnabled = true;
    }
}

/// <summary>Leads back to the fight whoever looks at something else. If he loses sight of it and does nothing, the view returns.</summary>
public sealed class FollowCam : Component
{
    /// <summary>
    /// In seconds of real time, so the speed of the battle doesn't matter.
    /// </summary>
    const float Patience = 5;

    public required FluidButton button;

    float lonely;

    public static void Follow() => CameraEventEnableCamera.SendMessage(CameraBehaviorID.Follow, true, true);

    protected override void OnWake() => button.Clicked.Add(Follow);
    protected override void OnEnable() => button.SceneObject.SetActive(false);

    protected override void OnUpdate()
    {
        var looksAway = CameraControllerComponent.Instance?.ActiveCameraBehavior.Id == CameraBehaviorID.Combat;
        button.SceneObject.SetActive(looksAway);
        // Time adds up only while the camera is off the fight, the game isn't paused, no finger is
        // down and no followed character is in the middle of the picture. Any one of these failing
        // sets it back to 0, so the wait must be unbroken. Without a camera or renderer the
        // fighters count as seen.
        lonely = looksAway && GameTime.Scale > 0 && Fingers.List.Count == 0 && !SeesFighters() ? lonely + GameTime.RealDelta : 0;
        if (lonely > Patience) Follow();
    }

    /// <summary>Between the panels and the cards.</summary>
    static bool SeesFighters() => World.Camera is not { } camera || Accessors.CombatRenderer is not { } fight
        || fight.GetCharacters().Any(character => character.RenderObject.IsFollowed
            && camera.ToPicture(character.RenderObject.Root.Transform.Position) is { X: > 0 and < 1, Y: > 0.3f and < 0.85f });
}
