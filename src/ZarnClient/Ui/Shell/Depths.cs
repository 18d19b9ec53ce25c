namespace ZarnClient.UI;

/// <summary>What lies over what, and hears the back key first.</summary>
public static class Depths
{
    /// <summary>Behind the screen that it belongs to.</summary>
    public const int Frame = -10;

    public const int Screen = 0, Highlight = 10, Query = 12, Dialog = 20, Lesson = 40, Toast = 60, Tip = 70, Cover = 90, Loading = 100, SignIn = 105, Error = 110, Connection = 120;

    /// <summary>Can be pressed even while the player's hands are tied.</summary>
    public const int Always = int.MaxValue;
}
