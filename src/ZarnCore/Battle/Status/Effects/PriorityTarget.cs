/*
 * Marks the bearer as the priority target of his team by message and can stun him at first, with
 * UserData as the countdown of the stun, which runs apart from the effect's own duration.
 */
namespace ZarnCore.StatusEffects;

/// <summary>All enemies attack the bearer. The first value is how long he is stunned at the beginning.</summary>
public sealed class PriorityTarget() : BaseStatusBehavior(StatusBehaviorID.PriorityTarget, StatusTraits.Debuff)
{
    public override bool Stuns(StatusEffectData data) => data.UserData > 0;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        if (data.UserData > 0) combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        Mark(combatant, true);
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (effect.UserData < 1) return;
        // If something else has ended the stun, the countdown drops to 0 at once, so that a later
        // stun from another source isn't cut short here.
        effect.UserData = combatant.BehaviorStatus == BehaviorStatus.Stunned ? effect.UserData - 1 : 0;
        if (effect.UserData == 0) combatant.CombatStats.EndStun();
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        if (data.UserData > 0) combatant.CombatStats.EndStun();
        // The mark stays while another effect of this kind is still on him.
        if (!combatant.CombatStats.HasStatus(Id)) Mark(combatant, false);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        base.Refresh(current, combatant, newData);
        var wasStunned = current.UserData > 0;
        // The new stun replaces the rest of the old one, even if it is shorter; 0 ends it.
        current.UserData = newData.UserData;
        if (current.UserData > 0) combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        else if (wasStunned) combatant.CombatStats.EndStun();
        Mark(combatant, true);
    }

    static void Mark(Combatant combatant, bool on) => CombatEventSetPriorityTarget.SendMessage(combatant.TeamId, combatant.Id, on);
}
