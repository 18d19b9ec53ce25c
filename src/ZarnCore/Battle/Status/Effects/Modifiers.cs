/*
 * Holds the base for effects that change a property for as long as they last, and the plain
 * effects built on it. Attach calls Apply with 1 and Detach with -1, so a subclass writes the
 * change once and multiplies it by the sign. This only cancels out if the values that Apply reads
 * from the data are the same in both calls. Subclasses that also override Attach or Detach must
 * call the base method, or the change is made or undone only once.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Changes properties of its bearer, and undoes the change when it ends.</summary>
public abstract class Modifier(StatusBehaviorID id, StatusTraits traits = StatusTraits.None) : BaseStatusBehavior(id, traits)
{
    public override void Attach(Combatant combatant, StatusEffectData data) => Apply(combatant, data, 1);
    public override void Detach(Combatant combatant, StatusEffectData data) => Apply(combatant, data, -1);

    /// <param name="sign">1 when the effect begins, -1 when it ends.</param>
    protected abstract void Apply(Combatant combatant, StatusEffectData data, int sign);
}

public sealed class Haste() : Modifier(StatusBehaviorID.Haste)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.MovementSpeed, sign);
}

/// <summary>
/// Moves the same MovementSpeed status as Haste, in the opposite direction, so one of each cancels
/// out.
/// </summary>
public sealed class Slow() : Modifier(StatusBehaviorID.Slow, StatusTraits.Debuff)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.MovementSpeed, -sign);
}

public sealed class Shielded() : Modifier(StatusBehaviorID.Shielded)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.Shield, sign);
}

public sealed class Unkillable() : Modifier(StatusBehaviorID.Unkillable)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.Unkillable, sign);
}

public sealed class Stealth() : Modifier(StatusBehaviorID.Stealth)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.Stealth, sign);
}

public sealed class DamageReduction() : Modifier(StatusBehaviorID.DamageReduction)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Bonus(combatant, TrackedStatus.DamageReduction, sign * data.UserData);
}

/// <summary>
/// The counterpart of DamageReduction: it puts a penalty on the same tracked status, so a hit does
/// more damage.
/// </summary>
public sealed class DamageIncrease() : Modifier(StatusBehaviorID.DamageIncrease, StatusTraits.Debuff)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Penalty(combatant, TrackedStatus.DamageReduction, sign * data.UserData);
}

/// <summary>The attacker gets action points faster.</summary>
public sealed class APBonus() : Modifier(StatusBehaviorID.APBonus)
{
    /// <summary>
    /// The message names no combatant, so the bonus isn't tied to the bearer; he only determines
    /// how long it lasts.
    /// </summary>
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        ActionPointAddBaseBonusPercent.SendMessage(sign * data.UserData);
}

/// <summary>The bearer is smaller, does less damage and takes more.</summary>
public sealed class Shrink() : Modifier(StatusBehaviorID.Shrink)
{
    /// <summary>
    /// Projectiles are combatants of their own, so the bearer's lower attack power has to be passed
    /// on to them. isBasic is ignored: basic attacks and abilities are treated alike.
    /// </summary>
    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) =>
        PassOn(effect, projectileId);

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        // UserData weakens his attacks and UserData2 his defence, so the two can be tuned
        // separately.
        Penalty(combatant, TrackedStatus.AttackPower, sign * data.UserData);
        Penalty(combatant, TrackedStatus.DamageReduction, sign * data.UserData2);
        // The sign is reversed because the bearer gets smaller at the beginning (-1) and grows
        // back at the end (1).
        CombatEventsAlterScale.SendMessage(combatant, -sign, false);
    }
}

/// <summary>Heroes walk faster while they have no enemy to fight.</summary>
public sealed class HasteOutOfCombat() : Modifier(StatusBehaviorID.HasteOutOfCombat, StatusTraits.Undispellable | StatusTraits.Unlimited)
{
    public override void Update(Combatant combatant, StatusEffect effect)
    {
        // Ending the effect instead of pausing it leaves the speed to Detach, so it is taken back
        // just once.
        if (combatant.TargetType == TargetType.Engaged) effect.Data.End();
    }

    /// <summary>
    /// A hit ends it even if he has no engaged target yet, and whatever the amount of damage is.
    /// </summary>
    public override void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info) =>
        effect.Data.End();

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.MovementSpeed, sign);
}
