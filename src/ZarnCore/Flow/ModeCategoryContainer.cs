using TolmCommon;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// Components that all modes of one category share: made when the first such mode begins, gone when a mode of another category follows.
/// </summary>
public abstract class ModeCategoryContainer(GameModeStateCategory category) : ComponentsContainer, IGameComponent
{
    bool active;

    /// <summary>Whether the group is wanted at all just now.</summary>
    protected virtual bool IsWanted => true;

    public virtual void Create()
    {
        EventManager.Instance.AddListener<OnGameModeStateComponentCreated>(this, OnModeCreated);
        EventManager.Instance.AddListener<OnGameModeStateComponentDestroyed>(this, OnModeDestroyed);
    }

    public virtual void Destroy() { }

    /// <summary>Populates the list and creates the components.</summary>
    protected abstract void Activate();

    protected virtual void Deactivate() => DestroyTypes();

    void OnModeCreated(object? sender, EventArgs arguments)
    {
        var mode = (OnGameModeStateComponentCreated)sender!;
        if (active || !IsWanted || !GameModeDefinitionsRegister.HasCategory(mode.StateType, category)) return;
        active = true;
        Activate();
    }

    void OnModeDestroyed(object? sender, EventArgs arguments)
    {
        var mode = (OnGameModeStateComponentDestroyed)sender!;
        if (!active || mode.NextStateType is { } next && GameModeDefinitionsRegister.HasCategory(next, category)) return;
        active = false;
        Deactivate();
    }
}
