using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>What the player did, where, with what it is called and what kind of thing that is.</summary>
public sealed class TelemetryUIInteraction : StaticBaseEvent<TelemetryUIInteraction, string, string, string, string>;

/// <summary>What crowns stood in for, and for which button.</summary>
public sealed class TelemetryDeepLinkPurchase : StaticBaseEvent<TelemetryDeepLinkPurchase, List<Reward>, string>;

/// <summary>The player moves into the layout of that key.</summary>
public sealed class TelemetryFortressLayoutSwapped : StaticBaseEvent<TelemetryFortressLayoutSwapped, string>;

/// <summary>The player has emptied a harvester of that much.</summary>
public sealed class TelemetryMineCollected : StaticBaseEvent<TelemetryMineCollected, Harvester, CurrencyType, int>;

/// <summary>The player has taken the reward of a mission.</summary>
public sealed class TelemetryCompletePlusMission : StaticBaseEvent<TelemetryCompletePlusMission, PlusMission>;

/// <summary>The player has taken the present of the day: of which sequence, and what it was.</summary>
public sealed class TelemetryDailyBonus : StaticBaseEvent<TelemetryDailyBonus, int, Reward>;
