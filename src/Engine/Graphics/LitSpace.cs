using System.Numerics;

namespace Engine.Graphics;

/// <summary>A room whose light falls on the figures in it. It may be moved but not rotated.</summary>
public sealed class LitSpace(LightField field) : Component
{
    public bool TryLight(Vector3 point, Span<Vector3> sides)
    {
        var inside = point - Transform.Position;
        if (!field.Bounds.Contains(inside)) return false;
        field.At(inside, sides);
        return true;
    }

    protected override void OnEnable() => World.Stage.LitSpaces.Add(this);

    protected override void OnDisable() => World.Stage.LitSpaces.Remove(this);
}
