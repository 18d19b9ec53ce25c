namespace ZarnCore.StatusEffects;

/// <summary>Allies of the creator do more damage, his enemies less.</summary>
public sealed class BuffAndDebuffPower() : Modifier(StatusBehaviorID.BuffAndDebuffPower)
{
    enum Side { None, Friend, Enemy }

    /// <summary>The team is stored in the effect, because the bearer may change teams meanwhile.</summary>
    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        var side = CombatUtilities.GetCombatantFromId(data.CreatorId) is not { } creator ? Side.None
            : creator.TeamId == combatant.TeamId ? Side.Friend
            : Side.Enemy;
        data.UserData3 = (int)side;
        base.Attach(combatant, data);
    }

    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) =>
        PassOn(effect, projectileId);

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign)
    {
        if ((Side)data.UserData3 == Side.Friend) Bonus(combatant, TrackedStatus.AttackPower, sign * data.UserData);
        if ((Side)data.UserData3 == Side.Enemy) Penalty(combatant, TrackedStatus.AttackPower, sign * data.UserData2);
    }
}

/// <summary>Increases the damage of the next basic attacks; the duration counts attacks.</summary>
public sealed class NextBasicAttackPowerIncrease() : Modifier(StatusBehaviorID.NextBasicAttackPowerIncrease, StatusTraits.Unlimited)
{
    public override void Update(Combatant combatant, StatusEffect effect)
    {
        if (combatant.UsedBasicThisTurn) UseUpOne(effect);
    }

    public override void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic)
    {
        if (!isBasic) return;
        PassOn(effect, projectileId);
        UseUpOne(effect);
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Bonus(combatant, TrackedStatus.BasicAttackPower, sign * data.UserData);

    static void UseUpOne(StatusEffect effect)
    {
        if (--effect.RemainingDuration < 1) effect.Data.End();
    }
}

/// <summary>A projectile that flies from one enemy to the next does less damage with each hit.</summary>
public sealed class Ricochet() : Modifier(StatusBehaviorID.Ricochet, StatusTraits.Undispellable)
{
    /// <summary>After this many hits the damage isn't reduced any further.</summary>
    const int MostHitsCounted = 9;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        data.UserData3 = combatant.Type == CombatantType.Projectile
            ? GetTotalDamageReduction(data.UserData, combatant.AbilityTrackingData.Count)
            : 0;
        base.Attach(combatant, data);
    }

    /// <summary>The percentage of its damage that a projectile still has; 0 before its first hit, which means no reduction.</summary>
    public static int GetTotalDamageReduction(int perRicochet, int previousHits)
    {
        if (previousHits == 0) return 0;
        var (kept, whole) = ((long)perRicochet, 1L);
        for (var hit = 1; hit < Math.Min(previousHits, MostHitsCounted); hit++) (kept, whole) = (kept * perRicochet, whole * 100);
        return (int)(kept / whole);
    }

    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) =>
        Bonus(combatant, TrackedStatus.BasicAttackPower, sign * data.UserData3);
}
