using System.Numerics;

namespace Engine.Graphics;

/// <summary>A mesh that stands somewhere on the stage.</summary>
public sealed class MeshRenderer
{
    public Mesh? Mesh { get; set; }
    public Material Material { get; set; } = new("lit");
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;
    public bool Visible { get; set; } = true;
    public uint Layers { get; set; } = 1;

    /// <summary>A shape on joints: where each joint has taken its part. Such a figure stands in <see cref="Light"/>.</summary>
    public Matrix4x4[]? Joints { get; set; }
    public Vector3[] Light { get; set; } = [.. Enumerable.Repeat(new Vector3(0.5f), 6)];

    /// <summary>Moves all the time, so its shadow is drawn anew in each frame; the shadows of everything else are kept while nothing changes.</summary>
    public bool Restless { get; set; }
}
