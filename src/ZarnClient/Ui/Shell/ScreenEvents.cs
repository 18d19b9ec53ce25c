using TolmCommon.Core;

namespace ZarnClient.UI;

// Requests to show (true) or hide (false) a screen, for senders that know only its name.

public sealed class GameMenuEventShowKingdomMapLeaderboardScreen : StaticBaseEvent<GameMenuEventShowKingdomMapLeaderboardScreen, bool>;
public sealed class GameMenuEventShowKingdomMapInventoryScreen : StaticBaseEvent<GameMenuEventShowKingdomMapInventoryScreen, bool>;
public sealed class GameMenuEventShowKingdomMapMoveScreen : StaticBaseEvent<GameMenuEventShowKingdomMapMoveScreen, bool>;
