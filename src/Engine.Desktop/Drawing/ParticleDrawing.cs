/*
 * Turns each particle system into squares that face the camera. Draw skips systems that are empty
 * or on a layer the camera leaves out, lets Gather write six vertices for each particle, and has
 * Upload copy them to the graphics card before the one draw call. The vertex array and the buffer
 * serve all systems in turn and only grow. Draw leaves the blend factors changed, and depth
 * testing and culling stay as the caller set them.
 */
using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;

namespace Engine.Desktop.Drawing;

/// <summary>Draws the particles in the world as small pictures that face the camera, with one call for each system.</summary>
sealed unsafe class ParticleDrawing(bool low) : IDisposable
{
    static readonly Texture White = new("white", 1, 1) { Pixels = [255, 255, 255, 255] };

    readonly ShaderProgram program = new("flat.vert", "flat.frag", low ? ["LOW"] : []);
    readonly uint array = Rlgl.LoadVertexArray();
    Vertex[] vertices = new Vertex[1536];
    uint buffer;
    /// <summary>
    /// Size of the buffer in bytes, not vertices; 0 until the first upload.
    /// </summary>
    int room;

    public int Draw(Stage stage, Camera camera, Matrix4x4 view)
    {
        var drawn = 0;
        foreach (var system in stage.Particles)
        {
            if (system.Count == 0 || (camera.Layers >> system.SceneObject.Layer & 1) == 0) continue;
            var count = Gather(system, camera.Transform.Right, camera.Transform.Up);
            // The source colour is added in full either way. What lies behind stays whole if the
            // system glows; otherwise the source's alpha dims it.
            Blending.Set(Blend.One, system.Glows ? Blend.One : Blend.OneMinusSourceAlpha);
            Upload(count);
            program.Use()
                .Set("viewProjection", view)
                .Set("place", Matrix4x4.Identity)
                .Set("alpha", 1f)
                .Set("brilliance", system.Brilliance)
                .Set("glows", system.Glows ? 1f : 0)
                .Texture("picture", 3, GpuTexture.Of(system.Sprite?.Texture ?? White));
            Rlgl.DrawVertexArray(0, count);
            Rlgl.DisableVertexArray();
            drawn++;
        }
        return drawn;
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
    }

    int Gather(ParticleSystem system, Vector3 right, Vector3 up)
    {
        // Nothing has to be copied over, as each call writes from the start. 300 particles need
        // 1800 vertices, more than the first 1536, so 3600 are allocated.
        if (vertices.Length < system.Count * 6) vertices = new Vertex[system.Count * 12];
        var uv = system.Sprite?.Uv ?? new(0, 0, 1, 1);
        var count = 0;
        foreach (ref readonly var particle in system.Particles)
        {
            var (at, half, color) = system.Look(particle);
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            // Both axes turn by the angle, given in degrees: at 90, across points along up and
            // above points against right.
            var (across, above) = ((right * cos + up * sin) * half, (up * cos - right * sin) * half);
            var lowerLeft = FlatMaterial.Vertex(at - across - above, new(uv.X, uv.Max.Y), color);
            var upperRight = FlatMaterial.Vertex(at + across + above, new(uv.Max.X, uv.Y), color);
            vertices[count++] = lowerLeft;
            vertices[count++] = FlatMaterial.Vertex(at - across + above, uv.Min, color);
            vertices[count++] = upperRight;
            vertices[count++] = lowerLeft;
            vertices[count++] = upperRight;
            vertices[count++] = FlatMaterial.Vertex(at + across - above, uv.Max, color);
        }
        return count;
    }

    void Upload(int count)
    {
        Rlgl.EnableVertexArray(array);
        var size = count * sizeof(Vertex);
        if (size > room)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            buffer = Rlgl.LoadVertexBuffer(null, room = size * 2, true);
            // A vertex array remembers the buffer from which its attributes were set, so a new
            // buffer needs them set again while the array is enabled.
            GpuMesh.PointAtVertices();
        }
        fixed (Vertex* first = vertices) Rlgl.UpdateVertexBuffer(buffer, first, size, 0);
    }
}
