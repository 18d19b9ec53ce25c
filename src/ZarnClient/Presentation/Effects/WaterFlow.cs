using System.Numerics;
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Lets the picture on a surface run, so that its water flows.</summary>
public sealed class WaterFlow : Component
{
    MeshRenderer? waterRenderer;

    /// <summary>How much of the picture passes in a second, across and along the surface.</summary>
    public Vector2 Speed { get; init; } = new(0.1f, -0.1f);

    protected override void OnStart() => waterRenderer = SceneObject.Get<MeshRenderer>();

    protected override void OnUpdate()
    {
        if (waterRenderer is null) return;
        var sheet = waterRenderer.Material.Vector("_MainTex_ST", new(1, 1, 0, 0));
        // whole pictures look the same, and large numbers would make it jerk
        var (across, along) = (GameTime.Now * Speed.X % 1, GameTime.Now * Speed.Y % 1);
        waterRenderer.Material.Set("_MainTex_ST", sheet with { Z = (float)across, W = (float)along });
    }
}
