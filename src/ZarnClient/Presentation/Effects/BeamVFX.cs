using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>An effect that connects two combatants.</summary>
public interface IBeamVFX
{
    void SetSource(Vector3 position);
    void SetTarget(BaseObject target);
}

/// <summary>A ray between two combatants.</summary>
public sealed class BeamVFX : Component, IBeamVFX
{
    LineRenderer? Line => SceneObject.Get<LineRenderer>();

    public void SetSource(Vector3 position) => Line?.SetPoints(position, Line.Points.Count > 1 ? Line.Points[1] : position);

    /// <summary>A target that is gone has left its model to others.</summary>
    public void SetTarget(BaseObject target)
    {
        SceneObject.SetActive(target.RenderObject.Render is not null);
        if (SceneObject.ActiveSelf) Line?.SetPoint(1, target.RenderObject.MyTargetPoint.Position);
    }
}
