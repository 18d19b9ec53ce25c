namespace TolmCommon.Core;

/// <summary>A group of components that is created in a fixed order and destroyed in reverse.</summary>
public abstract class ComponentsContainer
{
    Type[] created = [];

    protected void CreateTypes(params Type[] components)
    {
        created = components;
        foreach (var component in components) GameComponentFactory.Instance.CreateComponent(component);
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
