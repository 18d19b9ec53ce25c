namespace ZarnClient.UI;

/// <summary>
/// The levels of layouts. Higher ones are drawn over lower ones and hear Escape first; within a level, what opened last is in front.
/// </summary>
public static class Depths
{
    /// <summary>Behind its screen.</summary>
    public const int Frame = -10;

    /// <summary>The mode's own screen.</summary>
    public const int Screen = 0;

    /// <summary>All that opens over it: further screens, windows, dialogs, and what tells about a thing that was pressed.</summary>
    public const int Opened = 20;

    public const int
        Lesson = 40,
        Toast = 60,
        Tip = 70,
        Cover = 90,
        Loading = 100,
        SignIn = 105,
        Error = 110,
        Connection = 120;

    /// <summary>Can be pressed even while input is blocked.</summary>
    public const int Always = int.MaxValue;
}
