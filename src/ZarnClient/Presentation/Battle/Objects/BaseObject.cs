/*
 * Holds the state common to combatants on the screen, such as team, target and displayed health,
 * next to the render object that draws them. The objects are reused, so Init has to overwrite what
 * the last owner left, and DeInit ends the endless effects that run under the render object's id.
 * CombatantObject adds effects tracked by name: a list that ends with the attack and a single one
 * that ends with the ability. Both are only recorded here and are ended through CombatVFXManager.
 */
using System.Numerics;
using ZarnCore;

namespace ZarnClient;

/// <summary>How a combatant has got to its new position.</summary>
[Flags]
public enum MovementOptions
{
    None = 0,
    Teleport = 1,
    Force = 2,
    IgnoreExtraVerticalNodes = 4,
    IgnoreRotation = 8,
}

/// <summary>Shows a combatant. It receives all events one turn late and never changes the battle. The objects are pooled.</summary>
public abstract class BaseObject
{
    protected BaseObject(BaseRenderObject renderObject) => RenderObject = renderObject;

    public abstract CombatantType Type { get; }

    public BaseRenderObject RenderObject { get; }
    public Vector3 LastSimPosition { get; set; }
    public int TeamId { get; private set; }

    /// <summary>The id of the last target, or 0.</summary>
    public int TargetId { get; set; }

    public int Health { get; private set; }
    public int MaxHealth { get; private set; }
    public bool DeadInTheSimulation { get; set; }
    public DamageType DamageType { get; private set; }

    /// <summary>
    /// Both conditions are needed: health is 0 right after Init without a death, and the flag can
    /// be set while the displayed health is still above 0.
    /// </summary>
    public bool IsDead => Health <= 0 && DeadInTheSimulation;

    public virtual void Init(Combatant combatant)
    {
        DeadInTheSimulation = false;
        (TeamId, DamageType) = (combatant.TeamId, combatant.DamageType);
        TargetId = Health = MaxHealth = 0;
    }

    public virtual void DeInit() => CombatVFXManager.Instance.EndAllInfiniteVFXForCombatant(RenderObject.Id);

    public virtual void ChangeHealth(int delta)
    {
        // Health is 0 after Init, so the first change also sets the maximum: +100 gives 100 of
        // 100, then -30 gives 70 of 100. Nothing here keeps it from going below 0.
        Health += delta;
        MaxHealth = Math.Max(Health, MaxHealth);
        RenderObject.HealthBar?.CurrentHealth = Health;
    }

    public virtual void MoveToPosition(Vector3 position, MovementOptions moveOptions, int turnReceived) { }

    public virtual void StartAttack(BaseObject? objToAttack, int abilityId, int abilityType, int duration)
    {
        // Without a target the previous TargetId stays.
        if (objToAttack is not null) TargetId = objToAttack.RenderObject.Id;
    }

    public virtual void Dead() { }

    public virtual void Update(float deltaTime) => RenderObject.Update(deltaTime);

    public void SetSecondaryHealthBar(int value, int max, bool enabled) =>
        RenderObject.HealthBar?.SetSecondaryBar(max == 0 ? 0 : (float)value / max, enabled);

    public void SetRenderActive(bool active)
    {
        RenderObject.Root.SetActive(active);
        RenderObject.HealthBar?.SceneObject.SetActive(active);
    }
}

/// <summary>A combatant that fights. Repeated effects of an attack end with the attack.</summary>
public abstract class CombatantObject(BaseRenderObject renderObject) : BaseObject(renderObject)
{
    readonly List<string> combatInfiniteVFXPlaying = [];
    string? abilityVFX;

    public CombatStats Stats { get; } = new();

    public virtual void InteruptAttack() => RemoveAllCombatInfiniteVFX();

    public virtual void CompleteAbility()
    {
        if (abilityVFX is not null) CombatVFXManager.Instance.EndInfiniteVFX(RenderObject.Id, abilityVFX);
        abilityVFX = null;
    }

    public void AttackEnded() => RemoveAllCombatInfiniteVFX();

    public void AddCombatInfiniteVFX(string effect) => combatInfiniteVFXPlaying.Add(effect);
    /// <summary>
    /// Only forgets the first entry with this name; the effect itself isn't ended here.
    /// </summary>
    public void RemoveCombatInfiniteVFX(string effect) => combatInfiniteVFXPlaying.Remove(effect);

    public void RemoveAllCombatInfiniteVFX()
    {
        foreach (var effect in combatInfiniteVFXPlaying) CombatVFXManager.Instance.EndInfiniteVFX(RenderObject.Id, effect);
        combatInfiniteVFXPlaying.Clear();
    }

    /// <summary>The effect ends with the ability.</summary>
    public void AddAbilityVFX(string effect)
    {
        // Ends the previous effect first, because its name is overwritten next and is needed to
        // end it.
        CompleteAbility();
        abilityVFX = effect;
    }
}
