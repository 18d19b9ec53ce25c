/*
 * Checks that lessons survive being closed or skipped at awkward moments. BeginWith stops the
 * game, edits the saved profile in the house's database so that only the wanted lessons are left,
 * and starts it again. Begins and HasLesson then run frames until a lesson is active, at home or
 * on the map, and Follow lets a Hand do one step of what the guidance shows. The database may be
 * changed only between End and Start.
 */
using Engine;
using Engine.Input;
using Halvane.Pilot;
using Microsoft.Data.Sqlite;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

/// <summary>
/// A player who does only what a lesson shows, and closes the game again and again, each time one step later. At last he follows it to its
/// end.
/// </summary>
public class InterruptedLessonTests : GameTest
{
    protected override bool HasLessons => true;

    /// <summary>
    /// The first value lists the completion keys of lessons left undone, separated by commas. The
    /// second holds pairs of path and value for json_set, such as a level of 4, or nothing. The
    /// third is the largest number of steps after which the game is closed.
    /// </summary>
    [Theory]
    [InlineData("firstRaid", "", 5)]
    [InlineData("firstGrowth", "'$.playerCards[0].count', 3", 4)]
    [InlineData("firstRoom", "'$.level', 2, '$.playerCards[0].count', 1", 4)]
    [InlineData("firstTrap", "'$.level', 3", 5)]
    [InlineData("firstVault", """'$.vaults', json('[{"id":"won","type":1,"tier":2,"state":1,"slot":2}]')""", 2)]
    [InlineData("openVault", """'$.vaults', json('[{"id":"won","type":1,"tier":2,"state":3}]')""", 1)]
    [InlineData("boost_purchase", "'$.level', 4", 4)]
    [InlineData("firstJourney,firstFlight,firstLanding", "'$.level', 5", 6)]
    public void WhoClosesTheGameAtAnyStepOfALessonCanGoOnWithIt(string lessons, string belongings, int steps)
    {
        BeginWith(lessons, belongings);
        var closedAfter = 0;
        // With steps = 5 the game is closed after 0, 1 and so on up to 5 steps, unless the lesson
        // stops coming earlier. Begins stands first in the condition on purpose: it runs once more
        // after the last closing and brings up the lesson, if need be on the map, for the part
        // below.
        for (; Begins() && closedAfter <= steps; closedAfter++)
        {
            for (var step = 0; step < closedAfter && HasLesson(); step++) Follow();
            End();
            Start();
        }
        // Without this check a lesson that never starts would pass, since there would be nothing
        // to follow.
        Assert.True(closedAfter > 0, "The lesson has never begun");
        try
        {
            while (HasLesson())
            {
                Follow();
                // A second passes after each step, so that what the step opened is in place before
                // the skip button's surroundings are checked.
                for (var frame = 0; frame < 30; frame++) Host.Frame(1 / 30f);
                Assert.Empty(UnderSkip());
            }
        }
        catch (PilotException)
        {
            // it waits for the player's own deeds now
        }
        // Holds for both ways out of the loop: no lesson came any more, or the guidance gave up
        // because it had nothing to show.
        Assert.False(GameMenu.Instance!.HasActiveLayout<TutorialOverlayWidget>());
        PlayUntil(() => Hands.Knots == 0, "Free hands");
    }

    /// <summary>He may have had time to look around, such as while his last party was still on its way.</summary>
    [Fact]
    public void TheLessonAboutFlightsFindsItsCampWhereverThePlayerIsLooking()
    {
        BeginWith("firstFlight", "'$.level', 5");
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        KingdomsHUDWidget.TransitionToKingdoms("");
        PlayUntil(() => Menu.Screen is KingdomMapScreen, "The map");
        // The view is sent to hex 90, 10 before each frame of the wait, so the lesson begins while
        // the player looks there.
        Assert.True(HasLesson(() => CenterOnHexEvent.SendMessage(new(90, 10))));
        Follow();
        Follow();
        Assert.True(Menu.IsOpen<KingdomObjectQuery>());
    }

    [Fact]
    public void WhoSkipsALessonOnTheCampaignsMapStillSeesIt()
    {
        PlayUntil(HasLesson, "The first lesson");
        for (var step = 0; step < 3; step++) Follow();
        Skip();
        Assert.IsType<CampaignMapScreen>(Menu.Screen);
        // The screen alone isn't enough: the camera must have been handed to the campaign's map
        // too.
        Assert.IsType<CampaignMapCameraBehavior>(CameraControllerComponent.Instance!.ActiveCameraBehavior);
    }

    [Fact]
    public void WhoSkipsALessonBehindCloudsSeesTheNextSceneOnlyWhenItIsReady()
    {
        PlayUntil(HasLesson, "The first lesson");
        for (var step = 0; step < 5; step++) Follow();
        // The skip has to fall into the moment when clouds cover the change of scene, so the test
        // waits for them after the fifth step.
        PlayUntil(() => GameMenu.Instance!.IsCovered, "The clouds");
        Skip();
        Assert.IsType<AttackPlanningScreen>(Menu.Screen);
    }

    void Skip()
    {
        FTUETutorialSkipActive.SendMessage();
        // Returns as soon as the lesson is over and nothing covers the view. The callers check
        // without a further frame, so the right scene must already stand when the clouds part.
        PlayUntil(() => !FTUEComponent.Instance!.HasActiveTutorial && !GameMenu.Instance!.IsCovered, "The end of the lesson");
    }

    /// <summary>Once the player has done what a lesson wants, it doesn't come again, neither at home nor on the map.</summary>
    bool Begins()
    {
        PlayUntil(() => Menu.Screen is not null && FTUEComponent.Instance is not null, "Home");
        if (HasLesson()) return true;
        if (!KingdomsHUDWidget.HasWayToKingdoms) return false;
        KingdomsHUDWidget.TransitionToKingdoms("");
        PlayUntil(() => Menu.Screen is KingdomMapScreen, "The map");
        return HasLesson();
    }

    /// <summary>Lessons wait until everything else has been told.</summary>
    static bool HasLesson() => HasLesson(() => { });

    /// <summary>
    /// Gives a lesson 90 frames, or three seconds, to begin. News of a level is closed and the
    /// count starts over, as the lesson waits behind it. The action runs before each frame of the
    /// wait, and not at all if a lesson is active already.
    /// </summary>
    static bool HasLesson(Action meanwhile)
    {
        for (var frame = 0; frame < 90 && !FTUEComponent.Instance!.HasActiveTutorial; frame++)
        {
            if (Menu.Screen is LevelUpWidget { IsInShownState: true } news)
            {
                news.Close();
                frame = 0;
            }
            meanwhile();
            Host.Frame(1 / 30f);
        }
        return FTUEComponent.Instance!.HasActiveTutorial;
    }

    /// <summary>
    /// Names buttons and non-empty texts of other layouts that lie under the skip button. An
    /// overlap needs both width and height, so elements that merely touch its edge don't count. A
    /// hidden button yields nothing.
    /// </summary>
    static IEnumerable<string> UnderSkip()
    {
        var widget = GameMenu.Instance!.GetLayout<TutorialSkipWidget>();
        if (!widget.skipButton.SceneObject.ActiveInHierarchy) return [];
        var place = widget.skipButton.RectTransform.ScreenRect;
        return from layout in FTUEElements.InLayouts("")
               where layout != widget && layout is not RectTransformHighlighterWidget
               from element in FTUEElements.Below(layout)
               where element.Get<FluidButton>() is not null || element.Get<FluidText>() is { InputText.Length: > 0 }
               where element.RectTransform.ScreenRect.Shared(place) is { Width: > 0, Height: > 0 }
               select $"{element} is under {place}";
    }

    /// <summary>The player has had all other lessons.</summary>
    void BeginWith(string lessons, string belongings)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // Keys of every lesson in the table but the wanted ones. They replace the saved list as a
        // whole, so a wanted lesson counts as undone even if it had been completed before.
        var others = Tables.Tutorials.Rows.Select(lesson => lesson.CompletionKey).Except(lessons.Split(',')).ToArray();
        End();
        Change($"profile = json_set(profile, '$.completedTutorials', json('[{string.Join(',', others.Select(key => $"\"{key}\""))}]'))");
        // An empty string is left out, because json_set with a bare comma at the end would be an
        // SQL error.
        if (belongings != "") Change($"profile = json_set(profile, {belongings})");
        Start();
    }

    /// <summary>
    /// Takes the SET part of the statement and applies it to all rows of the player table. Pooling
    /// is off so that the file is released when the connection is disposed, before the game opens
    /// it again.
    /// </summary>
    void Change(string what)
    {
        using var house = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "house.db")};Pooling=False");
        house.Open();
        using var command = house.CreateCommand();
        command.CommandText = $"UPDATE player SET {what}";
        command.ExecuteNonQuery();
    }

    /// <summary>
    /// Does one step of the guidance with a fresh hand. Each round moves the hand, passes what it
    /// did to one frame as a copy, and empties the list so that no input is delivered twice.
    /// </summary>
    static void Follow()
    {
        var hand = new Hand();
        List<InputEvent> happened = [];
        foreach (var _ in Guidance.Follow(hand, "20"))
        {
            hand.Tell(happened);
            Host.Frame(1 / 30f, [.. happened]);
            happened.Clear();
        }
    }
}
