using System.Numerics;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>Rays of light from a point over the middle, which fade towards the edges and turn slowly.</summary>
public sealed class Rays : Graphic
{
    const int Beams = 18;
    const float Reach = 1300, Brightness = 0.3f, TurnsPerSecond = 0.006f;

    /// <summary>How far over the middle they begin.</summary>
    public float Above { get; init; } = 70;

    protected override void OnUpdate() => Redraw();

    protected override void Populate(InterfaceMesh mesh)
    {
        var from = RectTransform.Rect.Center + new Vector2(0, Above);
        var middle = mesh.Add(from, default, Color.WithAlpha(Brightness));
        for (var i = 0; i < Beams; i++)
        {
            var angle = (i / (float)Beams + (float)(Engine.GameTime.RealNow * TurnsPerSecond % 1)) * MathF.Tau;
            mesh.Triangle(middle, End(angle), End(angle + 0.14f));
        }

        int End(float angle) => mesh.Add(from + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Reach, default, Color.WithAlpha(0));
    }
}
