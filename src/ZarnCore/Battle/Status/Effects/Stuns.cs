/*
 * Takes away the bearer's control by applying the behaviour Stunned on attach and calling EndStun
 * on detach. Stun holds this pair, and the kinds derived from it change the traits or add steps of
 * their own around it. StartDelay is based on Modifier instead, so it repeats the pair itself and
 * combines it with three counters and the occupation of the node.
 */
namespace ZarnCore.StatusEffects;

public class Stun(StatusBehaviorID id, StatusTraits traits) : BaseStatusBehavior(id, traits)
{
    public Stun() : this(StatusBehaviorID.Stun, StatusTraits.Debuff | StatusTraits.Order) { }

    public override bool Stuns(StatusEffectData data) => true;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        // The target is dropped only if InteruptAbility returns true; otherwise this method leaves
        // it alone.
        if (combatant.InteruptAbility()) combatant.ResetTarget(true);
    }

    public override void Detach(Combatant combatant, StatusEffectData data) => combatant.CombatStats.EndStun();
}

/// <summary>The bearer can't attack for a moment.</summary>
public sealed class ShockStun() : Stun(StatusBehaviorID.ShockStun, StatusTraits.Debuff | StatusTraits.Order)
{
    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        base.Detach(combatant, data);
        combatant.SetBasicsOnCooldown();
    }
}

/// <summary>Ends with the first hit, even if it does no damage.</summary>
public sealed class BreakableStun() : Stun(StatusBehaviorID.BreakableStun, StatusTraits.Debuff | StatusTraits.Order)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        base.Attach(combatant, data);
        // Drops the target even if InteruptAbility returned false in the base method.
        combatant.ResetTarget(true);
    }

    /// <summary>
    /// Sets the remaining duration to -1, which StatusEffect.Expired accepts for unlimited effects,
    /// too.
    /// </summary>
    public override void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info) =>
        effect.Data.End();
}

/// <summary>Stops a combatant while the path of the raiders is shown.</summary>
public sealed class Disabled() : Stun(StatusBehaviorID.Disabled, StatusTraits.Order | StatusTraits.Unlimited);

/// <summary>
/// Attackers who enter later wait at their place. Until then they are invisible, can't be hit, and don't occupy the place.
/// </summary>
public sealed class StartDelay() : Modifier(StatusBehaviorID.StartDelay, StatusTraits.Undispellable | StatusTraits.Order)
{
    public override bool Stuns(StatusEffectData data) => true;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        ((CombatCharacter)combatant).SetNodeOccupation(false);
        combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        base.Attach(combatant, data);
        CombatEventStartDelay.SendMessage(combatant, data.RemainingDuration);
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        // The place wasn't occupied during the delay, so another may stand there now. The move has
        // to come before SetNodeOccupation(true), which should apply to the new node. Without a
        // free node he stays and occupies his own.
        if (!CombatUtilities.CanOccupyLocation(combatant, combatant.Node)
            && AStarInterface.GetClosestUnoccipiedNode(combatant.Position, combatant.IsFlying) is { } free)
            CombatEvents.Move(combatant, free, SpecialMovementType.Teleport, true);
        ((CombatCharacter)combatant).SetNodeOccupation(true);
        combatant.CombatStats.EndStun();
        base.Detach(combatant, data);
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        Change(combatant, BodyStatus.MindShield, sign);
        Change(combatant, BodyStatus.Shield, sign);
        Change(combatant, BodyStatus.Stealth, sign);
    }
}
