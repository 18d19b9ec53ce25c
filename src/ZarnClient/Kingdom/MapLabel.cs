using System.Numerics;
using Engine;
using Engine.Graphics;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>A sign over something on the kingdom map. It follows its place on the screen.</summary>
public abstract class MapLabel : Component
{
    /// <summary>Where it hangs, from the place that it belongs to.</summary>
    public Vector3 nameOffset;

    public Transform? Owner { get; set; }
    public Int2 GridPos { get; set; }

    protected override void OnLateUpdate()
    {
        if (Owner is { SceneObject.IsDestroyed: false }) Follow(Transform, Owner.Position + nameOffset);
    }

    /// <summary>Puts an element of the interface where the camera sees a point of the world.</summary>
    public static void Follow(Transform element, Vector3 point)
    {
        if (World.Camera is not { } camera) return;
        var seen = camera.ToPicture(point);
        element.Position = new(new Vector2(seen.X, seen.Y) * Screen.Size, 0);
    }
}
