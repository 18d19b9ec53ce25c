/*
 * Four ability behaviours that bring something new into the fight or hand the caster on to another
 * ability: they answer deaths, spawn random troops, draw an ability from a group or set a stance.
 * DoAction gets the current tick, and the main work is done when it equals the combatant's
 * AbilityTriggerTime. DeathSummon differs in that it leaves a callback with the ability manager at
 * that tick; later deaths then reach Answer until the listener is removed. The classes keep no
 * changing state themselves: it lives on the combatant, in the simulation's managers or in the
 * status data.
 */
using XnaGeometry;

namespace ZarnCore.Abilities;

/// <summary>
/// While active, the caster summons something for each death of the right kind, and something stronger for the death of strong enemies.
/// </summary>
public sealed class DeathSummon : CombatAbilityBehaviorBase
{
    /// <summary>
    /// Answer gets its caster and tuning as arguments, so one delegate can serve every caster.
    /// </summary>
    static readonly DeathCallback OnDeath = Answer;

    public override AbilityBehaviorID Id => AbilityBehaviorID.DeathSummon;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime) Accessors.Sim!.AbilityManager.AddDeathListener(combatant, tuning, OnDeath);
        // Without ConstantDuration the listener goes at the last tick; with an AbilityDuration of
        // 30 that is tick 29. With the option this method leaves the listener in place, and in
        // this class OnInterrupt is what removes it.
        if (!tuning.HasOption(AbilityOptions.ConstantDuration) && tick >= combatant.AbilityDuration - 1) StopListeningForDeath(combatant);
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) { }

    public override void OnInterrupt(Combatant combatant) => StopListeningForDeath(combatant);

    static void StopListeningForDeath(Combatant combatant) => Accessors.Sim!.AbilityManager.RemoveDeathLister(combatant);

    static void Answer(Combatant caster, AbilityTuningData tuning, Combatant dead)
    {
        if (dead.NotTargetable || dead.Type is not (CombatantType.Stationary or CombatantType.Character)) return;
        var isCharacter = dead.Type == CombatantType.Character;
        var summonsCharacters = tuning.SpawningType == AbilitySpawnType.Character;

        TargetValidations kind;
        if (dead.TeamId == caster.TeamId)
        {
            // A summon must not feed the ability, or its death would bring the next one without
            // end. An ally counts as a summon if it is of the type that the ability spawns and has
            // the rules of the normal or the stronger summon, no matter who summoned it.
            var isSummon = isCharacter == summonsCharacters
                && (dead.Rules == tuning.Spawn || dead.Rules.Id == tuning.Rules.ProjectileId);
            if (isSummon) return;
            kind = isCharacter ? TargetValidations.AllyCharacter : TargetValidations.AllyObject;
        }
        else
        {
            // An enemy yields two flags, for example EnemyCharacter and EnemyFlying, while an ally
            // yields one.
            kind = (isCharacter ? TargetValidations.EnemyCharacter : TargetValidations.EnemyObject)
                | (dead.IsFlying ? TargetValidations.EnemyFlying : TargetValidations.EnemyGround);
        }
        // The mask must contain all flags of the dead. A flying enemy character against a mask of
        // EnemyCharacter and EnemyGround matches one flag of two, so its death is passed over.
        if ((tuning.DamageValidation & kind) != kind) return;

        // ProjectileId names the stronger summon here. If the chosen summon is null, the method
        // ends before the ability is started again.
        if ((dead.IsHero || dead.IsObjective ? tuning.Rules.SummonOf(tuning.Rules.ProjectileId) : tuning.Spawn) is not { } summoned) return;
        if (tuning.HasOption(AbilityOptions.ConstantDuration)) CombatEvents.StartAbility(caster, 0, tuning.Rules.Index, tuning.Duration);
        // The summon is resolved at the caster's position, not where the victim fell.
        CombatResolution.ResolveSpawning(caster, tuning, caster.Position, summoned, null);
    }
}

/// <summary>Hits enemies around the caster and summons random troops.</summary>
public sealed class RandomTroopSpawn : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.RandomTroopSpawn;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            var position = combatant.Position;
            // An AoERange of 0 leaves out the hits, but the special combat and the spawning still
            // follow.
            if (tuning.AoERange > 0) CombatantAI.GetAoETargets(combatant, position, tuning, null, Hit);
            CombatResolution.ResolveSpecialCombat(combatant, tuning);
            CombatResolution.ResolveRandomSpawning(combatant, tuning, position, InRoom);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) =>
        GetTargetsAround(caster, location, tuning, report);
}

/// <summary>Chooses a random ability of its group, which follows when this one ends.</summary>
public sealed class RandomAbility : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.RandomAbility;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick != combatant.AbilityTriggerTime) return true;
        var group = tuning.Rules.Group!;
        // The group needs at least one entry, since an empty array has no valid index to draw.
        var drawn = Tables.Abilities[group[Accessors.Sim!.Random.Next(0, group.Length)]];
        // The drawn ability runs at the level of this one and is aimed at the caster's current
        // target position.
        combatant.SetAbility(CombatAbilityManager.AbilityKey(drawn, tuning.Level), combatant.TargetPosition);
        return true;
    }

    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report) { }
}

/// <summary>Changes to a stance, which replaces the caster's abilities by its own.</summary>
public sealed class SetStance : CombatAbilityBehaviorBase
{
    public override AbilityBehaviorID Id => AbilityBehaviorID.SetStance;

    public override bool DoAction(Combatant combatant, AbilityTuningData tuning, int tick)
    {
        if (tick == combatant.AbilityTriggerTime)
        {
            SetStanceStatus(combatant, tuning);
            // This step doesn't depend on the stance status: it is also done when no data object
            // was available for that.
            if (tuning.SpawningType == AbilitySpawnType.StatusEffect) CombatResolution.ResolveStatusEffect(combatant, combatant, tuning);
            else CombatResolution.ResolveSpawning(combatant, tuning, combatant.Position, InRoom);
        }
        return base.DoAction(combatant, tuning, tick);
    }

    /// <summary>The targets that the stance affects when it begins.</summary>
    public override void GetTargets(Combatant? caster, Int3 location, AbilityTuningData tuning, DoActionOnTarget report)
    {
        // The targets are those of another ability, which the tuning names, taken at the same
        // level. If the manager has no such ability, nothing is reported.
        var onSet = Tables.Abilities[StatusEffects.Stance.GetTargetingAbilityID(tuning)];
        Accessors.Sim!.AbilityManager.GetAbility(onSet, tuning.Level)?.GetTargets(caster, location, report);
    }

    public override Int3 GetSpawnLocation(Combatant combatant, Int3 location, AbilityTuningData tuning) => combatant.Position;

    static void SetStanceStatus(Combatant combatant, AbilityTuningData tuning)
    {
        if (Accessors.Sim!.StatusEffectManager.NewDataObject() is not { } data) return;
        data.StatusType = StatusBehaviorID.Stance;
        data.CreatorId = combatant.Id;
        data.CreatorTeamId = combatant.TeamId;
        // A stance reads general tuning fields in its own way: EnemyCharacterPower is its
        // duration, while BehaviorDirection and AllyCharacterPower travel along as user data.
        data.InitialDuration = data.RemainingDuration = tuning.EnemyCharacterPower;
        data.UserData = tuning.BehaviorDirection;
        data.UserData2 = tuning.Level;
        data.UserData3 = tuning.AllyCharacterPower;
        data.AbilityIndex = tuning.Rules.Index;
        CombatEvents.CreateStatusEffect(combatant, data);
    }
}
