using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace Content.World;

/// <summary>Every packed model is a template of its name; each copy of a room takes its next variant.</summary>
public static class ModelTemplates
{
    static readonly Dictionary<string, Model> Loaded = [];

    public static Model Load(string name)
    {
        if (Loaded.TryGetValue(name, out var model)) return model;
        using var file = File.OpenRead(PackedContent.PathOf($"world/{name}.model"));
        return Loaded[name] = Model.Read(file);
    }

    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> All() =>
        from file in Directory.EnumerateFiles(PackedContent.PathOf("world"), "*.model").Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal)
        group file by file!.Split('~')[0] into variants
        select (variants.Key, BuilderOf([.. variants]));

    static Func<SceneObject> BuilderOf(string[] variants)
    {
        var next = 0;
        return () => Build(variants[next++ % variants.Length]);
    }

    static SceneObject Build(string name) => Load(name) switch
    {
        { Joints: null } still => ModelObjects.Still(still),
        var jointed => ModelObjects.Jointed(jointed, turned: jointed.Joints?[0].Name == "Root"),
    };
}
