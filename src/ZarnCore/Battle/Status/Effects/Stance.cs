/*
 * Switches a combatant to another set of attacks for as long as the stance lasts. Attach removes
 * the previous stance, applies the range of vision through Modifier and sets the abilities from
 * the stance's group; Detach restores the starting ones and removes the effects that came from the
 * stance. With RemovalType.Damage, RemainingDuration isn't time but the damage that the stance can
 * still take, which DamageRecieved lowers and reports.
 */
namespace ZarnCore.StatusEffects;

/// <summary>
/// Gives the bearer other attacks and another range of vision. He can have only one stance at a time. The first value tells what ends it,
/// the second is the level of the attacks, the third the range of vision.
/// </summary>
public sealed class Stance() : Modifier(StatusBehaviorID.Stance, StatusTraits.Undispellable)
{
    public enum Type { Defensive, Offesive, Support }

    public enum RemovalType { Time, Damage, Permanent }

    /// <summary>
    /// Positions in the ability group of the stance's row, so the order must match the tables.
    /// </summary>
    enum AbilityTypeIndex { Primary, Secondary, OnSet }

    /// <summary>
    /// A second stance has to get as far as Attach, which then removes the first one itself.
    /// </summary>
    public override bool AllowMultiple => true;

    public override bool HasUnlimitedDuration(StatusEffectData data) => data.UserData != (int)RemovalType.Time;

    /// <summary>The ability that begins the stance and has its targets, or 0.</summary>
    public static int GetTargetingAbilityID(AbilityTuningData tuning) =>
        tuning.Rules.Group?[(int)AbilityTypeIndex.OnSet] ?? 0;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        // Has to come first: the Detach of the old stance sets the starting attacks, which would
        // overwrite the new ones.
        CombatEvents.RemoveStatusEffect(combatant, Id);
        base.Attach(combatant, data);
        if (IsEndedByDamage(data)) TellEndurance(combatant, data);
        var stance = Tables.Abilities.Rows[data.AbilityIndex];
        if (stance.Group is { } abilities)
        {
            // In the row of a stance the two validation fields hold the targeting of the primary
            // and the secondary attack, hence the casts.
            combatant.SetStanceAbilities(
                abilities[(int)AbilityTypeIndex.Primary], (TargetingBehaviors)stance.DamageValidation,
                abilities[(int)AbilityTypeIndex.Secondary], (TargetingBehaviors)stance.StatusValidation,
                abilities[(int)AbilityTypeIndex.OnSet], data.UserData2);
        }
        TellStance(combatant, data, true);
    }

    public override void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info)
    {
        // Hits without damage don't count, and neither do those after the endurance is used up.
        if (!IsEndedByDamage(effect.Data) || effect.RemainingDuration < 1 || info.ModifiedDamage < 1) return;
        // From 30, a hit of 12 leaves 18; another of 20 gives -2 and ends the stance.
        effect.RemainingDuration -= info.ModifiedDamage;
        if (effect.RemainingDuration < 1) effect.Data.End();
        TellEndurance(receiver, effect.Data);
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        base.Detach(combatant, data);
        var stats = combatant.CombatStats;
        // The index stands still after a removal, because the next effect moves into its place.
        for (var i = 0; i < stats.NumberOfStatusEffects;)
        {
            if (stats.EffectFromIndex(i).Data.FromStance) CombatEvents.RemoveStatusEffect(combatant, i);
            else i++;
        }
        combatant.SetStartingBasics();
        TellStance(combatant, data, false);
        // Only a stance that reported its endurance in Attach has to take the report back.
        if (IsEndedByDamage(data)) CombatEventsCombatantSecondaryHealthChanged.SendMessage(combatant, 1, 1, false);
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.AwarenessOverride, sign * data.UserData3);

    static bool IsEndedByDamage(StatusEffectData data) => data.UserData == (int)RemovalType.Damage;

    static void TellEndurance(Combatant combatant, StatusEffectData data) =>
        CombatEventsCombatantSecondaryHealthChanged.SendMessage(combatant, data.RemainingDuration, data.InitialDuration, true);

    static void TellStance(Combatant combatant, StatusEffectData data, bool begins) =>
        CombatEventsCombatantStanceChanged.SendMessage(combatant, Tables.Abilities.Rows[data.AbilityIndex].SelfPower, begins);
}
