using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>A sign over something on the kingdom map. It follows its place on the screen.</summary>
public abstract class MapLabel : Component
{
    /// <summary>Up to this distance of the camera signs keep their size; farther away they get smaller, so that they hide less.</summary>
    const float FullSizeDistance = 75;

    const float SmallestSize = 0.6f;

    /// <summary>From farther away signs say only what fits into a dot.</summary>
    const float ReadableDistance = 105;

    /// <summary>What has almost faded isn't tapped.</summary>
    const float LeastToTap = 0.5f;

    /// <summary>Where it hangs, from the place that it belongs to.</summary>
    public Vector3 nameOffset;

    /// <summary>From far away the second takes the place of the first, if there is one.</summary>
    public SceneObject? whole, brief;

    /// <summary>Padlocks, as long as the player's guild hasn't opened the land.</summary>
    public SceneObject[] locks = [];

    public Transform? Owner { get; set; }
    public Int2 GridPos { get; set; }

    /// <summary>Whether a finger there means what the sign belongs to.</summary>
    public bool IsAt(Vector2 screenPoint) => SceneObject.Get<CanvasGroup>()!.Alpha >= LeastToTap
        && SceneObject.GetAllBelow<Graphic>().Any(part => part.RectTransform.Contains(screenPoint));

    protected override void OnLateUpdate()
    {
        if (Owner is not { SceneObject.IsDestroyed: false } || CameraControllerComponent.Instance is not { } camera) return;
        Follow(Transform, Owner.Position + nameOffset);
        var distance = camera.ActiveCameraBehavior.CameraTransform.FocalDistance;
        Transform.LocalScale = new(Math.Clamp(FullSizeDistance / distance, SmallestSize, 1));
        whole?.SetActive(distance <= ReadableDistance);
        brief?.SetActive(distance > ReadableDistance);
        if (locks.Length == 0) return;
        var isClosed = MapHexBinaryData.Instance.GetBiome(GridPos) > KingdomMap.GetCurrentBiomeRestrictionLevel();
        foreach (var padlock in locks) padlock.SetActive(isClosed);
    }

    /// <summary>Puts an element of the interface on the pixel where the camera sees a point of the world.</summary>
    public static void Follow(Transform element, Vector3 point)
    {
        if (World.Camera is not { } camera) return;
        var seen = camera.ToPicture(point);
        element.Position = new(MathF.Round(seen.X * Screen.Size.X), MathF.Round(seen.Y * Screen.Size.Y), 0);
    }
}
