namespace ZarnCore.StatusEffects;

/// <summary>Sends a guard towards a combatant who then teleports him.</summary>
public sealed class TeleportRally() : RallyOrder(StatusBehaviorID.TeleportRally, StatusTraits.Unlimited)
{
    /// <summary>The remaining duration for a guard who was teleported.</summary>
    public const int ToDeactivate = 2;

    const int OnTheWay = 1;

    /// <summary>The second value is whether the guard has started to walk. He doesn't if he is already there or can't walk.</summary>
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        data.UserData2 = SetRallyTarget(combatant, data, false, true) ? 1 : 0;
        if (data.UserData2 == 0)
        {
            data.End();
            return;
        }
        SetOff(combatant);
        data.RemainingDuration = OnTheWay;
    }

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (effect.RemainingDuration < OnTheWay || !combatant.CanAct) return;
        var isWaitedFor = SetRallyTarget(combatant, effect.Data, true, false)
            || CombatUtilities.GetCombatantFromId(effect.CreatorId) is { IsActive: true };
        if (isWaitedFor && effect.RemainingDuration != ToDeactivate)
        {
            combatant.CombatStats.Status.ApplyBehavior(BehaviorStatus.Rallied);
            return;
        }
        effect.Data.End();
        CombatEventsNonDamageHit.SendMessage(combatant, effect.AbilityIndex, true);
    }

    public override void Detach(Combatant combatant, StatusEffectData data)
    {
        if (data.UserData2 == 0) return;
        Halt(combatant);
        combatant.ResetTarget(true);
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData) { }
}
