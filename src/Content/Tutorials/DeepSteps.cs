/*
 * Ties one spoken line to each of houses 1 to 6 in chapter 4; Before hands them to
 * Lesson.BeforeHouse, which waits for attack planning in that house.
 */
namespace Content.Tutorials;

/// <summary>Before each house of the Noon Well, Orrie Windlass tells once what is different there.</summary>
static class DeepSteps
{
    [Lesson] public static void DeepDoors(Lesson lesson) => Before(lesson, 1, "$LESSON_DEEP_DOORS");
    [Lesson] public static void DeepUrn(Lesson lesson) => Before(lesson, 2, "$LESSON_DEEP_URN");
    [Lesson] public static void DeepGlass(Lesson lesson) => Before(lesson, 3, "$LESSON_DEEP_GLASS");
    [Lesson] public static void DeepFall(Lesson lesson) => Before(lesson, 4, "$LESSON_DEEP_FALL");
    [Lesson] public static void DeepDice(Lesson lesson) => Before(lesson, 5, "$LESSON_DEEP_DICE");
    [Lesson] public static void DeepRope(Lesson lesson) => Before(lesson, 6, "$LESSON_DEEP_ROPE");

    /// <summary>
    /// Chapter and speaker are fixed here, so a lesson differs only by house and line.
    /// </summary>
    static void Before(Lesson lesson, int house, string line) => lesson.BeforeHouse(4, house, "orrie", line);
}
