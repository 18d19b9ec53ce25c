/*
 * Plays the tutorials in a running game and reads tutorial scripts without one. The first two
 * classes turn lessons on, let PlayUntil run the game until a condition holds, then press a button
 * or send a message and look at Hands.Knots, whose count above zero is taken as the sign that the
 * player is blocked. The last class hands small JSON scripts to FTUESerializer and checks which
 * commands come out, or that the script is refused.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class LessonTests : GameTest
{
    protected override bool HasLessons => true;

    static GameMenu Menu => GameMenu.Instance!;
    static FTUEComponent Lessons => FTUEComponent.Instance!;

    [Fact]
    public void WhoSkipsALessonIsFreeAgainAndNeverSeesItAgain()
    {
        // The menu may not exist yet in the first frames, hence the null check on a property that
        // is declared as never null.
        PlayUntil(() => Menu?.HasActiveLayout<TutorialSkipWidget>() == true && Menu.HasActiveLayout<DialogueWidget>(), "The first lesson");
        Assert.True(IsBlocked);

        Menu.GetLayout<TutorialSkipWidget>().skipButton.Clicked.Send();
        PlayUntil(() => !Lessons.HasActiveTutorial && !IsAnythingLeft, "The end of the lesson");
        Assert.False(IsBlocked);
        Assert.Contains("firstRaid", LocalPlayer.LocalProfile.CompletedTutorials);

        // Announces the fortress once more and gives a lesson one second (30 frames of 1/30 s) to
        // start again. A key completed twice would form a group of two.
        EventManager.Instance.SendEvent(new GameModeStateEnteredEvent(typeof(Modes.GameModeYourFortressState), ""));
        for (var frame = 0; frame < 30; frame++) Host.Frame(1 / 30f);
        Assert.DoesNotContain(LocalPlayer.LocalProfile.CompletedTutorials.GroupBy(key => key), key => key.Count() > 1);
        Assert.False(Lessons.HasActiveTutorial);
    }

    static bool IsAnythingLeft => Menu.HasActiveLayout<TransitionOverlayWidget>() || Menu.HasActiveLayout<DialogueWidget>()
        || Menu.HasActiveLayout<TutorialOverlayWidget>() || Menu.HasActiveLayout<TutorialSkipWidget>();

    static bool IsBlocked => Hands.Knots > 0;

    [Fact]
    public void WhileALessonExplainsSomethingTimePassesSlowlyForAWhile()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // The command runs outside a lesson and has to undo its own change: the scale falls below
        // 0.4, then returns to exactly 1.
        new FTUECommandModifyTimeScale { Id = "bang", Time = 2 }.Run();
        PlayUntil(() => GameTime.Scale < 0.4f, "Slow motion", seconds: 1);
        PlayUntil(() => GameTime.Scale == 1, "The usual pace", seconds: 2);
    }
}

public class ExplanationTests : GameTest
{
    protected override bool HasLessons => true;
    protected override string FirstHold => "level5";

    [Fact]
    public void NobodyTiesThePlayersHandsWhileHeReadsAnExplanation()
    {
        PlayUntil(() => IsBlocked && GameMenu.Instance?.HasActiveLayout<TutorialSkipWidget>() == true, "The first lesson");
        FTUETutorialSkipActive.SendMessage();
        PlayUntil(() => Menu.Dialog is not null, "An explanation");
        // Two seconds pass with the dialog open, so a block that comes late is noticed too.
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.False(IsBlocked);

        Menu.Dialog!.Close();
        PlayUntil(() => IsBlocked, "The next lesson");
    }

    static bool IsBlocked => Hands.Knots > 0;
}

public class LessonScriptTests : CoreTest
{
    [Fact]
    public void PartsOfAScriptCountByTheirPlaceAndWhatIsNothingIsLeftOut()
    {
        var lesson = Read(
            """
            [{"a":"<NULL>","b":{"Seconds":{}}},
             {"x":"ZarnClient.FirstTimeUserExperience.FTUECommandWaitSeconds","y":{"Unknown":[1],"Seconds":2.5}}]
            """);
        // The two entries name their parts differently, so only the place tells type from data.
        // The "<NULL>" entry drops out, which leaves one command with 2.5 seconds; the 5 comes
        // from the trigger set that Read adds.
        Assert.Equal(
            (5, 2.5f), (lesson!.TriggerSet.Priority, Assert.IsType<FTUECommandWaitSeconds>(Assert.Single(lesson.Commands!)).Seconds));
        Assert.True(lesson.TriggerSet.IsTriggered);
    }

    [Theory]
    [InlineData("""[{"a":"ZarnClient.FirstTimeUserExperience.FTUECommandWaitForever","b":{}}]""")]
    [InlineData("""[{"a":"ZarnClient.FirstTimeUserExperience.FTUETriggerImmediate","b":{}}]""")]
    [InlineData("""[{"a":"ZarnClient.FirstTimeUserExperience.FTUECommandWaitTurns","b":{"Count":"two"}}]""")]
    [InlineData("[{")]
    [InlineData("[]")]
    public void AScriptThatCantBeRunIsLeftOutAndSaysWhy(string commands)
    {
        // An empty list is refused just like JSON that breaks off: the result is null, and an
        // error is logged.
        Assert.Null(Read(commands));
        ExpectError("FTUESerializer:Read");
    }

    /// <summary>
    /// The commands go in as raw text, so broken JSON in them breaks the whole script.
    /// </summary>
    static FTUETutorial? Read(string commands) => FTUESerializer.DeserializeTutorialFull(
        $$"""
        {"Version":3,"Metadata":{"Flags":8},"Notes":{"x":1},"TriggerSet":{"p":5,"t":[],"c":[]},"SkipTriggerSets":[],"Configurations":[],
         "Commands":{{commands}}}
        """,
        new());
}
