using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The player has bought something in the store, and got these rewards.</summary>
public sealed class TelemetrySendStorePurchase : StaticBaseEvent<TelemetrySendStorePurchase, Product, List<Reward>>;

/// <summary>A vault was won, has begun to unlock, or was opened with these rewards.</summary>
public sealed class TelemetryVaultAction : StaticBaseEvent<TelemetryVaultAction, Vault, VaultAction, List<Reward>?>;

/// <summary>The player has paid these crowns to open a vault at once.</summary>
public sealed class TelemetryVaultSpeedUp : StaticBaseEvent<TelemetryVaultSpeedUp, int, Vault>;

/// <summary>The cards that an opened vault brought in addition, and the crystals that the player paid for them.</summary>
public sealed class TelemetryJuicedVaultPurchase : StaticBaseEvent<TelemetryJuicedVaultPurchase, int, int, Vault>;

/// <summary>The player has bought a boost for this amount.</summary>
public sealed class TelemetryPlayBoostPurchased : StaticBaseEvent<TelemetryPlayBoostPurchased, PlayBoostSlot, RewardType, int>;

/// <summary>A boost was used in the battle of this id, so many times.</summary>
public sealed class TelemetryPlayBoostUsed : StaticBaseEvent<TelemetryPlayBoostUsed, PlayBoostSlot, string, int>;

/// <summary>The player has equipped another boost: where he did it, the old one, the new one, and the slot.</summary>
public sealed class TelemetryPlayBoostSwapped : StaticBaseEvent<TelemetryPlayBoostSwapped, string, string, string, int>;

/// <summary>A play has begun or could not be shown: the error, the milliseconds it took to load, and where it was asked for.</summary>
public sealed class TelemetryAdShown : StaticBaseEvent<TelemetryAdShown, string, int, string>;

/// <summary>The player has watched a play to its end.</summary>
public sealed class TelemetryAdWatched : StaticBaseEvent<TelemetryAdWatched, string>;

/// <summary>An offer was shown to the player, and what caused it.</summary>
public sealed class TelemetrySpecialOfferShown : StaticBaseEvent<TelemetrySpecialOfferShown, Product, string>;
