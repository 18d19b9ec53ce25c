using System.Numerics;

namespace Engine;

/// <summary>The picture's size in pixels. Points on it are counted from its lower left corner.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;
    public static Vector2 Size => new(Width, Height);

    /// <summary>Dots an inch; ordinary for a desktop unless the host knows better.</summary>
    public static float Dpi { get; set; } = 96;

    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height) || width <= 0 || height <= 0) return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}
