namespace ZarnCore;

/// <summary>Health, senses and speed of a combatant, and the effects that are on it.</summary>
public sealed class CombatStats
{
    readonly List<StatusEffect> statusEffects = new(8);
    int awareness;
    int speedGear;

    public CombatStatus Status { get; } = new();
    public int MaxHealth { get; set; }
    public int Health { get; set; }

    public int Awareness
    {
        get
        {
            var change = Status.StatusAmount(BodyStatus.AwarenessOverride);
            return change >= 1 ? change : awareness + change;
        }
        set => awareness = value;
    }

    /// <summary>Effects move a combatant at most one gear up or down, and never beyond the gears there are.</summary>
    public SpeedGear SpeedGear
    {
        get => (SpeedGear)Math.Clamp(speedGear + ClampedValue(BodyStatus.MovementSpeed, -1, 1), (int)SpeedGear.Stopped, (int)SpeedGear.Fastest);
        set => speedGear = (int)value;
    }

    public BehaviorStatus BehaviorStatus => Status.BehaviorStatus;
    public int AttackSpeedModifier => Status.StatusAmount(TrackedStatus.AttackSpeed);
    public int AttackPowerModifier => Status.StatusAmount(TrackedStatus.AttackPower);
    public int BasicAttackpowerModifier => Status.StatusAmount(TrackedStatus.BasicAttackPower);

    public bool CanAct => BehaviorStatus switch
    {
        BehaviorStatus.Normal or BehaviorStatus.Taunted => true,
        BehaviorStatus.Rallied => Status.StatusAmount(BodyStatus.MindShield) == 0,
        _ => false,
    };
    public bool CanMove => BehaviorStatus != BehaviorStatus.Stunned;
    public bool SkipTargeting => BehaviorStatus != BehaviorStatus.Normal;

    public int NumberOfStatusEffects => statusEffects.Count;
    public StatusEffect EffectFromIndex(int index) => statusEffects[index];
    public int IndexOf(StatusEffect effect) => statusEffects.IndexOf(effect);
    public bool HasStatus(StatusBehaviorID id) => IndexOfID(id) >= 0;
    public StatusEffect? EffectFromID(StatusBehaviorID id) => IndexOfID(id) is >= 0 and var index ? statusEffects[index] : null;

    public int IndexOfID(StatusBehaviorID id)
    {
        for (var i = 0; i < statusEffects.Count; i++)
            if (statusEffects[i].BehaviorId == id) return i;
        return -1;
    }

    public int ClampedValue(BodyStatus status, int min, int max) => Math.Clamp(Status.StatusAmount(status), min, max);

    /// <summary>Starts a life at full health; maximum health, senses and speed come from the rules before.</summary>
    public void Init()
    {
        Status.Init();
        Health = MaxHealth;
        statusEffects.Clear();
    }

    /// <summary>A snapshot for those who show the battle; effects are not part of it.</summary>
    public void Copy(CombatStats to)
    {
        to.MaxHealth = MaxHealth;
        to.awareness = awareness;
        to.Health = Health;
        to.speedGear = speedGear;
        Status.Copy(to.Status);
    }
}
