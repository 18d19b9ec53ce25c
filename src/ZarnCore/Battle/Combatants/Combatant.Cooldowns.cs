/*
 * Tracks the remaining ticks before each ability may be used again. ResetCooldown writes an entry
 * when an ability starts or ends, the ability phase lowers it through DecrementCooldowns unless
 * the combatant is stunned, and changes of attack speed rescale what remains. An ability without
 * an entry counts as ready, so clearing the list makes them all ready.
 */
namespace ZarnCore;

public partial class Combatant
{
    /// <summary>A locked cooldown doesn't run until the spawns that lock it are gone.</summary>
    struct AbilityCooldown
    {
        public CombatAbility Ability;
        public int Cooldown;
        public bool CooldownLocked;
    }

    List<AbilityCooldown>? cooldowns;

    public int GetCooldown(CombatAbility ability) => IndexOfCooldown(ability) is >= 0 and var index ? cooldowns![index].Cooldown : 0;
    public bool IsCooldownReady(CombatAbility ability) => GetCooldown(ability) == 0;
    public int GetCurrentAbilityCooldown() => GetCooldown(CurrentAbility);

    public bool ShouldLockAbilityCooldown(CombatAbility ability) =>
        ability.HasOption(AbilityOptions.SpawnLimitPreventsAbility)
        && Accessors.Sim!.AbilityManager.GetSpawnLimit(this, ability.TuningData) < 1;

    public void ResetCooldown(CombatAbility ability)
    {
        if (cooldowns is null || IsDeath(ability) || IsSubAbility(ability)) return;
        var locked = ShouldLockAbilityCooldown(ability);
        // A locked entry keeps the plain value, because DecrementCooldowns applies attack speed
        // when the lock ends. Doing it here too would count it twice.
        var cooldown = locked ? ability.TuningData.Cooldown : Hastened(ability.TuningData.Cooldown);
        var entry = new AbilityCooldown { Ability = ability, Cooldown = cooldown, CooldownLocked = locked };
        if (IndexOfCooldown(ability) is >= 0 and var index) cooldowns[index] = entry;
        else cooldowns.Add(entry);
        // One tick less is reported because the ability phase that starts a cooldown normally also
        // decrements it.
        if (!locked) CombatEvents.CooldownTriggered(this, cooldown - 1, ability.TuningData.TriggerTime);
    }

    public void SetBasicsOnCooldown()
    {
        ResetCooldown(PrimaryBasic);
        if (SecondaryBasic is not null) ResetCooldown(SecondaryBasic);
    }

    public void ResetAllCooldowns() => cooldowns?.Clear();

    public void DecrementCooldowns()
    {
        for (var i = 0; i < (cooldowns?.Count ?? 0); i++)
        {
            var entry = cooldowns![i];
            // The count stays as it is, so waiting doesn't make such an ability ready again.
            if (entry.Ability.HasOption(AbilityOptions.TriggerOnce)) continue;
            if (entry.CooldownLocked)
            {
                if (ShouldLockAbilityCooldown(entry.Ability)) continue;
                entry.CooldownLocked = false;
                entry.Cooldown = Hastened(entry.Cooldown);
                CombatEvents.CooldownTriggered(this, entry.Cooldown - 1, entry.Ability.TuningData.TriggerTime);
            }
            entry.Cooldown = Math.Max(0, entry.Cooldown - 1);
            // The entry is a copy of a struct, so the change is lost unless it is written back.
            cooldowns[i] = entry;
        }
    }

    public void AdjustCombatSpeed(int delta, bool penalty)
    {
        var before = CombatStats.AttackSpeedModifier;
        if (CombatStats.Status.ApplyTracked(TrackedStatus.AttackSpeed, delta, penalty) && CombatStats.AttackSpeedModifier != before)
            ApplyCurrentCooldownAdjustment(CombatStats.AttackSpeedModifier - before);
    }

    public void ApplyCurrentCooldownAdjustment(int percentage)
    {
        for (var i = 0; i < (cooldowns?.Count ?? 0); i++)
        {
            var entry = cooldowns![i];
            if (entry.Cooldown <= 0 || entry.CooldownLocked) continue;
            // Takes the percentage from what remains: 40 ticks become 30 at 25 and 50 at -25.
            // Locked entries are skipped above, as they get the full modifier on unlocking.
            entry.Cooldown = Math.Max(0, entry.Cooldown - entry.Cooldown * percentage / 100);
            cooldowns[i] = entry;
        }
    }

    /// <summary>
    /// Integer division drops fractions: 30 ticks at 25 percent lose 7 and leave 23.
    /// </summary>
    int Hastened(int cooldown) => cooldown - cooldown * CombatStats.AttackSpeedModifier / 100;

    /// <summary>
    /// The ability must already be stored as a basic one, or ResetCooldown may take it for a
    /// sub-ability and skip it.
    /// </summary>
    void StartOnCooldown(CombatAbility? ability)
    {
        if (ability?.HasOption(AbilityOptions.StartOnCooldown) == true) ResetCooldown(ability);
    }

    int IndexOfCooldown(CombatAbility ability)
    {
        for (var i = 0; i < (cooldowns?.Count ?? 0); i++)
            if (cooldowns![i].Ability == ability) return i;
        return -1;
    }
}
