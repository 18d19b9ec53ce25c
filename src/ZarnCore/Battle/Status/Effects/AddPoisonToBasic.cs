/*
 * Prepares a DamageOverTime record and stores it in the bearer's CombatStats, which applies it
 * when a basic attack hits another team. Attach builds the record from the effect's data, Detach
 * releases it, and projectiles of basic attacks have the effect passed on to them.
 */
namespace ZarnCore.StatusEffects;

/// <summary>The bearer's basic attacks poison their targets.</summary>
public sealed class AddPoisonToBasic() : BaseStatusBehavior(StatusBehaviorID.AddPoisonToBasic)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        if (Accessors.Sim!.StatusEffectManager.NewDataObject() is not { } poison) return;
        poison.StatusType = StatusBehaviorID.DamageOverTime;
        // Poison from a projectile is credited to the projectile's owner.
        poison.CreatorId = combatant.Type == CombatantType.Projectile ? combatant.OwnerId : combatant.Id;
        poison.CreatorTeamId = combatant.TeamId;
        // UserData2 is the duration of the poison, not of this effect.
        poison.InitialDuration = poison.RemainingDuration = data.UserData2;
        poison.UserData = poison.UserData2 = data.UserData;
        poison.UserData3 = data.UserData3;
        poison.AbilityIndex = data.AbilityIndex;
        combatant.CombatStats.SetBasicAddedEffect(poison);
    }

    /// <summary>If another effect of this kind is active, its poison is used from now on.</summary>
    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        combatant.CombatStats.ClearBasicAddedEffect();
        // The ending effect must have left the list before, or it would be found here itself.
        if (combatant.CombatStats.EffectFromID(Id) is { } other) Attach(combatant, other.Data);
    }

    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic)
    {
        if (isBasic) PassOn(effect, projectileId);
    }
}
