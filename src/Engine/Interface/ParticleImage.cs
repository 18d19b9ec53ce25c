using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>
/// Draws the particle system on the same object among the widgets, with one unit of the system as one unit of the interface.
/// </summary>
public sealed class ParticleImage : Graphic
{
    ParticleSystem? system;

    public ParticleImage() => CatchesTouches = false;

    protected override void OnEnable() => system = SceneObject.Get<ParticleSystem>();

    protected override void OnLateUpdate()
    {
        if (system is not null) Redraw();
    }

    protected override void Populate(InterfaceMesh mesh)
    {
        if (system is not { Count: > 0 }) return;
        mesh.Use(system.Sprite?.Texture);
        var uv = system.Sprite?.Uv ?? default;
        var scale = MathF.Max(1e-6f, MathF.Abs(Transform.LossyScale.X));
        foreach (ref readonly var particle in system.Particles)
        {
            var (at, half, color) = system.Look(particle);
            var middle = Transform.PointToLocal(at);
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            var (right, up) = (new Vector2(cos, sin) * (half / scale), new Vector2(-sin, cos) * (half / scale));
            var (center, tint) = (new Vector2(middle.X, middle.Y), (Color * color).Premultiplied);
            // with an opacity of 0 the colour is only added to the background
            if (system.Glows) tint &= 0x00FFFFFF;
            var first = mesh.Add(center - right - up, new(uv.X, uv.Max.Y), tint);
            mesh.Add(center - right + up, uv.Min, tint);
            mesh.Add(center + right + up, new(uv.Max.X, uv.Y), tint);
            mesh.Add(center + right - up, uv.Max, tint);
            mesh.Triangle(first, first + 1, first + 2);
            mesh.Triangle(first, first + 2, first + 3);
        }
    }
}
