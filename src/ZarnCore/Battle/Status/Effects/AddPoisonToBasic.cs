namespace ZarnCore.StatusEffects;

/// <summary>Every basic attack of its bearer poisons.</summary>
public sealed class AddPoisonToBasic() : BaseStatusBehavior(StatusBehaviorID.AddPoisonToBasic)
{
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        if (Accessors.Sim!.StatusEffectManager.NewDataObject() is not { } poison) return;
        poison.StatusType = StatusBehaviorID.DamageOverTime;
        poison.CreatorId = combatant.Type == CombatantType.Projectile ? combatant.OwnerId : combatant.Id;
        poison.CreatorTeamId = combatant.TeamId;
        poison.InitialDuration = poison.RemainingDuration = data.UserData2;
        poison.UserData = poison.UserData2 = data.UserData;
        poison.UserData3 = data.UserData3;
        poison.AbilityIndex = data.AbilityIndex;
        combatant.CombatStats.SetBasicAddedEffect(poison);
    }

    /// <summary>Whoever has been given poison by two goes on with the other's.</summary>
    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        combatant.CombatStats.ClearBasicAddedEffect();
        if (combatant.CombatStats.EffectFromID(Id) is { } other) Attach(combatant, other.Data);
    }

    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic)
    {
        if (isBasic) PassOn(effect, projectileId);
    }
}
