namespace ZarnClient.UI;

/// <summary>The order of layouts. Higher ones are drawn over lower ones and get the back button first.</summary>
public static class Depths
{
    /// <summary>Behind its screen.</summary>
    public const int Frame = -10;

    public const int
        Screen = 0,
        Highlight = 10,
        Query = 12,
        Dialog = 20,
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
