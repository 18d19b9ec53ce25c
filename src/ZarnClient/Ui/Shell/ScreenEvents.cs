using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

// Requests to show (true) or hide (false) a screen, for senders that know only its name.

public sealed class GameMenuEventShowKingdomMapLeaderboardScreen : StaticBaseEvent<GameMenuEventShowKingdomMapLeaderboardScreen, bool>;
public sealed class GameMenuEventShowKingdomMapInventoryScreen : StaticBaseEvent<GameMenuEventShowKingdomMapInventoryScreen, bool>;
public sealed class GameMenuEventShowKingdomMapMoveScreen : StaticBaseEvent<GameMenuEventShowKingdomMapMoveScreen, bool>;

/// <summary>For the gatekeeper of that season who is nearest to the player.</summary>
public sealed class GameMenuEventShowBossQueryScreen : StaticBaseEvent<GameMenuEventShowBossQueryScreen, bool, EventType>;

/// <summary>A transition to build mode was requested.</summary>
[Offered]
public sealed class GameMenuEventShowBuildScreen : StaticBaseEvent<GameMenuEventShowBuildScreen>;
