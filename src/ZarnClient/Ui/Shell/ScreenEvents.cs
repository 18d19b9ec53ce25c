using TolmCommon.Core;

namespace ZarnClient.UI;

// Requests of screens that know each other by name only: true shows, false hides.

public sealed class GameMenuEventShowKingdomMapLeaderboardScreen : StaticBaseEvent<GameMenuEventShowKingdomMapLeaderboardScreen, bool>;
public sealed class GameMenuEventShowKingdomMapInventoryScreen : StaticBaseEvent<GameMenuEventShowKingdomMapInventoryScreen, bool>;
public sealed class GameMenuEventShowKingdomMapMoveScreen : StaticBaseEvent<GameMenuEventShowKingdomMapMoveScreen, bool>;

/// <summary>The help goes to build mode.</summary>
public sealed class GameMenuEventShowBuildScreen : StaticBaseEvent<GameMenuEventShowBuildScreen>;

/// <summary>Shows or hides what the kingdom map tells about the chosen place.</summary>
public sealed class ToggleRootContainerEvent : StaticBaseEvent<ToggleRootContainerEvent, bool>;

/// <summary>What the guild's window was opened for is done.</summary>
public sealed class PopGuildModalWindow : StaticBaseEvent<PopGuildModalWindow>;
