namespace ZarnClient.UI;

/// <summary>What lies over what, and hears the back key first.</summary>
public static class Depths
{
    public const int Screen = 0, Dialog = 20, Loading = 100;
}
