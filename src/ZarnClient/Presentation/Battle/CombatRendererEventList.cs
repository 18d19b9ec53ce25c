using System.Numerics;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

// Heroes and other characters that the camera follows, by the id of their combatant.
public sealed class CombatRendererEventsHeroCreated : StaticBaseEvent<CombatRendererEventsHeroCreated, int>;
public sealed class CombatRendererEventsHeroMoved : StaticBaseEvent<CombatRendererEventsHeroMoved, int, Vector3>;
public sealed class CombatRendererEventsHeroKilled : StaticBaseEvent<CombatRendererEventsHeroKilled, int>;

/// <summary>A hero has appeared at the portal. The argument is his row.</summary>
public sealed class CombatRendererIntroHeroRevealed : StaticBaseEvent<CombatRendererIntroHeroRevealed, CharacterRow>;

// How characters react to the end of the battle.
public sealed class CombatRendererEventCharacterWin : StaticBaseEvent<CombatRendererEventCharacterWin, int, CombatantType>;
public sealed class CombatRendererEventCharacterDefeat : StaticBaseEvent<CombatRendererEventCharacterDefeat, int, CombatantType>;
public sealed class CombatRendererEventCharacterTie : StaticBaseEvent<CombatRendererEventCharacterTie, int, CombatantType>;

public sealed class CombatRendererSetHealthBarVisibility : StaticBaseEvent<CombatRendererSetHealthBarVisibility, bool>;
public sealed class CombatRendererSetDamageTextVisibility : StaticBaseEvent<CombatRendererSetDamageTextVisibility, bool>;

/// <summary>The screen has become dark at the end of the battle.</summary>
public sealed class GameFinishedEvent : StaticBaseEvent<GameFinishedEvent>;
