using System.Reflection;
using TolmCommon.Core;

namespace Engine;

/// <summary>
/// Marks a static method that builds a scene object. The template has the method's name unless another is given. Each run makes a new copy.
/// The method may take a helper object, whose class needs a constructor without parameters.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateAttribute(string? name = null) : Attribute
{
    public string? Name => name;
}

/// <summary>Marks a static method that returns several templates with their names, for those that are built from packed data.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateFamilyAttribute : Attribute;

/// <summary>
/// The objects that can be put into the scene by name. Each template has one sample, which can be read and measured like any object but
/// never wakes. A sample, or one of its components, can be copied.
/// </summary>
public static class Templates
{
    static Dictionary<string, Func<SceneObject>>? written;
    static readonly Dictionary<string, SceneObject?> Samples = [];

    static Dictionary<string, Func<SceneObject>> Written =>
        written ??= Find().Concat(FindFamilies()).ToDictionary(found => found.Name, found => found.Build);

    public static IEnumerable<string> Names => Written.Keys;

    /// <summary>Looks for all templates. Another thread may do that before the game begins.</summary>
    public static void Prepare() => _ = Written;

    public static bool Exists(string name) => Written.ContainsKey(name);

    /// <summary>
    /// The sample of that name, or null if there is no such template or its builder has failed. Either is logged once.
    /// </summary>
    public static SceneObject? Find(string name)
    {
        if (Samples.TryGetValue(name, out var sample)) return sample;
        if (!Written.TryGetValue(name, out var build))
        {
            Log.Error($"There is no template {name}");
            return Samples[name] = null;
        }
        try
        {
            return Samples[name] = Make(name, build);
        }
        catch (Exception failure)
        {
            Log.Exception(failure, $"The template {name}");
            return Samples[name] = null;
        }
    }

    /// <summary>Drops the sample. Copies that are in the scene stay as they are. A new name may have come with newer content.</summary>
    public static void Forget(string name)
    {
        Samples.Remove(name);
        if (!Exists(name)) written = null;
    }

    /// <summary>Makes a template without registering its name, such as the row of a list.</summary>
    public static SceneObject Make(string name, Func<SceneObject> build)
    {
        var sample = Scene.Build(build);
        sample.Name = name;
        sample.Builder = build;
        return sample;
    }

    /// <summary>
    /// Puts a copy of a template into the scene and adds "(Clone)" to its name. When this returns the copy is awake, unless its parent is
    /// hidden.
    /// </summary>
    public static SceneObject Copy(SceneObject template, Transform? parent = null)
    {
        var build = template.Builder ?? throw new ArgumentException($"{template} is no template");
        var copy = Scene.Build(build);
        copy.Name = template.Name + "(Clone)";
        copy.Template = template;
        if (parent is null) Scene.BringToLife(copy);
        else copy.Transform.SetParent(parent);
        return copy;
    }

    /// <summary>Copies the template of which the component is a part, and returns the same component of the copy.</summary>
    public static T Copy<T>(T component, Transform? parent = null) where T : Component
    {
        var template = component.SceneObject;
        for (var i = 0; i < template.Components.Count; i++)
            if (template.Components[i] == component) return (T)Copy(template, parent).Components[i];
        throw new ArgumentException($"{component} has been destroyed");
    }

    static IEnumerable<(string Name, Func<SceneObject> Build)> Find() =>
        from type in ProgramTypes.All
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let template = method.GetCustomAttribute<TemplateAttribute>()
        where template is not null
        select (template.Name ?? method.Name, BuilderOf(method));

    static IEnumerable<(string Name, Func<SceneObject> Build)> FindFamilies() =>
        from type in ProgramTypes.All
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(TemplateFamilyAttribute))
        from template in method.CreateDelegate<Func<IEnumerable<(string, Func<SceneObject>)>>>()()
        select template;

    static Func<SceneObject> BuilderOf(MethodInfo method) => method.GetParameters() switch
    {
        [] => method.CreateDelegate<Func<SceneObject>>(),
        [var helper] => Curry(method, helper.ParameterType),
        _ => throw new InvalidOperationException($"{method.DeclaringType}.{method.Name} takes more than one parameter"),
    };

    static Func<SceneObject> Curry(MethodInfo method, Type helper) =>
        (Func<SceneObject>)Delegate.CreateDelegate(typeof(Func<SceneObject>), Activator.CreateInstance(helper), method);
}
