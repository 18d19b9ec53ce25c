using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>How a combatant gets to the next node, for the presentation.</summary>
public enum SpecialMovementType { None, Teleport, IgnoreRotation }

public enum CombatOutcome { InProgress, Victory, Loss, Tie, ReplayEnded }

public enum CombatDeckPile { Draw, Hand, Discard, OutOfPlay }

// Combatants are created, move and are removed. During the event of a removal, the combatant is still complete.
public sealed class CombatEventsCombatantCreated : StaticBaseEvent<CombatEventsCombatantCreated, Combatant>;
public sealed class CombatEventsCombatantRemoved : StaticBaseEvent<CombatEventsCombatantRemoved, Combatant>;
/// <summary>The owner, row, type and id of the new combatant, and whether it was chosen at random.</summary>
public sealed class CombatEventsCombatantSpawnPending
    : StaticBaseEvent<CombatEventsCombatantSpawnPending, int, int, CombatantType, int, bool>;
/// <summary>The new position, and whether the move was forced on the combatant.</summary>
public sealed class CombatEventsCombatantMoved : StaticBaseEvent<CombatEventsCombatantMoved, Combatant, Int3, SpecialMovementType, bool>;
public sealed class CombatEventsCombatantMovementBlocked : StaticBaseEvent<CombatEventsCombatantMovementBlocked, Combatant>;
/// <summary>The combatant and its card, or its own id in a defence.</summary>
public sealed class CombatEventsHeroCombatantCreated : StaticBaseEvent<CombatEventsHeroCombatantCreated, Combatant, int>;

// Health.
/// <summary>Target, change, ability id, ability row and source.</summary>
public sealed class CombatEventsCombatantHealthChanged
    : StaticBaseEvent<CombatEventsCombatantHealthChanged, Combatant, int, int, int, Combatant?>;
public sealed class CombatEventsCombatantSecondaryHealthChanged
    : StaticBaseEvent<CombatEventsCombatantSecondaryHealthChanged, Combatant, int, int, bool>;
/// <summary>How far below its maximum the combatant begins.</summary>
public sealed class CombatEventsChangeCombatantStartingHealth : StaticBaseEvent<CombatEventsChangeCombatantStartingHealth, Combatant, int>;
/// <summary>Maximum and present health.</summary>
public sealed class CombatEventsBossHealthSet : StaticBaseEvent<CombatEventsBossHealthSet, int, int>;
/// <summary>Maximum and present health, as the battle was set up.</summary>
public sealed class BossCombatantCreated : StaticBaseEvent<BossCombatantCreated, int, int>;

// Abilities.
/// <summary>Target id, ability row and duration.</summary>
public sealed class CombatEventsCombatantStartAbility : StaticBaseEvent<CombatEventsCombatantStartAbility, Combatant, int, int, int>;
/// <summary>Target id, ability row and duration.</summary>
public sealed class CombatEventsCombatantTriggerTimeHit : StaticBaseEvent<CombatEventsCombatantTriggerTimeHit, Combatant, int, int, int>;
/// <summary>Ticks until the ability is ready, and the tick at which it takes effect.</summary>
public sealed class CombatEventsCooldownTriggered : StaticBaseEvent<CombatEventsCooldownTriggered, Combatant, int, int>;
public sealed class CombatEventsCooldownChanged : StaticBaseEvent<CombatEventsCooldownChanged, Combatant, int>;
/// <summary>A card's ability: its id, and whether the hero turns to its target.</summary>
public sealed class CombatEventsAbilityTriggered : StaticBaseEvent<CombatEventsAbilityTriggered, Combatant, int, bool>;
/// <summary>True when the ability came to its end, false when it was cut short.</summary>
public sealed class CombatEventsAbilityInterupted : StaticBaseEvent<CombatEventsAbilityInterupted, Combatant, bool>;
public sealed class CombatEventsAbilityStatusChanged : StaticBaseEvent<CombatEventsAbilityStatusChanged, Combatant>;
public sealed class CombatEventsNonDamageHit : StaticBaseEvent<CombatEventsNonDamageHit, Combatant, int, bool>;

// Status effects: row of the kind, ability row, ticks left and creator.
public sealed class CombatEventsStatusEffectApplied : StaticBaseEvent<CombatEventsStatusEffectApplied, Combatant, int, int, int, int>;
public sealed class CombatEventsStatusEffectRefreshed : StaticBaseEvent<CombatEventsStatusEffectRefreshed, Combatant, int, int, int, int>;
public sealed class CombatEventsStatusEffectRemoved : StaticBaseEvent<CombatEventsStatusEffectRemoved, Combatant, int, int, int>;
/// <summary>Team and id of the marked combatant, and whether the mark is on.</summary>
public sealed class CombatEventSetPriorityTarget : StaticBaseEvent<CombatEventSetPriorityTarget, int, int, bool>;

// For the presentation only.
/// <summary>The text of the stance's ability, and whether the stance begins.</summary>
public sealed class CombatEventsCombatantStanceChanged : StaticBaseEvent<CombatEventsCombatantStanceChanged, Combatant, int, bool>;
public sealed class CombatEventsAlterScale : StaticBaseEvent<CombatEventsAlterScale, Combatant, int, bool>;
public sealed class CombatEventCombatantDeathCountdown : StaticBaseEvent<CombatEventCombatantDeathCountdown, Combatant, int>;
public sealed class CombatEventEnableAlternateIdle : StaticBaseEvent<CombatEventEnableAlternateIdle, Combatant, bool>;
public sealed class CombatEventEnableAlternateRun : StaticBaseEvent<CombatEventEnableAlternateRun, Combatant, bool>;
/// <summary>True hides the combatant.</summary>
public sealed class CombatEventSetRendererActive : StaticBaseEvent<CombatEventSetRendererActive, Combatant, bool>;
public sealed class CombatEventStartDelay : StaticBaseEvent<CombatEventStartDelay, Combatant, int>;
/// <summary>Id of a leader, who is shown larger than his troops.</summary>
public sealed class ScaleCharacter : StaticBaseEvent<ScaleCharacter, int>;
public sealed class CombatEventsCreateEmoji : StaticBaseEvent<CombatEventsCreateEmoji, EmojiTypeEnum>;

// Cards and points.
/// <summary>The current number of points and the maximum.</summary>
public sealed class CombatEventsActionPointCountChanged : StaticBaseEvent<CombatEventsActionPointCountChanged, int, int>;
/// <summary>From pile, to pile, and the card's place there.</summary>
public sealed class CombatEventsCombatDeckCardMoved : StaticBaseEvent<CombatEventsCombatDeckCardMoved, CombatDeckPile, CombatDeckPile, int>;
/// <summary>Two places of one pile.</summary>
[Offered]
public sealed class CombatEventsCombatDeckCardsSwapped : StaticBaseEvent<CombatEventsCombatDeckCardsSwapped, CombatDeckPile, int, int>;
/// <summary>The percentage to add to the base rate; a negative one removes it again.</summary>
public sealed class ActionPointAddBaseBonusPercent : StaticBaseEvent<ActionPointAddBaseBonusPercent, int>;
public sealed class ActionPointBonusStarted : StaticBaseEvent<ActionPointBonusStarted>;

// The battle begins, runs and ends.
public sealed class SimInitializationComplete : StaticBaseEvent<SimInitializationComplete>;
public sealed class InstantTurnSpeed : StaticBaseEvent<InstantTurnSpeed, bool>;
public sealed class CombatEventsTurnUpdated : StaticBaseEvent<CombatEventsTurnUpdated, int>;
public sealed class CombatEventsChallengeWaveSpawned : StaticBaseEvent<CombatEventsChallengeWaveSpawned, int>;
public sealed class CombatEventsGameFinished : StaticBaseEvent<CombatEventsGameFinished, CombatOutcome>;
/// <summary>Whether the recording can be dropped because the fight hadn't begun.</summary>
public sealed class SurrenderRaid : StaticBaseEvent<SurrenderRaid, bool>;
public sealed class MarkInvalidReplay : StaticBaseEvent<MarkInvalidReplay>;

// The home fortress.
public sealed class PauseFortressSim : StaticBaseEvent<PauseFortressSim, bool>;
public sealed class ShowAllCharacters : StaticBaseEvent<ShowAllCharacters, bool>;
public sealed class ProcessPendingSimEventsImmediately : StaticBaseEvent<ProcessPendingSimEventsImmediately>;
/// <summary>True when a change begins, false when it is done.</summary>
public sealed class FortressStateChanging : StaticBaseEvent<FortressStateChanging, bool>;
public sealed class FortressEnvSimRestored : StaticBaseEvent<FortressEnvSimRestored>;

// Navigation.
public sealed class StartAStarScanEvent : StaticBaseEvent<StartAStarScanEvent>;
public sealed class AStarScanCompleteEvent : StaticBaseEvent<AStarScanCompleteEvent>;
