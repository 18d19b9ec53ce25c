using System.Numerics;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

// Heroes on the stage and others whom the camera goes with, each by its combatant's id.
public sealed class CombatRendererEventsHeroCreated : StaticBaseEvent<CombatRendererEventsHeroCreated, int>;
public sealed class CombatRendererEventsHeroMoved : StaticBaseEvent<CombatRendererEventsHeroMoved, int, Vector3>;
public sealed class CombatRendererEventsHeroKilled : StaticBaseEvent<CombatRendererEventsHeroKilled, int>;

/// <summary>A hero has appeared at the portal: his row.</summary>
public sealed class CombatRendererIntroHeroRevealed : StaticBaseEvent<CombatRendererIntroHeroRevealed, int>;

// How somebody takes the end of the battle.
public sealed class CombatRendererEventCharacterWin : StaticBaseEvent<CombatRendererEventCharacterWin, int, CombatantType>;
public sealed class CombatRendererEventCharacterDefeat : StaticBaseEvent<CombatRendererEventCharacterDefeat, int, CombatantType>;
public sealed class CombatRendererEventCharacterTie : StaticBaseEvent<CombatRendererEventCharacterTie, int, CombatantType>;

public sealed class CombatRendererSetHealthBarVisibility : StaticBaseEvent<CombatRendererSetHealthBarVisibility, bool>;
public sealed class CombatRendererSetDamageTextVisibility : StaticBaseEvent<CombatRendererSetDamageTextVisibility, bool>;

/// <summary>The screen has faded out over the end of the battle.</summary>
public sealed class GameFinishedEvent : StaticBaseEvent<GameFinishedEvent>;
