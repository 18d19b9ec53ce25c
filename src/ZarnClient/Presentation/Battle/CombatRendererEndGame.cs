/*
 * Leads from the end of the simulation to the results. GameFinished stores the outcome and starts
 * a short wait; Update then asks for a fade, and the fade calls ShowEnd while the screen is dark.
 * ShowEnd explains the end, places heroes and camera, and starts the second timer, after which
 * Finish sets EndGameFinished and changes the game mode or leaves the replay. Inside ShowEnd the
 * order matters, since later steps read lostColours and heroPosition from earlier ones. DeInit
 * also cleans up when the player leaves halfway.
 */
using System.Numerics;
using Engine;
using Engine.Input;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient;

/// <summary>The end of a battle: a pause, a fade, the heroes in a row, and then the results.</summary>
public sealed class CombatRendererEndGame
{
    /// <summary>
    /// Breath and BreathAfterHeldOff are the seconds between the end of the fight and the fade.
    /// ThroneDistance serves both as the camera's distance and as its focal distance.
    /// </summary>
    const float Breath = 0.5f, BreathAfterHeldOff = 1.5f, HeroXOffset = 9, ThroneDistance = 80, SecondsToThrone = 2;

    /// <summary>So far does the camera look below the middle of the throne room, so that it can be seen over the prizes.</summary>
    const float BelowThrone = 6.5f;

    /// <summary>The first node beyond the heroes at both sides.</summary>
    const int RoomAside = ((int)HeroXOffset / AStarInterface.NodeDistance + 1) * AStarInterface.NodeDistance;

    static readonly Vector3 PetPlace = new(-6, 0, 6);
    static readonly Engine.Graphics.Color Sorrow = "#C9D4EE";

    CombatOutcome combatOutcome;
    CombatResults? combatResults;
    CombatCompleteCondition completeCondition;
    Vector3 heroPosition;
    /// <summary>
    /// The first timer runs before the fade, the second one after it. They do not overlap, because
    /// the second is infinite until ShowEnd sets it.
    /// </summary>
    float gameEndWaitTimer, gameEndTimer;
    bool startedEndSequence;
    /// <summary>
    /// Also serves as a flag: SayWhy takes its existence as the sign that the player has lost.
    /// </summary>
    SceneObject? lostColours;

    /// <summary>The room with the battle's last objective.</summary>
    public IRoom? ThroneRoom { get; set; }

    /// <summary>
    /// Becomes true in Finish, or at once when the battle ends before any fighting. Update does
    /// nothing from then on.
    /// </summary>
    public bool EndGameFinished { get; private set; }

    /// <summary>A recording has the outcome of the raiders, who may have come to the player's own hold.</summary>
    bool HasPlayerLost =>
        combatOutcome == (Battle.IsReplay && CombatResultsScreen.IsCombatDefensive ? CombatOutcome.Victory : CombatOutcome.Loss);

    static CombatRenderer Renderer => Accessors.CombatRenderer!;
    static CombatMetadataComponent Battle => CombatMetadataComponent.Instance!;

    public void Init() => CombatEventsGameFinished.AddListener(this, GameFinished);

    /// <summary>
    /// Undoes what may still be in place if the player leaves during the final scene: the text, the
    /// colour effect and the camera shake that ShowEnd has switched off.
    /// </summary>
    public void DeInit()
    {
        Listening.End(this);
        StopSayingWhy();
        if (lostColours is not null) Scene.Destroy(lostColours);
        CameraControllerComponent.Instance?.CameraShakeEnabled = true;
    }

    public void Update(float deltaTime)
    {
        // The order of the tests matters: the wait is counted down only if a battle has ended and
        // its end is not finished yet.
        if (combatOutcome == CombatOutcome.InProgress || EndGameFinished || (gameEndWaitTimer -= deltaTime) > 0) return;
        if (!startedEndSequence)
        {
            // Set before the event is sent, so that the fade is requested once and not again in
            // each following frame.
            startedEndSequence = true;
            EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(ShowEnd, "", ScreenTransitionType.Fade));
        }
        // Infinity less the frame time is still infinity, so Finish cannot run before ShowEnd has
        // set a real time, however long the fade takes.
        if ((gameEndTimer -= deltaTime) <= 0) Finish();
    }

    void GameFinished(CombatOutcome outcome)
    {
        var machine = GameModeStateMachineContainer.Instance.StateMachine;
        // While the attack is still being planned or cards are exchanged there is no scene to
        // show. The end counts as finished immediately, with no fade and no change of state from
        // here.
        if (machine.IsInState(typeof(GameModeAttackPlanningState)) || machine.IsInState(typeof(GameModeMulliganState)))
        {
            EndGameFinished = true;
            return;
        }
        combatOutcome = outcome;
        startedEndSequence = false;
        // Read now and kept, since the later steps work from these fields. The simulation must
        // still exist when the event arrives.
        combatResults = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
        completeCondition = combatResults.CompleteCondition;
        gameEndTimer = float.PositiveInfinity;
        gameEndWaitTimer = Battle.IsDefenseMode && completeCondition == CombatCompleteCondition.HeroesDead ? BreathAfterHeldOff : Breath;
    }

    /// <summary>Arranges the scene for the heroes while the screen is dark.</summary>
    void ShowEnd()
    {
        CombatRendererSetHealthBarVisibility.SendMessage(false);
        CombatVFXManager.Instance.EndInfiniteVFXOfType(VFX.VFXType.Targeting);
        CameraControllerComponent.Instance?.CameraShakeEnabled = false;
        GameFinishedEvent.SendMessage();
        // These two ends get no text, heroes or camera, but the timer and the clearing of the fade
        // below still apply, or the screen would stay dark and the end would never come.
        if (completeCondition is not (CombatCompleteCondition.Invalid or CombatCompleteCondition.AutoSurrender))
        {
            // against a gatekeeper no damage is lost
            if (HasPlayerLost && Battle.KingdomBattleInfo is not { IsGateKeeper: true })
                lostColours = new SceneObject("lost colours").With(new PostProcess_TintedGreyscale { Tint = Sorrow });
            // Must come after lostColours has been decided, because the text depends on it.
            SayWhy();
            // Must come before SetCamera, which aims at the heroPosition that is set here.
            SetCharacterStates();
            SetCamera();
        }
        gameEndTimer = CombatRendererConstants.RENDERGAMEENDTIME;
        CloudTransitionOverlayComponent.Instance?.Clear(ScreenTransitionType.Fade);
        Fingers.Tap.Add(this, OnScreenTap);
    }

    void OnScreenTap(Finger finger)
    {
        // Does not finish directly; the next Update finds the time used up. The tap is registered
        // in ShowEnd, so tapping during the wait or the fade shortens nothing.
        if (finger.Index == 0) gameEndTimer = 0;
    }

    void Finish()
    {
        // Set first, so that Update does not come here again while the game mode changes.
        EndGameFinished = true;
        StopSayingWhy();
        if (Battle.IsReplay)
        {
            CombatExitEventFinishBattle.SendMessage();
            return;
        }
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(
            Battle.IsDefenseMode ? typeof(GameModeDefenseResultsState) : typeof(GameModeAttackResultsState));
        if (completeCondition == CombatCompleteCondition.Surrender) CombatExitEventAbortBattle.SendMessage(false);
    }

    void SayWhy()
    {
        // Without a menu or its widget the scene goes on in silence.
        if (GameMenu.Instance?.OpenMiscWidget<EndOfBattleMoment>() is not { } moment) return;
        moment.SetEndofBattleText(ReasonOf(completeCondition), lost: lostColours is not null);
        // Positive if the attacker has more stars. With 1 star against 3 the lead is -2, so the
        // comment is told that the attacker did not win; if the player was the defender it then
        // becomes 2, and StarWin is played.
        var lead = combatResults!.AttackerStars - combatResults.DefenderStars;
        // Comes before the change of sign, because its argument is about the attacker and not
        // about the player.
        if (!Battle.IsCampaign && !IsAgainstOutpost) moment.Comment(attackerWon: lead > 0);
        if (CombatResultsScreen.IsCombatDefensive) lead = -lead;
        if (lead == 3) moment.ThreeStarWin();
        else if (lead > 0) moment.StarWin();
    }

    /// <summary>Also for those who leave while it is shown.</summary>
    static void StopSayingWhy()
    {
        // Called from both Finish and DeInit, so it first checks whether the widget is still open.
        if (GameMenu.Instance is { } menu && menu.HasLayout<EndOfBattleMoment>()) menu.CloseMiscWidget<EndOfBattleMoment>();
    }

    /// <summary>
    /// Gives a text key, not the text itself. Any end other than time, fallen heroes or surrender
    /// counts as the objective being reached, and the kind of attack chooses the words; without
    /// kingdom information it is the throne.
    /// </summary>
    public static string ReasonOf(CombatCompleteCondition end) => end switch
    {
        CombatCompleteCondition.TurnsExpired => "$TEXT_TIMES_UP",
        CombatCompleteCondition.HeroesDead => Battle.IsGoddessChallenge ? "$TEXT_ATTACKERS_DEFEATED" : "$TEXT_CHAMPIONS_KO_2",
        CombatCompleteCondition.Surrender => "$TEXT_SURRENDERED",
        _ => Battle.KingdomBattleInfo?.AttackType switch
        {
            null or KingdomAttackType.Fortress => "$TEXT_THRONE_DESTROYED",
            KingdomAttackType.Camp => "$TEXT_ALL_GOLD_COLLECTED",
            KingdomAttackType.CrystalCave => "$TEXT_ALL_CRYSTAL_COLLECTED",
            KingdomAttackType.GateKeeper or KingdomAttackType.GateKeeper2 => "$TEXT_GATEKEEPER_FALLEN",
            _ => "$TEXT_THRONE_DESTROYED",
        },
    };

    /// <summary>Only heroes and their pets stay visible.</summary>
    void SetCharacterStates()
    {
        List<Character> heroes = [], pets = [];
        foreach (var character in Renderer.GetCharacters())
        {
            if (character.IsHero) heroes.Add(character);
            else if (character.IsPet) pets.Add(character);
            else character.RenderObject.Root.SetActive(false);
            if (character.IsHero || character.IsPet) CharacterSetAnimState(character);
            // Applies to everybody, including the characters that have just been hidden, because
            // their status effects would otherwise go on.
            CombatVFXManager.Instance.EndInfiniteVFXOfType(character.RenderObject.Id, VFX.VFXType.Status);
        }
        VFXManager.Instance?.DestroyAllOneShotEffects();
        // StageFor needs at least one hero. Without any, nobody is placed and heroPosition keeps
        // its earlier value.
        if (heroes.Count == 0) return;
        // When all heroes have fallen, a defending player sees no row of heroes at all. An
        // attacking player still does, with the first hero put into his dead state.
        if (completeCondition == CombatCompleteCondition.HeroesDead)
        {
            if (Battle.IsDefenseMode) return;
            heroes[0].Dead();
        }
        heroPosition = StageFor(heroes, out var star);
        Arrange(heroes, pets, star);
    }

    void CharacterSetAnimState(Character character)
    {
        // Fallen heroes neither celebrate nor mourn; SetCharacterStates deals with them.
        if (completeCondition == CombatCompleteCondition.HeroesDead) return;
        if (!character.DeadInTheSimulation)
        {
            // the end may have met him on a staircase or inside a wall
            character.GoToIdle();
            character.SetRenderActive(true);
        }
        var model = character.RenderObject;
        model.ResetHighlights();
        if (model.HealthBar is { } bar) bar.CurrentHealth = bar.MaxHealth;
        // whoever visits the player wins when he loses
        var (won, lost) = Battle.IsDefenseMode
            ? (CombatOutcome.Loss, CombatOutcome.Victory)
            : (CombatOutcome.Victory, CombatOutcome.Loss);
        // The character does not react directly: CombatRendererEvents hears these messages and
        // queues them. In defence mode an outcome of Loss makes the visiting heroes win.
        if (combatOutcome == won) CombatRendererEventCharacterWin.SendMessage(model.Id, CombatantType.Character);
        else if (combatOutcome == lost) CombatRendererEventCharacterDefeat.SendMessage(model.Id, CombatantType.Character);
        else if (combatOutcome == CombatOutcome.Tie) CombatRendererEventCharacterTie.SendMessage(model.Id, CombatantType.Character);
    }

    /// <summary>The place of one of the heroes if it has room on both sides, else the middle of the throne room.</summary>
    Vector3 StageFor(List<Character> heroes, out Character star)
    {
        // The place itself and the nodes RoomAside to its left and right must be floor. Were the
        // nodes 2 apart, RoomAside would be (9 / 2 + 1) * 2 = 10, the first multiple beyond the 9
        // at which the neighbours stand.
        var candidates = heroes.FindAll(hero => HasRoom((Int3)(hero.LastSimPosition with { Z = 0 })));
        if (candidates.Count > 0)
        {
            star = candidates[Luck.Dice.Next(candidates.Count)];
            return star.LastSimPosition with { Z = 0 };
        }
        star = heroes[0];
        if (ThroneRoom is not { } room) return star.LastSimPosition with { Z = 0 };
        var corner = (Vector3)ZarnCore.FortressMap.GridSpaceConvertor.ToWorldSpacePosition(room.GridPos);
        // Height and depth come from the room's grid position, and only X is taken from its
        // centre, so the heroes stand at the level of that position and not halfway up the room.
        return corner with { X = room.CentrePoint.x };

        static bool HasRoom(Int3 place) =>
            IsFloor(place) && IsFloor(place + new Int3(RoomAside, 0, 0)) && IsFloor(place - new Int3(RoomAside, 0, 0));
        // roofs can be walked on, too
        static bool IsFloor(Int3 place) =>
            AStarInterface.GetClosestNavigableNode(place)?.Position == place
            && Grid.Instance.CellVerified(ZarnCore.FortressMap.GridSpaceConvertor.FromWorldSpace(place))?.Room is not null;
    }

    void Arrange(List<Character> heroes, List<Character> pets, Character star)
    {
        // The sides alternate, starting at the right. With three heroes the star stands at x and
        // the others at x + 9 and x - 9; with two, the star stands at x - 4.5 and the other at x +
        // 4.5.
        var side = 1;
        // two stand left and right of the middle
        var middle = heroPosition - new Vector3(heroes.Count == 2 ? HeroXOffset / 2 : 0, 0, 0);
        foreach (var hero in heroes)
        {
            var at = middle;
            if (hero != star)
            {
                at.X += HeroXOffset * side;
                side = -side;
            }
            Pose(hero, at);
            // A pet is placed relative to its owner, so it follows him to his side. One whose
            // owner is not among the heroes stays where it was.
            if (pets.Find(pet => pet.RenderObject.OwnerId == hero.RenderObject.Id) is { } companion) Pose(companion, at + PetPlace);
        }

        static void Pose(Character character, Vector3 at)
        {
            character.RenderObject.IgnoreNegativeScaling = true;
            character.RenderObject.SetPosition(at);
            character.FaceViewer();
        }
    }

    void SetCamera()
    {
        // A gatekeeper battle takes precedence over defence mode. There the outcome chooses
        // between two animations, and heroPosition is not used.
        if (Battle.KingdomBattleInfo is { AttackType: KingdomAttackType.GateKeeper or KingdomAttackType.GateKeeper2 })
        {
            CameraEventEnableCamera.SendMessage(CameraBehaviorID.AnimatedCamera, false, false);
            AnimatedCameraPlayAnimation.SendMessage(
                combatOutcome == CombatOutcome.Victory ? CameraBehaviorID.GateKeeperDeath : CameraBehaviorID.GateKeeperEnd);
        }
        else if (Battle.IsDefenseMode && ThroneRoom is { } room)
        {
            var pose = CameraTransform.Temp;
            // The camera stands 80 in front of the plane at Z = 0, and the focal distance is the
            // same, which keeps that plane in focus. Both come from ThroneDistance and must change
            // together.
            pose.Position = new(room.CentrePoint.x, room.CentrePoint.y - BelowThrone, -ThroneDistance);
            pose.Rotation = Quaternion.Identity;
            (pose.FieldOfView, pose.FocalDistance) = (40, ThroneDistance);
            CameraEventStartTransition.SendMessage("FTUE", pose, SecondsToThrone, null);
        }
        else
        {
            CameraEventEnableCamera.SendMessage(CameraBehaviorID.AnimatedCamera, false, false);
            AnimatedCameraPlayAnimationAtCenter.SendMessage(CameraBehaviorID.EndOfBattle, heroPosition, heroPosition);
        }
    }
}
