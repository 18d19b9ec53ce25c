namespace ZarnCore;

/// <summary>What effects of one kind do. One object serves every effect of the kind; what belongs to one effect is in its data.</summary>
public interface IStatusBehavior
{
    StatusBehaviorID Id { get; }

    /// <summary>Row of the kind in the status table, -1 when it has none.</summary>
    int Index { get; }

    bool CanDispell { get; }

    /// <summary>Takes the one order a combatant can follow at a time.</summary>
    bool BehavioralStatus { get; }

    /// <summary>A second effect by the same creator joins the first instead of refreshing it.</summary>
    bool AllowMultiple { get; }

    void Init(int index);
    void Deinit();
    bool IsDebuff(int creatorTeam, Combatant target);
    bool HasUnlimitedDuration(StatusEffectData data);
    void Attach(Combatant combatant, StatusEffectData data);

    /// <summary>Takes back everything that <see cref="Attach"/> changed.</summary>
    void Detach(Combatant combatant, StatusEffectData data);

    void Update(Combatant combatant, StatusEffect effect);
    void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic);
    void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info);
    void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData);
}

public abstract class BaseStatusBehavior : IStatusBehavior
{
    public abstract StatusBehaviorID Id { get; }
    public int Index { get; private set; }
    public virtual bool CanDispell => true;
    public virtual bool BehavioralStatus => false;
    public virtual bool AllowMultiple => false;

    public virtual void Init(int index) => Index = index;
    public virtual void Deinit() { }
    public virtual bool IsDebuff(int creatorTeam, Combatant target) => false;
    public virtual bool HasUnlimitedDuration(StatusEffectData data) => false;
    public virtual void Attach(Combatant combatant, StatusEffectData data) { }
    public virtual void Detach(Combatant combatant, StatusEffectData data) { }
    public virtual void Update(Combatant combatant, StatusEffect effect) { }
    public virtual void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic) { }
    public virtual void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info) { }

    public virtual void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData)
    {
        if (!HasUnlimitedDuration(current.Data) && newData.RemainingDuration < current.RemainingDuration) return;
        current.Data.RemainingDuration = newData.RemainingDuration;
        current.Data.InitialDuration = newData.InitialDuration;
        current.Data.CreatorId = newData.CreatorId;
        current.Data.CreatorTeamId = newData.CreatorTeamId;
    }
}
