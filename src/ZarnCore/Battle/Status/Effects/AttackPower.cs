namespace ZarnCore.StatusEffects;

/// <summary>Friends of the creator strike harder, his enemies softer.</summary>
public sealed class BuffAndDebuffPower() : Modifier(StatusBehaviorID.BuffAndDebuffPower)
{
    enum Side { None, Friend, Enemy }

    /// <summary>The side is kept with the effect: its bearer may change teams while it lasts.</summary>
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

/// <summary>Strengthens a number of basic attacks; the duration counts them.</summary>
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

/// <summary>A projectile that skips from one enemy to the next hits each of them less hard.</summary>
public sealed class Ricochet() : Modifier(StatusBehaviorID.Ricochet, StatusTraits.Undispellable)
{
    /// <summary>After so many skips the rest stays as it is.</summary>
    const int MostHitsCounted = 9;

    public override void Attach(Combatant combatant, StatusEffectData data)
    {
        data.UserData3 = combatant.Type == CombatantType.Projectile
            ? GetTotalDamageReduction(data.UserData, combatant.AbilityTrackingData.Count)
            : 0;
        base.Attach(combatant, data);
    }

    /// <summary>The percentage of its power that is left to a projectile; 0 before its first hit, when nothing is taken.</summary>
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
