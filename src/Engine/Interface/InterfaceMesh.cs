using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Graphics;

namespace Engine.Interface;

[StructLayout(LayoutKind.Sequential)]
public struct InterfaceVertex(Vector2 position, Vector2 uv, uint color)
{
    public Vector2 Position = position;
    public Vector2 Uv = uv;

    /// <summary>Four bytes with red first; the colours are multiplied by the opacity.</summary>
    public uint Color = color;
}

/// <summary>The triangles of a graphic, in the space of its rectangle.</summary>
public sealed class InterfaceMesh
{
    internal readonly record struct Piece(Texture? Texture, int FirstIndex, int EndIndex);

    InterfaceVertex[] vertices = [];
    int[] indices = [];
    readonly List<Piece> pieces = [];
    Texture? texture;
    int firstIndex;

    /// <summary>Changes whenever the triangles were built again.</summary>
    internal int Version { get; private set; }

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }
    public ReadOnlySpan<InterfaceVertex> Vertices => vertices.AsSpan(0, VertexCount);
    public ReadOnlySpan<int> Indices => indices.AsSpan(0, IndexCount);

    internal List<Piece> Pieces
    {
        get
        {
            EndPiece();
            return pieces;
        }
    }

    public void Clear()
    {
        Version++;
        VertexCount = IndexCount = firstIndex = 0;
        texture = null;
        pieces.Clear();
    }

    /// <summary>Sets the texture of the following triangles, or null for plain colour.</summary>
    public void Use(Texture? picture)
    {
        if (picture == texture) return;
        EndPiece();
        texture = picture;
    }

    public int Add(Vector2 position, Vector2 uv, Color color) => Add(position, uv, color.Premultiplied);

    public int Add(Vector2 position, Vector2 uv, uint color)
    {
        if (VertexCount == vertices.Length) Array.Resize(ref vertices, Math.Max(4, VertexCount * 2));
        vertices[VertexCount] = new(position, uv, color);
        return VertexCount++;
    }

    public void Triangle(int a, int b, int c)
    {
        if (IndexCount + 3 > indices.Length) Array.Resize(ref indices, Math.Max(6, IndexCount * 2));
        indices[IndexCount++] = a;
        indices[IndexCount++] = b;
        indices[IndexCount++] = c;
    }

    /// <summary>Adds an upright rectangle. The part of the texture is given from its upper left corner.</summary>
    public void Quad(Rect at, Rect uv, uint color)
    {
        var first = Add(at.Min, new(uv.X, uv.Y + uv.Height), color);
        Add(new(at.X, at.Y + at.Height), uv.Min, color);
        Add(at.Max, new(uv.X + uv.Width, uv.Y), color);
        Add(new(at.X + at.Width, at.Y), uv.Max, color);
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    public void Quad(Rect at, Rect uv, Color color) => Quad(at, uv, color.Premultiplied);

    /// <summary>How opaque the topmost triangle at that point is, from 0 to 1. One that fades counts as its faintest corner.</summary>
    internal float OpacityAt(Vector2 point)
    {
        for (var i = Pieces.Count - 1; i >= 0; i--)
            for (var at = pieces[i].EndIndex - 3; at >= pieces[i].FirstIndex; at -= 3)
            {
                var (a, b, c) = (vertices[indices[at]], vertices[indices[at + 1]], vertices[indices[at + 2]]);
                var (toB, toC, toPoint) = (b.Position - a.Position, c.Position - a.Position, point - a.Position);
                var (alongB, alongC) = (Cross(toPoint, toC) / Cross(toB, toC), Cross(toB, toPoint) / Cross(toB, toC));
                if (!(alongB >= 0 && alongC >= 0 && alongB + alongC <= 1)) continue;
                var uv = a.Uv + (b.Uv - a.Uv) * alongB + (c.Uv - a.Uv) * alongC;
                return Math.Min(a.Color >> 24, Math.Min(b.Color >> 24, c.Color >> 24)) / 255f * (pieces[i].Texture?.OpacityAt(uv) ?? 1);
            }
        return 0;

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }

    void EndPiece()
    {
        if (IndexCount > firstIndex) pieces.Add(new(texture, firstIndex, IndexCount));
        firstIndex = IndexCount;
    }
}
