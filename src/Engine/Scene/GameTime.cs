namespace Engine;

/// <summary>
/// The times of the current frame in seconds. Game time runs at <see cref="Scale"/>, which may be 0; real time always runs.
/// </summary>
public static class GameTime
{
    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }
    public static double Now { get; private set; }
    public static double RealNow { get; private set; }
    public static float Scale { get; set; } = 1;
    public static int Frame { get; private set; }

    internal static void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        Delta = seconds * Scale;
        RealNow += RealDelta;
        Now += Delta;
    }
}
