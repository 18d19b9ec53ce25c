using Engine;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Floats over a combatant in battle and shows how much health is left.</summary>
public sealed class HealthBar : Component
{
    public float CurrentHealth { get; set; }
    public float MaxHealth { get; set; }
    public float CriticalHealthValue { get; set; }
    public void SetSecondaryBar(float fill, bool enabled) { }
    public void Follow(Combatant combatant, Transform owner, int maxHealth, int offset, float scale) { }
}
