using System.Numerics;
using Engine.Graphics;

namespace Content.World.Shaping;

public enum GlowKind { Halo = -1, Beam = 0, Streak = 1, Spot = 2 }

/// <summary>Flat patches of light in the air, or of shadow on the ground. They always face the camera.</summary>
public sealed class Glows
{
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    public bool Any => indices.Count > 0;

    public void Halo(Vector3 at, float radius, Ink ink, float strength) =>
        Patch(at, new(radius, 0, 0), new(0, radius, 0), GlowKind.Halo, ink, strength);

    public void Patch(Vector3 centre, Vector3 right, Vector3 up, GlowKind kind, Ink ink, float strength) =>
        Patch(centre, right, up, kind == GlowKind.Halo ? -1 : (int)kind * 0.5f, ink, strength);

    /// <summary>A beam that widens on its way and fades towards its end.</summary>
    /// <param name="across">The direction in which the beam is measured: it is twice as wide as start and end say.</param>
    public void Ray(Vector3 from, Vector3 to, Vector3 across, float start, float end, Ink ink, float strength)
    {
        const int parts = 8;
        var first = vertices.Count;
        for (var i = 0; i <= parts; i++)
        {
            var t = (float)i / parts;
            foreach (var side in (int[])[-1, 1])
            {
                var at = Vector3.Lerp(from, to, t) + across * (side * float.Lerp(start, end, t));
                vertices.Add(new(at, new(side, t * 2 - 1, (int)GlowKind.Beam * 0.5f), ink.Colour, default, 0, strength));
            }
            if (i == 0) continue;
            var row = first + i * 2;
            indices.AddRange([row - 2, row - 1, row + 1, row - 2, row + 1, row]);
        }
    }

    /// <summary>One of the four banks of the cloud sheet.</summary>
    public void Cloud(Vector3 at, float width, int bank, float cover) =>
        Patch(at, new(width, 0, 0), new(0, width / 4, 0), bank / 4f, "#FFFFFF", cover);

    public Mesh ToMesh() => new([.. vertices], [.. indices]);

    void Patch(Vector3 centre, Vector3 right, Vector3 up, float sort, Ink ink, float strength)
    {
        var start = vertices.Count;
        foreach (var (u, v) in ((int, int)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            vertices.Add(new(centre + right * u + up * v, new(u, v, sort), ink.Colour, default, 0, strength));
        indices.AddRange([start, start + 1, start + 2, start, start + 2, start + 3]);
    }
}
