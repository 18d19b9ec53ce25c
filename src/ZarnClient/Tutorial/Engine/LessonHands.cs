namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>
/// A lesson takes the player's hands, and lends them to him for what it shows. The rest of the time he can do nothing but skip it.
/// </summary>
static class LessonHands
{
    static int taken;
    static IDisposable? tied;

    public static bool AreLent
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    /// <summary>Each time needs a <see cref="GiveBack"/> of its own.</summary>
    public static void Take() => Count(taken + 1);

    public static void GiveBack() => Count(Math.Max(taken - 1, 0));

    public static void EndLessons()
    {
        AreLent = false;
        Count(0);
    }

    static void Count(int times)
    {
        taken = times;
        Follow();
    }

    static void Follow()
    {
        tied?.Dispose();
        tied = taken > 0 && !AreLent ? Hands.Tie() : null;
    }
}
