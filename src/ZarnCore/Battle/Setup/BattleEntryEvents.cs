using TolmCommon.Core;

namespace ZarnCore;

// Asking for a battle.
public sealed class CombatEntryEventStartAttackBattle : StaticBaseEvent<CombatEntryEventStartAttackBattle>;
/// <summary>Chapter and level, by their places in the campaign.</summary>
public sealed class CombatEntryEventStartCampaignBattle : StaticBaseEvent<CombatEntryEventStartCampaignBattle, int, int>;
/// <summary>Row of the challenge, and the portal or -1.</summary>
public sealed class CombatEntryEventStartDefensiveBattle : StaticBaseEvent<CombatEntryEventStartDefensiveBattle, int, int>;
/// <summary>The battle to avenge.</summary>
public sealed class CombatEntryEventStartRevengeBattle : StaticBaseEvent<CombatEntryEventStartRevengeBattle, string>;
/// <summary>A recording has been fetched; what it was fought against on the kingdom map.</summary>
public sealed class CombatEntryEventStartReplayBattle : StaticBaseEvent<CombatEntryEventStartReplayBattle, KingdomBattleInfo?>;
/// <summary>Against the fortress that stands; for experiments, straight into the fight.</summary>
public sealed class CombatEntryEventStartDebugAttackBattle : StaticBaseEvent<CombatEntryEventStartDebugAttackBattle, bool>;
public sealed class CombatEntryEventStartDebugOutpostBattle : StaticBaseEvent<CombatEntryEventStartDebugOutpostBattle, KingdomBattleInfo>;
public sealed class CombatEntryEventReplayDeserialized : StaticBaseEvent<CombatEntryEventReplayDeserialized>;

// Leaving it.
public sealed class CombatExitEventFinishBattle : StaticBaseEvent<CombatExitEventFinishBattle>;
/// <summary>True leaves at once, without results.</summary>
public sealed class CombatExitEventAbortBattle : StaticBaseEvent<CombatExitEventAbortBattle, bool>;
public sealed class CombatExitEventFinishBattleComplete : StaticBaseEvent<CombatExitEventFinishBattleComplete>;
/// <summary>A campaign battle that was begun on the kingdom map has ended: its chapter.</summary>
public sealed class CombatExitEventFinishTrialsBattleComplete : StaticBaseEvent<CombatExitEventFinishTrialsBattleComplete, int>;
