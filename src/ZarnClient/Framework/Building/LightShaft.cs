using System.Numerics;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A beam of light that rises: narrow and bright at the bottom, wide and transparent at the top.</summary>
public sealed class LightShaft : Graphic
{
    /// <summary>The width of the lower end as a share of the whole width.</summary>
    public float Foot { get; init; } = 0.35f;

    protected override void Populate(InterfaceMesh mesh)
    {
        var area = RectTransform.Rect;
        var (x, foot, none) = (area.Center.X, area.Width * Foot / 2, Color.WithAlpha(0));
        // bright in the middle, transparent at both sides
        int[] below =
        [
            mesh.Add(new(x - foot, area.Y), default, none),
            mesh.Add(new(x, area.Y), default, Color),
            mesh.Add(new(x + foot, area.Y), default, none),
        ];
        int[] above =
        [
            mesh.Add(new Vector2(area.X, area.Max.Y), default, none),
            mesh.Add(new Vector2(x, area.Max.Y), default, none),
            mesh.Add(area.Max, default, none),
        ];
        for (var i = 0; i < 2; i++)
        {
            mesh.Triangle(below[i], above[i], above[i + 1]);
            mesh.Triangle(below[i], above[i + 1], below[i + 1]);
        }
    }
}
