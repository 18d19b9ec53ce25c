using System.Numerics;

namespace Engine;

/// <summary>The size of the picture in pixels. Positions are counted from its lower left corner.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static Vector2 Size => new(Width, Height);

    /// <summary>Dots per inch: 96 unless the host sets another value.</summary>
    public static float Dpi { get; set; } = 96;

    /// <summary>If false, a frame is drawn only when the game itself needs a picture of it.</summary>
    public static bool IsWatched { get; set; } = true;

    public static Signal Resized { get; } = new();

    /// <summary>There is a new window, whose graphics card has nothing of what others were given.</summary>
    public static Signal Renewed { get; } = new();

    public static void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height) || width <= 0 || height <= 0) return;
        (Width, Height) = (width, height);
        Resized.Send();
    }
}
