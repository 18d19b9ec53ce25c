using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>An action of the player: the screen, the name of the element and its type.</summary>
public sealed class TelemetryUIInteraction : StaticBaseEvent<TelemetryUIInteraction, string, string, string, string>;

/// <summary>The player has paid crowns for a currency that he lacked. The arguments are that currency and the button.</summary>
public sealed class TelemetryDeepLinkPurchase : StaticBaseEvent<TelemetryDeepLinkPurchase, List<Reward>, string>;

/// <summary>The player has changed to the layout with this key.</summary>
public sealed class TelemetryFortressLayoutSwapped : StaticBaseEvent<TelemetryFortressLayoutSwapped, string>;

/// <summary>The player has collected this amount from a harvester.</summary>
public sealed class TelemetryMineCollected : StaticBaseEvent<TelemetryMineCollected, Harvester, CurrencyType, int>;

/// <summary>The player has collected the reward of a mission.</summary>
public sealed class TelemetryCompletePlusMission : StaticBaseEvent<TelemetryCompletePlusMission, PlusMission>;

/// <summary>The player has collected the daily bonus, of this sequence and with this content.</summary>
public sealed class TelemetryDailyBonus : StaticBaseEvent<TelemetryDailyBonus, int, Reward>;

/// <summary>The player has exchanged a mission: a card of the old one, its type, the crowns it cost, and what was asked for.</summary>
public sealed class TelemetryRefreshDailyMission : StaticBaseEvent<TelemetryRefreshDailyMission, Card, string, int, string>;
