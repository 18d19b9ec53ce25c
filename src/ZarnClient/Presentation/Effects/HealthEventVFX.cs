using Engine;

namespace ZarnClient;

/// <summary>Smoke and fire on damaged objects. The states are ordered from the weakest to the strongest.</summary>
public sealed class HealthEventVFX(params HealthEventVFX.HealthState[] healthStates) : Component
{
    /// <summary>The effect is shown from this percentage of health down to the next state.</summary>
    public readonly record struct HealthState(int Percentage, string Vfx);

    const int None = -1;

    int currentIndex = None;

    public void Init() => currentIndex = None;

    public void SetHealthState(int health, int maxHealth, BaseObject owner)
    {
        if (maxHealth == 0 || healthStates.Length == 0) return;
        var index = GetHealthIndex(health, maxHealth);
        if (index == currentIndex) return;
        var (id, effects) = (owner.RenderObject.Id, CombatVFXManager.Instance);
        if (currentIndex != None) effects.EndInfiniteVFX(id, healthStates[currentIndex].Vfx);
        currentIndex = index;
        if (index != None) effects.StartInfiniteVFX(id, Transform, healthStates[index].Vfx, owner, VFX.VFXType.Health, 0);
    }

    int GetHealthIndex(float health, float maxHealth)
    {
        var (percentage, index) = ((int)(health * 100 / maxHealth), None);
        while (index + 1 < healthStates.Length && healthStates[index + 1].Percentage >= percentage) index++;
        return index;
    }
}
