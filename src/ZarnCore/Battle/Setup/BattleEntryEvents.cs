using TolmCommon.Core;

namespace ZarnCore;

// Requests for a battle.
public sealed class CombatEntryEventStartAttackBattle : StaticBaseEvent<CombatEntryEventStartAttackBattle>;
public sealed class CombatEntryEventStartCampaignBattle : StaticBaseEvent<CombatEntryEventStartCampaignBattle, CampaignLevel>;
/// <summary>The attackers, and the portal or -1.</summary>
public sealed class CombatEntryEventStartDefensiveBattle : StaticBaseEvent<CombatEntryEventStartDefensiveBattle, ChallengeRow, int>;
/// <summary>The battle to avenge.</summary>
public sealed class CombatEntryEventStartRevengeBattle : StaticBaseEvent<CombatEntryEventStartRevengeBattle, string>;
/// <summary>A recording has been loaded. The argument is the target on the kingdom map.</summary>
public sealed class CombatEntryEventStartReplayBattle : StaticBaseEvent<CombatEntryEventStartReplayBattle, KingdomBattleInfo?>;
/// <summary>Attacks the current fortress without an intro, for tests.</summary>
public sealed class CombatEntryEventStartDebugAttackBattle : StaticBaseEvent<CombatEntryEventStartDebugAttackBattle, bool>;
public sealed class CombatEntryEventStartDebugOutpostBattle : StaticBaseEvent<CombatEntryEventStartDebugOutpostBattle, KingdomBattleInfo>;
public sealed class CombatEntryEventReplayDeserialized : StaticBaseEvent<CombatEntryEventReplayDeserialized>;

// The end of a battle.
public sealed class CombatExitEventFinishBattle : StaticBaseEvent<CombatExitEventFinishBattle>;
/// <summary>True leaves at once, without the results.</summary>
public sealed class CombatExitEventAbortBattle : StaticBaseEvent<CombatExitEventAbortBattle, bool>;
public sealed class CombatExitEventFinishBattleComplete : StaticBaseEvent<CombatExitEventFinishBattleComplete>;
/// <summary>A campaign battle that was begun on the kingdom map has ended.</summary>
[Offered]
public sealed class CombatExitEventFinishTrialsBattleComplete : StaticBaseEvent<CombatExitEventFinishTrialsBattleComplete, ChapterRow>;
