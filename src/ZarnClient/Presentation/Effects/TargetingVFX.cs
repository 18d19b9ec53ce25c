using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>A line from whoever aims to whom he aims at, with a mark at the target.</summary>
public sealed class TargetingVFX : Component, IBeamVFX
{
    public required SceneObject SpotLightBase { get; init; }

    /// <summary>How far above the target's foot it points.</summary>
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
