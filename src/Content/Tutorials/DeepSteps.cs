using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore.GameModes;

namespace Content.Tutorials;

/// <summary>Before each house of the Noon Well, Orrie Windlass tells once what is different there.</summary>
static class DeepSteps
{
    const int NoonWell = 4;

    [Lesson] public static void DeepDoors(Lesson lesson) => Hint(lesson, 1, "$LESSON_DEEP_DOORS");
    [Lesson] public static void DeepUrn(Lesson lesson) => Hint(lesson, 2, "$LESSON_DEEP_URN");
    [Lesson] public static void DeepGlass(Lesson lesson) => Hint(lesson, 3, "$LESSON_DEEP_GLASS");
    [Lesson] public static void DeepFall(Lesson lesson) => Hint(lesson, 4, "$LESSON_DEEP_FALL");
    [Lesson] public static void DeepDice(Lesson lesson) => Hint(lesson, 5, "$LESSON_DEEP_DICE");
    [Lesson] public static void DeepRope(Lesson lesson) => Hint(lesson, 6, "$LESSON_DEEP_ROPE");

    static void Hint(Lesson lesson, int house, string text) => lesson
        .When(20 + house, new FTUETriggerIsInState { TargetStateNames = [typeof(GameModeAttackPlanningState).FullName!] })
        .If(new FTUEConditionalIsCampaign { ChapterId = NoonWell, LevelId = house })
        .TakeHands()
        .WaitFor<AttackPlanningScreen>()
        .Tell("orrie", text, Speech.High)
        .FreeHands();
}
