/*
 * Implements the effects on attack speed, some of which also change movement or power. The base
 * class reports the cooldown after each attach and refresh, and the subclasses supply Apply.
 * There, sign multiplies each amount, so the same code applies a change and takes it back.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Changes how fast the bearer attacks, and sends an event for the display of his cooldown.</summary>
public abstract class AttackSpeedModifier(StatusBehaviorID id, StatusTraits traits = StatusTraits.None) : Modifier(id, traits)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        // Runs first, so that the cooldown reported next includes the new speed.
        base.Attach(combatant, data);
        TellCooldown(combatant);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        base.Refresh(current, combatant, newData);
        TellCooldown(combatant);
    }

    static void TellCooldown(Combatant combatant) =>
        CombatEventsCooldownChanged.SendMessage(combatant, combatant.GetCurrentAbilityCooldown());
}

public sealed class HasteAttack() : AttackSpeedModifier(StatusBehaviorID.HasteAttack)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        combatant.AdjustCombatSpeed(sign * data.UserData, false);
}

public sealed class SlowAll() : AttackSpeedModifier(StatusBehaviorID.SlowAll, StatusTraits.Debuff)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        // Lowers movement by one when applied and raises it again when removed. SpeedGear limits
        // the sum, not the single changes, so each one must be taken back.
        Change(combatant, BodyStatus.MovementSpeed, -sign);
        // The amount has the same sign as in HasteAttack; only the last argument tells slowing
        // from hastening.
        combatant.AdjustCombatSpeed(sign * data.UserData, true);
    }
}

public sealed class AttackSpeedAndHaste() : AttackSpeedModifier(StatusBehaviorID.AttackSpeedAndHaste)
{
    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) =>
        PassOn(effect, projectileId);

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        combatant.AdjustCombatSpeed(sign * data.UserData, false);
        // Cancels one SlowAll: +1 and -1 leave the gear unchanged.
        Change(combatant, BodyStatus.MovementSpeed, sign);
    }
}

public sealed class AttackSpeedAndPower() : AttackSpeedModifier(StatusBehaviorID.AttackSpeedAndPower)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        base.Attach(combatant, data);
        // Sent here and not in Apply, which also runs to take the effect back.
        CombatEventsAlterScale.SendMessage(combatant, 1, true);
    }

    /// <summary>
    /// Passed to every projectile, basic or not, because a projectile's hit uses the power modifier
    /// of its own CombatStats.
    /// </summary>
    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) =>
        PassOn(effect, projectileId);

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        combatant.AdjustCombatSpeed(sign * data.UserData, false);
        // UserData holds the speed and UserData2 the power in percent: as the strongest bonus and
        // without a penalty, 25 turns a hit of 40 into 50.
        Bonus(combatant, TrackedStatus.AttackPower, sign * data.UserData2);
    }
}
