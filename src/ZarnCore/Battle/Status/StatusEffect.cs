/*
 * Binds one effect's data to the behaviour object that all effects of its kind share, and passes
 * the combat events on to it. The order is Init, Attach, an Update per tick, Detach and Deinit;
 * after Deinit the object can be used again with a new Init, but until then nearly all members
 * would fail on null.
 */
namespace ZarnCore;

/// <summary>An effect on a combatant: the behaviour of its kind and its own data.</summary>
public sealed class StatusEffect
{
    IStatusBehavior statusBehavior = null!;
    /// <summary>
    /// Set by Attach and cleared by the next Update, which therefore doesn't count down.
    /// </summary>
    bool attachedThisTurn;

    public StatusEffectData Data { get; private set; } = null!;

    public StatusBehaviorID BehaviorId => statusBehavior.Id;
    public int BehaviorIndex => statusBehavior.Index;
    public bool BehavioralStatus => statusBehavior.BehavioralStatus;
    public int CreatorId => Data.CreatorId;
    public int InitialDuration => Data.InitialDuration;
    public int RemainingDuration { get => Data.RemainingDuration; set => Data.RemainingDuration = value; }

    /// <summary>The ticks since the effect was added or refreshed; 0 in its first update.</summary>
    public int Elapsed => InitialDuration - RemainingDuration;

    public int AbilityIndex { get => Data.AbilityIndex; set => Data.AbilityIndex = value; }
    public int UserData { get => Data.UserData; set => Data.UserData = value; }
    public int UserData2 { get => Data.UserData2; set => Data.UserData2 = value; }
    public int UserData3 { get => Data.UserData3; set => Data.UserData3 = value; }

    public bool HasUnlimitedDuration => Data.FromStance || statusBehavior.HasUnlimitedDuration(Data);
    /// <summary>
    /// A negative duration, as set by StatusEffectData.End, expires every effect; 0 expires only
    /// those with a limited duration.
    /// </summary>
    public bool Expired => RemainingDuration < 0 || (RemainingDuration < 1 && !HasUnlimitedDuration);
    public bool Stuns => statusBehavior.Stuns(Data);
    public bool CanDispell => !Data.FromStance && statusBehavior.CanDispell;
    public bool IsDebuff(Combatant target) => statusBehavior.IsDebuff(Data.CreatorTeamId, target);

    public void Init(IStatusBehavior behavior, StatusEffectData data)
    {
        statusBehavior = behavior;
        Data = data;
    }

    /// <summary>Clears the effect and returns its data to the caller.</summary>
    public StatusEffectData Deinit()
    {
        // Kept in a local because the property is cleared before the return.
        var data = Data;
        Data = null!;
        statusBehavior = null!;
        return data;
    }

    public void Attach(Combatant combatant)
    {
        statusBehavior.Attach(combatant, Data);
        attachedThisTurn = true;
    }

    /// <summary>The tick in which an effect is added doesn't count.</summary>
    public void Update(Combatant combatant)
    {
        // With a duration of 3, the behaviour sees 3, 2, 1 and 0 in its first four updates,
        // because the countdown comes before its own update. After the fourth, Expired is true.
        if (attachedThisTurn) attachedThisTurn = false;
        else if (!HasUnlimitedDuration) RemainingDuration--;
        statusBehavior.Update(combatant, this);
    }

    public void Detach(Combatant combatant) => statusBehavior.Detach(combatant, Data);

    public void ProjectileScheduled(Combatant combatant, int projectileId, bool isBasic) =>
        statusBehavior.ProjectileScheduledForCreation(combatant, this, projectileId, isBasic);

    public void DamageRecieved(Combatant receiver, Combatant? sender, in DamageInfo info) =>
        statusBehavior.DamageRecieved(receiver, sender, this, info);
}
