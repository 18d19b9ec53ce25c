namespace ZarnCore;

[Flags]
public enum StatusTraits
{
    None = 0,
    Debuff = 1,

    /// <summary>A debuff only when the other side brought it.</summary>
    DebuffFromEnemies = 2,

    Undispellable = 4,

    /// <summary>Takes the place of the order or shock that its bearer was under.</summary>
    Order = 8,

    Unlimited = 16,
}

/// <summary>What most kinds have in common. Their fixed traits are data, what they do is theirs.</summary>
public abstract class BaseStatusBehavior(StatusBehaviorID id, StatusTraits traits = StatusTraits.None) : IStatusBehavior
{
    public StatusBehaviorID Id => id;
    public int Index { get; private set; }
    public bool CanDispell => !Has(StatusTraits.Undispellable);
    public bool BehavioralStatus => Has(StatusTraits.Order);
    public virtual bool AllowMultiple => false;

    public virtual void Init(int index) => Index = index;
    public virtual void Deinit() { }

    public bool IsDebuff(int creatorTeam, Combatant target) =>
        Has(StatusTraits.Debuff) || (Has(StatusTraits.DebuffFromEnemies) && creatorTeam != target.TeamId);

    public virtual bool HasUnlimitedDuration(StatusEffectData data) => Has(StatusTraits.Unlimited);
    public virtual bool Stuns(StatusEffectData data) => false;
    public virtual void Attach(Combatant combatant, StatusEffectData data) { }
    public virtual void Detach(Combatant combatant, StatusEffectData data) { }
    public virtual void Update(Combatant combatant, StatusEffect effect) { }
    public virtual void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) { }
    public virtual void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info) { }

    /// <summary>The longer duration wins.</summary>
    public virtual void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        if (!HasUnlimitedDuration(current.Data) && newData.RemainingDuration < current.RemainingDuration) return;
        current.Data.RemainingDuration = newData.RemainingDuration;
        current.Data.InitialDuration = newData.InitialDuration;
        current.Data.CreatorId = newData.CreatorId;
        current.Data.CreatorTeamId = newData.CreatorTeamId;
    }

    protected static void Change(Combatant combatant, BodyStatus status, int delta) =>
        combatant.CombatStats.Status.ApplyBody(status, delta);

    protected static void Bonus(Combatant combatant, TrackedStatus status, int amount) =>
        combatant.CombatStats.Status.ApplyTracked(status, amount, penalty: false);

    protected static void Penalty(Combatant combatant, TrackedStatus status, int amount) =>
        combatant.CombatStats.Status.ApplyTracked(status, amount, penalty: true);

    /// <summary>Lets a projectile that is about to fly carry the effect to its target.</summary>
    protected static void PassOn(StatusEffect effect, int projectileId) =>
        Accessors.Sim!.StatusEffectManager.CreateNewPendingStatusEffect(projectileId, effect.Data);

    bool Has(StatusTraits any) => (traits & any) != 0;
}
