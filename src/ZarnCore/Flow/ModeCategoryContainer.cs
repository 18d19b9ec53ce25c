using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// Components that all modes of a category share. They are made with the first such mode and destroyed when a mode of another category
/// follows.
/// </summary>
public abstract class ModeCategoryContainer(GameModeStateCategory category) : ComponentsContainer, IGameComponent
{
    bool active;

    /// <summary>Whether the components are needed at the moment.</summary>
    protected virtual bool IsWanted => true;

    public virtual void Create()
    {
        EventManager.Instance.AddListener<OnGameModeStateComponentCreated>(this, OnModeCreated);
        EventManager.Instance.AddListener<OnGameModeStateComponentDestroyed>(this, OnModeDestroyed);
    }

    public virtual void Destroy() { }

    protected virtual void Activate() => CreateTypes(GameModeDefinitionsRegister.SharedBy(category));

    protected virtual void Deactivate() => DestroyTypes();

    void OnModeCreated(OnGameModeStateComponentCreated mode)
    {
        if (active || !IsWanted || !GameModeDefinitionsRegister.HasCategory(mode.StateType, category)) return;
        active = true;
        Activate();
    }

    void OnModeDestroyed(OnGameModeStateComponentDestroyed mode)
    {
        if (!active || mode.NextStateType is { } next && GameModeDefinitionsRegister.HasCategory(next, category)) return;
        active = false;
        Deactivate();
    }
}

public sealed class NonCombatStateContainer() : ModeCategoryContainer(GameModeStateCategory.NonCombat);
public sealed class FortressEnvStateContainer() : ModeCategoryContainer(GameModeStateCategory.AtHome);
