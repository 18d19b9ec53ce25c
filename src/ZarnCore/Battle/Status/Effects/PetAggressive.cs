/*
 * Runs in two phases told apart by UserData2: above 0 the pet is on its way as in Rally, and at 0
 * it has arrived and fights without being a pet.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Sends a pet to a marker, where it fights on its own for the time in the second value.</summary>
public sealed class PetAggressive() : Rally(StatusBehaviorID.PetAggressive)
{
    const int ResetToPet = 1;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        base.Attach(combatant, data);
        // The base sets 0, with which the pet could follow a hero; 1 sends it straight to the
        // marker.
        data.UserData3 = 1;
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (!IsOnItsWay(effect.Data) || SetRallyTarget(combatant, effect.Data, true, false)) return;
        if (CombatUtilities.GetCombatantFromId(effect.CreatorId) is not { IsActive: true } marker)
        {
            effect.Data.End();
            return;
        }
        marker.IsActive = false;
        // Ends the rally part now; Detach skips it later because UserData2 is 0 by then.
        base.Detach(combatant, effect.Data);
        (effect.RemainingDuration, effect.UserData2) = (effect.UserData2, 0);
        effect.UserData3 = combatant.IsPet ? ResetToPet : 0;
        combatant.IsPet = false;
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        if (IsOnItsWay(data)) base.Detach(combatant, data);
        else if (combatant.IsActive && data.UserData3 == ResetToPet) combatant.IsPet = true;
    }

    /// <summary>
    /// Rally's version would clear UserData3, which in the second phase tells Detach to make the
    /// bearer a pet again.
    /// </summary>
    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData) { }

    static bool IsOnItsWay(StatusEffectData data) => data.UserData2 > 0;
}
