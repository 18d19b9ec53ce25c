/*
 * Holds one combatant's health, base values and ordered list of status effects, and reads the
 * modifiers that those effects have written into Status. AttachStatusEffect puts effects in;
 * removal goes through CombatEvents.RemoveStatusEffect with an index, and DetatchAbilityEffect
 * drops the list entry. ProcessTurn updates the effects and removes expired ones.
 * ProcessDamageAmount only calculates a change of health, which CombatResolution applies
 * afterwards. MaxHealth has to be set before Init, which copies it to Health.
 */
namespace ZarnCore;

/// <summary>The health, range of vision and speed of a combatant, and its status effects.</summary>
public sealed class CombatStats
{
    readonly List<StatusEffect> statusEffects = new(8);
    /// <summary>
    /// The attached effect that governs behaviour, or null. A new behavioural effect evicts it, so
    /// it has to be kept in step with the list.
    /// </summary>
    StatusEffect? behaviorStatus;
    /// <summary>
    /// Pooled data owned by this object until ClearBasicAddedEffect returns it.
    /// </summary>
    StatusEffectData? basicAddedEffect;
    int awareness;
    int speedGear;

    public CombatStatus Status { get; } = new();
    public int MaxHealth { get; set; }
    public int Health { get; set; }

    public int Awareness
    {
        get
        {
            // A sum of 1 or more replaces the base value, while zero or less is added to it: with
            // a base of 5, a sum of 3 gives 3 and a sum of -2 also gives 3.
            var change = Status.StatusAmount(BodyStatus.AwarenessOverride);
            return change >= 1 ? change : awareness + change;
        }
        set => awareness = value;
    }

    /// <summary>Effects change the speed by at most one gear.</summary>
    public SpeedGear SpeedGear
    {
        // The changes are summed before they are clamped, so two slows and one haste give -1, and
        // three slows also cost just one gear. The outer clamp keeps the result a valid gear.
        get =>
            (SpeedGear)Math.Clamp(
                speedGear + ClampedValue(BodyStatus.MovementSpeed, -1, 1), (int)SpeedGear.Stopped, (int)SpeedGear.Fastest);
        set => speedGear = (int)value;
    }

    public BehaviorStatus BehaviorStatus => Status.BehaviorStatus;
    public int AttackSpeedModifier => Status.StatusAmount(TrackedStatus.AttackSpeed);
    public int AttackPowerModifier => Status.StatusAmount(TrackedStatus.AttackPower);
    public int BasicAttackpowerModifier => Status.StatusAmount(TrackedStatus.BasicAttackPower);

    public bool CanAct => BehaviorStatus switch
    {
        BehaviorStatus.Normal or BehaviorStatus.Taunted => true,
        BehaviorStatus.Rallied => Status.StatusAmount(BodyStatus.MindShield) == 0,
        _ => false,
    };
    public bool CanMove => BehaviorStatus != BehaviorStatus.Stunned;
    /// <summary>
    /// Also true for a taunted combatant, although CanAct lets it act.
    /// </summary>
    public bool SkipTargeting => BehaviorStatus != BehaviorStatus.Normal;

    public int NumberOfStatusEffects => statusEffects.Count;
    public StatusEffect EffectFromIndex(int index) => statusEffects[index];
    public int IndexOf(StatusEffect effect) => statusEffects.IndexOf(effect);
    public bool HasStatus(StatusBehaviorID id) => IndexOfID(id) >= 0;
    public StatusEffect? EffectFromID(StatusBehaviorID id) => IndexOfID(id) is >= 0 and var index ? statusEffects[index] : null;

    public int IndexOfID(StatusBehaviorID id)
    {
        for (var i = 0; i < statusEffects.Count; i++)
            if (statusEffects[i].BehaviorId == id) return i;
        return -1;
    }

    public int ClampedValue(BodyStatus status, int min, int max) => Math.Clamp(Status.StatusAmount(status), min, max);

    /// <summary>Starts with full health. The maximum and the other values were set from the rules before.</summary>
    public void Init()
    {
        // Zeroes the counters that effects have changed, so the list is emptied along with them.
        // Effects still in the list are neither detached nor released here; Reset is the call that
        // removes them one by one.
        Status.Init();
        Health = MaxHealth;
        behaviorStatus = null;
        statusEffects.Clear();
    }

    public void Deinit(Combatant combatant) => Reset(combatant);

    /// <summary>
    /// Ends only because each removal shortens the list.
    /// </summary>
    public void Reset(Combatant combatant)
    {
        while (statusEffects.Count > 0) CombatEvents.RemoveStatusEffect(combatant, 0);
    }

    public void AttachStatusEffect(Combatant combatant, StatusEffect effect)
    {
        if (effect.BehavioralStatus)
        {
            // Must come before the assignment: the removal looks up the field, so with the new
            // effect already in it the old one would not be found and would stay in the list.
            RemoveCurrentBehavioralStatus(combatant);
            behaviorStatus = effect;
        }
        // The effect is not in the list yet while it attaches, so searches such as EffectFromID do
        // not find it.
        effect.Attach(combatant);
        statusEffects.Add(effect);
    }

    /// <summary>Only removes the effect from the list; the caller has to detach it.</summary>
    public void DetatchAbilityEffect(int index)
    {
        // Compared before RemoveAt, because afterwards the index belongs to the next effect.
        if (statusEffects[index] == behaviorStatus) behaviorStatus = null;
        statusEffects.RemoveAt(index);
    }

    public void RemoveCurrentBehavioralStatus(Combatant combatant)
    {
        if (behaviorStatus is { } current && IndexOf(current) is >= 0 and var index) CombatEvents.RemoveStatusEffect(combatant, index);
    }

    /// <summary>Ends the stun, unless another effect also stuns the combatant.</summary>
    public void EndStun()
    {
        // The ending effect must have left the list already, or it would count as another stun.
        if (!statusEffects.Exists(static effect => effect.Stuns)) Status.RemoveBehavior(BehaviorStatus.Stunned);
    }

    /// <summary>Updates all effects, in the order in which they were added.</summary>
    public void ProcessTurn(Combatant combatant)
    {
        // The step is chosen in the body because Update may change the list. With A, B, C and B
        // expiring at 1, i stays 1 and C comes next; if B's update removes A instead, B is found
        // at 0 and i becomes 1, again C.
        for (var i = 0; i < statusEffects.Count;)
        {
            var effect = statusEffects[i];
            effect.Update(combatant);
            // Tries the old position before searching. -1 means that the effect was removed during
            // its own update, so i stays and points to its successor.
            var index = i < statusEffects.Count && statusEffects[i] == effect ? i : IndexOf(effect);
            if (index >= 0 && effect.Expired)
            {
                CombatEvents.RemoveStatusEffect(combatant, index);
                i = index;
            }
            else if (index >= 0) i = index + 1;
        }
    }

    /// <summary>The actual change of health by a hit or healing: positive reduces health, negative increases it.</summary>
    public int ProcessDamageAmount(Combatant receiver, Combatant? sender, int amount, int abilityId, int abilityType)
    {
        if (amount == 0) return 0;
        var shield = Status.StatusAmount(BodyStatus.Shield);
        var reduction = Status.StatusAmount(TrackedStatus.DamageReduction);
        // A negative shield blocks healing. Only a negative reduction counts here, and it
        // strengthens healing: -50 with -20 becomes -60. The result is limited to the missing
        // health, so at 90 of 100 it is -10.
        if (amount < 0) return shield < 0 ? 0 : Math.Max(amount - amount * Math.Min(reduction, 0) / 100, Health - MaxHealth);

        if (shield > 0) return 0;
        // The cap of 100 keeps a strong reduction from turning damage into healing, while a
        // negative one adds damage: 50 becomes 35 with 30, and 60 with -20. No more than the
        // current health is taken at this step.
        var capped = Math.Min(amount - amount * Math.Min(reduction, 100) / 100, Health);
        var type = abilityType < 0 ? DamageType.None : Tables.Abilities.Rows[abilityType].DamageType;
        // DamageTypeBonus works with negative numbers for damage, hence the two changes of sign.
        var result = -CombatUtilities.DamageTypeBonus(-capped, type, receiver.DamageType);
        // Leaves at least 1 health: with 20 health, a result of 25 becomes 19.
        if (Status.StatusAmount(BodyStatus.Unkillable) >= 1) result = Math.Min(result, Health - 1);
        var info = new DamageInfo(amount, result, abilityId, abilityType);
        // Effects learn of the hit before health changes, since the caller applies the result
        // later. Healing and shielded hits have returned earlier and are not reported. Indexing
        // instead of foreach tolerates effects that change the list.
        for (var i = 0; i < statusEffects.Count; i++) statusEffects[i].DamageRecieved(receiver, sender, info);
        return result;
    }

    /// <summary>
    /// Takes over ownership of the data. The previous record is released first, so the one already
    /// held must not be passed in again.
    /// </summary>
    public void SetBasicAddedEffect(StatusEffectData data)
    {
        ClearBasicAddedEffect();
        basicAddedEffect = data;
    }

    public void ClearBasicAddedEffect()
    {
        if (basicAddedEffect is not null) Accessors.Sim!.StatusEffectManager.ReleaseObject(basicAddedEffect);
        basicAddedEffect = null;
    }

    public void ApplyBasicAddedEffect(Combatant caster, Combatant target)
    {
        if (basicAddedEffect is not null && caster.TeamId != target.TeamId)
            CombatResolution.ResolveStatusEffect(caster, target, basicAddedEffect);
    }

    /// <summary>Effects may pass themselves on to a projectile that is about to fly.</summary>
    public void ProjectileScheduledForCreation(Combatant combatant, int projectileId, bool isBasic)
    {
        for (var i = 0; i < statusEffects.Count; i++) statusEffects[i].ProjectileScheduled(combatant, projectileId, isBasic);
    }

    /// <summary>Copies the values for the presentation, without the effects.</summary>
    public void Copy(CombatStats to)
    {
        // The raw fields are copied, not the properties: those include the modifiers that
        // Status.Copy brings along, which would then count twice.
        to.MaxHealth = MaxHealth;
        to.awareness = awareness;
        to.Health = Health;
        to.speedGear = speedGear;
        Status.Copy(to.Status);
    }
}
