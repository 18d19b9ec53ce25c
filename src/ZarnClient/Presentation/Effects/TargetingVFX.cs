using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>A line from an attacker to his target, with a mark at its end.</summary>
public sealed class TargetingVFX : Component, IBeamVFX
{
    public required SceneObject SpotLightBase { get; init; }

    /// <summary>The height above the target's foot at which the line ends.</summary>
    public float OffsetY { get; init; }

    LineRenderer? Line => SceneObject.Get<LineRenderer>();

    public void SetSource(Vector3 position) => Line?.SetPoint(0, position);

    public void SetTarget(BaseObject target)
    {
        var isThere = target.RenderObject.Render is not null;
        SceneObject.SetActive(isThere);
        if (!isThere) return;
        var point = target.RenderObject.RenderParent.Transform.Position + new Vector3(0, OffsetY, 0);
        Line?.SetPoint(1, point);
        SpotLightBase.Transform.Position = point;
        SpotLightBase.SetActive(true);
    }

    protected override void OnEnable() => SpotLightBase.SetActive(false);
}
