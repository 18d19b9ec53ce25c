using TolmCommon.Core;

namespace TolmCommon;

/// <summary>An entry of a container: the component's full type name, and whether it is enabled.</summary>
public struct StateContainerType(string name, bool enabled = true)
{
    public string Name { get; } = name;
    public bool Enabled { get; set; } = enabled;
}

/// <summary>
/// A group of components that is created in a fixed order and destroyed in reverse. A program without a screen passes over those of the
/// client.
/// </summary>
public abstract class ComponentsContainer
{
    StateContainerType[]? types;

    public void Populate(StateContainerType[] entries) => types = entries;

    public void Enable(string name) => Switch(name, true);
    public void Disable(string name) => Switch(name, false);

    public void CreateTypes()
    {
        foreach (var entry in types!)
        {
            if (!entry.Enabled) continue;
            if (ProgramTypes.Find(entry.Name) is { } type) GameComponentFactory.Instance.CreateComponent(type);
            else if (ProgramTypes.HasNamespaceOf(entry.Name)) Log.Error($"There is no component {entry.Name}");
        }
    }

    public void DestroyTypes()
    {
        foreach (var entry in Enumerable.Reverse(types ?? []))
        {
            if (!entry.Enabled || ProgramTypes.Find(entry.Name) is not { } type) continue;
            try
            {
                GameComponentFactory.Instance.DestroyComponent(type);
            }
            catch (Exception failure)
            {
                Log.Error($"ComponentsContainer: DestroyTypes: {type.FullName}, {failure.Message}");
            }
        }
        types = null;
    }

    void Switch(string name, bool enabled)
    {
        foreach (ref var entry in types.AsSpan())
            if (entry.Name == name) entry.Enabled = enabled;
    }
}
