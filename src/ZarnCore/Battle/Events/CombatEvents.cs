/*
 * Applies changes to the running battle and announces them through message classes, with the
 * simulation taken from Accessors at each use. Creation, movement and health changes are done
 * before their message goes out, while removal announces the combatant first and takes it apart
 * afterwards. Status effects are attached through the manager and removed by behaviour ID or by
 * index. Several methods change nothing themselves and only send a message.
 */
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>
/// Makes all changes of a battle that others need to know of, and sends an event for each. The event is sent before the method returns.
/// </summary>
public static partial class CombatEvents
{
    static SimBase Sim => Accessors.Sim!;
    static CombatSim Battle => Accessors.CombatSim!;

    /// <summary>Returns null if too many of this type are alive.</summary>
    public static Combatant? CreateCombatant(in CombatantInfo info)
    {
        if (Sim.CombatantFactory.CreateCombatant(info) is not { } combatant) return null;
        // Must come before the message, so that listeners already find the combatant in the state.
        Sim.State.Add(combatant);
        CombatEventsCombatantCreated.SendMessage(combatant);
        return combatant;
    }

    public static void Remove(Combatant combatant)
    {
        // Sent while the combatant is still initialised and part of the state; it goes back to the
        // factory last, when nothing here needs it any more.
        CombatEventsCombatantRemoved.SendMessage(combatant);
        combatant.Deinit();
        Sim.State.Remove(combatant);
        Sim.CombatantFactory.Release(combatant);
    }

    public static void Move(Combatant combatant, GraphNode node, SpecialMovementType movementType, bool forced)
    {
        // The old node loses one occupant and the new node gains one. This has to happen before
        // Node is overwritten, because the old node is read from there.
        if (combatant.OccupiesNavigationNode)
        {
            AStarInterface.SetCharacterPenalty(combatant.Node, false, combatant.IsFlying);
            AStarInterface.SetCharacterPenalty(node, true, combatant.IsFlying);
        }
        combatant.Node = node;
        CombatEventsCombatantMoved.SendMessage(combatant, combatant.Position, movementType, forced);
    }

    public static void MovementBlocked(Combatant combatant) => CombatEventsCombatantMovementBlocked.SendMessage(combatant);

    /// <summary>The health never falls below 0.</summary>
    public static void ModifyHealth(Combatant target, int delta, int abilityId, int abilityType, Combatant? source)
    {
        // Listeners get the delta that was really applied: with 30 health and a delta of -50, the
        // delta becomes -30 and the health 0. Healing passes through unchanged.
        delta = Math.Max(delta, -target.CombatStats.Health);
        target.CombatStats.Health += delta;
        CombatEventsCombatantHealthChanged.SendMessage(target, delta, abilityId, abilityType, source);
    }

    public static void StartAbility(Combatant combatant, int targetId, int abilityIndex, int duration) =>
        CombatEventsCombatantStartAbility.SendMessage(combatant, targetId, abilityIndex, duration);

    public static void AbilityTriggerTime(Combatant combatant, int targetId, int abilityIndex, int duration) =>
        CombatEventsCombatantTriggerTimeHit.SendMessage(combatant, targetId, abilityIndex, duration);

    public static void CooldownTriggered(Combatant combatant, int cooldown, int triggerTime) =>
        CombatEventsCooldownTriggered.SendMessage(combatant, cooldown, triggerTime);

    public static void BroadcastTurnUpdatedEvent() => CombatEventsTurnUpdated.SendMessage(Sim.Turn);
    public static void BroadcastGameFinishedEvent(CombatOutcome outcome) => CombatEventsGameFinished.SendMessage(outcome);

    /// <summary>Keeps the data object, even if no effect is created.</summary>
    public static void CreateStatusEffect(Combatant combatant, StatusEffectData data)
    {
        var (abilityIndex, creatorId) = (data.AbilityIndex, data.CreatorId);
        // A disabled effect can be attached as well, but it is not announced.
        if (Sim.StatusEffectManager.AttachStatusEffect(combatant, data) is not { } effect || effect.BehaviorId == StatusBehaviorID.Disabled)
            return;
        CombatEventsStatusEffectApplied.SendMessage(combatant, effect.BehaviorIndex, abilityIndex, effect.RemainingDuration, creatorId);
    }

    public static void RemoveStatusEffect(Combatant combatant, StatusBehaviorID id)
    {
        // A negative index means that the combatant has no such effect; then nothing happens and
        // no message is sent.
        if (combatant.CombatStats.IndexOfID(id) is >= 0 and var index) RemoveStatusEffect(combatant, index);
    }

    public static void RemoveStatusEffect(Combatant combatant, int index)
    {
        // Fetched before the slot is emptied, since the index is no use afterwards. The message
        // reads the effect's fields, so the effect is released only at the end.
        var effect = combatant.CombatStats.EffectFromIndex(index);
        combatant.CombatStats.DetatchAbilityEffect(index);
        CombatEventsStatusEffectRemoved.SendMessage(combatant, effect.BehaviorIndex, effect.AbilityIndex, effect.CreatorId);
        effect.Detach(combatant);
        Sim.StatusEffectManager.ReleaseObject(effect);
    }

    public static void CreateEmoji(EmojiTypeEnum emoji) => CombatEventsCreateEmoji.SendMessage(emoji);

    public static void SetBossHealth(int maximum, int starting)
    {
        // Takes the first boss in the state. Without one, no message is sent.
        if (Sim.State.Combatants.Find(combatant => combatant.IsBoss) is not { } boss) return;
        boss.CombatStats.MaxHealth = maximum;
        boss.CombatStats.Health = starting;
        CombatEventsBossHealthSet.SendMessage(maximum, starting);
    }
}
