namespace Content.Tutorials;

/// <summary>The postwoman of the Eiderdown knows each house, and what one should know about it before going in.</summary>
static class SnowSteps
{
    [Lesson] public static void SnowStove(Lesson lesson) => Before(lesson, 1, "$LESSON_SNOW_WELCOME", "$LESSON_SNOW_STOVE");
    [Lesson] public static void SnowGlass(Lesson lesson) => Before(lesson, 2, "$LESSON_SNOW_GLASS");
    [Lesson] public static void SnowBell(Lesson lesson) => Before(lesson, 3, "$LESSON_SNOW_BELL");
    [Lesson] public static void SnowBath(Lesson lesson) => Before(lesson, 4, "$LESSON_SNOW_BATH");
    [Lesson] public static void SnowSledge(Lesson lesson) => Before(lesson, 5, "$LESSON_SNOW_SLEDGE");
    [Lesson] public static void SnowShip(Lesson lesson) => Before(lesson, 6, "$LESSON_SNOW_SHIP");

    static void Before(Lesson lesson, int house, params string[] lines) => lesson.BeforeHouse(3, house, "wilmet", lines);
}
