/*
 * Adds up the damage of one ability and compares it with a threshold. A start of the ability
 * begins the tracking, which listens to changes of health and counts turns. When the duration is
 * over, tracking stops, and the sum is judged either right there or once a card of the ability
 * comes into the hand, depending on the mode. The end of the battle clears the sum and the number
 * of uses.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// ThresholdType and TriggerMode hold these enums as numbers, so the order of the members matters:
/// a ThresholdType of 1 is GreaterThan.
/// </summary>
public enum FTUEDamageTriggerThreshold { Equal, GreaterThan, LessThan }
public enum FTUEDamageTriggerMode { OnAbilityCardDrawn, OnAbilityDurationEnd }

/// <summary>
/// An ability has done a certain amount of damage, at least or at most. It is counted until the ability has ended, or until its card is
/// available again. If a tutorial begins meanwhile, counting continues.
/// </summary>
public sealed class FTUETriggerAbilityDamageDealt : FTUETrigger
{
    bool trackingAbility, waitingForCardDraw;
    int turnCounter, trackedAbilityIndex, trackedAbilityDuration, trackedDamageDealt, abilityTrackCount;
    Combatant? trackedCombatant;

    public int ThresholdType { get; set; }
    public int TriggerMode { get; set; }
    public int DamageThreshold { get; set; }
    public int TargetAbilityId { get; set; }

    FTUEDamageTriggerMode Mode => (FTUEDamageTriggerMode)TriggerMode;

    public override void Init()
    {
        CombatEventsGameFinished.AddListener(this, OnCombatFinished);
        CombatEventsCombatantStartAbility.AddListener(this, OnAbilityStarted);
        if (Mode == FTUEDamageTriggerMode.OnAbilityCardDrawn) CombatEventsCombatDeckCardMoved.AddListener(this, OnCardMoved);
    }

    /// <summary>
    /// Requires a counted use, since otherwise LessThan could hold with 0 damage before the ability
    /// was used. In the mode that waits for the card it stays false during the wait.
    /// </summary>
    public override bool IsTriggered() => abilityTrackCount > 0 && !(waitingForCardDraw && Mode == FTUEDamageTriggerMode.OnAbilityCardDrawn)
        && (FTUEDamageTriggerThreshold)ThresholdType switch
        {
            FTUEDamageTriggerThreshold.Equal => trackedDamageDealt == DamageThreshold,
            FTUEDamageTriggerThreshold.GreaterThan => trackedDamageDealt > DamageThreshold,
            FTUEDamageTriggerThreshold.LessThan => trackedDamageDealt < DamageThreshold,
            _ => false,
        };

    void OnAbilityStarted(Combatant combatant, int targetId, int abilityIndex, int duration)
    {
        if (Tables.Abilities.Rows[abilityIndex].Id != TargetAbilityId) return;
        if (trackingAbility)
        {
            // The ability was used again before its time was up, so the earlier use is judged now,
            // before its damage is reset below. The flag has to be off for that, as it could make
            // IsTriggered false; it is on again if the damage didn't fit.
            waitingForCardDraw = false;
            waitingForCardDraw = !IsTriggered();
            if (!waitingForCardDraw) Report();
            turnCounter = 0;
        }
        else
        {
            waitingForCardDraw = true;
            // These two are listened to only while tracking, and StopTracking removes them.
            CombatEventsTurnUpdated.AddListener(OnTurnUpdated);
            CombatEventsCombatantHealthChanged.AddListener(OnHealthChanged);
        }
        (trackingAbility, trackedAbilityIndex, trackedDamageDealt, trackedCombatant) = (true, abilityIndex, 0, combatant);
        // effects of the ability can last longer than the ability itself
        trackedAbilityDuration = combatant.CurrentAbility.TuningData is { SpawningType: not AbilitySpawnType.None } left
            ? left.SpawnTimeLimit
            : duration;
        abilityTrackCount++;
    }

    void OnHealthChanged(Combatant target, int delta, int abilityId, int abilityIndex, Combatant? source)
    {
        // damage by projectiles and summoned objects counts for their creator
        var dealer = source is { Type: CombatantType.Projectile or CombatantType.Stationary }
            && CombatUtilities.GetCombatantFromId(source.OwnerId) is { } owner
            ? owner
            : source;
        // Damage is a negative delta, so -30 adds 30, and healing takes away. With an ability id
        // of -1 the index has to match, otherwise the dealer has to be the tracked combatant.
        if (abilityId == -1 ? abilityIndex == trackedAbilityIndex : dealer?.Id == trackedCombatant?.Id) trackedDamageDealt -= delta;
    }

    void OnTurnUpdated(int turn)
    {
        // With a duration of 3, the third update ends the tracking.
        if (++turnCounter < trackedAbilityDuration) return;
        if (Mode == FTUEDamageTriggerMode.OnAbilityDurationEnd) CheckTriggerCompletion();
        (waitingForCardDraw, turnCounter) = (true, 0);
        // The sum and the number of uses are kept, because OnCardMoved may judge them later.
        StopTracking();
    }

    void OnCardMoved(CombatDeckPile from, CombatDeckPile to, int index)
    {
        if (to != CombatDeckPile.Hand || trackingAbility || !waitingForCardDraw) return;
        var card = ZarnCore.Accessors.CombatSim!.CombatDeckManager.PlayerHand[index];
        var ability = card.CardType == CardType.Spell ? Tables.Spells[card.TargetId].AbilityId : card.TargetId;
        if (ability != TargetAbilityId) return;
        // Cleared before the check, because in the mode that waits for the card IsTriggered is
        // false while it is set.
        waitingForCardDraw = false;
        CheckTriggerCompletion();
    }

    void OnCombatFinished(CombatOutcome outcome)
    {
        StopTracking();
        // With no use counted, IsTriggered is false until the ability starts again.
        trackedDamageDealt = abilityTrackCount = 0;
    }

    void StopTracking()
    {
        trackingAbility = false;
        CombatEventsTurnUpdated.RemoveListener(OnTurnUpdated);
        CombatEventsCombatantHealthChanged.RemoveListener(OnHealthChanged);
    }
}
