using System.Numerics;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>Darkness all round a clear place, in which the world stays as bright as it is.</summary>
public sealed class Dusk : Graphic
{
    const int Corners = 40, Rings = 7;
    const float Everywhere = 4000;

    /// <summary>Where the clear place lies, from the middle, and half its width and height.</summary>
    public Vector2 Middle { get; init; }

    public Vector2 Clear { get; init; } = new(300, 210);

    /// <summary>Half the width and height at which it is darkest.</summary>
    public Vector2 Dark { get; init; } = new(980, 620);

    protected override void Populate(InterfaceMesh mesh)
    {
        var middle = RectTransform.Rect.Center + Middle;
        var inner = Ring(Clear, 0);
        for (var ring = 1; ring <= Rings; ring++)
        {
            var far = ring / (float)Rings;
            Join(Ring(Vector2.Lerp(Clear, Dark, far), far * far * (3 - 2 * far)));
        }
        Join(Ring(new(Everywhere), 1));

        int Ring(Vector2 reach, float darkness)
        {
            var first = mesh.VertexCount;
            for (var i = 0; i < Corners; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
                mesh.Add(middle + new Vector2(cos, sin) * reach, default, Color.WithAlpha(Color.A * darkness));
            }
            return first;
        }

        void Join(int outer)
        {
            for (var i = 0; i < Corners; i++)
            {
                var next = (i + 1) % Corners;
                mesh.Triangle(inner + i, outer + i, outer + next);
                mesh.Triangle(inner + i, outer + next, inner + next);
            }
            inner = outer;
        }
    }
}
