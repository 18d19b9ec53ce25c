/*
 * Builds shader programs from embedded sources and sends them their values. The constructor looks
 * for a program in a static cache and compiles only if the context, both names or the defines are
 * new. Instances with the same key therefore share one program, its uniform values and the table
 * of their places. Call Use before Set or Texture, because those act on whichever program is
 * enabled; all of them return the instance, so calls can be chained.
 */
using System.Numerics;
using System.Text;
using Engine.Graphics;
using Raylib_cs;

namespace Engine.Desktop.Drawing;

/// <summary>
/// A vertex and a fragment shader, compiled with the given defines. Compiling takes long, so all who want the same share it, and it stays
/// as long as its window. Whoever uses it sets all values anew.
/// </summary>
sealed unsafe class ShaderProgram
{
    /// <summary>
    /// The context is part of the key because an id means something only in the context that made
    /// it. Defines count in their order, so the same ones in another order are compiled again.
    /// </summary>
    static readonly Dictionary<(int Context, string Vertex, string Fragment, string Defines), (uint Id, Dictionary<string, int> Places)>
        Compiled = [];

    readonly uint id;
    readonly Dictionary<string, int> places;

    public ShaderProgram(string vertex, string fragment, params IEnumerable<string> defines)
    {
        var head = $"#version 330 core\n{string.Concat(defines.Select(define => $"#define {define}\n"))}";
        var key = (GpuContext.Current, vertex, fragment, head);
        if (!Compiled.TryGetValue(key, out var known))
        {
            known = (Raylib.LoadShaderFromMemory(head + Source(vertex), head + Source(fragment)).Id, []);
            // Raylib answers a failed compilation with its default shader instead of an error.
            // Throwing before the entry is stored keeps that one out of the cache.
            if (known.Id == Rlgl.GetShaderIdDefault()) throw new InvalidOperationException($"{vertex} and {fragment} do not compile");
            Compiled[key] = known;
        }
        (id, places) = known;
    }

    public ShaderProgram Use()
    {
        Rlgl.EnableShader(id);
        return this;
    }

    public ShaderProgram Set(string name, int value) => Send(name, &value, ShaderUniformDataType.Int, 1);
    public ShaderProgram Set(string name, float value) => Send(name, &value, ShaderUniformDataType.Float, 1);
    public ShaderProgram Set(string name, Vector2 value) => Send(name, &value, ShaderUniformDataType.Vec2, 1);
    public ShaderProgram Set(string name, Vector3 value) => Send(name, &value, ShaderUniformDataType.Vec3, 1);
    public ShaderProgram Set(string name, Vector4 value) => Send(name, &value, ShaderUniformDataType.Vec4, 1);

    /// <summary>
    /// The count is that of the vectors, not of their floats.
    /// </summary>
    public ShaderProgram Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values) return Send(name, first, ShaderUniformDataType.Vec3, values.Length);
    }

    public ShaderProgram Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) return Send(name, first, ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>Our matrices multiply row vectors, those of the shaders column vectors.</summary>
    public ShaderProgram Set(string name, in Matrix4x4 value)
    {
        if (PlaceOf(name) is >= 0 and var place) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
        return this;
    }

    public ShaderProgram Texture(string name, int slot, uint texture)
    {
        // The sampler receives the number of the slot, not the id of the texture. The slot stays
        // active afterwards, so a later bare EnableTexture would replace this texture.
        Set(name, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        return this;
    }

    /// <summary>Sets the values by which light becomes colours on the screen.</summary>
    public ShaderProgram SetGrading(Air air, bool alone) => Set("exposure", air.Exposure).Set("vignette", alone ? 0 : air.Vignette)
        .Set("saturation", air.Saturation).Set("shadowTint", air.ShadowTint).Set("lightTint", air.LightTint);

    ShaderProgram Send(string name, void* value, ShaderUniformDataType type, int count)
    {
        // A shader without this uniform gives -1 and the value is skipped, so callers can send the
        // same set of values to different shaders.
        if (PlaceOf(name) is >= 0 and var place) Rlgl.SetUniform(place, value, (int)type, count);
        return this;
    }

    int PlaceOf(string name)
    {
        if (places.TryGetValue(name, out var place)) return place;
        // OpenGL expects a C string, hence the zero at the end.
        fixed (byte* first = Encoding.ASCII.GetBytes(name + '\0')) place = Rlgl.GetLocationUniform(id, (sbyte*)first);
        // A missing name is kept as -1 too, so it is looked up only once.
        return places[name] = place;
    }

    static string Source(string name)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException($"There is no shader {name}");
        const string include = "#include ";
        // An include counts only at the very start of a line and is replaced by the whole source
        // it names, which may include others. They mustn't form a circle, or this never ends. Trim
        // also removes a carriage return.
        return string.Join('\n', new StreamReader(stream).ReadToEnd().Split('\n')
            .Select(line => line.StartsWith(include, StringComparison.Ordinal) ? Source(line[include.Length..].Trim()) : line));
    }
}
