using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Graphics;

/// <summary>A shape of triangles whose corners run counterclockwise as seen from the front. It never changes.</summary>
public sealed class Mesh(Vertex[] vertices, int[] indices)
{
    const int Magic = 0x3148534D; // "MSH1"

    (Vertex[] Vertices, int[] Indices)? content = (vertices, indices);

    public Vertex[] Vertices => Content.Vertices;
    public int[] Indices => Content.Indices;
    public int Triangles { get; } = indices.Length / 3;
    public Bounds Bounds { get; } = Bounds.Around(vertices.Select(vertex => vertex.Position));

    /// <summary>Brings it back with <see cref="Take"/>. Only meshes that have one are let go.</summary>
    internal Action? Again { private get; set; }

    (Vertex[] Vertices, int[] Indices) Content
    {
        get
        {
            if (content is null) Again!();
            return content!.Value;
        }
    }

    /// <summary>The graphics card has it now, and hardly anybody else needs it.</summary>
    public void LetGo()
    {
        if (Again is not null) content = null;
    }

    /// <summary>Takes over what the same mesh holds that was made once more.</summary>
    internal void Take(Mesh same) => content ??= same.content;

    /// <summary>Combines meshes into one.</summary>
    public static Mesh Merge(IReadOnlyCollection<(Mesh Mesh, Matrix4x4 Place)> pieces)
    {
        var vertices = new Vertex[pieces.Sum(piece => piece.Mesh.Vertices.Length)];
        var indices = new int[pieces.Sum(piece => piece.Mesh.Indices.Length)];
        var (vertex, index) = (0, 0);
        foreach (var (mesh, place) in pieces)
        {
            var first = vertex;
            var mirrored = place.GetDeterminant() < 0;
            for (var i = 0; i < mesh.Indices.Length; i += 3, index += 3)
            {
                indices[index] = first + mesh.Indices[i];
                indices[index + 1] = first + mesh.Indices[mirrored ? i + 2 : i + 1];
                indices[index + 2] = first + mesh.Indices[mirrored ? i + 1 : i + 2];
            }
            foreach (var one in mesh.Vertices)
                vertices[vertex++] = one with
                {
                    Position = Vector3.Transform(one.Position, place),
                    Normal = Vector3.Normalize(Vector3.TransformNormal(one.Normal, place)),
                };
        }
        var merged = new Mesh(vertices, indices);
        merged.Again = () => merged.Take(Merge(pieces));
        return merged;
    }

    public void Write(BinaryWriter to)
    {
        to.Write(Magic);
        to.Write(Vertices.Length);
        to.Write(Indices.Length);
        to.Write(MemoryMarshal.AsBytes(Vertices.AsSpan()));
        to.Write(MemoryMarshal.AsBytes(Indices.AsSpan()));
    }

    public static Mesh Read(BinaryReader from)
    {
        if (from.ReadInt32() != Magic) throw new InvalidDataException("This is no mesh");
        var vertices = new Vertex[from.ReadInt32()];
        var indices = new int[from.ReadInt32()];
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(vertices.AsSpan()));
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(indices.AsSpan()));
        return new(vertices, indices);
    }
}
