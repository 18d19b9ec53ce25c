/*
 * Strips dispellable effects from the bearer once on attaching and again on each update, while
 * Modifier's Apply keeps StatusProtection raised between Attach and Detach.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Removes harmful effects from allies and helpful ones from enemies, as long as it is active.</summary>
public sealed class Dispell() : Modifier(StatusBehaviorID.Dispell, StatusTraits.DebuffFromEnemies)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        base.Attach(combatant, data);
        RemoveEffects(combatant, data);
    }

    public override void Update(Combatant combatant, StatusEffect effect) => RemoveEffects(combatant, effect.Data);

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Change(combatant, BodyStatus.StatusProtection, sign);

    static void RemoveEffects(Combatant combatant, StatusEffectData data)
    {
        var (stats, friendly, removed) = (combatant.CombatStats, data.CreatorTeamId == combatant.TeamId, false);
        // The index advances only past effects that stay, since a removal puts the next effect in
        // the same place.
        for (var i = 0; i < stats.NumberOfStatusEffects;)
        {
            var effect = stats.EffectFromIndex(i);
            // An effect goes when IsDebuff equals friendly: debuffs if the creator is on the
            // bearer's team, the others if he isn't.
            if (!effect.CanDispell || effect.IsDebuff(combatant) != friendly)
            {
                i++;
                continue;
            }
            CombatEvents.RemoveStatusEffect(combatant, i);
            removed = true;
        }
        if (removed) CombatEventsNonDamageHit.SendMessage(combatant, data.AbilityIndex, true);
    }
}
