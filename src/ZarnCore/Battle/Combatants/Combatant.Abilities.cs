using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore;

public partial class Combatant
{
    const int NotExecuting = -1;

    CombatAbility? death;
    Int3 triggeredLocation;

    public CombatAbility PrimaryBasic { get; private set; } = null!;
    public CombatAbility? SecondaryBasic { get; private set; }

    /// <summary>The ability that is running or will be tried next.</summary>
    public CombatAbility CurrentAbility { get; private set; } = null!;

    /// <summary>The ability that follows the current one.</summary>
    public CombatAbility? TriggeredAbility { get; private set; }

    /// <summary>The id of the current execution. Its hits and its projectile have the same id.</summary>
    public int AbilityId { get; private set; }

    public int AbilityDuration { get; private set; }
    public int AbilityTriggerTime { get; private set; }

    /// <summary>The position where the current ability has its effect.</summary>
    public Int3 AbilityLocation { get; set; }

    /// <summary>Ticks executed so far, -1 while no ability executes.</summary>
    public int TickCount { get; private set; }

    /// <summary>The ticks that an ability still waits because the combatant has just moved.</summary>
    public int ActionDelay { get; protected set; }

    public bool IsExecutingAbility => TickCount != NotExecuting;
    public int BasicMinRange => PrimaryBasic.TuningData.MinRange;

    public virtual bool CanActivateAbility =>
        CanAct
        && TriggeredAbility is null
        && !IsWaitingToStart
        && (!IsExecutingAbility || !CurrentAbility.HasOption(AbilityOptions.CannotChain));

    /// <summary>Whether a card's ability is paid for but hasn't begun. It must not be replaced by another one.</summary>
    protected bool IsWaitingToStart => !IsExecutingAbility && !IsBasic(CurrentAbility);

    public bool IsBasic(CombatAbility? ability) => ability is not null && IsBasic(ability.Rules);
    public virtual bool IsBasic(AbilityRow ability) => true;
    public bool IsDeath(CombatAbility? ability) => ability is not null && ability == death;

    public bool IsSubAbility(CombatAbility? ability) =>
        ability is not null && ability != PrimaryBasic && ability != SecondaryBasic && ability != death
        && !ability.Rules.IsCast;

    /// <summary>The attacker's spells have no targets: they have their effect where they were cast.</summary>
    public virtual TargetingBehaviors GetTargeting(CombatAbility ability) =>
        Type == CombatantType.Spell && TeamId == 0 ? TargetingBehaviors.None
        : ability == PrimaryBasic ? PrimaryTargeting
        : ability == SecondaryBasic ? secondaryTargeting
        : TargetingBehaviors.None;

    public virtual bool AbilityIsReady(CombatAbility ability) => ability.IsReady(this, false);

    /// <summary>
    /// Requests an ability at a location. It starts at once if only a basic attack is running, else after the current ability.
    /// </summary>
    public bool SetAbility(int abilityKey, Int3 location)
    {
        var ability = Ability(abilityKey);
        if (!IsExecutingAbility || IsBasic(CurrentAbility))
        {
            AbilityLocation = location;
            CurrentAbility = ability;
            TickCount = NotExecuting;
            return true;
        }
        if (TriggeredAbility is not null) return false;
        triggeredLocation = location;
        TriggeredAbility = ability;
        return true;
    }

    /// <summary>Special abilities go on if they haven't had their effect yet or can't be interrupted.</summary>
    public bool InteruptAbility()
    {
        if (!IsExecutingAbility)
        {
            if (CurrentAbility is not null && CurrentAbility == SecondaryBasic) ResetAbilityIfComplete(true);
            return true;
        }
        var interrupted = CurrentAbility;
        if (interrupted.HasOption(AbilityOptions.CannotInterupt) || (!IsBasic(interrupted) && TickCount <= AbilityTriggerTime))
            return false;
        ResetAbilityIfComplete(true);
        interrupted.OnInterrupt(this);
        CombatEventsAbilityInterupted.SendMessage(this, false);
        return true;
    }

    public void ResetAbility()
    {
        AbilityDuration = 0;
        AbilityTriggerTime = 0;
        TickCount = NotExecuting;
        CurrentAbility = PrimaryBasic;
    }

    /// <summary>Executes the current ability once more from its first tick.</summary>
    [Offered] public void ResetAbilityProgress() => ActionDelay = TickCount = 0;

    public void ResetAbilityIfComplete(bool force)
    {
        var ended = CurrentAbility;
        if (!force && (AbilityDuration != TickCount || ended.HasOption(AbilityOptions.ConstantDuration))) return;
        if (ended.HasOption(AbilityOptions.ResetCooldownOnEnd | AbilityOptions.SpawnLimitPreventsAbility)) ResetCooldown(ended);
        CurrentAbility = TriggeredAbility ?? PrimaryBasic;
        TriggeredAbility = null;
        TickCount = NotExecuting;
        AbilityLocation = triggeredLocation;
        if (ended != PrimaryBasic && !ended.HasOption(AbilityOptions.DoNotResetTarget)) ResetTarget(true);
        else Reset();
        CombatEventsAbilityInterupted.SendMessage(this, true);
    }

    /// <summary>The new basic attacks may have a shorter range, so the fight starts again.</summary>
    public void SetStartingBasics()
    {
        if (IsBasic(CurrentAbility)) ResetTarget(true);
        TakeStartingBasics();
    }

    void TakeStartingBasics()
    {
        ResetAllCooldowns();
        PrimaryTargeting = Rules.PrimaryTargeting;
        secondaryTargeting = Rules.SecondaryTargeting;
        SetBasicAbilities(Rules.PrimaryAbilityId, Rules.SecondaryAbilityId, Level);
        if (CurrentAbility is null || IsBasic(CurrentAbility)) ResetAbility();
    }

    public void SetBasicAbilities(int primaryId, int secondaryId, int level)
    {
        PrimaryBasic = Ability(primaryId, level);
        StartOnCooldown(PrimaryBasic);
        SecondaryBasic = secondaryId == 0 ? null : Ability(secondaryId, level);
        StartOnCooldown(SecondaryBasic);
    }

    /// <summary>Replaces the basic abilities by those of a stance, and starts the ability that begins it.</summary>
    public void SetStanceAbilities(
        int primaryId, TargetingBehaviors primary, int secondaryId, TargetingBehaviors secondary, int currentId, int level)
    {
        ResetAllCooldowns();
        PrimaryTargeting = primary;
        secondaryTargeting = secondary;
        SetBasicAbilities(primaryId, secondaryId, level);
        if (currentId == 0) return;
        InteruptAbility();
        CurrentAbility = Ability(currentId, level);
        BeginExecution();
        DoAbility();
    }

    public void InitAbilities()
    {
        CurrentAbility = null!;
        TriggeredAbility = null;
        TakeStartingBasics();
        death = Rules.DeathAbilityId == 0 ? null : Ability(Rules.DeathAbilityId, Level);
    }

    public virtual void DoAbilityPhase()
    {
        if (CanAct || CurrentAbility.HasOption(AbilityOptions.CannotInterupt) || (IsExecutingAbility && !InteruptAbility())) DoAbility();
        if (Type != CombatantType.Character) NoBehaviorOnFirstTurn = false;
        if (BehaviorStatus != BehaviorStatus.Stunned) DecrementCooldowns();
    }

    /// <summary>Runs an ability that is triggered by death, for one tick in the turn of the death.</summary>
    public void DoDeathPhase()
    {
        if (death is null) return;
        ResetAbility();
        ActionDelay = 0;
        CurrentAbility = death;
        DoAbility();
    }

    void DoAbility()
    {
        var ability = CurrentAbility;
        var (targetId, target) = (TargetCombatantId, TargetCombatant);
        if (!IsExecutingAbility)
        {
            if (!AbilityIsReady(ability))
            {
                if (ability == SecondaryBasic) CurrentAbility = PrimaryBasic;
                return;
            }
            if (!IsBasic(ability) && !ability.HasOption(AbilityOptions.DoNotResetTarget)) ResetTarget(true);
            if (ability == PrimaryBasic && target is not null) TargetType = TargetType.Engaged;
            BeginExecution();
        }
        if (TickCount == 0)
        {
            if (ActionDelay > 0)
            {
                ActionDelay--;
                return;
            }
            if (!ability.HasOption(AbilityOptions.ResetCooldownOnEnd | AbilityOptions.SpawnLimitPreventsAbility)) ResetCooldown(ability);
            CombatEvents.StartAbility(this, targetId, ability.Rules.Index, AbilityDuration);
        }
        if (target is not null && (IsBasic(ability) || IsDeath(ability)) && CombatantAI.InAbilityRange(this, target, ability.TuningData))
            AbilityLocation = TargetPosition;
        if (Type != CombatantType.Projectile && AbilityTriggerTime == TickCount)
            CombatEvents.AbilityTriggerTime(this, targetId, ability.Rules.Index, AbilityDuration);

        TickCount++;
        var goesOn = ability.DoAction(this, TickCount - 1);
        if (!goesOn) CombatEventsAbilityInterupted.SendMessage(this, false);
        if (IsExecutingAbility && CurrentAbility == ability) ResetAbilityIfComplete(!goesOn);
    }

    void BeginExecution()
    {
        var tuning = CurrentAbility.TuningData;
        AbilityDuration = Type == CombatantType.Projectile
            ? tuning.ProjectileTiming
            : Math.Max(CurrentAbility.MinimumDuration, tuning.Duration);
        AbilityTriggerTime = Math.Min(AbilityDuration - 1, tuning.TriggerTime);
        TickCount = 0;
        AbilityId = Accessors.Sim!.AbilityManager.NewId();
    }

    static CombatAbility Ability(int key) => Accessors.Sim!.AbilityManager.GetAbilityByKey(key)!;

    static CombatAbility Ability(int id, int level) => Accessors.Sim!.AbilityManager.GetAbility(Tables.Abilities[id], level)!;
}
