using System.Numerics;

namespace Engine.Interface;

/// <summary>Scales the canvas on the same object, so that an interface for one size fits every screen.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>The smallest screen for which the interface is laid out. Wider and higher ones give it more room, never less.</summary>
    static readonly Vector2 Smallest = new(1440, 1080);

    void Handle()
    {
        if (SceneObject.Get<Canvas>() is { IsRoot: true } canvas)
            canvas.ScaleFactor = Math.Min(Screen.Size.X / Smallest.X, Screen.Size.Y / Smallest.Y);
    }

    internal override void Joined()
    {
        Screen.Resized.Add(Handle);
        Handle();
    }

    internal override void Left() => Screen.Resized.Remove(Handle);
}
