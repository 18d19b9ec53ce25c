using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>A fortress on the map was repaired: its health before, the health it gained, the stone it cost, and its owner.</summary>
public sealed class TelemetryRepairFortress : StaticBaseEvent<TelemetryRepairFortress, int, int, int, string>;

/// <summary>A hero was healed: the crowns it cost, the health he gained, and his health before.</summary>
public sealed class TelemetryHealRaidParty : StaticBaseEvent<TelemetryHealRaidParty, Card, int, int, int>;

/// <summary>The player has collected this amount from a building on the map, by its card's id.</summary>
public sealed class TelemetryKingdomMineCollected : StaticBaseEvent<TelemetryKingdomMineCollected, int, CurrencyType, int>;
