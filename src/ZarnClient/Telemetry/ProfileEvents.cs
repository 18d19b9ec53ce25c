using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The player watches a battle again, from the list of that name.</summary>
public sealed class TelemetryLogReplay : StaticBaseEvent<TelemetryLogReplay, BattleSummary, string>;

/// <summary>The player shows a battle to his guild.</summary>
public sealed class TelemetryGuildShareReplay : StaticBaseEvent<TelemetryGuildShareReplay, BattleSummary>;

/// <summary>The player has taken another name or face.</summary>
public sealed class TelemetrySendProfileChanged : StaticBaseEvent<TelemetrySendProfileChanged>;
