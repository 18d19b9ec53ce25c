using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>A rectangle with round corners and colour gradients, drawn without a picture.</summary>
public class RoundedBox : Graphic
{
    public float Radius { get; set { field = value; Redraw(); } } = 14;

    /// <summary>The factors for the colour at the upper and at the lower edge.</summary>
    public Color UpperColor { get; set { field = value; Redraw(); } } = Color.White;

    public Color LowerColor { get; set { field = value; Redraw(); } } = Color.White;

    /// <summary>The factors for the colour at the left and at the right edge.</summary>
    public Color LeftColor { get; set { field = value; Redraw(); } } = Color.White;

    public Color RightColor { get; set { field = value; Redraw(); } } = Color.White;

    protected override void Populate(InterfaceMesh mesh)
    {
        var area = RectTransform.Rect;
        var radius = Math.Min(Radius, Math.Min(area.Width, area.Height) / 2);
        // enough steps for a round look at this resolution
        var steps = Math.Clamp((int)(MathF.Sqrt(radius * PixelsPerUnit) * 1.5f), 6, 40);
        // the last pixel fades out, for a smooth edge
        var soft = 1 / PixelsPerUnit;
        var middle = mesh.Add(area.Center, default, ColorAt(area.Center));
        var first = mesh.VertexCount;
        for (var corner = 0; corner < 4; corner++)
        {
            var side = new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1);
            var center = area.Center + side * (area.Size / 2 - new Vector2(radius));
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos((corner + (float)i / steps) * MathF.PI / 2);
                var inner = center + new Vector2(cos, sin) * Math.Max(0, radius - soft / 2);
                var outer = center + new Vector2(cos, sin) * (radius + soft / 2);
                mesh.Add(inner, default, ColorAt(inner));
                mesh.Add(outer, default, ColorAt(outer).WithAlpha(0));
            }
        }
        var count = 4 * (steps + 1);
        for (var i = 0; i < count; i++)
        {
            var (here, next) = (first + i * 2, first + (i + 1) % count * 2);
            mesh.Triangle(middle, here, next);
            mesh.Triangle(here, here + 1, next + 1);
            mesh.Triangle(here, next + 1, next);
        }

        Color ColorAt(Vector2 at)
        {
            var share = (at - area.Min) / area.Size;
            return Color * Color.Lerp(LowerColor, UpperColor, share.Y) * Color.Lerp(LeftColor, RightColor, share.X);
        }
    }
}
