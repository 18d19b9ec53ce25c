namespace Engine.Graphics;

/// <summary>What lies behind the interface: a stage and the camera that looks at it. Without a camera there is only the interface.</summary>
public static class World
{
    public static Stage Stage { get; set; } = new();
    public static Camera? Camera { get; set; }
}
