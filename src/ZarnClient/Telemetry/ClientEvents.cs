using TolmCommon.Core;

namespace ZarnClient;

/// <summary>How fast a mode of the game was drawn: the fewest, the most and the average frames a second.</summary>
public sealed class TelemetrySendFrameRate : StaticBaseEvent<TelemetrySendFrameRate, string, float, float, float>;

/// <summary>How many megabytes the program held when a mode of the game ended: the least and the most.</summary>
public sealed class TelemetrySendMemory : StaticBaseEvent<TelemetrySendMemory, string, float, float>;

public sealed class TelemetryDeviceAuthError : StaticBaseEvent<TelemetryDeviceAuthError, string>;

/// <summary>A link from outside has led the player here: its channel, campaign, and the campaign's id.</summary>
public sealed class TelemetrySetAcquisition : StaticBaseEvent<TelemetrySetAcquisition, string, string, int>;

/// <summary>How long a decision took.</summary>
public sealed class TelemetryEngageRequestTiming : StaticBaseEvent<TelemetryEngageRequestTiming, TimeSpan, string>;

/// <summary>A decision has failed: after what time, which one, the status, and the error.</summary>
public sealed class TelemetryEngageRequestTimeout : StaticBaseEvent<TelemetryEngageRequestTimeout, TimeSpan, string, int, string>;

/// <summary>The player was shown the news of this name.</summary>
public sealed class TelemetryNewsRead : StaticBaseEvent<TelemetryNewsRead, string>;
