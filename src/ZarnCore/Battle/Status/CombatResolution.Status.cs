/*
 * Decides whether a status effect reaches its target and has the manager create it. Both versions
 * of ResolveStatusEffect ask HasStatusProtection first and return false, with nothing created, if
 * the target is protected.
 */
namespace ZarnCore;

public static partial class CombatResolution
{
    /// <summary>Creates the status effect of an ability. For a projectile the creator is the one who has shot it.</summary>
    public static bool ResolveStatusEffect(Combatant caster, Combatant target, AbilityTuningData tuning)
    {
        // With this spawning type SpawnID holds the id of the status behaviour; 0 means none.
        if (tuning.SpawnID == 0 || tuning.SpawningType != AbilitySpawnType.StatusEffect) return false;
        // If the shooter no longer exists, its id is still used as creator, with the projectile's
        // team.
        var (creatorId, team) = (caster.Id, caster.TeamId);
        if (caster.Type == CombatantType.Projectile)
            (creatorId, team) = CombatUtilities.GetCombatantFromId(caster.OwnerId) is { } creator
                ? (creator.Id, creator.TeamId)
                : (caster.OwnerId, caster.TeamId);
        var manager = Accessors.Sim!.StatusEffectManager;
        if (HasStatusProtection(team, target, (StatusBehaviorID)tuning.SpawnID, manager)) return false;
        manager.CreateStatusEffect(creatorId, team, target, tuning);
        return true;
    }

    public static bool ResolveStatusEffect(Combatant caster, Combatant target, StatusEffectData referenceData)
    {
        var manager = Accessors.Sim!.StatusEffectManager;
        if (HasStatusProtection(caster.TeamId, target, referenceData.StatusType, manager)) return false;
        manager.CreateStatusEffect(target, referenceData);
        return true;
    }

    public static bool HasStatusProtection(int casterTeam, Combatant target, StatusBehaviorID behaviorId, CombatStatusEffectManager manager)
    {
        var behavior = manager.BehaviorById(behaviorId);
        var status = target.CombatStats.Status;
        // StatusProtection stops only harmful effects that can be dispelled. MindShield stops
        // effects that control behaviour, even if they are undispellable or come from a teammate.
        return (status.StatusAmount(BodyStatus.StatusProtection) > 0 && behavior.CanDispell && behavior.IsDebuff(casterTeam, target))
            || (status.StatusAmount(BodyStatus.MindShield) > 0 && behavior.BehavioralStatus);
    }
}
