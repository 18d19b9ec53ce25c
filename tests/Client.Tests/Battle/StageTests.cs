/*
 * Plays campaign battles through the running game and compares what is drawn, heard and touched
 * with what the simulation holds. Each test waits for the fortress, sends the message that starts
 * the first level of the first chapter, and from there lets PlayUntil carry the game to the moment
 * it needs. Simulation reaches the rules' side of the battle and Shown the drawn side, so a test
 * reads both in the same pause between frames. Expected and Seen write the two sides as lines of
 * the same form, which makes one comparison enough for the whole cast.
 */
using System.Numerics;
using Client.Tests.Flow;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Sound;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.FortressMap;
using Modes = ZarnCore.GameModes;
using Shown = ZarnClient.Accessors;
using Simulation = ZarnCore.Accessors;

namespace Client.Tests.Battle;

public class StageTests : GameTest
{
    [Fact]
    public void EverybodyIsSeenWhereAndAsTheBattleHasThem()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(IsIn<Modes.GameModeAttackState>, "The fight");
        // Compares at turns 20, 40, 60 and so on. The wait also ends with EndState, so a battle
        // that is over at turn 47 is compared there instead of waiting for turn 60.
        for (var turn = 20; Shown.CombatGameMode!.CombatOutcome == CombatOutcome.InProgress; turn += 20)
        {
            PlayUntil(() => Simulation.Sim!.Turn >= turn || Shown.CombatGameMode.EndState, $"Turn {turn}");
            // lets everything that is still moving arrive
            for (var i = 0; i < 12; i++) ProcessPendingSimEventsImmediately.SendMessage();
            // at the end the heroes pose at other places
            var over = Shown.CombatGameMode.EndState;
            // Both queries run only inside this call, so they read the same moment. Once the
            // battle is over, places are left out and the fallen are no longer filtered from what
            // is seen.
            Assert.Equal(Expected(!over), Seen(!over));
        }
    }

    [Fact]
    public void HeroesAreHeardAsTheyComeAndAsTheyWalk()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => IsHeard("voice-marda-quill-spawn"), "Her voice");
        PlayUntil(() => IsHeard("Step1"), "Their steps");

        // Only a source playing at the moment of the check counts, so the waits have to look again
        // and again. Inactive objects are searched too.
        static bool IsHeard(string sound) => AudioManager.Instance!.SceneObject.GetAllBelow<SoundSource>(inactiveToo: true)
            .Exists(source => source.IsPlaying && source.Clip == new ClipData(sound).Clip);
    }

    [Fact]
    public void AHeroStaysWhereHisPuffWas()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => Scene.Find("fx-puff-up(Clone)") is not null, "The first puff");
        var puff = Scene.Find("fx-puff-up(Clone)")!.Transform.Position;
        // The last visible character is taken for the one the puff belongs to, so it has to be
        // picked before any further frame runs.
        var hero = Shown.CombatRenderer!.GetCharacters().Last(one => one.RenderObject.Root.ActiveSelf).RenderObject;
        // Fifteen frames of 1/30 make half a second, time enough for a hero put at the wrong depth
        // to show it. Only Z is compared, so steps along the floor do no harm.
        for (var frame = 0; frame < 15; frame++) Host.Frame(1 / 30f);
        Assert.Equal(puff.Z, hero.Seen.Z, 0.5f);
    }

    [Fact]
    public void APointOfTheScreenIsAPlaceInTheHold()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => IsIn<Modes.GameModeAttackState>() && Simulation.Sim!.Turn > 20, "The fight");
        Assert.All(RoomPlacementRegister.Instance, room =>
        {
            var middle = new Vector3(room.CentrePoint.x, room.CentrePoint.y, 0);
            var onPicture = World.Camera!.ToPicture(middle);
            // ToPicture gives shares of the picture, which become screen units here: 0.5 on a
            // screen 1280 wide is 640.
            var touched = new Vector2(onPicture.X, onPicture.Y) * Screen.Size;

            // The way there and back must end where it began. The middle was chosen with Z 0, so
            // the touch has to land on that plane as well.
            Assert.Equal(0, Vector3.Distance(middle, ScreenInputTransform.GetTouchWorldPosition(touched)), 0.01);
            Assert.Same(room, Grid.Instance.CellVerified(ScreenInputTransform.GetTouchGridPosition(touched))?.Room);
            Assert.True(ScreenInputTransform.GetClosestNavigableNodeFromScreen(touched, out var node));
            // The nearest node may lie up to one node distance to the left or right of the middle.
            // Its height is not compared.
            Assert.InRange(Math.Abs(node!.Position.x - middle.X), 0, AStarInterface.NodeDistance);
        });
    }

    [Fact]
    public void RaidersGoWhereTheDotsWere()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        // they are found beside the game, in real time
        PlayUntil(
            () =>
            {
                // The pause gives the search real time to get on between two checks. Frames alone
                // would not do that.
                Thread.Sleep(10);
                return Scene.Find("RaidWays") is { Transform.Children.Count: > 0 };
            },
            "The dots",
            30);
        // The points are copied before the fight starts, so the comparison does not depend on what
        // becomes of the lines later.
        var dots = Scene.Find("RaidWays")!.GetAllBelow<LineRenderer>().SelectMany(line => line.Points).ToArray();
        GoFromPlanningToTheFight();
        var (steps, unforeseen) = (0, 0);
        // Counts the heroes' steps from here to the end. A step is unforeseen if no dot lies
        // within two node distances of its target, after ToLine has brought that target into the
        // space of the dots.
        CombatEventsCombatantMoved.AddListener(this, (who, to, _, _) =>
        {
            if (!who.IsHero) return;
            steps++;
            var place = NavRouteRendererComponent.ToLine(to);
            if (!Array.Exists(dots, dot => Vector3.Distance(dot, place) < 2 * AStarInterface.NodeDistance)) unforeseen++;
        });
        PlayUntil(() => Shown.CombatGameMode is { EndState: true }, "The end", 200);
        // With too few steps the share below would mean little. The division cuts off: 137 steps
        // allow 13 unforeseen ones.
        Assert.InRange(steps, 100, int.MaxValue);
        Assert.InRange(unforeseen, 0, steps / 10);
    }

    [Fact]
    public void ANumberRisesBesideTheSignsOfTheFighters()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(IsIn<Modes.GameModeAttackState>, "The fight");
        var canvas = Scene.Find("Screen3DCanvas(Clone)")!;
        FloatingText[] before = [];
        for (var seen = 0; seen < 60;)
        {
            Host.Frame(1 / 60f);
            var numbers = canvas.GetAllBelow<FloatingText>().Where(number => number.IsAlive).ToArray();
            // Numbers that were not alive in the frame before are new, and they are examined in
            // the frame they appear in. Later overlaps, when numbers have risen or bars have
            // moved, are not judged.
            foreach (var number in numbers.Except(before))
            {
                Assert.DoesNotContain(canvas.GetAllBelow<HealthBar>(), bar => bar.IsSeen && bar.Area.Touches(number.Area));
                // Compares with the whole present set, so two numbers born in the same frame must
                // keep apart too.
                Assert.DoesNotContain(numbers, other => other != number && other.Area.Touches(number.Area));
                seen++;
            }
            before = numbers;
        }
    }

    [Fact]
    public void WhoeverHurriesTheResultsStillSeesEveryStar()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<CombatResultsScreen>(), "The results", 200);
        var results = GameMenu.Instance!.GetLayout<CombatResultsScreen>();
        PlayUntil(
            () =>
            {
                // The condition itself does the hurrying: it skips again at each check until the
                // rewards are open.
                results.SkipAnim();
                return results.rewardScreen.SceneObject.ActiveSelf;
            },
            "The rewards");
        var won = Simulation.CombatSim!.VictoryConditions.CombatResults.AttackerStars;
        // Without a won star the comparison below would pass with 0 on both sides.
        Assert.NotEqual(0, won);
        Assert.Equal(won, results.own.stars.Count(star => star.IsIn("Won")));
    }

    [Fact]
    public void NoResultBeginsWithTheStarsOfTheOneBefore()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // The second round is the one that matters, because only then are there stars from an
        // earlier result that could still be lit.
        for (var battle = 0; battle < 2; battle++)
        {
            CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
            PlayUntil(() => IsIn<Modes.GameModeAttackPlanningState>() && Simulation.Sim is { Turn: > 0 }, "The plan");
            Surrender.GiveUp();
            PlayUntil(() => GameMenu.Instance!.HasActiveLayout<CombatResultsScreen>(), "The results");
            // One frame after the screen opens, the ribbon must still be invisible and no star
            // lit. Waiting longer would let the new stars arrive and hide old ones.
            Host.Frame(1 / 30f);
            var results = GameMenu.Instance!.GetLayout<CombatResultsScreen>();
            Assert.Equal(0, results.ribbon.SceneObject.GetAbove<CanvasGroup>()!.Alpha);
            Assert.DoesNotContain(results.other.stars, star => star.IsIn("Won"));
            PlayUntil(() => results.other.stars.All(star => star.IsIn("Won")), "The stars");
            // Leads back to the setup state, from which the next round starts its battle without
            // passing through the fortress.
            results.TriggerCombatEnd();
            PlayUntil(IsIn<Modes.GameModeBattleSetupState>, "The way back to the road");
        }
    }

    [Fact]
    public void WhoeverLeavesInTheLastMomentIsNotFollowed()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => Shown.CombatGameMode is { EndState: true }, "The end", 200);
        CombatExitEventFinishBattle.SendMessage();
        PlayUntil(IsIn<Modes.GameModeBattleSetupState>, "The way back to the road");
        // Two seconds of play, in which a closing scene that was still on its way would have
        // opened.
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.False(GameMenu.Instance!.HasActiveLayout<EndOfBattleMoment>());
    }

    [Fact]
    public void WhoeverWalkedThroughWallsToTheEndIsSeenInTheClosingScene()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(() => Shown.CombatGameMode is { EndState: true }, "The end", 200);
        // Fixed as an array at the end of the battle, so the same heroes are asked about in the
        // closing scene.
        var heroes = Simulation.Sim!.State.Attackers.Where(one => one is { IsHero: true, Dead: false }).ToArray();
        Assert.NotEmpty(heroes);
        foreach (var hero in heroes) CombatEventSetRendererActive.SendMessage(hero, true);
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<EndOfBattleMoment>(), "The closing scene");
        Assert.All(heroes, hero => Assert.True(Shown.CombatRenderer!.GetSpawnedObject(hero.Id)!.RenderObject.Root.ActiveSelf));
    }

    [Fact]
    public void TheWinnersPoseWhereOneOfThemStood()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        // It is enough that one hero poses near the last place the simulation gave him, with that
        // place's depth set to 0. Posing at (100, 40, 0) after (103, 41, 8) is a distance of about
        // 3.2 and passes.
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<EndOfBattleMoment>(), "The closing scene", 200);
        // two stand left and right of that place
        Assert.Contains(Shown.CombatRenderer!.GetCharacters(), one =>
            one.IsHero && Vector3.Distance(one.RenderObject.Root.Transform.Position, one.LastSimPosition with { Z = 0 }) < 5);
    }

    /// <summary>
    /// Character or Stationary is a single pattern, so the conditions before it hold for both
    /// kinds. Sorting by id matters because the lists are compared in order. A line reads "7 with
    /// 120", with the position added only while places count.
    /// </summary>
    static IEnumerable<string> Expected(bool places) =>
        from combatant in Simulation.Sim!.State.Combatants
        where combatant.IsActive && !combatant.SimOnly && combatant.Type is CombatantType.Character or CombatantType.Stationary
        orderby combatant.Id
        select $"{combatant.Id} with {combatant.CombatStats.Health}" + (places ? $" at {combatant.Position}" : "");

    /// <summary>Characters may still be falling while the battle runs. After it, no fallen character may be visible.</summary>
    static IEnumerable<string> Seen(bool places) =>
        from seen in Shown.CombatRenderer!.GetCharacters().Cast<BaseObject>().Concat(Stationaries)
        where !(places && seen.IsDead)
        orderby seen.RenderObject.Id
        select $"{seen.RenderObject.Id} with {seen.Health}"
            + (places ? $" at {(XnaGeometry.Int3)seen.RenderObject.Root.Transform.Position}" : "");
}
