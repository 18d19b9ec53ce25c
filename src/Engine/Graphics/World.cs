namespace Engine.Graphics;

/// <summary>The stage behind the interface and the camera that shows it. Without a camera only the interface is drawn.</summary>
public static class World
{
    public static Stage Stage { get; set; } = new();
    public static Camera? Camera { get; set; }
}
