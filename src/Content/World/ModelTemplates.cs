/*
 * Offers a template for every packed model in the world folder, and builds its scene object when
 * the template is called. Build picks the kind of object by name and by joints, taking models from
 * Load, which keeps them in Loaded. Shelf works on the same two stores: it starts reading files
 * ahead and drops what was kept when a file is to be forgotten.
 */
using System.Collections.Concurrent;
using Content.Stage;
using Content.World.Figures;
using Content.World.Map;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace Content.World;

/// <summary>Makes a template of every packed model.</summary>
public static class ModelTemplates
{
    /// <summary>
    /// Keyed by the bare model name, while Read is asked with the file; Forget has to clear both.
    /// </summary>
    static readonly ConcurrentDictionary<string, Model> Loaded = [];
    static readonly ReadAhead<Model> Read = new(file => Model.Read(file.Read));

    /// <summary>The clips of each figure, made when the first one of its kind appears.</summary>
    static readonly Lazy<Dictionary<string, Lazy<(string State, Clip Clip)[]>>> Clips = new(() =>
        Pieces.Of<FigureAttribute, Figure>().ToDictionary(
            figure => figure.Attribute.Name,
            figure => new Lazy<(string State, Clip Clip)[]>(() => [.. Motions.Of(figure.Attribute)])));

    /// <summary>
    /// An unknown figure or state throws here, as there is no fallback.
    /// </summary>
    public static Clip ClipOf(string figure, string state) => Clips.Value[figure].Value.First(clip => clip.State == state).Clip;

    /// <summary>
    /// Callers share one Model per name until it is forgotten, so a change to it would show in all
    /// later objects.
    /// </summary>
    public static Model Load(string name)
    {
        if (Loaded.TryGetValue(name, out var model)) return model;
        var file = PackedContent.Find($"world/{name}.model") ?? throw new FileNotFoundException($"There is no packed model {name}");
        return Loaded[name] = Read.Take(file);
    }

    /// <summary>For things that nobody sees.</summary>
    [Template("Template_NoModel")] public static SceneObject Nothing() => new("Template_NoModel");

    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> All() =>
        from file in PackedContent.In("world").Select(file => file.Name).Order(StringComparer.Ordinal)
        where file.EndsWith(".model", StringComparison.Ordinal)
        let name = Path.GetFileNameWithoutExtension(file)
        select (name, (Func<SceneObject>)(() => Build(name)));

    static SceneObject Build(string name)
    {
        // Map pieces leave before Load, as MapLooks makes them itself. Giants must be asked for
        // before the joints are looked at, or they would be built as ordinary models.
        if (name.StartsWith("map-", StringComparison.Ordinal)) return MapLooks.Make(name);
        var model = Load(name);
        if (GiantBodies.Has(name)) return GiantBodies.Make(name, model);
        if (model.Joints is null)
        {
            var still = ModelObjects.Still(model);
            // What follows a ~ is cut off, so room-a~2 gets the life of room-a.
            return name.StartsWith("room-", StringComparison.Ordinal) ? still.WithLife(name.Split('~')[0]) : still;
        }
        var plain = Pieces.PlainNameOf(name);
        // A jointed model without clips is no figure: it is not turned round and gets Working
        // instead of motions.
        if (!Clips.Value.TryGetValue(plain, out var clips)) return ModelObjects.Jointed(model, turned: false).Working(plain);
        return ModelObjects.Jointed(model).With(Motions.Animate(clips.Value)).WithVoice(plain).WithStances(plain);
    }

    sealed class Shelf : IShelf
    {
        public string Folder => "world";

        public void Prepare(ContentFile file)
        {
            if (file.Name.EndsWith(".model", StringComparison.Ordinal) && !Loaded.ContainsKey(Path.GetFileNameWithoutExtension(file.Name)))
                Read.Prepare(file);
        }

        public void Forget(string file)
        {
            if (!file.EndsWith(".model", StringComparison.Ordinal)) return;
            var name = Path.GetFileNameWithoutExtension(file);
            // All three must go: a model left in Loaded would be returned by Load again, and the
            // template would still be the old one.
            Read.Forget(file);
            Loaded.TryRemove(name, out _);
            Templates.Forget(name);
        }
    }
}
