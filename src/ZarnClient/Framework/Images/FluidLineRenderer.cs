using System.Numerics;
using Engine.Animation;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A line through points of the screen, in pixels from its lower left corner. The element's pivot has to be there, too.</summary>
public sealed class FluidLineRenderer : Graphic
{
    /// <summary>Shorter segments have no direction and are skipped.</summary>
    const float Least = 0.00001f;

    Vector2[] points = [];

    public FluidLineRenderer() => CatchesTouches = false;

    /// <summary>Factors for the width along the line. A change is visible when the line is drawn again.</summary>
    public Curve WidthCurve { get; set; } = Curve.Constant(1);

    public Gradient Colors { get; set; } = Engine.Graphics.Color.White;
    public float WidthMultiplier { get; set; } = 10;
    public int Count => points.Length;

    public void SetVertexCount(int count) => Array.Resize(ref points, count);

    public void SetPosition(int index, Vector2 point)
    {
        points[index] = point;
        Redraw();
    }

    public void SetPositions(params ReadOnlySpan<Vector2> way)
    {
        points = way.ToArray();
        Redraw();
    }

    protected override void Populate(InterfaceMesh mesh)
    {
        if (points.Length < 2 || SceneObject.GetAbove<Canvas>() is not { } canvas) return;
        var scale = canvas.ScaleFactor;
        for (var i = 0; i < points.Length; i++)
        {
            var along = i == 0 ? points[1] - points[0] : points[i] - points[i - 1];
            var share = i / (points.Length - 1f);
            var side = along.Length() < Least
                ? default
                : Vector2.Normalize(new(-along.Y, along.X)) * (WidthMultiplier / 2 * scale * WidthCurve.Evaluate(share));
            var (at, color) = (points[i] / scale, Color * Colors.Evaluate(share));
            mesh.Add(at + side, new(0, share), color);
            mesh.Add(at - side, new(1, share), color);
            if (i == 0) continue;
            var before = 2 * (i - 1);
            mesh.Triangle(before, before + 2, before + 1);
            mesh.Triangle(before + 1, before + 2, before + 3);
        }
    }
}
