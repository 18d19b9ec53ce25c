/*
 * Turns the events of the simulation into what is seen, once their time has come. Show finds the
 * combatant's object, unpacks the event's four numbers and hands them to the method for its type.
 * Attacks, buffs and hits look up their effects in Tables.AbilityLooks, where an empty name means
 * that there is nothing to show. Events depend on their order: AbilityTriggered marks a character,
 * and the attack that follows reads the mark to begin a card trail.
 */
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

public sealed partial class CombatRenderer
{
    /// <summary>Shows an event whose time has come. Events for invisible combatants are skipped.</summary>
    internal void Show(QueuedEvent due)
    {
        if (GetSpawnedObject(due.CombatantId) is not { } shown) return;
        // The meaning of the numbers changes with the type. For a change of health they are the
        // delta, the execution, the ability and the direction; for an attack the target, the
        // ability, the duration and the execution. For buffs b is the ability, c the duration and
        // d the source, which is why d is passed before c.
        var (a, b, c, d) = (due.UserData0, due.UserData1, due.UserData2, due.UserData3);
        var character = shown as Character;
        switch (due.Type)
        {
            // For anything but a character this matches no case, and the event is ignored.
            case CombatEventType.AbilityTriggered when character is not null:
                (character.AbilityTriggered, character.AbilityDirection) = (true, d);
                break;
            case CombatEventType.CombatantRemoved: RemoveRenderer(shown, died: d == 1); break;
            case CombatEventType.CombatantHealthChanged: RegisterHealthChange(shown, a, b, c, (KnockBack.Direction)d); break;
            case CombatEventType.CombatantStartAbility: Attack(shown, a, b, c, d); break;
            case CombatEventType.CombatantTriggerTime: TriggerTimeHit(shown, b); break;
            case CombatEventType.CombatantMoved:
                shown.MoveToPosition(new(a, b, c), (MovementOptions)d, ZarnCore.Accessors.Sim!.Turn);
                break;
            case CombatEventType.BuffApplied: UpdateBuff(shown, b, d, c, applied: true); break;
            case CombatEventType.BuffRemoved: UpdateBuff(shown, b, d, c, applied: false); break;
            case CombatEventType.BuffRefreshed: RefreshBuff(shown, b, d, c); break;
            // The current turn counts as well: with a = 2 the countdown lasts 3 turns.
            case CombatEventType.DeathCountdown:
                (shown.RenderObject as CombatantRenderObject)?.DeathCountdownTime = (a + 1) * SecondsPerTurn;
                break;
            // Has to stand before the case without a condition, which takes the remaining
            // interruptions.
            case CombatEventType.AbilityInterupted when a == 1: (shown as CombatantObject)?.CompleteAbility(); break;
            case CombatEventType.AbilityInterupted: (shown as CombatantObject)?.InteruptAttack(); break;
            case CombatEventType.StatsChanged: UpdateStats(shown); break;
            case CombatEventType.NonDamageHit:
                // The tick of a status, b == 1, isn't a new hit of the card, so it leaves the
                // trail alone.
                if (b == 0) cardTrail.Reach(shown, a);
                DoAbilityHitVFX(shown, a, statusTick: b == 1);
                break;
            case CombatEventType.CombatantWin: character?.PlayCheerAnim(); break;
            case CombatEventType.CombatantDefeat: character?.PlayDefeatAnim(); break;
            case CombatEventType.CombatantTie: character?.PlayBoredAnim(); break;
            case CombatEventType.CooldownTriggered: (shown as StationaryObject)?.CooldownTriggered(a, b); break;
            case CombatEventType.CooldownChanged: (shown as StationaryObject)?.CooldownChanged(a); break;
            case CombatEventType.ScaleChanged: character?.RenderObject.ChangeScale(a, plump: b == 1); break;
            case CombatEventType.CombatantSecondaryHealthBarChanged: shown.SetSecondaryHealthBar(a, b, c == 1); break;
        }
    }

    void Attack(BaseObject shown, int targetId, int ability, int duration, int abilityId)
    {
        // Spells count only for the attacker's team, and characters only when their ability was
        // triggered.
        if (shown is Character { AbilityTriggered: true } or Spell { TeamId: Constants.AttackerTeamID }) cardTrail.Begin(shown, ability);
        ShowEffect(shown, Tables.AbilityLooks.At(ability).CastEffect, VFX.VFXType.Cast);
        // The target is null if it isn't shown, or no longer.
        shown.StartAttack(GetSpawnedObject(targetId), abilityId, ability, duration);
    }

    void TriggerTimeHit(BaseObject shown, int ability)
    {
        var look = Tables.AbilityLooks.At(ability);
        // With this option the trigger effect belongs to the status on the caster, and
        // StatusEffectOf returns it there. Here it would be seen a second time.
        if (look.TriggerEffect == "" || look.Has(AbilityRenderingOptions.TriggerVFXForCasterStatus)) return;
        CombatVFXManager.Instance.CreateTriggerVFX(
            look.TriggerEffect, shown.RenderObject.Id, shown.RenderObject.RenderParent.Transform, default, shown);
    }

    static void UpdateStats(BaseObject shown)
    {
        // Nothing is copied for a combatant that the simulation no longer knows.
        if (shown is CombatantObject fighter && CombatUtilities.GetCombatantFromId(shown.RenderObject.Id) is { } combatant)
            combatant.CombatStats.Copy(fighter.Stats);
    }

    void UpdateBuff(BaseObject shown, int ability, int source, int duration, bool applied)
    {
        // Comes before the search for an effect, because a buff without one can change the stats
        // too.
        UpdateStats(shown);
        if (applied) cardTrail.Reach(shown, ability);
        if (StatusEffectOf(shown, ability, source) is not { Length: > 0 } effect) return;
        if (applied)
            CombatVFXManager.Instance.StartInfiniteVFX(
                shown.RenderObject.Id, shown.RenderObject.RenderParent.Transform, effect, shown, VFX.VFXType.Status, duration);
        else CombatVFXManager.Instance.EndInfiniteVFX(shown.RenderObject.Id, effect);
    }

    static void RefreshBuff(BaseObject shown, int ability, int source, int duration)
    {
        UpdateStats(shown);
        if (StatusEffectOf(shown, ability, source) is { Length: > 0 } effect)
            CombatVFXManager.Instance.RefreshStatusVFX(shown.RenderObject.Id, effect, duration);
    }

    /// <summary>Some abilities have a different effect on their own user.</summary>
    static string StatusEffectOf(BaseObject shown, int ability, int source)
    {
        var look = Tables.AbilityLooks.At(ability);
        return source == shown.RenderObject.Id && look.Has(AbilityRenderingOptions.TriggerVFXForCasterStatus)
            ? look.TriggerEffect
            : look.StatusEffect;
    }

    static void ShowEffect(BaseObject shown, string effect, VFX.VFXType type)
    {
        if (effect.Length > 0)
            CombatVFXManager.Instance.CreateFiniteVFX(effect, shown.RenderObject.RenderParent.Transform, default, shown, type);
    }

    /// <summary>
    /// The check for negative numbers comes first, because a change of health may come without an
    /// ability, and the number is used as an index into the rows.
    /// </summary>
    static bool HitsEspecially(BaseObject target, int ability) =>
        ability >= 0 && CombatUtilities.UseDamageTypeBonus(Tables.Abilities.Rows[ability].DamageType, target.DamageType);

    static void DoAbilityHitVFX(BaseObject shown, int ability, bool statusTick)
    {
        var look = Tables.AbilityLooks.At(ability);
        // A tick wins over the bonus: a status that hits a weak spot still shows StatusTickEffect.
        // HitsEspecially decides only between the two effects of a direct hit.
        var effect = statusTick ? look.StatusTickEffect : HitsEspecially(shown, ability) ? look.BonusHitEffect : look.HitEffect;
        // An object without a Render shows the effect at its parent instead.
        var at = shown.RenderObject.Render?.Transform ?? shown.RenderObject.RenderParent.Transform;
        if (effect.Length > 0) CombatVFXManager.Instance.CreateFiniteVFX(effect, at, default, shown, VFX.VFXType.Hit);
    }
}
