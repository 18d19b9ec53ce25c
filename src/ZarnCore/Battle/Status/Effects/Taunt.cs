/*
 * Runs in two phases that UserData tells apart: above 0 it counts the remaining ticks of the stun,
 * at 0 the bearer is taunted. Attach and Refresh set the phase, Update counts down and then keeps
 * the bearer on the creator, and Detach undoes the phase that is active. Begin switches the
 * behaviour and Face the target.
 */
namespace ZarnCore.StatusEffects;

/// <summary>The bearer has to attack the creator. With the first value he is stunned for a moment before.</summary>
public sealed class Taunt() : BaseStatusBehavior(StatusBehaviorID.Taunt, StatusTraits.Debuff | StatusTraits.Order)
{
    public override bool Stuns(StatusEffectData data) => data.UserData > 0;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        if (CombatUtilities.GetCombatantFromId(data.CreatorId) is not { Dead: false } creator)
        {
            // Without a living creator no stun begins, and 0 keeps Stuns and Detach from acting as
            // if one had.
            data.UserData = 0;
            return;
        }
        Begin(combatant, data);
        Face(combatant, creator);
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (effect.UserData > 0)
        {
            // With 2, the first update leaves 1 and returns; the second reaches 0 and goes on to
            // the taunt in the same tick.
            if (--effect.UserData > 0) return;
            Begin(combatant, effect.Data);
            CombatEventsStatusEffectApplied.SendMessage(combatant, -1, -1, 0, 0);
        }
        var status = combatant.CombatStats.Status;
        // A creator in stealth is treated like a dead one.
        if (CombatUtilities.GetCombatantFromId(effect.CreatorId) is { Dead: false } creator
            && creator.CombatStats.Status.StatusAmount(BodyStatus.Stealth) <= 0)
        {
            // Taunts again once another behaviour, such as a foreign stun, is over.
            if (status.BehaviorStatus == BehaviorStatus.Normal) status.ApplyBehavior(BehaviorStatus.Taunted);
            if (status.BehaviorStatus == BehaviorStatus.Taunted && combatant.TargetCombatant is not { IsObstacle: true })
                Face(combatant, creator);
        }
        else if (status.BehaviorStatus == BehaviorStatus.Taunted)
        {
            // Only a taunted bearer is released early; under another behaviour the effect stays.
            status.RemoveBehavior(BehaviorStatus.Taunted);
            combatant.ResetTarget(true);
            effect.Data.End();
        }
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        if (data.UserData > 0) combatant.CombatStats.EndStun();
        else combatant.CombatStats.Status.RemoveBehavior(BehaviorStatus.Taunted);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        base.Refresh(current, combatant, newData);
        var wasStunned = current.UserData > 0;
        current.UserData = newData.UserData;
        // Compares the phases, not the values: from 2 to 5 only the count changes, from 0 to 3 a
        // stun begins.
        if (current.UserData > 0 != wasStunned) Begin(combatant, current.Data);
    }

    /// <summary>Begins the stun or the attack. A stun by another effect isn't shortened.</summary>
    static void Begin(Combatant combatant, StatusEffectData data)
    {
        var stats = combatant.CombatStats;
        stats.EndStun();
        if (data.UserData > 0) stats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        else if (stats.BehaviorStatus != BehaviorStatus.Stunned) stats.Status.ApplyBehavior(BehaviorStatus.Taunted);
    }

    static void Face(Combatant combatant, Combatant creator)
    {
        // The ability is interrupted only if the target really has to change, not in each update.
        if (combatant.TargetCombatantId == creator.Id || !combatant.InteruptAbility()) return;
        combatant.SetTarget(creator, false, false);
        CombatantTargetSetEvent.SendMessage(combatant);
        combatant.Reset();
    }
}
