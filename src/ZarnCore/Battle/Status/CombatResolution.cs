namespace ZarnCore;

/// <summary>Turns hits into changes of health, status effects and spawns. Damage is positive, healing negative.</summary>
public static partial class CombatResolution
{
    /// <summary>A target may have moved this many nodes out of range and is still hit.</summary>
    const int Leeway = 1;

    const int ShieldedSpellPercent = 30;

    /// <summary>Applies one hit of an ability with its damage and status effect. Returns false if it had no effect.</summary>
    public static bool ResolveCombatHit(Combatant caster, Combatant? target, AbilityTuningData tuning)
    {
        if (target is not { IsActive: true }) return false;
        var damages = tuning.IsValidDamageTarget(caster, target);
        if (damages) ResolveCombat(caster, target, tuning, GetBonusDamage(caster, target, tuning));
        var applied = tuning.IsValidStatusTarget(caster, target) && ResolveStatusEffect(caster, target, tuning);
        if (applied && !damages)
        {
            CombatEventsCombatantHealthChanged.SendMessage(
                target, 0, caster.AbilityId, caster.CurrentAbility.Rules.Index, caster);
        }
        if (!damages && !applied) return false;
        if (caster.Type == CombatantType.Projectile || tuning.HasOption(AbilityOptions.HitOnce)) caster.AbilityTrackingData.Add(target.Id);
        return true;
    }

    /// <summary>A bonus never turns damage into healing or healing into damage.</summary>
    public static int ResolveCombat(Combatant caster, Combatant target, AbilityTuningData tuning, int additionalDamage)
    {
        var power = tuning.GetPower(caster.TeamId, target);
        var total = power + additionalDamage;
        if (power > 0) total = Math.Max(total, 0);
        if (power < 0) total = Math.Min(total, 0);
        return ResolveCombat(caster, target, total);
    }

    /// <summary>Applies the caster's bonuses first.</summary>
    public static int ResolveCombat(Combatant caster, Combatant target, int damageDelta)
    {
        if (!target.IsActive) return 0;
        var ability = caster.CurrentAbility;
        damageDelta += damageDelta * caster.CombatStats.AttackPowerModifier / 100;
        if (caster.IsBasic(ability))
        {
            var basicModifier = caster.CombatStats.BasicAttackpowerModifier;
            caster.UsedBasicThisTurn = true;
            caster.CombatStats.ApplyBasicAddedEffect(caster, target);
            if (basicModifier != 0) damageDelta = damageDelta * basicModifier / 100;
        }
        if (target.SpellShielded && damageDelta >= 1 && (caster.Type == CombatantType.Spell || caster.FromSpell))
            damageDelta = Math.Max(damageDelta * ShieldedSpellPercent / 100, 1);
        return ResolveCombat(target, caster, damageDelta, caster.AbilityId, ability.Rules.Index);
    }

    public static int ResolveCombat(Combatant target, Combatant? source, int damageDelta, int abilityId, int abilityType)
    {
        var result = target.ProcessDamageAmount(source, damageDelta, abilityId, abilityType);
        ChangeHealth(target, -result, source is { SimOnly: true } ? -1 : abilityId, abilityType, source);
        return result;
    }

    /// <summary>Applies damage that one combatant has taken over from another.</summary>
    public static int ResolveCombat(Combatant caster, Combatant target, in DamageInfo info) =>
        target.IsActive ? ResolveCombat(target, caster, info.ModifiedDamage, info.AbilityId, info.AbilityType) : 0;

    public static void ResolveCombat(StatusEffect effect, Combatant target, int damageDelta)
    {
        if (target.IsActive) ResolveCombat(target, null, damageDelta, -1, effect.AbilityIndex);
    }

    /// <summary>One tick of a beam, whose damage grows while it is kept on the target.</summary>
    public static void ResolveChanneledHit(Combatant caster, Combatant target, AbilityTuningData tuning, int ticksActive)
    {
        if (!tuning.IsValidDamageTarget(caster, target) || ticksActive % tuning.SpawnTuning2 != 0) return;
        var percent = tuning.SpawnTuning1;
        if (ticksActive < tuning.SpawnTimeLimit) percent = ticksActive * (percent - 100) / tuning.SpawnTimeLimit + 100;
        ResolveCombat(caster, target, tuning.GetPower(caster.TeamId, target) * percent / 100);
        if (tuning.CanDamage(TargetValidations.Creator)) ResolveCombat(caster, caster, percent * tuning.CreatorPower / 100);
    }

    /// <summary>Applies the effects of an ability on its caster and on the caster's creator.</summary>
    public static void ResolveSpecialCombat(Combatant caster, AbilityTuningData tuning)
    {
        var self = caster.Type is not (CombatantType.Projectile or CombatantType.Spell) && caster.IsActive;
        var creator = CombatUtilities.GetCombatantFromId(caster.OwnerId) is { IsActive: true } active ? active : null;
        if (self && tuning.CanDamage(TargetValidations.Self)) ApplySelfDamage(caster, tuning);
        if (creator is not null && tuning.CanDamage(TargetValidations.Creator)) ApplyCreatorDamage(caster, tuning, creator);
        if (tuning.SpawningType != AbilitySpawnType.StatusEffect || tuning.SpawnID == 0) return;
        if (self && tuning.CanApplyStatus(TargetValidations.Self)) ResolveStatusEffect(caster, caster, tuning);
        if (creator is not null && tuning.CanApplyStatus(TargetValidations.Creator)) ResolveStatusEffect(caster, creator, tuning);
    }

    /// <summary>Ignores shields and everything else that reduces damage.</summary>
    public static void ApplySelfDamage(Combatant caster, AbilityTuningData tuning)
    {
        var (health, power) = (caster.CombatStats.Health, tuning.SelfPower);
        var keep = tuning.CanDamage(TargetValidations.CanKillSelf) ? 0 : 1;
        var amount = power < 1 ? Math.Max(power, health - caster.CombatStats.MaxHealth)
            : tuning.CanDamage(TargetValidations.SelfDamageAsPercent) ? Math.Min(Math.Max(keep, power * health / 100), health - keep)
            : Math.Min(health - keep, power);
        if (amount != 0) ChangeHealth(caster, -amount, -1, caster.CurrentAbility.Rules.Index, caster);
    }

    public static void ApplyCreatorDamage(Combatant caster, AbilityTuningData tuning, Combatant creator)
    {
        var (health, power) = (creator.CombatStats.Health, tuning.CreatorPower);
        var amount = power < 1 ? Math.Max(power, health - creator.CombatStats.MaxHealth) : Math.Min(health, power);
        if (amount != 0) ChangeHealth(creator, -amount, -1, caster.CurrentAbility.Rules.Index, caster);
    }

    /// <summary>Whether the target is still close enough for a blow that was aimed at it.</summary>
    /// <param name="rangeLeeway">How many nodes it may have moved out of range; below 0 it is hit wherever it is.</param>
    public static bool InHitRange(Combatant caster, Combatant? target, AbilityTuningData tuning, int rangeLeeway = Leeway)
    {
        if (target is null || rangeLeeway < 0) return target is not null;
        var position = caster.Position;
        return CombatantAI.InAoERange(position, target.GetClosestPoint(position), rangeLeeway + tuning.Range, tuning.AoEHeight, 0);
    }

    static void ChangeHealth(Combatant target, int delta, int abilityId, int abilityType, Combatant? source)
    {
        CombatEvents.ModifyHealth(target, delta, abilityId, abilityType, source);
        if (target.Dead) target.IsActive = false;
    }
}
