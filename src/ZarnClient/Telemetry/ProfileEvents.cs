using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The player watches a replay from the list of that name.</summary>
public sealed class TelemetryLogReplay : StaticBaseEvent<TelemetryLogReplay, BattleSummary, string>;

public sealed class TelemetryGuildShareReplay : StaticBaseEvent<TelemetryGuildShareReplay, BattleSummary>;

/// <summary>The player has changed his name or avatar.</summary>
public sealed class TelemetrySendProfileChanged : StaticBaseEvent<TelemetrySendProfileChanged>;
