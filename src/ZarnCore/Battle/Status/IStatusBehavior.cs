using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// The behaviour of a kind of effect. One object is used for all effects of the kind; the values of a single effect are in its data.
/// </summary>
[FoundByKind]
public interface IStatusBehavior
{
    StatusBehaviorID Id { get; }

    /// <summary>Row of the kind in the status table, -1 when it has none.</summary>
    int Index { get; }

    bool CanDispell { get; }

    /// <summary>Whether it controls the bearer's behaviour. A combatant can have only one such effect.</summary>
    bool BehavioralStatus { get; }

    /// <summary>Whether a second effect by the same creator is added instead of refreshing the first one.</summary>
    bool AllowMultiple { get; }

    void Init(int index);
    void Deinit();
    bool IsDebuff(int creatorTeam, Combatant target);
    bool HasUnlimitedDuration(StatusEffectData data);

    /// <summary>Whether the effect stuns its bearer now.</summary>
    bool Stuns(StatusEffectData data);

    void Attach(Combatant combatant, StatusEffectData data);

    /// <summary>Undoes everything that <see cref="Attach"/> has changed.</summary>
    void Detach(Combatant combatant, StatusEffectData data);

    void Update(Combatant combatant, StatusEffect effect);
    void ProjectileScheduledForCreation(Combatant combatant, StatusEffect effect, int projectileId, bool isBasic);
    void DamageRecieved(Combatant receiver, Combatant? sender, StatusEffect effect, in DamageInfo info);
    void Refresh(StatusEffect current, Combatant combatant, StatusEffectData newData);
}
