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

    /// <summary>Whether the effect keeps its bearer stunned now.</summary>
    bool Stuns(StatusEffectData data);

    void Attach(Combatant combatant, StatusEffectData data);

    /// <summary>Takes back everything that <see cref="Attach"/> changed.</summary>
    void Detach(Combatant combatant, StatusEffectData data);

    void Update(Combatant combatant, StatusEffect effect);
    void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic);
    void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info);
    void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData);
}
