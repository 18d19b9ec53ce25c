/*
 * Keeps one uploaded copy of each mesh, found through a weak table so that the copy doesn't keep
 * the mesh alive. Of uploads a mesh when it is first asked for, or again after the window has
 * changed, and the Draw methods go through its chunks. The finalizer only queues the chunks in
 * Left, and FreeLeftovers deletes them later on the main thread. Gate guards Left, because both
 * threads use it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Graphics;
using Raylib_cs;
using Mesh = Engine.Graphics.Mesh;

namespace Engine.Desktop.Drawing;

/// <summary>
/// A mesh on the graphics card, split into chunks that fit 16-bit indices. It is freed after its mesh has been garbage collected.
/// </summary>
sealed unsafe class GpuMesh
{
    const int MostVertices = ushort.MaxValue, HalfFloat = 0x140B, SignedByte = 0x1400;

    static readonly ConditionalWeakTable<Mesh, GpuMesh> Known = [];
    static readonly Lock Gate = new();
    static readonly List<Chunk> Left = [];

    readonly record struct Chunk(uint Array, uint Vertices, uint Indices, int Count, int Context);

    readonly List<Chunk> chunks = [];
    /// <summary>
    /// Set before the constructor's body runs, so Upload can stamp it on each chunk.
    /// </summary>
    readonly int context = GpuContext.Current;

    GpuMesh(Mesh mesh)
    {
        if (mesh.Vertices.Length <= MostVertices)
        {
            // With at most 65535 vertices the highest index is 65534, so the cast keeps every
            // value.
            Upload(mesh.Vertices, [.. mesh.Indices.Select(index => (ushort)index)]);
            mesh.LetGo();
            return;
        }
        // Maps an index of the whole mesh to its place in the current chunk, so triangles that
        // share a vertex within a chunk store it once.
        var places = new Dictionary<int, ushort>();
        List<Vertex> vertices = [];
        List<ushort> indices = [];
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            // A triangle adds up to three vertices. At 65532 it still fits, at 65533 the chunk is
            // closed first, so no triangle is split between chunks.
            if (vertices.Count > MostVertices - 3) Flush();
            for (var k = i; k < i + 3; k++)
            {
                var vertex = mesh.Indices[k];
                if (!places.TryGetValue(vertex, out var place))
                {
                    places[vertex] = place = (ushort)vertices.Count;
                    vertices.Add(mesh.Vertices[vertex]);
                }
                indices.Add(place);
            }
        }
        Flush();
        mesh.LetGo();

        void Flush()
        {
            Upload(CollectionsMarshal.AsSpan(vertices), CollectionsMarshal.AsSpan(indices));
            // The places count from the start of a chunk, so they have to go together with its
            // vertices.
            places.Clear();
            vertices.Clear();
            indices.Clear();
        }
    }

    ~GpuMesh()
    {
        lock (Gate) Left.AddRange(chunks);
    }

    public static GpuMesh Of(Mesh mesh)
    {
        // A copy from an earlier window is replaced here; its finalizer still queues its chunks,
        // which FreeLeftovers then passes over.
        if (!Known.TryGetValue(mesh, out var known) || known.context != GpuContext.Current) Known.AddOrUpdate(mesh, known = new(mesh));
        return known;
    }

    /// <summary>
    /// Finalizers run on another thread, but only the main thread may talk to the graphics card, so it frees their buffers here.
    /// </summary>
    public static void FreeLeftovers()
    {
        lock (Gate)
        {
            foreach (var chunk in Left)
            {
                // Ids from a closed window may belong to other buffers in the present one, so they
                // are forgotten without being deleted.
                if (chunk.Context != GpuContext.Current) continue;
                Rlgl.UnloadVertexArray(chunk.Array);
                Rlgl.UnloadVertexBuffer(chunk.Vertices);
                Rlgl.UnloadVertexBuffer(chunk.Indices);
            }
            Left.Clear();
        }
    }

    public int Draw()
    {
        foreach (var chunk in chunks)
        {
            Rlgl.EnableVertexArray(chunk.Array);
            Rlgl.DrawVertexArrayElements(0, chunk.Count, null);
        }
        return chunks.Count;
    }

    /// <summary>Draws it once at each place of a group, which begins at the given one of all places.</summary>
    public int Draw(Crowds crowds, int first, int count)
    {
        foreach (var chunk in chunks)
        {
            Rlgl.EnableVertexArray(chunk.Array);
            // Attribute pointers are stored in the open vertex array, so they are set again for
            // each chunk.
            crowds.PointAtPlaces(first);
            Rlgl.DrawVertexArrayElementsInstanced(0, chunk.Count, null, count);
        }
        return chunks.Count;
    }

    void Upload(ReadOnlySpan<Vertex> vertices, ReadOnlySpan<ushort> indices)
    {
        // A mesh without indices gets no chunk, and drawing it does nothing.
        if (indices.IsEmpty) return;
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint vertexBuffer, indexBuffer;
        // The array must be open by now, because it records the index buffer and the attribute
        // pointers. PointAtVertices reads from the buffer bound last, so it has to follow this
        // line directly.
        fixed (Vertex* first = vertices) vertexBuffer = Rlgl.LoadVertexBuffer(first, vertices.Length * sizeof(Vertex), false);
        PointAtVertices();
        fixed (ushort* first = indices) indexBuffer = Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        chunks.Add(new(array, vertexBuffer, indexBuffer, indices.Length, context));
    }

    /// <summary>Tells the open vertex array how the vertices in the buffer bound last are laid out.</summary>
    public static void PointAtVertices()
    {
        // Offsets are bytes within a Vertex: three floats fill 0 to 11, four signed bytes 12 to
        // 15, four unsigned bytes 16 to 19, and four half floats start at 20. They must change
        // together with that struct.
        Attribute(0, 3, Rlgl.FLOAT, false, 0);
        Attribute(1, 4, SignedByte, true, 12);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, 16);
        Attribute(3, 4, HalfFloat, false, 20);

        static void Attribute(uint place, int size, int type, bool normalised, int offset)
        {
            Rlgl.SetVertexAttribute(place, size, type, normalised, sizeof(Vertex), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }
}
