using System.Numerics;

namespace Engine.Graphics;

/// <summary>How a surface is drawn: a shader and its values. Renderers can share a material or have their own.</summary>
public sealed class Material(string shader)
{
    public const int Opaque = 2000, Transparent = 3000, BeforeAll = 4000;

    readonly Dictionary<string, Vector4> values = [];
    readonly Dictionary<string, Texture> textures = [];
    readonly Dictionary<string, string> tags = [];

    public string Shader => shader;

    /// <summary>How often its values have changed.</summary>
    public int Changes { get; private set; }

    /// <summary>
    /// Materials from <see cref="Transparent"/> on are drawn after all others, from far to near, and those from <see cref="BeforeAll"/> on
    /// over everything.
    /// </summary>
    public int Queue { get; set; } = Opaque;

    public bool Has(string name) => values.ContainsKey(name) || textures.ContainsKey(name);

    public Vector4 Vector(string name, Vector4 otherwise = default) => values.GetValueOrDefault(name, otherwise);
    public float Float(string name, float otherwise = 0) => values.TryGetValue(name, out var value) ? value.X : otherwise;
    public int Int(string name, int otherwise = 0) => values.TryGetValue(name, out var value) ? (int)value.X : otherwise;
    public Texture? Texture(string name) => textures.GetValueOrDefault(name);

    public Material Set(string name, Vector4 value)
    {
        if (values.TryGetValue(name, out var before) && before == value) return this;
        values[name] = value;
        Changes++;
        return this;
    }

    public Material Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public Material Set(string name, Texture? texture)
    {
        if (texture is null) textures.Remove(name);
        else textures[name] = texture;
        Changes++;
        return this;
    }

    public Material Copy()
    {
        var copy = new Material(shader) { Queue = Queue };
        foreach (var (name, value) in values) copy.values[name] = value;
        foreach (var (name, texture) in textures) copy.textures[name] = texture;
        foreach (var (name, value) in tags) copy.tags[name] = value;
        return copy;
    }
}
