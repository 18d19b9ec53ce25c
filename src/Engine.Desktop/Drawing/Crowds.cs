using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;

namespace Engine.Desktop.Drawing;

/// <summary>Gathers things for one frame, and draws all that share mesh and material in one go, wherever they stand.</summary>
sealed unsafe class Crowds : IDisposable
{
    const int PlaceAttribute = 4, RowsOfPlace = 4;

    readonly Dictionary<(Mesh Mesh, Material Material), List<Matrix4x4>> groups = [];
    Matrix4x4[] places = new Matrix4x4[256];
    uint buffer;
    int room;

    public void Add(Mesh mesh, Material material, in Matrix4x4 place)
    {
        if (!groups.TryGetValue((mesh, material), out var group)) groups[(mesh, material)] = group = [];
        group.Add(place);
    }

    /// <param name="prepare">Makes the shader ready for a material.</param>
    public (int DrawCalls, int Triangles) Draw(Action<Material> prepare)
    {
        var count = 0;
        foreach (var (key, group) in groups)
        {
            if (group.Count == 0) groups.Remove(key);
            if (places.Length < count + group.Count) Array.Resize(ref places, (count + group.Count) * 2);
            group.CopyTo(places, count);
            count += group.Count;
        }
        if (count == 0) return default;

        Upload(count);
        var (first, calls, triangles) = (0, 0, 0);
        foreach (var ((mesh, material), group) in groups)
        {
            prepare(material);
            calls += GpuMesh.Of(mesh).Draw(this, first, group.Count);
            triangles += mesh.Triangles * group.Count;
            first += group.Count;
            group.Clear();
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
            Rlgl.SetVertexAttribute(
                attribute, 4, Rlgl.FLOAT, false, sizeof(Matrix4x4), first * sizeof(Matrix4x4) + row * sizeof(Vector4));
            Rlgl.EnableVertexAttribute(attribute);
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
        if (size > room)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            buffer = Rlgl.LoadVertexBuffer(null, room = size * 2, true);
        }
        fixed (Matrix4x4* start = places) Rlgl.UpdateVertexBuffer(buffer, start, size, 0);
    }
}
