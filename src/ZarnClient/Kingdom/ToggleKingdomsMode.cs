using TolmCommon.Core;

namespace ZarnClient.Kingdoms;

/// <summary>The player goes to the kingdom map (true) or back to the fortress.</summary>
public sealed class ToggleKingdomsMode : StaticBaseEvent<ToggleKingdomsMode, bool>;
