/*
 * Deals damage or healing to the bearer at each full period, with an amount interpolated over the
 * duration; DamageOverTime also raises both end values when it is refreshed.
 */
namespace ZarnCore.StatusEffects;

/// <summary>Damages or heals at regular intervals. The amount changes from the first value to the second.</summary>
public abstract class HealthOverTime(StatusBehaviorID id, StatusTraits traits, int sign) : BaseStatusBehavior(id, traits)
{
    const int InterpolationFactor = 10;

    public override void Update(Combatant combatant, StatusEffect effect)
    {
        var (elapsed, period) = (effect.Elapsed, effect.UserData3);
        // Nothing happens before the first full period: with 4, it acts at 4, 8 and so on. The
        // period must not be 0.
        if (elapsed >= period && elapsed % period == 0)
            CombatResolution.ResolveCombat(effect, combatant, sign * GetCurrentDamage(effect, elapsed));
    }

    static int GetCurrentDamage(StatusEffect effect, int elapsed)
    {
        var (start, end, duration) = (effect.UserData, effect.UserData2, effect.InitialDuration);
        // Rounding would miss the end value: from 10 to 20 in 8, the formula gives 10 + 8 * 12 /
        // 10 = 19 at the end.
        if (elapsed == duration) return end;
        return start + elapsed * ((end - start) * InterpolationFactor / duration) / InterpolationFactor;
    }
}

/// <summary>The same creator can increase it up to a limit.</summary>
public sealed class DamageOverTime() : HealthOverTime(StatusBehaviorID.DamageOverTime, StatusTraits.Debuff, 1)
{
    const int UsualStacks = 2;

    int maxStacks;

    public override void Init(int index)
    {
        base.Init(index);
        maxStacks = Tuning.Game.MaxPoisonStacks is > 0 and var tuned ? tuned : UsualStacks;
    }

    public override void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        base.Refresh(current, combatant, newData);
        current.UserData = Stacked(current.UserData, newData.UserData);
        current.UserData2 = Stacked(current.UserData2, newData.UserData2);
    }

    /// <summary>
    /// The limit is a multiple of the new amount: with 2 stacks, 5 and 5 give 10, and another 5
    /// leaves it at 10.
    /// </summary>
    int Stacked(int current, int added) => Math.Min(current + added, added * maxStacks);
}

public sealed class HealOverTime() : HealthOverTime(StatusBehaviorID.HealOverTime, StatusTraits.None, -1);
