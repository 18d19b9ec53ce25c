using System.Numerics;
using Content.World.Map;
using Engine;

namespace Content.World.Campaign;

/// <summary>Lights the ground around an object, and darkens it below, for as long as the object is there.</summary>
/// <param name="lights">Places and sizes are those of the object's own space.</param>
sealed class GroundLights(LandSheet sheet, (Vector2 At, float Reach, float Strength)[] lights) : Component
{
    Footprint? footprint;

    /// <summary>How far the shade around the object reaches.</summary>
    public float Shade { get; init; }

    protected override void OnEnable()
    {
        var (place, size) = (Transform.Position, Transform.LocalScale.X);
        sheet.Add(
            footprint = new(
                new(place.X, place.Z), Shade, [.. lights.Select(light => (OnGround(light.At), light.Reach * size, light.Strength))], []));
    }

    protected override void OnDisable() => sheet.Remove(footprint!);

    Vector2 OnGround(Vector2 at)
    {
        var place = Transform.PointToWorld(new(at.X, 0, at.Y));
        return new(place.X, place.Z);
    }
}
