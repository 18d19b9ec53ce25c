namespace ZarnCore;

[Flags]
public enum StatusTraits
{
    None = 0,
    Debuff = 1,

    /// <summary>It counts as harmful only if an enemy has caused it.</summary>
    DebuffFromEnemies = 2,

    Undispellable = 4,

    /// <summary>It replaces other effects that control the bearer's behaviour.</summary>
    Order = 8,

    Unlimited = 16,
}

/// <summary>
/// The base of most kinds of effects. Their fixed properties are constructor arguments; derived classes add the behaviour.
/// </summary>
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

    /// <summary>The longer duration is kept.</summary>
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

    /// <summary>Lets a projectile that is being fired carry the effect to its target.</summary>
    protected static void PassOn(StatusEffect effect, int projectileId) =>
        Accessors.Sim!.StatusEffectManager.CreateNewPendingStatusEffect(projectileId, effect.Data);

    bool Has(StatusTraits any) => (traits & any) != 0;
}
