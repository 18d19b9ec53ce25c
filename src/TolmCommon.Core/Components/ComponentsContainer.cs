namespace TolmCommon.Core;

/// <summary>A group of components that is created in a fixed order and destroyed in reverse.</summary>
public abstract class ComponentsContainer
{
    readonly HashSet<Type> disabled = [];
    Type[] created = [];

    /// <summary>Leaves a component out the next time that the group is created.</summary>
    [Offered]
    public void Disable(Type component) => disabled.Add(component);

    [Offered]
    public void Enable(Type component) => disabled.Remove(component);

    protected void CreateTypes(params Type[] components)
    {
        created = [.. components.Where(component => !disabled.Contains(component))];
        foreach (var component in created) GameComponentFactory.Instance.CreateComponent(component);
    }

    protected void DestroyTypes()
    {
        foreach (var component in Enumerable.Reverse(created))
        {
            try
            {
                GameComponentFactory.Instance.DestroyComponent(component);
            }
            catch (Exception failure)
            {
                Log.Error($"ComponentsContainer: DestroyTypes: {component.FullName}, {failure.Message}");
            }
        }
        created = [];
    }
}
