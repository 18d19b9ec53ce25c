/*
 * Shows damage, healing and death, and holds back the changes whose projectile is still flying.
 * CacheHealthChange keeps these in healthChanges until the release of a projectile plays them
 * through ApplyCachedProjectileDamage; the others go through RegisterHealthChange. Both ways end
 * in DoHealthChangeVFX, which flashes, changes the shown health and tells of a death. Since the
 * simulation runs ahead of what is seen, RemoveRenderer lets a combatant die only when no hit on
 * it is still waiting.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

public sealed partial class CombatRenderer
{
    /// <summary>A change of health that isn't shown yet.</summary>
    sealed record HealthChange(int CombatantId, int HealthDelta, KnockBack.Direction KnockBackDirection);

    static readonly Vector3 HitColor = new(1, 0, 0), HealColor = new(0.1f, 0.8f, 0.2f);

    /// <summary>The changes that flying projectiles will cause, by the id of the ability's execution.</summary>
    readonly Dictionary<int, List<HealthChange>> healthChanges = [];

    /// <summary>Returns true if the change is kept until its projectile arrives.</summary>
    internal bool CacheHealthChange(BaseObject target, int delta, int abilityId, int ability, KnockBack.Direction direction)
    {
        // Nothing is kept without a visible projectile that carries this execution, because only
        // the release of a projectile plays the kept changes.
        if (abilityId == INVALIDABILITY
            || Tables.AbilityLooks.At(ability).IsInstant
            || !projectileContainer.Visible.Exists(projectile => projectile.Carries(abilityId)))
        {
            return false;
        }
        if (!healthChanges.TryGetValue(abilityId, out var changes)) healthChanges[abilityId] = changes = [];
        changes.Add(new(target.RenderObject.Id, delta, direction));
        return true;
    }

    /// <summary>Changes the health at once and without a flash.</summary>
    internal void ChangeStartingHealth(Combatant combatant, int delta) => GetSpawnedObject(combatant.Id)?.ChangeHealth(delta);

    void ApplyCachedProjectileDamage(Projectile projectile)
    {
        while (projectile.GetAndRemoveFirstDamageData() is { } attack)
        {
            // The entry is removed as it is played. If two projectiles carry the same execution,
            // the first to arrive shows all its changes and the second finds none, so no hit
            // counts twice.
            if (!healthChanges.Remove(attack.AbilityId, out var changes)) continue;
            foreach (var change in changes)
                if (GetSpawnedObject(change.CombatantId) is { } target)
                    DoHealthChangeVFX(target, attack.AbilityType, change.HealthDelta, statusTick: false, change.KnockBackDirection);
        }
    }

    /// <summary>
    /// A change that belongs to no execution of an ability is taken for the tick of a status.
    /// </summary>
    void RegisterHealthChange(BaseObject target, int delta, int abilityId, int ability, KnockBack.Direction direction) =>
        DoHealthChangeVFX(target, ability, delta, statusTick: abilityId == INVALIDABILITY, direction);

    void DoHealthChangeVFX(BaseObject target, int ability, int delta, bool statusTick, KnockBack.Direction direction)
    {
        var look = Tables.AbilityLooks.At(ability);
        var customFlash = look.Has(AbilityRenderingOptions.UseCustomHitFlashColor);
        // An ability with its own flash color flashes even if it changes no health. Otherwise
        // healing flashes green and damage red.
        if (delta != 0 || customFlash)
        {
            (target.RenderObject as CombatantRenderObject)
                ?.SetDamageHighlightTime(customFlash ? Light.Of(look.Color) : delta > 0 ? HealColor : HitColor);
        }
        if (delta == 0)
        {
            if (target is StationaryObject thing) ShowHandedOn(thing);
            return;
        }
        if (!statusTick) cardTrail.Reach(target, ability);
        if (ability != INVALIDABILITY) DoAbilityHitVFX(target, ability, statusTick);
        target.ChangeHealth(delta);
        // The push grows with the share of health lost: a delta of -30 with a MaxHealth of 120
        // gives 0.25. Without the cast this could become a division of integers and give 0.
        if (delta < 0) target.RenderObject.ApplyKnockBack(direction, -(float)delta / target.MaxHealth);
        // The pools are looked at only if floatingTexts exists, so wherever there are floating
        // texts there must be health bar pools too.
        floatingTexts?.Show(target, delta, ability, delta < 0 && HitsEspecially(target, ability), healthBarPools!.Seen);
        if (target.IsDead) TellDead(target);
    }

    /// <summary>A brazier that is struck hurts the seat instead: its fire leaps there.</summary>
    void ShowHandedOn(StationaryObject struck)
    {
        var link = CombatUtilities.GetCombatantFromId(struck.RenderObject.Id)?.CombatStats.EffectFromID(StatusBehaviorID.DamageTransfer);
        // Whoever created the effect receives the damage. If he isn't shown, there is nowhere for
        // the fire to leap.
        if (link is null || GetSpawnedObject(link.CreatorId) is not { } bearer) return;
        struck.RenderObject.SetDamageHighlightTime(HitColor);
        var (from, to) = (struck.RenderObject.MyTargetPoint, bearer.RenderObject.MyTargetPoint.Position);
        CombatVFXManager.Instance.CreateFiniteVFX("Fire_Leaps", from, default, struck, VFX.VFXType.Hit)?.SceneObject.Transform.Rotation =
            Maths.AngleAxis(to.X > from.Position.X ? -90 : 90, Vector3.UnitZ);
    }

    /// <summary>The combatant was removed from the battle, but hits on it may not have been shown yet.</summary>
    void RemoveRenderer(BaseObject shown, bool died)
    {
        shown.DeadInTheSimulation = true;
        var keep = isInCombat && shown is StationaryObject thing && thing.Options.HasFlag(StationaryRenderingOptions.KeepRendererOnDeath);
        // Whoever leaves without dying is released at once, unless his object is to be kept. If he
        // died but hits are still to come, nothing happens here: the hit that takes his last
        // health calls TellDead.
        if (!keep && !died) ReleaseImmediately(shown);
        else if (keep || shown.IsDead) TellDead(shown);
        else if (!IsStillToBeHit(shown.RenderObject.Id))
        {
            // No hit is left that could empty the health bar, so the rest goes at once: with 12
            // left, the change is -12.
            shown.ChangeHealth(-shown.Health);
            TellDead(shown);
        }
    }

    /// <summary>
    /// A hit may wait in two places: in healthChanges for its projectile, or in the queue of events
    /// for its time.
    /// </summary>
    bool IsStillToBeHit(int combatantId) =>
        healthChanges.Values.Any(changes => changes.Exists(change => change.CombatantId == combatantId))
        || queuedEvents?.QueuedEvents.Any(waiting =>
                waiting.Type == CombatEventType.CombatantHealthChanged && waiting.CombatantId == combatantId) == true;

    /// <summary>The death of a raid's last hero is shown in the closing scene.</summary>
    void TellDead(BaseObject shown)
    {
        if (Defensive || shown is not Character hero || !IsLastHero(hero)) shown.Dead();
    }

    void ReleaseImmediately(BaseObject shown)
    {
        switch (shown)
        {
            case Character character:
                if (character.RenderObject.IsFollowed) CombatRendererEventsHeroKilled.SendMessage(character.RenderObject.Id);
                characterContainer.Release(character);
                break;
            case StationaryObject thing:
                staticContainer.Release(thing);
                break;
            case Projectile projectile:
                // The hits have to be shown before the projectile goes back to its pool, because
                // its list of attacks leads to them.
                ApplyCachedProjectileDamage(projectile);
                projectileContainer.Release(projectile);
                break;
        }
    }
}
