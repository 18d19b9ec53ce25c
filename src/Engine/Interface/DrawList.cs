using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>
/// A mask: what it applies to is visible only where the texture is opaque. The matrix turns pixels of the screen into positions on the
/// texture.
/// </summary>
public readonly record struct MaskShape(Texture Texture, Matrix3x2 ToTexture)
{
    internal static MaskShape Over(RectTransform rect, Sprite shape)
    {
        var (world, area, uv) = (rect.ToWorld, rect.Rect, shape.Uv);
        Matrix3x2.Invert(new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42), out var toLocal);
        // the upper left corner of the rectangle is that of the picture
        var (across, down) = (uv.Width / area.Width, -uv.Height / area.Height);
        return new(shape.Texture, toLocal * new Matrix3x2(across, 0, 0, down, uv.X - area.X * across, uv.Y - area.Max.Y * down));
    }
}

/// <summary>A visible element: its triangles, how opaque they are, and where they are visible.</summary>
readonly record struct Painted(Graphic Graphic, InterfaceMesh Mesh, float Alpha, Rect? Clip, MaskShape? Mask);

/// <summary>Triangles that are drawn with one call. Their indices are relative to <see cref="FirstVertex"/>.</summary>
public record struct DrawCall(
    Texture? Texture, Material? Material, Rect? Clip, MaskShape? Mask, int FirstVertex, int FirstIndex, int IndexCount);

/// <summary>The whole interface as triangles in pixels, in the order in which they are drawn.</summary>
public sealed class DrawList
{
    const int MostVertices = 65000;

    InterfaceVertex[] vertices = new InterfaceVertex[4096];
    ushort[] indices = new ushort[8192];
    readonly List<DrawCall> calls = [];
    int vertexCount, indexCount, firstVertex;

    public DrawList() => Adding = Add;

    /// <summary>Made once, so that a frame allocates nothing.</summary>
    internal Action<Painted> Adding { get; }

    public ReadOnlySpan<InterfaceVertex> Vertices => vertices.AsSpan(0, vertexCount);
    public ReadOnlySpan<ushort> Indices => indices.AsSpan(0, indexCount);
    public IReadOnlyList<DrawCall> Calls => calls;

    public void Clear()
    {
        vertexCount = indexCount = firstVertex = 0;
        calls.Clear();
    }

    void Add(Painted painted)
    {
        var (graphic, mesh, alpha, clip, mask) = painted;
        if (mesh.VertexCount is 0 or > MostVertices) return;
        if (vertexCount + mesh.VertexCount - firstVertex > MostVertices) firstVertex = vertexCount;
        var offset = vertexCount - firstVertex;
        Grow(ref vertices, vertexCount + mesh.VertexCount);
        Grow(ref indices, indexCount + mesh.IndexCount);

        var (toScreen, material) = (graphic.RectTransform.ToWorld, graphic.Material);
        var fade = (uint)(Math.Clamp(alpha, 0, 1) * 256);
        foreach (ref readonly var vertex in mesh.Vertices)
            vertices[vertexCount++] = new(Vector2.Transform(vertex.Position, toScreen), vertex.Uv, Faded(vertex.Color, fade));

        foreach (var piece in mesh.Pieces)
        {
            var call = new DrawCall(piece.Texture, material, clip, mask, firstVertex, indexCount, piece.EndIndex - piece.FirstIndex);
            foreach (var index in mesh.Indices[piece.FirstIndex..piece.EndIndex]) indices[indexCount++] = (ushort)(index + offset);
            var last = calls.Count > 0 ? calls[^1] : default;
            if (last with { FirstIndex = call.FirstIndex, IndexCount = call.IndexCount } == call && last.IndexCount > 0)
                calls[^1] = last with { IndexCount = last.IndexCount + call.IndexCount };
            else calls.Add(call);
        }
    }

    static uint Faded(uint color, uint fade) => fade == 256 ? color :
        ((color & 0x00FF00FF) * fade >> 8 & 0x00FF00FF) | ((color >> 8 & 0x00FF00FF) * fade & 0xFF00FF00);

    static void Grow<T>(ref T[] array, int needed)
    {
        if (needed > array.Length) Array.Resize(ref array, Math.Max(needed, array.Length * 2));
    }
}
