/*
 * Makes the bearer run to a rally target and ends itself in the first update in which
 * SetRallyTarget returns false. Attach raises MindShield for the time of the run, and Detach
 * lowers it again.
 */
namespace ZarnCore.StatusEffects;

/// <summary>The bearer runs to a weapon and takes it, and ignores everything else until then.</summary>
public sealed class WeaponRally()
    : RallyOrder(StatusBehaviorID.WeaponRally, StatusTraits.Undispellable | StatusTraits.Order | StatusTraits.Unlimited)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        SetOff(combatant);
        Change(combatant, BodyStatus.MindShield, 1);
        SetRallyTarget(combatant, data, false, true);
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (!SetRallyTarget(combatant, effect.Data, false, true)) effect.Data.End();
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        CombatEventEnableAlternateRun.SendMessage(combatant, false);
        CombatEventEnableAlternateIdle.SendMessage(combatant, false);
        Halt(combatant);
        Change(combatant, BodyStatus.MindShield, -1);
        // Happens however the effect ends; a creator who is no longer found is skipped.
        CombatUtilities.GetCombatantFromId(data.CreatorId)?.IsActive = false;
        RestoreTarget(combatant);
    }
}
