/*
 * Collects the places of things by mesh and material, then draws each group as instances from one
 * shared vertex buffer. Add fills the groups during a frame; Draw sorts them, lines up their
 * places in one array, uploads it and draws group by group. While drawing, PointAtPlaces tells a
 * vertex array where in that buffer a group begins. Draw empties the groups but keeps them for a
 * while, so their lists needn't grow anew each frame.
 */
using System.Numerics;
using Raylib_cs;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;

namespace Engine.Desktop.Drawing;

/// <summary>Gathers things for one frame, and draws all that share mesh and material in one go, wherever they stand.</summary>
sealed unsafe class Crowds : IDisposable
{
    /// <summary>
    /// A matrix takes four attributes of four floats each, here 4 to 7; the shaders must expect it
    /// there.
    /// </summary>
    const int PlaceAttribute = 4, RowsOfPlace = 4;

    /// <summary>What is drawn again soon keeps its place in the lists.</summary>
    const int MostIdleDraws = 200;

    readonly Dictionary<(Mesh Mesh, Material Material), Group> groups = [];
    readonly List<Group> order = [];
    Matrix4x4[] places = new Matrix4x4[256];
    uint buffer;
    /// <summary>
    /// Size of the buffer in bytes, not in places.
    /// </summary>
    int room;

    /// <param name="distance">Where it begins, as seen by the camera: what is nearer comes first, and hides what lies behind.</param>
    public void Add(Mesh mesh, Material material, in Matrix4x4 place, float distance = 0)
    {
        if (!groups.TryGetValue((mesh, material), out var group)) groups[(mesh, material)] = group = new(mesh, material);
        // The first place after a draw replaces the old distance; later ones can only bring the
        // group nearer.
        group.Distance = group.Places.Count == 0 ? distance : MathF.Min(group.Distance, distance);
        group.Places.Add(place);
    }

    /// <param name="prepare">Makes the shader ready for a material.</param>
    public (int DrawCalls, int Triangles) Draw(Action<Material> prepare)
    {
        order.Clear();
        foreach (var (key, group) in groups)
        {
            // Dictionary allows removal during enumeration in current .NET. A group goes at its
            // 201st empty draw in a row, since being drawn resets the count.
            if (group.Places.Count > 0) order.Add(group);
            else if (++group.IdleDraws > MostIdleDraws) groups.Remove(key);
        }
        if (order.Count == 0) return default;

        order.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var count = 0;
        foreach (var group in order)
        {
            // Room for twice what is needed: with 200 places copied and 100 to come, 256 grow to
            // 600. Resizing keeps those already copied.
            if (places.Length < count + group.Places.Count) Array.Resize(ref places, (count + group.Places.Count) * 2);
            group.Places.CopyTo(places, count);
            count += group.Places.Count;
        }
        // Must come before the first draw call, as it may also replace the buffer that
        // PointAtPlaces binds.
        Upload(count);
        var (first, calls, triangles) = (0, 0, 0);
        var prepared = default(Material);
        foreach (var group in order)
        {
            // Only neighbours in the order share a preparation; a material that returns after
            // another is prepared again.
            if (group.Material != prepared) prepare(prepared = group.Material);
            calls += GpuMesh.Of(group.Mesh).Draw(this, first, group.Places.Count);
            triangles += group.Mesh.Triangles * group.Places.Count;
            // Must advance in the order in which the places were copied, and before the list is
            // cleared, or later groups would be drawn at the places of others.
            first += group.Places.Count;
            group.Places.Clear();
            group.IdleDraws = 0;
        }
        return (calls, triangles);
    }

    /// <summary>Tells the open vertex array where the places of a group begin.</summary>
    public void PointAtPlaces(int first)
    {
        Rlgl.EnableVertexBuffer(buffer);
        for (var row = 0; row < RowsOfPlace; row++)
        {
            var attribute = (uint)(PlaceAttribute + row);
            // Offsets are in bytes: for first = 10, row 2 begins at 10 * 64 + 2 * 16 = 672.
            Rlgl.SetVertexAttribute(
                attribute, 4, Rlgl.FLOAT, false, sizeof(Matrix4x4), first * sizeof(Matrix4x4) + row * sizeof(Vector4));
            Rlgl.EnableVertexAttribute(attribute);
            // Moves on once per instance instead of once per corner.
            Rlgl.SetVertexAttributeDivisor(attribute, 1);
        }
    }

    public void Dispose()
    {
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
    }

    void Upload(int count)
    {
        var size = count * sizeof(Matrix4x4);
        // The old content is lost when the buffer grows, which does no harm because all places are
        // written right after. 100 places need 6400 bytes and make room for 12800.
        if (size > room)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            buffer = Rlgl.LoadVertexBuffer(null, room = size * 2, true);
        }
        fixed (Matrix4x4* start = places) Rlgl.UpdateVertexBuffer(buffer, start, size, 0);
    }

    sealed class Group(Mesh mesh, Material material)
    {
        public Mesh Mesh => mesh;
        public Material Material => material;
        public List<Matrix4x4> Places { get; } = [];
        public float Distance { get; set; }
        public int IdleDraws { get; set; }
    }
}
